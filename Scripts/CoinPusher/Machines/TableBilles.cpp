/*
 * Keeps the grid of balls and checks and carries out single moves, leaving the directions, and
 * which balls have already moved, to derived classes.
 */
#include "Scripts/CoinPusher/Machines/TableBilles.h"

int TableBilles::NbBillesInside() const {
    int nombre = 0;
    for (const std::vector<int>& ligne : Billes) nombre += int(std::count_if(ligne.begin(), ligne.end(), [](int b) { return b > 0; }));
    return nombre;
}

bool TableBilles::Dedans(Cellule c) const {
    // The row is tested before its length is read, and rows may differ in length.
    return c.y >= 0 && c.y < int(Billes.size()) && c.x >= 0 && c.x < int(Billes[c.y].size());
}

bool TableBilles::CanMove(Cellule de, int mouvement) const {
    const Cellule vers = Vers(de, mouvement);
    return !ADejaBouge(At(de)) && Ouverte(vers) && At(vers) == 0;
}

void TableBilles::Move(Cellule de, int mouvement) {
    const Cellule vers = Vers(de, mouvement);
    Noter(At(de), mouvement, vers);
    Billes[vers.y][vers.x] = std::exchange(Billes[de.y][de.x], 0);
}

void TableBilles::Drop(Cellule de, int mouvement) {
    // The cell {-1, 0} stands for outside the table.
    Noter(At(de), mouvement, {-1, 0});
    Billes[de.y][de.x] = 0;
}
