#pragma once
#include <map>
#include <string>

#include "Scripts/CoinPusher/Machines/TableBilles.h"
#include "engine/math/Vector.h"

/// The funnel beside a pusher tray. Balls that fall off a row of the tray enter it at that height, roll down, and leave by
/// the exit at its bottom. Its rows count from the top.
class HelperDropPoussoirPyramide : public TableBilles {
public:
    enum TypeMoveDrop { DROITE = 1, BAS_DROITE, BAS, BAS_GAUCHE, GAUCHE, DROP, HAUT, IN };
    struct Mouvement {
        TypeMoveDrop type;
        bool final;  ///< it is at the exit
    };
    using Mouvements = std::map<int, Mouvement>;  ///< by ball
    static Cellule Pas(int mouvement);            ///< cells across, and down

    /// The funnel of a tray with 4 or 5 rows; for others the last one stays.
    void InitDatas(int nbLignes);
    /// One of its own: rows separated by ';', their cells by ','. DECALAGE shifts each row, in balls.
    void InitDatasAdv(int nbLignes, int sortieX, const std::string& billes, const std::vector<float>& decalage);

    // Rows of the tray count from the bottom

    bool CanAddBille(int posy) const;
    bool CanAddBilles(const std::vector<int>& positionsY) const;  ///< all of them can go on at the next move
    bool AddBille(int posy, int idBille);                         ///< false when another ball still lies there

    Mouvements Pousser();
    Vec2 GetDecalageLigne(int numbille) const;  ///< how far the row of that ball is shifted

    float decalageX = 0, decalageY = 0;  ///< beyond the first column

private:
    Cellule Vers(Cellule de, int mouvement) const override { return {de.x + Pas(mouvement).x, de.y + Pas(mouvement).y}; }
    bool ADejaBouge(int bille) const override { return mouvements_.contains(bille); }
    void Noter(int bille, int mouvement, Cellule vers) override;
    bool Ouverte(Cellule cellule) const override;
    bool MoveRecursive(Cellule de, int mouvement);  ///< what lies in its way makes room
    void Descendre(Cellule bille, int colonneSortie);
    Cellule Entree(int posy) const { return {0, nbLignes - 1 - posy}; }
    Cellule Sortie() const { return {sortieX, int(Billes.size()) - 1}; }

    std::vector<float> DecalageLignes;
    int sortieX = 0, nbLignes = 0;
    Mouvements mouvements_;
    std::vector<int> BilleMouveTest;  ///< balls that cannot make room
};
