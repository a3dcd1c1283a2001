/*
 * Lays balls out in rows and works out how such a heap empties through one corner. The emptying is
 * first played through on a grid of numbers, push by push, and each push becomes tweens with a
 * growing delay, so the whole sequence is scheduled in one call. Layout and grid count alike, from
 * the lowest row and the exit side, so ball number i starts at place i - 1.
 */
#include "Scripts/CoinPusher/Machines/HelperDropGrid.h"

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "engine/core/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

void RangeesBilles::Calculer(const SceneObject& dans, const SceneObject& depart, const SceneObject& versCote) {
    auto axe = [&dans](const SceneObject& objet, const Vec3& vers) {
        // Subtracting the object's own position leaves a pure direction, and Unit drops the scale,
        // so tailleBille alone sets the spacing.
        return (dans.ToLocal(objet.ToWorld(vers)) - dans.ToLocal(objet.Position())).Unit();
    };
    const Vec3 debut = dans.ToLocal(depart.Position()), droite = axe(versCote, {1, 0, 0});
    bas = -axe(depart, {0, 1, 0}) * tailleBille;
    cote = droite * tailleBille;
    places.clear();
    // Lowest row first: with hauteur 2, largeur 3 and premiere 1, the first place has i = 2 and n
    // = 2, two balls down and two along.
    for (int i = hauteur + premiere - 1; i >= premiere; --i)
        for (int n = largeur - 1; n >= 0; --n)
            places.push_back(debut + bas * float(i) + cote * float(n) + droite * (uneSurDeux && i % 2 ? 0 : offset));
}

HelperDropGrid::HelperDropGrid(int hauteur, int largeur, int billes) {
    Billes.assign(hauteur, std::vector<int>(largeur));
    // Cells without a ball stay 0, so numbers start at 1: with largeur 3, i = 4 puts ball 5 in row
    // 1, column 1. More balls than cells would write outside the grid.
    for (int i = 0; i < billes; ++i) Billes[i / largeur][i % largeur] = i + 1;
}

TableBilles::Cellule HelperDropGrid::Vers(Cellule de, int mouvement) const {
    const int dx = mouvement == DROITE || mouvement == BAS_DROITE ? 1 : mouvement == GAUCHE || mouvement == BAS_GAUCHE ? -1 : 0;
    return {de.x + dx, de.y - (mouvement == BAS || mouvement == BAS_DROITE || mouvement == BAS_GAUCHE)};
}

int HelperDropGrid::NbBillesColonne(int x) const {
    int nombre = 0;
    for (int y = 0; y < int(Billes.size()); ++y) nombre += Tient({x, y});
    return nombre;
}

HelperDropGrid::Mouvements HelperDropGrid::Pousser() {
    constexpr Cellule SORTIE{0, 0};
    if (Tient(SORTIE)) {
        Drop(SORTIE, DROP);
        PrendreLaPlace(SORTIE, [this](Cellule trou) {
            // The ball from the right can only come first when its column holds at least as many
            // as the hole's; otherwise the one above does.
            const bool auHasard = NbBillesColonne(trou.x + 1) >= NbBillesColonne(trou.x);
            return auHasard && Random::Range(0, 2) ? std::array{GAUCHE, BAS} : std::array{BAS, GAUCHE};
        });
    }
    // Also empties what ADejaBouge reads, so that balls can move again in the next push.
    return std::exchange(mouvements_, {});
}

void HelperDropGrid::PlaySequenceVidageWithPositions(const Vidage& vidage) {
    const int places = std::min({int(vidage.billes.size()), int(vidage.positions.size()), vidage.hauteur * vidage.largeur});
    HelperDropGrid grille(vidage.hauteur, vidage.largeur, std::clamp(vidage.nbBillesVidage, 0, places));
    float delai = 0;
    constexpr int LONGUEUR_MAX = 500;
    for (int i = 0; i < LONGUEUR_MAX && grille.NbBillesInside() > 0; ++i, delai += vidage.tSequence)
        for (const auto& [id, mouvement] : grille.Pousser()) {
            const Ref<BilleCoinPusher> bille = vidage.billes[id - 1];
            const bool sort = mouvement.type == DROP;
            const Vec3 vers = sort ? vidage.posDrop : vidage.positions[mouvement.x + mouvement.y * vidage.largeur];
            Tween roule = Tweens::MoveLocal(bille->Object(), vers, vidage.tSequence).Ease(Easing::Linear).Delay(delai);
            if (sort) roule.OnEnd({bille.Get(), [bille, dire = vidage.OnBilleVidage] { dire(bille); }});
        }
    if (vidage.OnComplete) SetTimeout::Add(vidage.OnComplete, delai);
}
