#pragma once
#include <vector>

/// The moves of balls on a pusher tray, as steps of a launch write them. All lead away from the pusher.
enum class MouvementBillePoussoir { NONE, DROITE, HAUT_DROITE, HAUT, BAS_DROITE, BAS };

/// A tray that pushes its balls by itself, by chance: for trying trays out. In the game the server decides.
struct DataPoussoir {
    using Grille = std::vector<std::vector<int>>;          ///< rows from the bottom; a ball's number, 0 for none
    using Sequence = std::vector<std::vector<int>>;        ///< the moves of each ball, by its number
    using Mouvement = MouvementBillePoussoir;

    // Settings

    Grille Billes;
    int NbBilles = 0;  ///< the last number that was given
    int hauteur = 0, largeur = 0;

    int poussoirActu = 0;  ///< where the last push ended

    int GetNbBillesMax() const { return hauteur * largeur; }
    /// A ball comes in and is pushed on. Returns the moves, one part for each column that the pusher covers.
    std::vector<Sequence> BilleInNormal();

private:
    struct Choix {
        int x, y;  ///< who may move
        bool haut, bas, droite, formoveup;
    };
    bool PousseBille(Grille& billes, int x, int y, int poussee);
    bool CanGoDroite(Grille& billes, int x, int y, bool move);
    bool CanGoUp(Grille& billes, int x, int y, bool move, bool formoveup, bool firstBille);
    bool CanGoDown(Grille& billes, int x, int y, bool move);
    Choix Possibilites(Grille& billes, int x, int y, bool formoveup);
    bool RandomMoveBille(Grille& billes, const Choix& choix, bool move);
    void DoMoveBille(Grille& billes, int x, int y, Mouvement mouvement);
    void AddMouvementSequence(int x, int y, int bille, Mouvement mouvement);
    void InitMouvementsLigne();
    void DecalerLignes(const Grille& avant, Grille& apres);
    void TombeBilles(Grille& billes);

    std::vector<std::vector<Mouvement>> MouvementsSequencesLigne;  ///< how the ball of each cell left it
    std::vector<Sequence> MouvementsSequences;
    Sequence MouvementsSequenceActu;
};
