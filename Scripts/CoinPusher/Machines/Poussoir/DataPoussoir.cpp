/*
 * Simulates one ball entering a pusher tray, with its moves drawn by chance. BilleInNormal works
 * on a copy of the grid: for each column the pusher gains, it pushes the front ball of the lowest
 * row, carries along what lies above, lets balls fall and records the moves. The CanGo methods
 * only look when move is false and act when it is true; they call one another through
 * RandomMoveBille to clear occupied cells.
 */
#include "Scripts/CoinPusher/Machines/Poussoir/DataPoussoir.h"

#include "engine/core/Random.h"

using enum MouvementBillePoussoir;

/// The first column of the lowest row that holds a ball, or AUCUNE.
static int Front(const DataPoussoir::Grille& billes, int aucune) {
    const auto bille = std::find_if(billes[0].begin(), billes[0].end(), [](int b) { return b > 0; });
    return bille == billes[0].end() ? aucune : int(bille - billes[0].begin());
}

std::vector<DataPoussoir::Sequence> DataPoussoir::BilleInNormal() {
    Grille billes = Billes;
    billes[0][0] = ++NbBilles;
    MouvementsSequences.clear();
    // The upper bound is exclusive: a width of 8 draws 1 to 6 columns.
    poussoirActu = Random::Range(1, largeur - 1);
    int front = 0;
    for (int i = 0; i < poussoirActu; ++i) {
        MouvementsSequenceActu.clear();
        InitMouvementsLigne();
        const Grille avant = billes;
        if (!PousseBille(billes, front, 0, 1)) continue;
        DecalerLignes(avant, billes);
        TombeBilles(billes);
        front = Front(billes, front);
        // After turn i the pusher covers columns 0 to i. With i = 2, a front ball still at column
        // 2 would stand inside it, so the whole push is taken back and its moves are not listed.
        if (front <= i) {
            billes = avant;
            break;
        }
        MouvementsSequences.push_back(MouvementsSequenceActu);
    }
    poussoirActu = Front(billes, front);
    Billes = billes;
    return MouvementsSequences;
}

// A ball goes where there is room, or where another one makes room

bool DataPoussoir::PousseBille(Grille& billes, int x, int y, int poussee) {
    constexpr int TOUT_DROIT = 51;  // percent
    const bool droite = CanGoDroite(billes, x, y, false);
    // A draw of 0 to 50 goes straight; 51 to 99 tries upwards first and goes straight only if that
    // is blocked.
    if (droite && (poussee != 1 || Random::Range(0, 100) < TOUT_DROIT)) return CanGoDroite(billes, x, y, true);
    if (CanGoUp(billes, x, y, false, true, true)) return CanGoUp(billes, x, y, true, true, true);
    return droite && CanGoDroite(billes, x, y, true);
}

bool DataPoussoir::CanGoDroite(Grille& billes, int x, int y, bool move) {
    if (x == largeur - 1) return false;
    // The occupant must leave first, since DoMoveBille writes over its target. While only looking,
    // the random draw does not change the answer.
    if (billes[y][x + 1] != 0 && !RandomMoveBille(billes, Possibilites(billes, x + 1, y, false), move)) return false;
    if (move) DoMoveBille(billes, x, y, DROITE);
    return true;
}

bool DataPoussoir::CanGoUp(Grille& billes, int x, int y, bool move, bool formoveup, bool firstBille) {
    if (y == hauteur - 1) return false;
    const bool auMur = x == largeur - 1;
    // A climbing ball needs support on its right: two balls in an unbroken line for the pushed
    // one, one for others, where the wall counts as one.
    int appuis = auMur && !firstBille;
    for (int i = x + 1; i < largeur && billes[y][i] != 0; ++i) ++appuis;
    if (appuis < (firstBille ? 2 : 1)) return false;

    const int versX = firstBille ? x + 1 : x;
    if (!auMur && (billes[y + 1][versX] == 0 || RandomMoveBille(billes, Possibilites(billes, versX, y + 1, formoveup), move))) {
        if (move) DoMoveBille(billes, x, y, firstBille ? HAUT_DROITE : HAUT);
        return true;
    }
    // Second choice, the same column one row up: for a pushed ball whose diagonal is blocked, or a
    // ball at the wall.
    if (x == 0 || !formoveup || billes[y + 1][x] != 0) return false;
    if (move) DoMoveBille(billes, x, y, HAUT);
    return true;
}

