/*
 * Gives the wolves of the levels their clips, sounds and helper objects for catching a ball. One
 * wolf loops in and out of his hole until a catch stops him, then resumes. The others choose a
 * clip, tube or claw pose from the side of the ball. Where his pose matters, isIddle carries it
 * from one step to the next.
 */
#include "Scripts/Effets/Machines/AnimationLoup.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

// Out of his hole

DESCRIBE(AnimationLoupNiv2, AnimationReserveLoup) {
    FIELD(tpsAttentToIddle);
    FIELD(tpsAttentToDisparition);
    METHOD(PlaySequenceLoup);
}

void AnimationLoupNiv2::Enabled() {
    if (!isIddle) animator->Play("loup_tire_iddle", 1);  // his figure begins outside
    PlaySequenceLoup(!isIddle);
}

void AnimationLoupNiv2::PlaySequenceLoup(bool toIddle) {
    // Two loops at once would both play clips and write isIddle, so the old one ends first.
    sequence_.Stop();
    sequence_ = Alterner(toIddle);
}

// Runs until sequence_ is stopped. With toIddle true and both delays at 0.4 s, he comes out after
// 0.4 s and goes in at about 0.8 s, as the clips are not waited for.
Task<> AnimationLoupNiv2::Alterner(bool toIddle) {
    for (;; toIddle = !toIddle) {
        co_await AsyncDelay(toIddle ? tpsAttentToIddle : tpsAttentToDisparition);
        Jouer(toIddle ? "loup_apparition" : "loup_tire_iddle");
        // Set after the wait: a loop stopped while waiting leaves the pose last played, from which
        // ActionsStopCatch resumes.
        isIddle = toIddle;
    }
}

// Arm and net

DESCRIBE(AnimationLoupNiv3, AnimationReserveLoup) { FIELD(delaySon); }

Task<> AnimationLoupNiv3::JouerCatch(bool mangeBilleRight) {
    // Not awaited, so the delay of the swoosh runs while the net clip plays.
    if (!mangeBilleRight) Siffler();
    const char* bras = isIddle ? "loup_catch_bras" : "loup_catch_tire_bras";
    co_await AnimatorExtensions::PlayAsync(animator, mangeBilleRight ? bras : "loup_catch_filet");
}

Task<> AnimationLoupNiv3::Siffler() {
    co_await AsyncDelay(delaySon);
    SFXManager::PlayFX(CommonSFX::Swoosh, true);
}

void AnimationLoupNiv3::ActionsStopCatch(bool mangeBilleRight, Ref<BilleCoinPusher>) {
    if (mangeBilleRight) return;
    if (isIddle) PlayIddle();
    else PlayTire(false);
}

// Vacuum cleaner

DESCRIBE(AnimationLoupNiv4, AnimationReserveLoup) {
    FIELD(smokeAspirateur);
    REQUIRED(tubeGauche);
    REQUIRED(tubeDroit);
    REQUIRED(posFinBilleGauche);
    REQUIRED(posFinBilleDroit);
    FIELD(smokeTube);
    FIELD(tpsCatchBille);
    METHOD(PlaySmokesAspirateur);
}

void AnimationLoupNiv4::PlaySmokesAspirateur() {
    for (const Ref<SRMovieClip>& fumee : smokeAspirateur) fumee->Play(0);
}

void AnimationLoupNiv4::ActionsPlayCatch(bool mangeBilleRight) {
    SFXManager::PlayFX(CommonSFX::LoupAspirateur, true);
    tubeGauche->SetActive(!mangeBilleRight);
    tubeDroit->SetActive(mangeBilleRight);
}

// Shrinks the ball from 1.4 to 1 on its way into the tube. Both tweens last tpsCatchBille, so
// awaiting the move covers the scaling.
Task<> AnimationLoupNiv4::Aspirer(bool right, Ref<BilleCoinPusher> bille) {
    constexpr float GROSSE = 1.4f;
    SceneObject& objet = bille->Object();
    Tweens::Kill(&objet);
    objet.SetActive(true);
    objet.SetLocalScale(GROSSE);
    bille->ActivateTrail(true);
    bille->ActivateSortingGroup(true);
    Tweens::Scale(objet, 1, tpsCatchBille).Ease(Easing::OutBack);
    co_await Tweens::Move(objet, (right ? posFinBilleDroit : posFinBilleGauche)->Position(), tpsCatchBille).Ease(Easing::InBack);
    // The ball may be gone after the wait, and objet refers to its object: test before touching it
    // again.
    if (!bille) co_return;
    objet.SetActive(false);
    bille->ActivateSortingGroup(false);
    bille->ActivateTrail(false);
    // As an index, left is 0 and right is 1; with a single clip the right side has no smoke.
    if (int(smokeTube.size()) > right) smokeTube[right]->Play(0);
}

// Claws

DESCRIBE(AnimationLoupNiv5, AnimationReserveLoup) {
    FIELD(fx);
    REQUIRED(parentPince);
    REQUIRED(parentGlow);
    FIELD(rotationGauche);
    FIELD(rotationDroit);
    FIELD(ombresGauche);
    FIELD(ombresDroit);
    FIELD(posGlowGauche);
    FIELD(posGlowDroit);
    METHOD(PlayFX);
}

void AnimationLoupNiv5::PlayFX() {
    if (fx) fx->Play(0);
}

void AnimationLoupNiv5::ActionsPlayCatch(bool mangeBilleRight) {
    parentPince->SetLocalAngle(mangeBilleRight ? rotationDroit : rotationGauche);
    parentGlow->SetLocalPosition(mangeBilleRight ? posGlowDroit : posGlowGauche);
    DisplayOmbres(mangeBilleRight);
}

// The left list comes last, so an object in both lists follows the left side.
void AnimationLoupNiv5::DisplayOmbres(bool right) {
    for (const Ref<SceneObject>& ombre : ombresDroit) ombre->SetActive(right);
    for (const Ref<SceneObject>& ombre : ombresGauche) ombre->SetActive(!right);
}

DESCRIBE(AnimationLoupNiv6, AnimationReserveLoup) { REQUIRED(animPince); }

Task<> AnimationLoupNiv6::JouerCatch(bool) { co_await AnimatorExtensions::PlayAsync(animPince, "pince_catch"); }
