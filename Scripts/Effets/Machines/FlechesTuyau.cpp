/*
 * Shows waves of light on arrows set along a pipe by painting the steps of a table one after
 * another. Each wave passes through Jouer, which cancels the run before it, so tokenSource is what
 * makes the newest wave win. A wave that was cut short leaves the arrows to its successor.
 * AnimationFlechesTuyau passes calls on to the arrows of one exit or of all of them.
 */
#include "Scripts/Effets/Machines/FlechesTuyau.h"

#include "Scripts/CoinPusher/TrajetBille.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

DESCRIBE(FlechesTuyau, AsyncBehaviour) {
    REQUIRED(fleches);
    FIELD(colorIddle);
    FIELD(colorBillePasse);
    FIELD(trajet);
    FIELD(offsetDebut);
    FIELD(offset);
    FIELD(tpsEntreFleches);
    FIELD(tpsEntreFlechesIddle);
    FIELD(tpsAttenteBoucle);
    FIELD(alphaReset);
    METHOD(PlacerFleches);
}

static constexpr std::array ALPHAS = {0.2f, 0.4f, 0.6f, 0.8f};
// Each row is one step and each number an index into ALPHAS: {0, 1, 2} paints the three arrows at
// 0.2, 0.4 and 0.6. The numbers must stay from 0 to 3, as Jouer looks them up unchecked.
static constexpr std::array<int, 3> BILLE[] = {{0, 0, 0}, {3, 3, 3}, {2, 2, 3}, {1, 2, 2}, {0, 1, 2}, {0, 0, 1}, {0, 0, 0}};
static constexpr std::array<int, 3> IDDLE[] = {{2, 0, 0}, {1, 2, 0}, {0, 1, 2}};
static constexpr std::array<int, 3> CASINO[] = {{0, 0, 0}, {1, 0, 0}, {1, 1, 0}, {1, 1, 1}, {0, 1, 1}, {0, 0, 1}};

void FlechesTuyau::Created() {
    if (!trajet) trajet = Object().GetInParents<TrajetBille>();
    PlacerFleches();
    ResetFleches();
}

void FlechesTuyau::PlacerFleches() {
    if (!trajet) return;
    for (int i = 0; i < int(fleches.size()); ++i) {
        const float distance = offsetDebut + float(i) * offset;
        // A second point, one offset further on, gives the direction: a vers of (0, 0.1) turns the
        // arrow to 90 degrees.
        const Vec3 place = trajet->GetPosition(distance), vers = trajet->GetPosition(distance + offset) - place;
        SceneObject& fleche = fleches[i]->Object();
        fleche.SetPosition({place.x, place.y, 0});
        fleche.SetAngles({0, 0, std::atan2(vers.y, vers.x) * 180 / std::numbers::pi_v<float>});
    }
}

void FlechesTuyau::Peindre(int fleche, const Color& couleur, float alpha) {
    fleches[fleche]->color = couleur;
    fleches[fleche]->SetAlpha(alpha);
}

void FlechesTuyau::ResetFleches() {
    tokenSource.Cancel();
    for (int i = 0; i < int(fleches.size()); ++i) Peindre(i, colorIddle, alphaReset);
}

Task<bool> FlechesTuyau::Jouer(Etapes etapes, Color couleur, float duree) {
    tokenSource.Cancel();
    tokenSource = CancelSource(*this);
    // The local token stays bound to this run, while the next run replaces tokenSource; a test of
    // the member would see the newer run's state.
    const CancelToken token = tokenSource;
    for (const std::array<int, 3>& etape : etapes) {
        for (int i = 0; i < std::min(3, int(fleches.size())); ++i) Peindre(i, couleur, ALPHAS[etape[i]]);
        if (!co_await AsyncDelay(duree).Unless(token)) co_return false;
    }
    co_return true;
}

Task<> FlechesTuyau::AnimFlecheBille2() {
    etatIddle = false;
    // Resetting after being cut short would cancel the wave that took over, hence the test.
    if (co_await Jouer(BILLE, colorBillePasse, tpsEntreFleches)) ResetFleches();
}

Task<> FlechesTuyau::AnimFlecheBilleCasino() {
    etatIddle = false;
    while (co_await Jouer(CASINO, colorBillePasse, tpsEntreFleches)) {}
}

Task<> FlechesTuyau::AnimFlecheIddle(float delay) {
    co_await AsyncDelay(delay);
    if (co_await Jouer(IDDLE, colorIddle, tpsEntreFlechesIddle)) ResetFleches();
}

Task<> FlechesTuyau::AnimFlecheIddle2(float delay) {
    for (etatIddle = true; etatIddle; delay = 0) {
        co_await AnimFlecheIddle(delay);
        co_await AsyncDelay(tpsAttenteBoucle);
    }
}

DESCRIBE(AnimationFlechesTuyau, AsyncBehaviour) { FIELD(flechesSortie); }

Task<> AnimationFlechesTuyau::AnimationFlechesIddle() {
    std::vector<Task<>> vagues;
    for (const Ref<FlechesTuyau>& fleches : flechesSortie)
        if (fleches) vagues.push_back(fleches->AnimFlecheIddle(0));
    co_await All(std::move(vagues));
}

void AnimationFlechesTuyau::AnimationFlechesSortie(int indexSortie) {
    // An exit without arrows, or an index such as -1, is passed over.
    if (indexSortie < 0 || indexSortie >= int(flechesSortie.size()) || !flechesSortie[indexSortie]) return;
    flechesSortie[indexSortie]->ResetFleches();
    flechesSortie[indexSortie]->AnimFlecheBille2();
}

void AnimationFlechesTuyau::ResetFleches() {
    for (const Ref<FlechesTuyau>& fleches : flechesSortie)
        if (fleches) fleches->ResetFleches();
}
