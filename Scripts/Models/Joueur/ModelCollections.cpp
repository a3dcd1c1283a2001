/*
 * Keeps the player's keys, card pieces and the mole's offers as the server last gave them, and
 * answers questions about them. FromPHPDatas replaces the whole state, and the key and puzzle
 * queries then read those lists without changing them. A delivery works on a second copy of the
 * puzzle counts, taken before the new ones come in, which ValideCarteLivraison raises card by
 * card. Unlocking depends on the treasure stage in ModelTresor, and limits come from
 * ParamsCollections.
 */
#include "Scripts/Models/Joueur/ModelCollections.h"

#include <algorithm>

#include <fmt/format.h>

#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/Statics.h"

using M = ModelCollections;
using X = ExtensionsDico;
using Params = ParamsCollections;

M::Listes M::ListeCles = AtLoad(ListeCles);
M::Listes M::ListePuzzles = AtLoad(ListePuzzles);
std::vector<int> M::ListeRewardsPuzzles = AtLoad(ListeRewardsPuzzles);
bool M::CleCollecte = AtLoad(CleCollecte);
int M::NbOffresTaupes = AtLoad(NbOffresTaupes);
std::vector<std::optional<ModelEchangeTaupe>> M::EchangesTaupes = AtLoad(EchangesTaupes);
M::Listes M::ListePuzzleLivraison = AtLoad(ListePuzzleLivraison);
std::vector<bool> M::ListePuzzleCollectables = AtLoad(ListePuzzleCollectables);

void M::FromPHPDatas(const Json& datas, bool forLivraison) {
    if (!datas) return;
    // Must come before ListePuzzles is replaced below: the copy has to hold the old counts, or the
    // delivery would start with its cards already in.
    if (forLivraison) SetListePuzzleLivraison(ListePuzzles);
    const Json& dico = datas["data_collections"].IsObject() ? datas["data_collections"] : datas;
    ListeCles = X::GetListListInt(dico["liste_cles"]).value_or(Listes());
    ListePuzzles = X::GetListListInt(dico["liste_puzzles"]).value_or(Listes());
    ListeRewardsPuzzles = X::GetListInt(dico, "liste_rewards").value_or(std::vector<int>());
    CleCollecte = X::GetIntBool(dico, "has_recolte_cle");
    NbOffresTaupes = X::GetInt(dico, "nb_offres_taupes");
    // With no count of 0 or more left, the list is emptied, so that HasTypeCle is false for every
    // type.
    if (!HasCle()) ListeCles.clear();
}

void M::EchangesTaupesFromServer(const Json& datas) {
    // A reply without this list leaves the earlier offers in place; an empty list removes them.
    if (datas["echanges_taupes"].IsList()) EchangesTaupes = ModelEchangeTaupe::ListeFromServerData(datas["echanges_taupes"]);
}

std::vector<std::optional<ModelEchangeTaupe>> ModelEchangeTaupe::ListeFromServerData(const Json& datas) {
    std::vector<std::optional<ModelEchangeTaupe>> offres;
    for (const Json& entry : datas.Items()) {
        auto valeurs = X::GetListInt(entry).value_or(std::vector<int>());
        int num = int(offres.size());
        // The empty place keeps NumOffre equal to the index in the list: of three entries whose
        // second is too short, the offers are 0, none and 2. The third value must be present,
        // though it is not kept.
        if (valeurs.size() < 3) offres.emplace_back();
        else offres.push_back(ModelEchangeTaupe{num, valeurs[0], valeurs[1]});
    }
    return offres;
}

// Keys

static bool Any(const M::Listes& listes, auto test) {
    return std::ranges::any_of(listes, [&](const std::vector<int>& liste) { return std::ranges::any_of(liste, test); });
}

bool M::HasCle() {
    // A count of 0 is enough here, unlike in CheckSiCleBesoin: {{-1}, {0}} gives true, while
    // GetNbCle gives 0 for both types.
    return Any(ListeCles, [](int nombre) { return nombre >= 0; });
}

static bool TypeValide(int type, const char* operation) {
    if (type >= 0 && type < Params::nb_type_cles) return true;
    Hey::LOGError(fmt::format("{} type invalide: type:{}", operation, type));
    return false;
}

bool M::HasTypeCle(int type) { return TypeValide(type, "HasTypeCle") && type < int(ListeCles.size()); }

int M::GetNbCle(int type) {
    if (!TypeValide(type, "GetNbCle")) return 0;
    int total = 0;
    // Negative counts stand for none and must not lower the sum: {2, -1, 1} gives 3.
    for (int nombre : ExtensionsList::GetOrEmpty(ListeCles, type)) total += std::max(0, nombre);
    return total;
}

int M::GetNbCle(int type, int modele) {
    if (!TypeValide(type, "GetNbCle")) return 0;
    if (modele < 0 || modele >= Params::GetNbModele(type)) {
        Hey::LOGError(fmt::format("GetNbCle modele invalide: type:{} modele:{}", type, modele));
        return 0;
    }
    return std::max(0, ExtensionsList::GetOrEmpty(ExtensionsList::GetOrEmpty(ListeCles, type), modele));
}

