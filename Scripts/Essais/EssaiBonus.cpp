/*
 * Copies one template of a show at a time, plays it with three equal reels and ends it in the way
 * that suits its kind. Suivant removes the copy before and starts Montrer without waiting, so a
 * touch can come in the middle of a show. Montrer therefore has to check that its show is still
 * there.
 */
#include "Scripts/Effets/AnimationGainBonus.h"
#include "Scripts/Effets/Bonus/GainBonusBilles.h"
#include "Scripts/Effets/Bonus/GainBonusBouclier.h"
#include "Scripts/Effets/Bonus/GainBonusMerge.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

/// Plays each of the jackpot's shows to its end, for Essais/Bonus; a touch goes on to the next one.
class EssaiBonus : public AsyncBehaviour {
    COMPONENT(EssaiBonus)
public:
    void Started() override { Suivant(); }
    void PointerClicked(const PointerEvent&) override { Suivant(); }

private:
    void Suivant();
    Task<> Montrer(Ref<AnimationGainBonus> spectacle, int nbBilles);

    std::vector<Ref<AnimationGainBonus>> spectacles;
    std::vector<int> billes;  ///< how many the first ones bring
    size_t numero = 0;
    Ref<AnimationGainBonus> actuel;
};

DESCRIBE(EssaiBonus, AsyncBehaviour) {
    REQUIRED(spectacles);
    FIELD(billes);
    FIELD(numero);
}

void EssaiBonus::Suivant() {
    if (actuel) actuel->DestroyAnimation();
    // Goes round: with three shows the numbers 0, 1, 2, 3 give 0, 1, 2, 0. The list must hold at
    // least one show.
    const size_t index = numero++ % spectacles.size();
    actuel = Scene::Copy(spectacles[index], Object());
    // Shows beyond the end of billes bring 0 balls.
    Montrer(actuel, index < billes.size() ? billes[index] : 0);
}

Task<> EssaiBonus::Montrer(Ref<AnimationGainBonus> spectacle, int nbBilles) {
    constexpr float REGARDER = 1.2f;
    const std::vector<int> rouleaux{1, 1, 1};
    SceneObject& objet = spectacle->Object();
    // A shield show is started by a call of its own and gets no closing step here.
    if (objet.Get<GainBonusBouclier>()) {
        spectacle->PlayAnimationBouclier(rouleaux, 2, {});
        co_return;
    }
    co_await spectacle->PlayAnimation(rouleaux, {}, nbBilles);
    co_await AsyncDelay(REGARDER);
    // A touch during the waits may have destroyed the show. objet is a plain reference and does
    // not notice, so it may not be used before this test.
    if (!spectacle) co_return;
    if (objet.Get<GainBonusBilles>()) spectacle->PlayAnimationFinBille();
    else if (objet.Get<GainBonusMerge>()) AnimatorExtensions::PlayAsync(objet.Get<Animator>(), "recolte");
    else spectacle->DisparitionAttaque();
}
