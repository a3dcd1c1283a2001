/*
 * Runs an endless loop in which DataPoussoir works out a push and tweens play it. BilleIn notes
 * where the balls lie, asks the model for the moves, brings a new ball in, plays the sequences
 * while the tray advances, and last lays the balls out again from the model's grid. In that grid a
 * cell holds a ball's number, and 0 means empty.
 */
#include "Scripts/CoinPusher/Machines/Poussoir/DataPoussoir.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

/// Plays the pushes that the tray's own model draws, for Essais/PoussoirLocal. Rows lie like the cells of a comb.
class TestPoussoir : public AsyncBehaviour {
    COMPONENT(TestPoussoir)
public:
    void Started() override {
        datas.hauteur = hauteur;
        datas.largeur = largeur;
        datas.Billes.assign(hauteur, std::vector<int>(largeur));
        poussoir->SetLocalPosition({-2 * tailleBille, 0, 0});
        Jouer();
    }

private:
    using Mouvement = MouvementBillePoussoir;

    Task<> Jouer() {
        for (;;) co_await BilleIn();
    }

    // Rows are skewed by half a ball: with a size of 0.5, cell (2, 1) lies at x = 2.5 * 0.5 = 1.25
    // and y = 0.5.
    Vec3 Place(float x, float y) const { return Vec3{x + y / 2, y, 0} * tailleBille; }

    // Copies are made on demand until the index exists, so a number keeps its object from push to
    // push.
    Ref<SceneObject> Bille(int numero) {
        while (int(ListeBilles.size()) <= numero) ListeBilles.push_back(Scene::Copy(bille, Object()));
        return ListeBilles[numero];
    }

    Task<> BilleIn() {
        constexpr float ENTREE = 0.3f, ARRIVEE = 0.9f, POUSSEE = 0.8f;
        // Indexed by ball number and filled before BilleInNormal, so the moves start from the tray
        // as it was before the push.
        std::vector<Vec2> cellules(datas.GetNbBillesMax() + datas.NbBilles + 2);
        for (int y = 0; y < hauteur; ++y)
            for (int x = 0; x < largeur; ++x) cellules[datas.Billes[y][x]] = {float(x), float(y)};
        const auto sequences = datas.BilleInNormal();

        SceneObject& nouvelle = *Bille(datas.NbBilles);
        nouvelle.SetLocalPosition({0, tailleBille * float(hauteur + 1), 0});
        nouvelle.SetActive(true);
        co_await Tweens::MoveLocal(nouvelle, {}, ENTREE);
        co_await Tweens::MoveLocal(*poussoir, {}, ARRIVEE).Ease(Easing::Linear);
        for (size_t i = 0; i < sequences.size(); ++i) {
            for (size_t numero = 0; numero < sequences[i].size() && numero < cellules.size(); ++numero)
                Rouler(*Bille(int(numero)), cellules[numero], sequences[i][numero], POUSSEE);
            // Rouler does not wait; this tween of the same length is awaited, so the tray and the
            // balls end a step together.
            co_await Tweens::MoveLocal(*poussoir, {tailleBille * float(i + 1), 0, 0}, POUSSEE).Ease(Easing::Linear);
        }
        co_await Tweens::MoveLocal(*poussoir, {-2 * tailleBille, 0, 0}, POUSSEE);

        // Hiding everything first removes balls that are no longer in the grid.
        for (const Ref<SceneObject>& une : ListeBilles) une->SetActive(false);
        for (int y = 0; y < hauteur; ++y)
            for (int x = 0; x < largeur; ++x)
                if (const int numero = datas.Billes[y][x]) {
                    Bille(numero)->SetActive(true);
                    Bille(numero)->SetLocalPosition(Place(float(x), float(y)));
                }
    }

    /// One move after the other, each as long as the next. A ball climbs over the one below it.
    void Rouler(SceneObject& objet, Vec2& cellule, const std::vector<int>& mouvements, float duree) {
        // An empty list divides by 1 rather than 0. Four moves in 0.8 s get 0.2 s each.
        const float pas = duree / float(std::max<size_t>(mouvements.size(), 1));
        float delai = 0;
        auto aller = [&](const Vec3& vers, float temps) {
            Tweens::MoveLocal(objet, vers, temps).Ease(Easing::Linear).Delay(delai);
            delai += temps;
        };
        for (int mouvement : mouvements) {
            // cellule belongs to the caller, so the next sequence goes on from here.
            cellule = GetPosMove(cellule, Mouvement(mouvement));
            const Vec3 place = Place(cellule.x, cellule.y);
            const bool monte = Mouvement(mouvement) == Mouvement::HAUT_DROITE;
            // The climb first goes to half a ball left of its goal, then slides onto it: from (0,
            // 0) to (1, 1) at size 0.5 it passes (0.5, 0.5) and ends at (0.75, 0.5).
            if (monte) aller(place - Vec3{tailleBille / 2, 0, 0}, pas / 2);
            aller(place, monte ? pas / 2 : pas);
        }
    }

    static Vec2 GetPosMove(Vec2 avant, Mouvement mouvement) {
        switch (mouvement) {
            case Mouvement::DROITE: return avant + Vec2{1, 0};
            case Mouvement::HAUT_DROITE: return avant + Vec2{1, 1};
            case Mouvement::HAUT: return avant + Vec2{0, 1};
            case Mouvement::BAS_DROITE: return avant + Vec2{1, -1};
            // The skew makes this half a ball to the left, and BAS_DROITE half a ball to the
            // right.
            case Mouvement::BAS: return avant + Vec2{0, -1};
            default: return avant;
        }
    }

    int hauteur = 4, largeur = 7;
    float tailleBille = 0.5f;
    Ref<SceneObject> poussoir, bille;
    std::vector<Ref<SceneObject>> ListeBilles;  ///< by their numbers
    DataPoussoir datas;
};

DESCRIBE(TestPoussoir, AsyncBehaviour) {
    FIELD(hauteur);
    FIELD(largeur);
    FIELD(tailleBille);
    REQUIRED(poussoir);
    REQUIRED(bille);
}
