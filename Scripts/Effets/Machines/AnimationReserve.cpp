/*
 * Drives the looks of a reserve: a weight slides in proportion to the balls held, a tremble
 * switches between two animator states, and a wolf follows the flags isIddle and isCatching. His
 * flags change even while he is not running, and Enabled then shows what they kept. A catch holds
 * back PlayIddle until it ends, or until PlayTire or PlayLache clears isCatching.
 */
#include "Scripts/Effets/Machines/AnimationReserve.h"

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AnimationReserve, AsyncBehaviour) {}

// A weight

DESCRIBE(AnimReservePoids, AnimationReserve) {
    REQUIRED(poids);
    FIELD(posYPoidsMin);
    FIELD(posYPoidsMax);
}

void AnimReservePoids::Monter(int nb, float duree) {
    // At least one place is assumed, so a capacity of 0 cannot divide by zero. 3 balls of 12 give
    // 0.25, a quarter of the way from posYPoidsMin; 15 of 12 stay at 1.
    const float part = std::clamp(float(nb) / float(std::max(places, 1)), 0.f, 1.f);
    Tweens::Kill(poids);
    Tweens::MoveLocalY(*poids, Lerp(posYPoidsMin, posYPoidsMax, part), duree);
}

// What trembles

DESCRIBE(AnimReserveTremble, AnimationReserve) { REQUIRED(animator); }

void AnimReserveTremble::PlayIddle() { animator->Switch("reserve_iddle"); }
void AnimReserveTremble::PlayTire(bool) { animator->Switch("reserve_tire"); }

// The wolf

DESCRIBE(AnimationReserveLoup, AnimationReserve) {
    REQUIRED(animator);
    FIELD(ouch);
    FIELD(posCatch);
    METHOD(PlayOuch);
}

bool AnimationReserveLoup::Jouer(const char* etat) {
    const bool connu = animator->HasState(etat);
    if (connu && IsRunning()) animator->Switch(etat);  // levels are set up anew after each launch: he does not start over
    return connu;
}

bool AnimationReserveLoup::Tire() const { return !isIddle && animator->HasState("loup_tire_iddle"); }
Vec3 AnimationReserveLoup::PosCatch() const { return (posCatch ? *posCatch : Object()).Position(); }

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
    // Without that state isIddle becomes true and the picture stays as it was.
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
    co_await JouerCatch(mangeBilleRight);
    // The flag falls before the hook runs, so a PlayIddle called from there is not turned away.
    isCatching = false;
    ActionsStopCatch(mangeBilleRight, bille);
}

Task<> AnimationReserveLoup::JouerCatch(bool) {
    co_await AnimatorExtensions::PlayAsync(animator, Tire() ? "loup_catch_tire" : "loup_catch_iddle");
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
    // Neither of these is awaited: the task ends as the mark starts to fade, about a second after
    // it appeared.
    Tweens::Fade(*ouch, 0, 0.15f);
    Tweens::Scale(marque, 0.13f, 0.15f);
}
