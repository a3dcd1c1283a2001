/*
 * Holds the settings of keys and puzzles and turns a puzzle and a piece into one card number and
 * back. The two conversions undo each other only while nb_pieces_par_puzzle stays the same, so a
 * card number kept elsewhere depends on that setting.
 */
#include "Scripts/Models/Params/ParamsCollections.h"

#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/Params/SectionParams.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/core/Statics.h"

using M = ParamsCollections;

std::vector<InfoOffreCle> M::liste_offres_coffre = AtLoad(liste_offres_coffre);
int M::nb_type_cles = AtLoad(nb_type_cles);
ListeParams<int> M::nb_modele_cles = AtLoad(nb_modele_cles, std::vector<int>());
int M::nb_cles_pour_upgrade = AtLoad(nb_cles_pour_upgrade);
int M::etape_tresor_min_pour_activation_echanges = AtLoad(etape_tresor_min_pour_activation_echanges);
std::vector<ParamPuzzle> M::param_puzzles = AtLoad(param_puzzles);
int M::nb_pieces_par_puzzle = AtLoad(nb_pieces_par_puzzle);
ListeParams<int> M::cout_changement_motif = AtLoad(cout_changement_motif);

SectionParams M::section("collections", {
    {"offres_achat_puzzle", liste_offres_coffre},
    {"nb_type_cles", nb_type_cles},
    {"nb_modele_cles", nb_modele_cles},
    {"nb_cles_pour_upgrade", nb_cles_pour_upgrade},
    {"etape_tresor_min_pour_activation_echanges", etape_tresor_min_pour_activation_echanges},
    {"param_puzzles", param_puzzles},
    {"nb_pieces_par_puzzle", nb_pieces_par_puzzle},
    {"cout_changement_motif", cout_changement_motif},
});

// Worked out at each call, so the offer opens as soon as the treasure step is reached.
bool InfoOffreCle::IsDispo() const { return ModelTresor::num_etape_tresor >= etape_tresor_min; }

ParamPuzzle M::GetParamPuzzle(int numPuzzle) { return ExtensionsList::GetOrEmpty(param_puzzles, numPuzzle); }
int M::GetCoutChangementMotif(int numPuzzle) {
    // Costs are listed by key type, so the puzzle's reward gives the place in the list.
    return ExtensionsList::GetOrEmpty(cout_changement_motif, GetParamPuzzle(numPuzzle).recompenseTypeCle);
}
int M::GetNbModele(int type) { return ExtensionsList::GetOrEmpty(nb_modele_cles, type); }

// With 9 pieces a puzzle, puzzle 2 and piece 3 give 3 + 18 + 1 = 22; back, 21 / 9 = 2 and 21 % 9 =
// 3.
int M::GetIdCartePuzzle(int numPuzzle, int numCarte) { return numCarte + numPuzzle * nb_pieces_par_puzzle + 1; }
std::pair<int, int> M::GetInfosCartePuzzle(int idCarte) {
    // Before the setting is known the division would be by zero.
    if (nb_pieces_par_puzzle < 1) return {};
    return {(idCarte - 1) / nb_pieces_par_puzzle, (idCarte - 1) % nb_pieces_par_puzzle};
}
