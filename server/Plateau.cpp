/*
 * Moves balls over a pusher tray, one column of the pusher at a time, and records each move for
 * the screen. PousserBille changes the grid in place: 0 is a gap, any other value the number of a
 * ball. PlateauEssai keeps such a grid between calls. Nouveau must fill it before Pousser, since a
 * grid without rows makes PousserBille throw.
 */
#include "server/Plateau.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "server/Graphe.h"

// Rows stand on each other like balls in a heap: (x, y) lies on (x - 1, y - 1) and (x, y - 1).

Json PousserBille(std::vector<std::vector<int>>& grille, int colonnesPoussees, const std::string& de, const std::string& vers) {
    enum { DROITE = 1, HAUT_DROITE = 2, TOMBE = 6 };
    constexpr int NUMEROS = 15;
    const int lignes = int(grille.size()), colonnes = int(grille.at(0).size());
    const int dernier = colonnes - 1, haut = std::min(3, lignes) - 1;
    auto compter = [&](int id) {
        int nombre = 0;
        for (const auto& ligne : grille) nombre += int(std::count(ligne.begin(), ligne.end(), id));
        return nombre;
    };
    auto presentes = [&] { return lignes * colonnes - compter(0); };
    Json avant = EcrireGrille(grille), mouvements = Json::List();
    // The new ball takes the lowest number that is not on the tray: with 1, 2 and 4 there, it is
    // 3.
    int bille = 1, tombees = 0;
    while (compter(bille)) ++bille;
    grille[0][0] = bille;

    for (int face = 0; face < colonnesPoussees; ++face) {
        Json codes = Json::Object();
        auto bouger = [&](int id, int code) { codes.Set(std::to_string(id), Json::List({code})); };
        // From the top row down: a ball that climbs lands in a row that has had its turn, so it
        // moves only once per column and keeps a single code.
        for (int y = haut; y >= 0; --y) {
            auto& ligne = grille[y];
            const int premier = face + y;
            int libre = premier;
            while (libre <= dernier && ligne[libre]) ++libre;
            if (libre == premier) continue;
            if (libre > dernier) {
                const bool monte = y < haut && presentes() < NUMEROS && Random::Range(0, 3) > 0;
                // The climber is the first ball past the pushed one whose upper right place is
                // free. If the search reaches the edge, a ball falls instead.
                libre = monte ? premier + 1 : dernier;
                while (libre < dernier && grille[y + 1][libre + 1]) ++libre;
                if (libre < dernier) grille[y + 1][libre + 1] = ligne[libre];
                else ++tombees;
                bouger(ligne[libre], libre < dernier ? HAUT_DROITE : TOMBE);
            }
            // From right to left, so that no ball is overwritten before it has moved: 1 2 0 3
            // becomes 0 1 2 3.
            for (int x = libre; x > premier; --x) bouger(ligne[x] = ligne[x - 1], DROITE);
            ligne[premier] = 0;
        }
        mouvements.Add(codes);
    }
    return Json::Object({{"from", de}, {"to", vers}, {"count", presentes()}, {"vidage", tombees}, {"lastBilleIn", bille},
                         {"billesAvant", avant}, {"billesApres", EcrireGrille(grille)}, {"mouvements", mouvements}});
}

Json PlateauEssai::Nouveau(int billes, const std::string& pour, bool aNeuf) {
    if (aNeuf || pour != session || grille.empty()) {
        constexpr int LIGNES = 4, COLONNES = 6, RANGEES = 3;
        grille.assign(LIGNES, std::vector<int>(COLONNES));
        int numero = 0;
        for (int y = 0; y < RANGEES; ++y)
            for (int x = y + 1; x < COLONNES && numero < billes - 1; ++x) grille[y][x] = ++numero;  // one is still to come
        session = pour;
    }
    return Json::Object({{"billes", EcrireGrille(grille)}});
}

Json PlateauEssai::Pousser(int tombent, bool tombe) {
    constexpr int ESSAIS = 100;
    const auto avant = grille;
    // Each try starts from the same grid. The hundredth counts whatever it gives, so an outcome
    // that cannot happen does not loop for ever.
    for (int essai = 1;; ++essai) {
        grille = avant;
        const Json pas = PousserBille(grille, Random::Range(1, 4), "REP0", "POU0");
        const int tombees = int(pas["vidage"].Int());
        if (essai == ESSAIS || (tombent < 0 ? !tombe || tombees > 0 : tombees == tombent)) return Json::Object({{"action", pas}});
    }
}