bool DataPoussoir::CanGoDown(Grille& billes, int x, int y, bool move) {
    if (y == 0 || x == largeur - 1 || billes[y - 1][x + 1] != 0) return false;
    if (move) DoMoveBille(billes, x, y, BAS_DROITE);
    return true;
}

DataPoussoir::Choix DataPoussoir::Possibilites(Grille& billes, int x, int y, bool formoveup) {
    return {x, y, CanGoUp(billes, x, y, false, formoveup, false), CanGoDown(billes, x, y, false), CanGoDroite(billes, x, y, false), formoveup};
}

bool DataPoussoir::RandomMoveBille(Grille& billes, const Choix& choix, bool move) {
    std::vector<Mouvement> possibles;
    if (choix.haut) possibles.push_back(HAUT);
    if (choix.bas) possibles.push_back(BAS);
    if (choix.droite) possibles.push_back(DROITE);
    if (possibles.empty()) return false;
    switch (possibles[Random::Range(0, int(possibles.size()))]) {
        case HAUT: CanGoUp(billes, choix.x, choix.y, move, choix.formoveup, false); break;
        case BAS: CanGoDown(billes, choix.x, choix.y, move); break;
        default: CanGoDroite(billes, choix.x, choix.y, move);
    }
    return true;
}

// The moves

void DataPoussoir::DoMoveBille(Grille& billes, int x, int y, Mouvement mouvement) {
    const int dx = mouvement == DROITE || mouvement == HAUT_DROITE || mouvement == BAS_DROITE;
    const int dy = mouvement == HAUT || mouvement == HAUT_DROITE ? 1 : mouvement == BAS || mouvement == BAS_DROITE ? -1 : 0;
    const int bille = std::exchange(billes[y][x], 0);
    billes[y + dy][x + dx] = bille;
    AddMouvementSequence(x, y, bille, mouvement);
}

void DataPoussoir::AddMouvementSequence(int x, int y, int bille, Mouvement mouvement) {
    if (int(MouvementsSequenceActu.size()) <= bille) MouvementsSequenceActu.resize(bille + 1);
    MouvementsSequenceActu[bille].push_back(int(mouvement));
    // Filed under the cell that was left, because DecalerLignes looks for runs of departures.
    MouvementsSequencesLigne[y][x] = mouvement;
}

void DataPoussoir::InitMouvementsLigne() { MouvementsSequencesLigne.assign(hauteur, std::vector(largeur, NONE)); }

/// What lies on balls that went right goes with them.
void DataPoussoir::DecalerLignes(const Grille& avant, Grille& apres) {
    // Bottom up: a shift made in row r + 1 is noted too, and so can carry row r + 2.
    for (int r = 0; r + 1 < hauteur; ++r) {
        std::vector<std::pair<int, int>> suites;
        int debut = -1, fin = -1;
        for (int x = 0; x < largeur; ++x) {
            if (MouvementsSequencesLigne[r][x] == DROITE) {
                (debut < 0 ? debut : fin) = x;
            } else if (fin >= 0) {
                suites.emplace_back(debut, fin);
                debut = fin = -1;
            }
        }
        for (auto [premier, dernier] : suites) {
            std::vector<int> restes;
            // Right to left, so each ball frees the cell its neighbour needs: column 2 goes before
            // column 1. Balls that the push has already moved are left out.
            for (int x = dernier - 1; x >= premier; --x)
                if (apres[r + 1][x] > 0 && apres[r + 1][x] == avant[r + 1][x]) restes.push_back(x);
            for (int x : restes)
                if (apres[r + 1][x + 1] == 0) DoMoveBille(apres, x, r + 1, DROITE);
        }
    }
}

void DataPoussoir::TombeBilles(Grille& billes) {
    // A ball falls one row at most per call, and the cell it leaves is open to the row above.
    // Going from the right, the ball straight above a gap gets it before its left neighbour.
    for (int y = 1; y < hauteur; ++y)
        for (int x = largeur - 1; x >= 0; --x) {
            if (billes[y][x] <= 0) continue;
            if (billes[y - 1][x] == 0) DoMoveBille(billes, x, y, BAS);
            else CanGoDown(billes, x, y, true);
        }
}
