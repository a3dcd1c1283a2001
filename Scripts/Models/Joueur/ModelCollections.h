#pragma once
#include <optional>
#include <vector>

#include "Scripts/Utilities/Json.h"

/// One card that the mole offers.
struct ModelEchangeTaupe {
    int NumOffre, NumPuzzle, NumCarte;
    /// One per entry; an entry that is no offer keeps its place as none.
    static std::vector<std::optional<ModelEchangeTaupe>> ListeFromServerData(const Json& datas);
};

/// The player's keys and card pieces.
class ModelCollections {
public:
    using Listes = std::vector<std::vector<int>>;

    static void FromPHPDatas(const Json& datas, bool forLivraison);
    static void EchangesTaupesFromServer(const Json& datas);

    static Listes ListeCles;     ///< counts by key type and model; negative for none
    static Listes ListePuzzles;  ///< copies owned by puzzle and piece
    static std::vector<int> ListeRewardsPuzzles;
    static bool CleCollecte;  ///< keys wait to be harvested
    static int NbOffresTaupes;
    static std::vector<std::optional<ModelEchangeTaupe>> GetEchangesTaupes() { return EchangesTaupes; }

    // Keys

    static bool HasCle();
    static bool HasTypeCle(int type);
    static bool HasCleUpgradable();
    static bool IsUpgradable(int typeCle);
    static int GetNbCle(int type);
    static int GetNbCle(int type, int modele);
    static bool CheckSiCleBesoin(int typeCleBesoin, int modeleCleBesoin);  ///< model -1 for any; type -1 for no need

    // Puzzles

    struct Reward {
        int typeCle, valeur, nbCle;
    };
    static bool EchangesAmiDispo();
    static bool IsPuzzleDispo(int numPuzzle);
    static bool IsPuzzleCollectable(int numPuzzle);
    static bool IsPuzzleCollectableAny();
    static int PuzzleRecoltable();  ///< the first unlocked one that is complete, or -1
    static int GetNbCartePuzzle(int numPuzzle, int numCarte);
    static Reward GetRewardPuzzle(int numPuzzle);
    static bool HasDoublonPuzzle();
    static bool HasDoublonPuzzle(int numPuzzle);

    // The counts before the last delivery, which its animation fills piece by piece

    static Listes ListePuzzleLivraison;
    static std::vector<bool> ListePuzzleCollectables;
    static void SetListePuzzleLivraison(const Listes& liste);
    static bool ValideCarteLivraison(int numPuzzle, int numCarte);  ///< true when it made the puzzle complete

private:
    static std::vector<std::optional<ModelEchangeTaupe>> EchangesTaupes;
};
