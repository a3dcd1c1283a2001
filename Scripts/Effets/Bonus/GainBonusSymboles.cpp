/*
 * Holds what the shows with flying symbols share: the order in which symbols leave, their flight,
 * and the swap of the mascot for his double. Envoler is one chain of awaited tweens, so a caller
 * can await the arrival or start several flights that overlap.
 */
#include "Scripts/Effets/Bonus/GainBonusSymboles.h"

#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/AnimationGainBonus.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(GainBonusSymboles, GainBonus) {
    FIELD(cochonDouble);
    FIELD(tpsFadeCaseBlanc);
    FIELD(tpsJumpHaut);
    FIELD(tpsJumpBas);
    FIELD(offsetYJumpHaut);
    FIELD(offsetYJumpBas);
}

std::vector<int> GainBonusSymboles::IndexAffiches() const {
    const std::vector<int>& affiches = _animationGainBonus->GetIndexJackpotAffiche();
    // Three matching reels start with the middle one, then 2, then 0; any other number keeps the
    // order given.
    return affiches.size() == 3 ? std::vector{1, 2, 0} : affiches;
}

Task<> GainBonusSymboles::Envoler(Ref<SceneObject> symbole, Envol envol) {
    constexpr float HESITE = 0.1f, ENFLE = 0.2f;
    if (!symbole) co_return;
    Tweens::Kill(symbole);
    symbole->SetLocalScale(1);
    symbole->SetLocalAngles({});
    symbole->SetLocalPosition(envol.repos);

    // With the default times 0.9 s pass before the flight. Both heights count from the resting
    // place: from y -2.98 it rises to -1.98, then drops to -4.08.
    co_await Tweens::ScaleY(*symbole, 0.5f, tpsFadeCaseBlanc).Delay(HESITE);
    Tweens::MoveLocalY(*symbole, envol.repos.y + offsetYJumpHaut, tpsJumpHaut);
    co_await Tweens::ScaleY(*symbole, 1.2f, tpsJumpHaut);
    Tweens::MoveLocalY(*symbole, envol.repos.y + offsetYJumpBas, tpsJumpBas).Ease(Easing::InQuad);
    co_await Tweens::Scale(*symbole, {1.5f, 1, 1}, tpsJumpBas);
    co_await Tweens::Scale(*symbole, 1.5f, ENFLE).Ease(Easing::OutBack);

    Tweens::RotateLocal(*symbole, {0, 0, envol.penche}, envol.duree);
    Tweens::Sequence({Tweens::Scale(*symbole, envol.grandit, envol.duree / 2), Tweens::Scale(*symbole, envol.taille, envol.duree / 2)});
    co_await Tweens::MoveLocal(*symbole, envol.arrivee, envol.duree);
    // Scale and rotation run beside the move; finishing them here leaves the symbol at its final
    // scale before it is set upright.
    Tweens::Complete(symbole);
    symbole->SetLocalAngles({});
}

void GainBonusSymboles::RemplacerCochon(bool remplace) {
    Vue_CoinPusher::StaticDisplayCochon(!remplace);
    cochonDouble->SetActive(remplace);
}

void GainBonusSymboles::Destroyed() {
    // An active double means that the mascot is still hidden, as when the show is destroyed
    // midway.
    if (cochonDouble && cochonDouble->IsActive()) Vue_CoinPusher::StaticDisplayCochon(true);
}
