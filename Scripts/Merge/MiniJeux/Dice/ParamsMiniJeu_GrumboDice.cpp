/*
 * Holds the dice board's state in statics: the squares, the rolls drawn in advance and the pig's
 * bonuses. FromServerDatas fills them, TirageDesCochon takes the next roll and moves the pawn, and
 * AppliquerActionCase then carries out what the square reached does. Loot is credited when the
 * roll is taken, from the squares as they are then, so RecolterCase must empty them only
 * afterwards.
 */
#include "Scripts/Merge/MiniJeux/Dice/ParamsMiniJeu_GrumboDice.h"

#include <algorithm>
#include <numeric>

#include "Scripts/Actions/ActionsMiniJeu.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsList.h"

using M = ParamsMiniJeu_GrumboDice;
using P = ParamsMiniJeux;

std::vector<TypeCaseDice> M::ListItems;
int M::GainCasesGold, M::GainCasesJetons;
bool M::MarteauDispo, M::DoubleDesDispo;
static std::vector<InfoTirageDice> ListeTirages;
static std::optional<InfoTirageDice> LastTirage;
static P::Actions ListeActionsNiv;

int InfoTirageDice::tirage_total() const { return std::accumulate(des.begin(), des.end(), 0); }

std::optional<InfoTirageDice> InfoTirageDice::FromList(const Json& liste) {
    if (liste.Items().size() < 4) return {};
    return InfoTirageDice{ExtensionsDico::GetListInt(liste.At(0)).value_or(std::vector<int>()),
                          TypeCaseDice(TypeFromServer::GetInt(liste.At(1))), TypeFromServer::GetInt(liste.At(2)),
                          TypeFromServer::GetInt(liste.At(3))};
}

// The hammer changes the outcome of a wolf square only. Squares of gold, of jetons and empty ones
// give Rien, as their loot is handled apart from the action.
void InfoTirageDice::SetActionCase(bool marteau) {
    switch (type_case) {
        case TypeCaseDice::Loup: type_action = marteau ? ActionCaseDice::LoupBloque : ActionCaseDice::Loup; break;
        case TypeCaseDice::Marteau: type_action = ActionCaseDice::Marteau; break;
        case TypeCaseDice::DoubleDe: type_action = ActionCaseDice::DoubleDes; break;
        case TypeCaseDice::SuperMan: type_action = ActionCaseDice::SuperMan; break;
        case TypeCaseDice::FinNiveau: type_action = ActionCaseDice::FinNiveau; break;
        default: type_action = ActionCaseDice::Rien;
    }
}

void M::ResetVars() {
    ListItems.clear();
    ListeTirages.clear();
    LastTirage.reset();
    ListeActionsNiv.reset();
    MarteauDispo = DoubleDesDispo = false;
    GainCasesGold = GainCasesJetons = 0;
}

bool M::FromServerDatas(const Json& datas) {
    // When the report handling returns true, loading ends here as a success and the squares and
    // rolls held are left as they were.
    if (P::ReponseRapport(datas)) return true;
    P::ClesCommunes(datas);
    ListItems.clear();
    for (const Json& square : datas["info_niv"].Items()) ListItems.push_back(TypeCaseDice(TypeFromServer::GetInt(square)));
    ListeTirages.clear();
    for (const Json& tirage : datas["tirages"].Items())
        if (auto info = InfoTirageDice::FromList(tirage)) ListeTirages.push_back(*info);
    // Falls back to an empty list, so that AppliquerActionCase has one to append to after a load.
    ListeActionsNiv = ExtensionsDico::GetListInt(datas, "actions_valides").value_or(std::vector<int>());
    MarteauDispo = ExtensionsDico::GetIntBool(datas, "marteau");
    DoubleDesDispo = ExtensionsDico::GetIntBool(datas, "double_des");
    GainCasesGold = ExtensionsDico::GetInt(datas, "gains_cases_gold");
    GainCasesJetons = ExtensionsDico::GetInt(datas, "gains_cases_jetons");
    // Only the squares decide success; a board without rolls left still loads.
    return !ListItems.empty();
}

static Butin::Montant Gain(int indexCase) {
    // The cast turns a negative index into a huge one, so a single test rejects both ends.
    if (size_t(indexCase) >= M::ListItems.size()) return {};
    const TypeCaseDice square = M::ListItems[indexCase];
    return {square == TypeCaseDice::GainGold ? std::max(M::GainCasesGold, 0) : 0, square == TypeCaseDice::GainJeton ? std::max(M::GainCasesJetons, 0) : 0};
}

std::optional<InfoTirageDice> M::TirageDesCochon() {
    if (ListeTirages.empty()) return {};
    LastTirage = ExtensionsList::RemoveFirst(ListeTirages);
    --P::NbCoupsRestants;
    // Must come before the action is applied: the hammer held at the moment of the throw decides
    // whether a wolf is blocked.
    LastTirage->SetActionCase(MarteauDispo);
    // The double throw lasts for one roll, whatever that roll leads to.
    DoubleDesDispo = false;
    const int depart = std::exchange(P::NbEtoileRecolte, LastTirage->position_apres_tirage);
    const bool vole = LastTirage->type_action == ActionCaseDice::SuperMan;
    // The starting square is left out. From 3, a roll leading to 7 takes squares 4 to 7; if 7 is a
    // flight to 12, it takes 4 to 12. A wolf's setback doesn't shorten the range.
    for (int i = depart + 1; i <= (vole ? LastTirage->position_apres_action_case : LastTirage->position_apres_tirage); ++i) Butin::Prendre(Gain(i));
    return LastTirage;
}

// Call it once after each draw: LastTirage stays set, so another call would record one more action
// for the same roll.
ActionCaseDice M::AppliquerActionCase() {
    if (!LastTirage) return ActionCaseDice::Rien;
    switch (LastTirage->type_action) {
        case ActionCaseDice::Loup:
        case ActionCaseDice::SuperMan: P::NbEtoileRecolte = LastTirage->position_apres_action_case; break;
        // Blocking uses up the hammer, and the pawn stays where the roll led.
        case ActionCaseDice::LoupBloque: MarteauDispo = false; break;
        case ActionCaseDice::Marteau: MarteauDispo = true; break;
        case ActionCaseDice::DoubleDes: DoubleDesDispo = true; break;
        case ActionCaseDice::Rien:
        case ActionCaseDice::FinNiveau: break;
    }
    // The pawn's place, the bonuses and this list are all updated before ActionMinijeu runs.
    ListeActionsNiv->push_back(1);
    ActionsMiniJeu::ActionMinijeu();
    return LastTirage->type_action;
}

Butin::Montant M::RecolterCase(int indexCase, bool lastPos) {
    const Butin::Montant gain = Gain(indexCase);
    // A wolf or hammer square merely passed stays on the board, while the stopping square is
    // emptied whatever it held. An index off the board is harmless in passing, but at() throws for
    // it with lastPos.
    if (lastPos || gain.gold > 0 || gain.jetons > 0) ListItems.at(indexCase) = TypeCaseDice::Vide;
    return gain;
}

std::optional<std::string> M::GetListeActionsNiveaux() { return P::ToText(ListeActionsNiv); }
