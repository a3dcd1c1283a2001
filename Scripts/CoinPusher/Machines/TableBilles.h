#pragma once
#include <initializer_list>
#include <vector>

/// Balls in the cells of a table, which they leave one by one: in each move a ball goes to a neighbouring cell at most.
class TableBilles {
public:
    struct Cellule {
        int x, y;
        bool operator==(const Cellule&) const = default;
    };
    using Grille = std::vector<std::vector<int>>;  ///< rows of cells: a ball's number, 0 for an empty one, below 0 a wall

    int NbBillesInside() const;

protected:
    virtual ~TableBilles() = default;
    virtual Cellule Vers(Cellule de, int mouvement) const = 0;
    virtual bool ADejaBouge(int bille) const = 0;
    virtual void Noter(int bille, int mouvement, Cellule vers) = 0;
    virtual bool Ouverte(Cellule cellule) const { return Dedans(cellule) && At(cellule) >= 0; }  ///< balls may go there

    bool Dedans(Cellule cellule) const;
    int At(Cellule cellule) const { return Billes[cellule.y][cellule.x]; }
    bool Tient(Cellule cellule) const { return Dedans(cellule) && At(cellule) > 0; }
    bool CanMove(Cellule de, int mouvement) const;
    void Move(Cellule de, int mouvement);
    void Drop(Cellule de, int mouvement);  ///< it leaves the table

    /// The ball beside a hole comes into it, and leaves a hole in turn. CANDIDATS are the moves that lead into a hole, in
    /// the order in which they are tried.
    template <class Candidats>
    void PrendreLaPlace(Cellule trou, Candidats candidats) {
        for (bool pris = true; pris;) {
            pris = false;
            for (int mouvement : candidats(trou)) {
                const Cellule vers = Vers(trou, mouvement), de{2 * trou.x - vers.x, 2 * trou.y - vers.y};
                if (!Tient(de) || !CanMove(de, mouvement)) continue;
                Move(de, mouvement);
                trou = de;
                pris = true;
                break;
            }
        }
    }

    Grille Billes;
};
