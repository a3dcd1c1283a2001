#pragma once
#include <map>

#include "Scripts/CoinPusher/Machines/TableBilles.h"
#include "engine/core/Action.h"
#include "engine/core/Ref.h"
#include "engine/math/Vector.h"

class BilleCoinPusher;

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
