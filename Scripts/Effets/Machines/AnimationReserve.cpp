#include "Scripts/Effets/Machines/AnimationReserve.h"

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AnimationReserve, AsyncBehaviour) {}

DESCRIBE(AnimationReserveLoup, AnimationReserve) {
    REQUIRED(animator);
    FIELD(ouch);
    METHOD(PlayOuch);
}

bool AnimationReserveLoup::Jouer(const char* etat) {
    const bool connu = animator->HasState(etat);
    if (connu && IsRunning()) animator->Play(etat);
    return connu;
}

void AnimationReserveLoup::Enabled() {
    if (ouch) ouch->SetAlpha(0);
    if (isIddle || !Jouer("loup_tire_iddle")) Jouer("loup_iddle");
}

void AnimationReserveLoup::PlayIddle() {
    if (isCatching) return;
    Jouer("loup_iddle");
    isIddle = true;
}

void AnimationReserveLoup::PlayTire(bool) {
    isIddle = !Jouer("loup_tire_iddle");
    isCatching = false;
}

void AnimationReserveLoup::PlayLache() {
    Jouer("loup_lache");
    isCatching = isIddle = false;
}

void AnimationReserveLoup::PlayCatch(bool mangeBilleRight, Ref<BilleCoinPusher> bille) {
    if (IsRunning()) Attraper(mangeBilleRight, bille);
}

Task<> AnimationReserveLoup::Attraper(bool mangeBilleRight, Ref<BilleCoinPusher> bille) {
    isCatching = true;
    ActionsPlayCatch(mangeBilleRight);
    const bool tire = !isIddle && animator->HasState("loup_tire_iddle");
    co_await AnimatorExtensions::PlayAsync(animator, tire ? "loup_catch_tire" : "loup_catch_iddle");
    StopCatch(mangeBilleRight, bille);
}

void AnimationReserveLoup::StopCatch(bool mangeBilleRight, Ref<BilleCoinPusher> bille) {
    isCatching = false;
    ActionsStopCatch(mangeBilleRight, bille);
}

Task<> AnimationReserveLoup::PlayOuch() {
    if (!ouch) co_return;
    SceneObject& marque = ouch->Object();
    ouch->SetAlpha(0);
    marque.SetLocalScale(0.05f);
    Tweens::Fade(*ouch, 1, 0.2f);
    co_await Tweens::Scale(marque, 0.3f, 0.2f);
    co_await Tweens::Scale(marque, 0.23f, 0.2f).Ease(Easing::OutBack);
    co_await AsyncDelay(0.6f);
    Tweens::Fade(*ouch, 0, 0.15f);
    Tweens::Scale(marque, 0.13f, 0.15f);
}
