/*
 * Keeps the state of the current claw level, the gold collected and a log of timed events.
 * FromServerDatas fills NiveauEnCours, and the calls made during play append to the log;
 * RemonterPinceMiner also marks the object as caught and credits its gain. GetListeActionsNiveaux
 * writes the log as text without emptying it, which NiveauRecu and ResetVars do.
 */
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiniJeu_Miner.h"

#include <algorithm>

#include <fmt/format.h>

#include "Scripts/Actions/ActionsMiniJeu.h"
#include "Scripts/Merge/MiniJeux/Butin.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiner.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Statics.h"

using M = ParamsMiniJeu_Miner;
using X = ExtensionsDico;

DataNiveauMiner M::NiveauEnCours;
bool M::ModeMalusPoids;
int M::ActivationPince1, M::ActivationPince2;
int M::GoldToCollect = AtLoad(GoldToCollect);
int M::GoldCollected = AtLoad(GoldCollected);

// Objects

DataCadeauMiner DataCadeauMiner::FromServer(const Json& objet, int etat_item, bool nivDiams) {
    auto value = [&](int place) { return TypeFromServer::GetInt(objet.At(place)); };
    DataCadeauMiner item;
    // The first number is 1 for an object that is there; any other value counts as caught, so it
    // can't be credited again.
    item.attrape = value(0) != 1;
    item.image = item.typeServeur = value(1);
    item.gain = value(2);
    item.typeitem = TypeGainSTD(value(3));
    // Rocks are turned into Loup here, so later checks see just that one type for them.
    if (item.typeitem == TypeGainSTD::MinerCaillou) item.typeitem = TypeGainSTD::Loup;
    // Other kinds keep a weight of 0 here.
    if (item.typeitem == TypeGainSTD::Gold)
        item.poids = nivDiams ? ParamsMiner::GetPoidsDiams(item.image) : ParamsMiner::GetPoidsGold(item.image);
    item.etat_item = etat_item;
    return item;
}

std::string DataCadeauMiner::ToString() const {
    return fmt::format("typeitem: {}, gain: {}, image: {}, poids: {}, attrape: {}, typeServeur: {}", EnumName(typeitem), gain,
                       image, poids, attrape, typeServeur);
}

// Levels: [objects, gains, 1 for diamonds, gold to collect]

DataNiveauMiner DataNiveauMiner::FromServer(const Json& params, const std::vector<int>& etat_items, int duree,
                                            bool bonusActif) {
    DataNiveauMiner niveau;
    // Read before the objects, because it decides which weight list their gold uses.
    niveau.IsNivDiams = TypeFromServer::GetInt(params.At(2)) == 1;
    niveau.gains = X::GetListInt(params.At(1)).value_or(std::vector<int>());
    const std::vector<Json>& objets = params.At(0).Items();
    for (int i = 0; i < int(objets.size()); ++i)
        if (objets[i].IsList())
            niveau.liste_items.push_back(
                DataCadeauMiner::FromServer(objets[i], ExtensionsList::GetOrEmpty(etat_items, i), niveau.IsNivDiams));
    // Of five pieces of gold with two already caught, 3 remain. Rocks and bonuses don't count, so
    // a level can end while they still stand.
    niveau.NbItems = int(std::count_if(niveau.liste_items.begin(), niveau.liste_items.end(), [](const DataCadeauMiner& item) {
        return item.typeitem == TypeGainSTD::Gold && !item.attrape;
    }));
    niveau.duree = duree;
    niveau.BonusActif = bonusActif;
    return niveau;
}

bool DataNiveauMiner::AttrapeItem(int index) {
    // The exchange marks the object and tells whether it was marked before, so catching it twice
    // lowers NbItems once. An index outside the list, such as -1, changes nothing and just gets
    // the answer.
    if (index >= 0 && index < int(liste_items.size()) && !std::exchange(liste_items[index].attrape, true) &&
        liste_items[index].typeitem == TypeGainSTD::Gold) {
        --NbItems;
        ++ParamsMiniJeux::NbEtoileRecolte;
    }
    return NbItems < 1;
}

// The log of what happened

