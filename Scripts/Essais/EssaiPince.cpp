/*
 * Loads a claw level from a local plan and gets the claw ready, after which a touch or a timer
 * throws it. Jouer sets the parameters, waits for the display and joins the claw to the level.
 * Each time the claw reports through onRemonte, Ranger empties it for the next throw.
 */
#include "Scripts/Merge/MiniJeux/Miner/GrapinMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/ItemMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/NiveauMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiniJeu_Miner.h"
#include "Scripts/Actions/ActionsMiniJeu.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/Params/SectionParams.h"
#include "engine/data/Describe.h"
#include "engine/files/Resources.h"
#include "engine/scene/Scene.h"

/// A claw level to look at, without a server and a clock: a touch throws the claw, or it goes by itself.
class EssaiPince : public AsyncBehaviour {
    COMPONENT(EssaiPince)
public:
    void Started() override { Jouer(); }
    void PointerDown(const PointerEvent&) override { grapin->LancerGrapin(); }

private:
    Task<> Jouer();
    void Ranger();
    int niveau = 0;
    float chaque = 0;  ///< seconds between throws
    Ref<GrapinMiner> grapin;
    Ref<MinerDisplay> display;
};

DESCRIBE(EssaiPince, AsyncBehaviour) {
    FIELD(niveau);
    FIELD(chaque);
    REQUIRED(grapin);
    REQUIRED(display);
}

Task<> EssaiPince::Jouer() {
    ParamsMiner::section.FromDictionary(Json::Read(Resources::Text("serveur/params").value_or(""))["miner"]);
    ParamsMiniJeux::NiveauActu = niveau;
    const PlanMiner plan = PlanMiner::De(niveau);
    ParamsMiniJeu_Miner::NiveauEnCours = DataNiveauMiner::FromServer(plan.Params(), {}, plan.duree, plan.bonus);
    ParamsMiniJeu_Miner::NiveauEnCours.NbItems = 0;  // so that nothing is reported
    // Awaited because the callback below uses display->niveauActu, which has to be there by then.
    co_await display->ChargerNiveauAsync(niveau);
    grapin->onRemonte = {this, &EssaiPince::Ranger};
    grapin->Preparer();
    ActionsMiniJeu::InitNiveauMiner({this, [this](const ParamNiveauMiner& param) { display->niveauActu->SetNiveau(param, *grapin); }});
    // With chaque at 0 the coroutine ends here and only touches throw; with 2 there is also a
    // throw every two seconds.
    while (chaque > 0) {
        co_await AsyncDelay(chaque);
        grapin->LancerGrapin();
    }
}

void EssaiPince::Ranger() {
    // Relacher may give nothing, when the claw comes up empty. A caught item is hidden, not
    // destroyed.
    if (Ref<ItemMiner> item = grapin->Relacher()) item->Object().SetActive(false);
}
