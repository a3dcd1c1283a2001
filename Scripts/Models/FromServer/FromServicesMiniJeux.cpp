/*
 * Applies what the server says of a mini-game to the player's models. The game classes in the
 * header pick their own block out of the reply and hand it to one shared routine, which sorts it
 * by service: gold alone, the end of a game, or one of two buy-backs. The money box has its own
 * short path and leaves the shared results alone.
 */
#include "Scripts/Models/FromServer/FromServicesMiniJeux.h"

#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/Joueur/ModelClassementMondial.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelMinuteGrumbo.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using F = FromServiceMinijeuBase;
using X = ExtensionsDico;

int F::MedaillesGagnees = AtLoad(MedaillesGagnees);
int F::RangAvant = AtLoad(RangAvant), F::RangApres = AtLoad(RangApres);
bool F::RachatMiniJeuOK = AtLoad(RachatMiniJeuOK), F::RachatLoupMiniJeuOK = AtLoad(RachatLoupMiniJeuOK);
int F::TiragesLivres = AtLoad(TiragesLivres);

static void Fin(const Json& block) {
    ModelJoueur::gold = X::GetInt(block, "gold", ModelJoueur::gold);
    ModelJoueur::medailles = X::GetInt(block, "medailles", ModelJoueur::medailles);
    F::MedaillesGagnees = X::GetInt(block, "gain_medaille");
    F::RangAvant = X::GetInt(block, "rang_avant");
    F::RangApres = X::GetInt(block, "rang_apres");
    // A rank of 0 or less does not overwrite the worldwide one, so the player keeps the rank known
    // before.
    if (F::RangApres > 0) ModelClassementMondial::rang = F::RangApres;
    ModelPusher::MajInfosNiveauMax(block);
    ParamsMiniJeux::ResetMinijeuEnCours();
    ModelMinuteGrumbo::MinuteGrumboDispoFromServerDatas(block);
}

// A refused buy-back still returns SUCCESS, since the reply itself was understood; the refusal is
// told by accepte, and TiragesLivres drops to 0. Each of the two services passes its own flag, but
// TiragesLivres is shared, so it tells of the later one.
static RetourServeur Rachat(const Json& block, bool& accepte) {
    accepte = block["status"].Text() == "OK";
    F::TiragesLivres = accepte ? X::GetInt(block, "tirages_livre") : 0;
    if (!accepte) return RetourServeur::SUCCESS;
    ModelJoueur::JetonsFromBDD(block["jetons"]);
    return ParamsMiniJeux::Rachat(block) ? RetourServeur::SUCCESS : RetourServeur::ACTION_NON_VALIDE;
}

RetourServeur F::PaseDatas(const Json& block) {
    if (!block.IsObject()) return RetourServeur::ACTION_NON_VALIDE;
    switch (X::GetInt(block, "service_demande")) {
        case 0: break;
        case 1: ModelJoueur::gold = X::GetInt(block, "gold", ModelJoueur::gold); break;
        case 2: Fin(block); break;
        case 3: return Rachat(block, RachatMiniJeuOK);
        case 4: return Rachat(block, RachatLoupMiniJeuOK);
        default: return RetourServeur::ACTION_NON_VALIDE;
    }
    return RetourServeur::SUCCESS;
}

RetourServeur FromServiceGrumboCash::PaseDatas(const Json& reply) {
    const Json& block = reply["CLIENT__grumbo_cash"];
    if (X::GetInt(block, "service_demande") != 2) return RetourServeur::ACTION_NON_VALIDE;
    ModelJoueur::gold = X::GetInt(block, "gold", ModelJoueur::gold);
    ModelJoueur::boucliers = X::GetInt(block, "boucliers", ModelJoueur::boucliers);
    ParamsMiniJeux::ResetMinijeuEnCours();
    ModelPusher::MajInfosNiveauMax(block);
    return RetourServeur::SUCCESS;
}