// Type -1 is answered first, as the checks below would log it as invalid. For another invalid type
// GetNbCle gives 0, and so the answer is false.
bool M::CheckSiCleBesoin(int typeCleBesoin, int modeleCleBesoin) {
    if (typeCleBesoin == -1) return false;
    HasTypeCle(typeCleBesoin);  // for its log
    return (modeleCleBesoin == -1 ? GetNbCle(typeCleBesoin) : GetNbCle(typeCleBesoin, modeleCleBesoin)) > 0;
}

bool M::IsUpgradable(int typeCle) { return typeCle < ModelTresor::type_cle_max; }

bool M::HasCleUpgradable() {
    // Stopping at the first type that is not upgradable is enough, since IsUpgradable is a plain
    // upper limit. One model must reach the number alone: if it were 3, {2, 2} would not do and
    // {3, 0} would.
    for (int type = 0; type < int(ListeCles.size()) && IsUpgradable(type); ++type)
        if (std::ranges::any_of(ListeCles[type], [](int nombre) { return nombre >= Params::nb_cles_pour_upgrade; })) return true;
    return false;
}

// Puzzles

static bool Complet(const std::vector<int>& pieces) {
    // True for an empty list as well, so callers must rule out a puzzle that has no entry.
    return std::ranges::all_of(pieces, [](int nombre) { return nombre > 0; });
}
// From two copies on, one can be given away and the piece is still owned.
static bool EnDouble(int nombre) { return nombre >= 2; }

bool M::EchangesAmiDispo() { return ModelTresor::num_etape_tresor >= Params::etape_tresor_min_pour_activation_echanges; }
bool M::IsPuzzleDispo(int numPuzzle) {
    return numPuzzle < Params::NbPuzzleTotal() &&
           ModelTresor::num_etape_tresor >= Params::GetParamPuzzle(numPuzzle).etapeTresorDeblocage;
}
bool M::IsPuzzleCollectable(int numPuzzle) {
    return numPuzzle < int(ListePuzzles.size()) && Complet(ExtensionsList::GetOrEmpty(ListePuzzles, numPuzzle));
}
// Looks at the pieces alone; PuzzleRecoltable also asks whether the puzzle is unlocked.
bool M::IsPuzzleCollectableAny() { return std::ranges::any_of(ListePuzzles, Complet); }

int M::PuzzleRecoltable() {
    // The walk ends at the first locked puzzle, so it counts on etapeTresorDeblocage not falling
    // from one puzzle to the next.
    for (int puzzle = 0; puzzle < Params::NbPuzzleTotal() && IsPuzzleDispo(puzzle); ++puzzle)
        if (IsPuzzleCollectable(puzzle)) return puzzle;
    return -1;
}

int M::GetNbCartePuzzle(int numPuzzle, int numCarte) {
    return ExtensionsList::GetOrEmpty(ExtensionsList::GetOrEmpty(ListePuzzles, numPuzzle), numCarte);
}

// The key type and number of keys come from the parameters, but the value in the middle comes from
// the server's list for this player.
M::Reward M::GetRewardPuzzle(int numPuzzle) {
    ParamPuzzle puzzle = Params::GetParamPuzzle(numPuzzle);
    return {puzzle.recompenseTypeCle, ExtensionsList::GetOrEmpty(ListeRewardsPuzzles, numPuzzle), puzzle.recompenseNbCle};
}

bool M::HasDoublonPuzzle() { return Any(ListePuzzles, EnDouble); }
bool M::HasDoublonPuzzle(int numPuzzle) {
    return std::ranges::any_of(ExtensionsList::GetOrEmpty(ListePuzzles, numPuzzle), EnDouble);
}

// Delivery

void M::SetListePuzzleLivraison(const Listes& liste) {
    ListePuzzleLivraison = liste;
    // Rebuilt with one flag per puzzle, in the same order. The flags tell what was complete before
    // the delivery; ValideCarteLivraison does not update them.
    ListePuzzleCollectables.clear();
    for (const auto& pieces : liste) ListePuzzleCollectables.push_back(Complet(pieces));
}

// True just for the card that closes the last gap: with {1, 0, 1}, card 1 gives {1, 1, 1} and
// true, and a second card 1 gives {1, 2, 1} and false. An index out of range counts nothing and
// gives false.
bool M::ValideCarteLivraison(int numPuzzle, int numCarte) {
    if (numPuzzle < 0 || numPuzzle >= int(ListePuzzleLivraison.size())) return false;
    auto& pieces = ListePuzzleLivraison[numPuzzle];
    if (numCarte < 0 || numCarte >= int(pieces.size())) return false;
    bool before = Complet(pieces);
    ++pieces[numCarte];
    return !before && Complet(pieces);
}
