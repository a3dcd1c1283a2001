#pragma once
#include <map>

#include "Scripts/CoinPusher/Machines/TableBilles.h"
#include "engine/core/Action.h"
#include "engine/core/Ref.h"
#include "engine/math/Vector.h"

class BilleCoinPusher;
class SceneObject;

/// Balls that lie in rows on top of one another: the first one lies beside the exit.
struct RangeesBilles {
    int largeur = 0, hauteur = 0;
    float tailleBille = 0;
    float offset = 0;         ///< by which rows are shifted
    bool uneSurDeux = false;  ///< only every other one
    int premiere = 1;         ///< how far below the start the highest one lies, in balls
    /// DEPART: where balls drop, against its up axis. COTE: its right axis points along the rows, to the exit.
    void Calculer(const SceneObject& dans, const SceneObject& depart, const SceneObject& cote);

    std::vector<Vec3> places;  ///< seen from what holds them
    Vec3 bas, cote;            ///< to the next row, to the next ball
};

/// Empties a rectangle of balls through its lower left cell: the others roll after.
class HelperDropGrid : public TableBilles {
public:
    struct Vidage {
        std::vector<Ref<BilleCoinPusher>> billes;  ///< they fill the cells from the lower left, row after row
        int nbBillesVidage = 0;                    ///< those that leave
        int hauteur = 0, largeur = 0;
        std::vector<Vec3> positions;  ///< of each cell, row after row
        Vec3 posDrop;                 ///< where a ball goes that has left
        float tSequence = 0;          ///< seconds a move
        Action<> OnComplete;
        Action<Ref<BilleCoinPusher>> OnBilleVidage;  ///< it has arrived there
    };
    static void PlaySequenceVidageWithPositions(const Vidage& vidage);

    enum TypeMoveGrid { DROITE = 1, BAS_DROITE, GAUCHE, BAS_GAUCHE, BAS, DROP };
    struct Mouvement {
        TypeMoveGrid type;
        int x, y;  ///< where to
    };
    using Mouvements = std::map<int, Mouvement>;  ///< by ball

    HelperDropGrid(int hauteur, int largeur, int billes);
    Mouvements Pousser();  ///< one move; nothing moves while no ball stands at the exit

private:
    Cellule Vers(Cellule de, int mouvement) const override;
    bool ADejaBouge(int bille) const override { return mouvements_.contains(bille); }
    void Noter(int bille, int mouvement, Cellule vers) override {
        mouvements_[bille] = {TypeMoveGrid(mouvement), vers.x, vers.y};
    }
    int NbBillesColonne(int x) const;

    Mouvements mouvements_;
};
