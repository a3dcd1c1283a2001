/*
 * Rolls balls through the cells of a funnel, each ball moving at most once per push. InitDatas or
 * InitDatasAdv lays out the cells, AddBille puts balls in column 0, and Pousser empties the exit,
 * brings the entries in, lets the rest descend and returns what moved. mouvements_ is both that
 * result and the mark of who has moved, so it is cleared as it is handed over.
 */
#include "Scripts/CoinPusher/Machines/Poussoir/HelperDropPoussoirPyramide.h"

#include <sstream>

#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Random.h"

// The tables

void HelperDropPoussoirPyramide::InitDatas(int lignes) {
    mouvements_.clear();
    if (lignes != 4 && lignes != 5) return;
    nbLignes = lignes;
    sortieX = 1;
    // Cells of -1 are no part of the funnel. A tray of 5 rows gives 7 here, five beside it and two
    // below, each with its shift in DecalageLignes.
    Billes.assign(lignes, {0, 0, 0, -1, -1});
    Billes[0][2] = -1;
    Billes.push_back({-1, 0, 0, -1, -1});
    Billes.push_back({-1, 0, -1, -1, -1});
    DecalageLignes = lignes == 5 ? std::vector{-2.f, -1.5f, -1.f, -0.5f, 0.f, 0.f, 0.5f} : std::vector{-1.5f, -1.f, -0.5f, 0.f, 0.f, 0.5f};
}

void HelperDropPoussoirPyramide::InitDatasAdv(int lignes, int sortie, const std::string& billes, const std::vector<float>& decalage) {
    Grille table;
    std::istringstream texte(billes);
    for (std::string ligne, cellule; std::getline(texte, ligne, ';');) {
        std::istringstream cellules(ligne);
        for (table.emplace_back(); std::getline(cellules, cellule, ',');) table.back().push_back(TypeFromServer::GetInt(cellule));
    }
    // The text is parsed into a separate table, which replaces the funnel only if usable. Empty
    // text, uneven rows, too few shifts or a negative exit lead to the standard funnel.
    const bool droite = std::all_of(table.begin(), table.end(), [&](const auto& ligne) { return ligne.size() == table[0].size(); });
    if (sortie < 0 || table.empty() || !droite || decalage.size() < table.size()) return InitDatas(lignes);
    mouvements_.clear();
    Billes = table;
    nbLignes = lignes;
    DecalageLignes = decalage;
    sortieX = sortie;
}

// What comes in

bool HelperDropPoussoirPyramide::CanAddBille(int posy) const { return Dedans(Entree(posy)) && At(Entree(posy)) == 0; }

bool HelperDropPoussoirPyramide::AddBille(int posy, int idBille) {
    if (!CanAddBille(posy)) return false;
    Billes[Entree(posy).y][0] = idBille;
    return true;
}

bool HelperDropPoussoirPyramide::CanAddBilles(const std::vector<int>& positionsY) const {
    if (positionsY.empty()) return true;
    // The push is tried on a copy. New balls get numbers above those in the table, since moves are
    // kept by number. Column 0 must end up without balls, older ones included.
    HelperDropPoussoirPyramide essai = *this;
    int inconnue = 1;
    for (const std::vector<int>& ligne : Billes)
        for (int bille : ligne) inconnue = std::max(inconnue, bille + 1);
    for (int posy : positionsY)
        if (!CanAddBille(posy)) return false;
        else essai.AddBille(posy, inconnue++);
    essai.Pousser();
    return std::none_of(essai.Billes.begin(), essai.Billes.end(), [](const auto& ligne) { return ligne[0] > 0; });
}

// One move

TableBilles::Cellule HelperDropPoussoirPyramide::Pas(int mouvement) {
    switch (mouvement) {
        case IN:
        case DROITE: return {1, 0};
        case BAS_DROITE: return {1, 1};
        case BAS: return {0, 1};
        case BAS_GAUCHE: return {-1, 1};
        case GAUCHE: return {-1, 0};
        default: return {0, 0};
    }
}

