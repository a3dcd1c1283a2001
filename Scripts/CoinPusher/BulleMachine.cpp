/*
 * Opens and closes a small bubble by tweening its scale, with a flag that lets a repeated call
 * pass without starting the tween again.
 */
#include "Scripts/CoinPusher/BulleMachine.h"

#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(BulleMachine, Component) {
    REQUIRED(bulle);
    METHOD(DisplayBulle);
    METHOD(AnimBulle);
}

void BulleMachine::DisplayBulle(bool active) {
    if (std::exchange(isBulleActive, active) == active) return;
    constexpr float PETITE = 0.3f;
    // A closing tween left alive would switch the bubble off at its end, even after it was opened
    // again.
    Tweens::Kill(bulle);
    if (active) {
        bulle->SetLocalScale(PETITE);
        bulle->SetActive(true);
        Tweens::Scale(*bulle, 1, 0.2f).Ease(Easing::OutBack);
    } else {
        Tweens::Scale(*bulle, PETITE, 0.15f).OnEnd({this, [this] { bulle->SetActive(false); }});
    }
}

void BulleMachine::AnimBulle() {
    if (!isBulleActive) return;
    bulle->SetLocalScale(1);
    Tweens::Scale(*bulle, 1.2f, 0.4f).Ease(Easing::Linear).BackAndForth();
}