namespace {

// These numbers are written into the log's text, so changing one changes what its reader sees.
enum Code { LANCER = 0, REMONTER = 1, ETAT_ITEM = 2, PERDU = 6, PAUSE = 8, REPRISE = 9, NIVEAU_RECU = 11 };

struct Evenement {
    Code code;
    std::int64_t heure;  // milliseconds of the device's clock
    int index;
};
std::vector<Evenement> ListeActionsNiv;

void Noter(Code code, int index = 0) { ListeActionsNiv.push_back({code, ModelPrincipal::GetTimeStampDeviceMs(), index}); }

}  // namespace

// Each event becomes code_time_index, joined by commas: a level received at 1000, a throw at 2500
// and object 3 brought up at 4000 give "11_1000_0,0_2500_0,1_4000_3". Events without an object
// carry index 0, which is also a valid object, so the code must be read first.
std::string M::GetListeActionsNiveaux() {
    std::string text;
    for (const Evenement& e : ListeActionsNiv)
        text += fmt::format("{}{}_{}_{}", text.empty() ? "" : ",", int(e.code), e.heure, e.index);
    return text;
}

void M::NiveauRecu() {
    ListeActionsNiv.clear();
    Noter(NIVEAU_RECU);
}
void M::LancerPinceMiner() { Noter(LANCER); }
void M::Perdu() { Noter(PERDU); }
void M::StartPauseTimer() { Noter(PAUSE); }
void M::StopPauseTimer() { Noter(REPRISE); }

void M::IncrementerEtatItem(int idx) {
    Noter(ETAT_ITEM, idx);
    // Once no gold is left, no further action is started from here.
    if (NiveauEnCours.NbItems > 0) ActionsMiniJeu::ActionMinijeuDelayed();
}

bool M::RemonterPinceMiner(int idx, bool, bool) {
    // Tested before AttrapeItem, which sets the mark: this way the gain is added once, whatever
    // the object's type.
    if (idx >= 0 && idx < int(NiveauEnCours.liste_items.size()) && !NiveauEnCours.liste_items[idx].attrape) {
        NiveauEnCours.AttrapeItem(idx);
        GoldCollected += NiveauEnCours.liste_items[idx].gain;
        Butin::Prendre({.gold = NiveauEnCours.liste_items[idx].gain});
    }
    // Logged even when the claw comes up empty, with -1, and before the action starts, so that the
    // log already holds this event by then.
    Noter(REMONTER, idx);
    if (NiveauEnCours.NbItems > 0) ActionsMiniJeu::ActionMinijeu();
    return NiveauEnCours.NbItems < 1;
}

// The state. What was collected stays, for the screens that follow the game.

void M::ResetVars() {
    NiveauEnCours = {};
    ModeMalusPoids = false;
    ActivationPince1 = ActivationPince2 = 0;
    ListeActionsNiv.clear();
}

bool M::FromServerDatas(const Json& datas) {
    // A reply that ReponseRapport handles counts as success and leaves the level untouched.
    if (ParamsMiniJeux::ReponseRapport(datas)) return true;
    ParamsMiniJeux::ClesCommunes(datas);
    auto etat_items = X::GetListInt(datas, "etat_items");
    const Json& params = datas["params"];
    // Without both lists the previous level stays in place, though the common keys have already
    // been read.
    if (!params.IsList() || !etat_items) return false;
    ModeMalusPoids = X::GetIntBool(datas, "malus_poids");
    NiveauEnCours = DataNiveauMiner::FromServer(params, *etat_items, X::GetInt(datas, "duree_niveau"),
                                                X::GetIntBool(datas, "bonus_actif"));
    auto pinces = X::GetListInt(datas, "activation_pince").value_or(std::vector<int>());
    // Pads or cuts to two values: {30} becomes 30 and -1, and a missing list becomes -1 twice.
    pinces.resize(2, -1);
    ActivationPince1 = pinces[0];
    ActivationPince2 = pinces[1];
    GoldToCollect = TypeFromServer::GetInt(params.At(3));
    GoldCollected = X::GetInt(datas, "gold_collected");
    return true;
}