void HelperDropPoussoirPyramide::Noter(int bille, int mouvement, Cellule vers) {
    mouvements_[bille] = {TypeMoveDrop(mouvement), mouvement == DROP || vers == Sortie()};
}

/// Only the tray fills the cells beside it.
bool HelperDropPoussoirPyramide::Ouverte(Cellule cellule) const {
    return TableBilles::Ouverte(cellule) && (cellule.x > 0 || cellule.y >= nbLignes);
}

bool HelperDropPoussoirPyramide::MoveRecursive(Cellule de, int mouvement) {
    const Cellule vers = Vers(de, mouvement);
    if (ADejaBouge(At(de)) || !Ouverte(vers)) return false;
    if (const int occupant = At(vers)) {
        if (std::count(BilleMouveTest.begin(), BilleMouveTest.end(), occupant)) return false;
        constexpr int COTES[] = {BAS, BAS_DROITE, BAS_GAUCHE, DROITE};
        // none_of stops at the first side that works, and by then the occupant has moved. These
        // sides lead down or right, so the recursion ends.
        if (std::none_of(std::begin(COTES), std::end(COTES), [&](int cote) { return MoveRecursive(vers, cote); })) {
            BilleMouveTest.push_back(occupant);
            return false;
        }
    }
    Move(de, mouvement);
    return true;
}

HelperDropPoussoirPyramide::Mouvements HelperDropPoussoirPyramide::Pousser() {
    if (Billes.empty()) return {};
    if (Tient(Sortie())) {
        Drop(Sortie(), DROP);
        PrendreLaPlace(Sortie(), [](Cellule) { return Random::Range(0, 2) ? std::array{GAUCHE, DROITE} : std::array{DROITE, GAUCHE}; });
    }
    // Lower entries go first, to make room for those above. The list of stuck balls holds for one
    // entry only, as a chain that moves may open cells.
    for (int y = nbLignes - 1; y >= 0; --y) {
        BilleMouveTest.clear();
        if (Tient({0, y})) MoveRecursive({0, y}, IN);
    }
    int colonneSortie = int(Billes.back().size()) - 1;
    while (colonneSortie > 0 && Billes.back()[colonneSortie] < 0) --colonneSortie;
    // From the bottom up, so that a ball can leave its cell before the one above needs it.
    for (int y = int(Billes.size()) - 1; y >= 0; --y)
        for (int x = 0; x < int(Billes[y].size()); ++x)
            if (Tient({x, y}) && !ADejaBouge(At({x, y}))) Descendre({x, y}, colonneSortie);
    return std::exchange(mouvements_, {});
}

void HelperDropPoussoirPyramide::Descendre(Cellule bille, int colonneSortie) {
    if (bille.y == int(Billes.size()) - 1) return Drop(bille, DROP);
    // A diagonal needs both tests to pass: from (2, 3) to (1, 4), the cell beside it, (1, 3), is
    // asked about too.
    auto essayer = [&](int cote, int enBas) {
        const bool libre = CanMove(bille, cote) && CanMove(bille, enBas);
        if (libre) Move(bille, enBas);
        return libre;
    };
    if (bille.x < colonneSortie && essayer(DROITE, BAS_DROITE)) return;
    if (bille.x > colonneSortie && essayer(GAUCHE, BAS_GAUCHE)) return;
    // Away from the exit's column, a blocked ball waits rather than roll further off; on that
    // column it may pass to either side, right first.
    if (essayer(BAS, BAS) || bille.x != colonneSortie) return;
    if (!essayer(DROITE, BAS_DROITE)) essayer(GAUCHE, BAS_GAUCHE);
}

// Finds the ball where it lies now, so after Pousser this is the shift of its new row. With a row
// shift of -2 and decalageX 0.25, column 0 gives -2 and column 1 gives -1.75.
Vec2 HelperDropPoussoirPyramide::GetDecalageLigne(int numbille) const {
    for (size_t y = 0; y < Billes.size(); ++y)
        for (size_t x = 0; x < Billes[y].size(); ++x)
            if (Billes[y][x] == numbille) return x > 0 ? Vec2{DecalageLignes[y] + decalageX, decalageY} : Vec2{DecalageLignes[y], 0};
    return {};
}
