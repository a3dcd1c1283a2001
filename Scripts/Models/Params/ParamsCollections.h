#pragma once
#include <tuple>
#include <utility>
#include <vector>

#include "Scripts/Models/Params/ListeParams.h"

class SectionParams;

struct ParamPuzzle {
    int recompenseTypeCle = 0, recompenseNbCle = 0;
    int etapeTresorDeblocage = 0;  ///< the treasure step that unlocks it
    auto Valeurs() { return std::tie(recompenseTypeCle, recompenseNbCle, etapeTresorDeblocage); }
};

/// Pieces of a puzzle for gold.
struct InfoOffreCle {
    int prix_gold = 0, nbPieces = 0;
    int etape_tresor_min = 0;
    bool IsDispo() const;
    auto Valeurs() { return std::tie(prix_gold, nbPieces, etape_tresor_min); }
};

/// Keys, puzzles and their cards. A number outside a list gives zeros.
class ParamsCollections {
public:
    static std::vector<InfoOffreCle> liste_offres_coffre;
    static int nb_type_cles;
    static ListeParams<int> nb_modele_cles;  ///< by key type
    static int nb_cles_pour_upgrade;
    static int etape_tresor_min_pour_activation_echanges;
    static std::vector<ParamPuzzle> param_puzzles;
    static int nb_pieces_par_puzzle;
    static ListeParams<int> cout_changement_motif;  ///< by key type

    static int NbPuzzleTotal() { return int(param_puzzles.size()); }
    static ParamPuzzle GetParamPuzzle(int numPuzzle);
    static int GetCoutChangementMotif(int numPuzzle);
    static int GetNbModele(int type);
    static bool TypeHasIcon(int type) { return GetNbModele(type) > 1; }  ///< its models look different

    // Cards count from 1 over all puzzles, puzzles and pieces from 0

    static int GetIdCartePuzzle(int numPuzzle, int numCarte);
    static std::pair<int, int> GetInfosCartePuzzle(int idCarte);  ///< puzzle and piece

    static SectionParams section;
};
