/*
 * Shows a multiplier taking balls in and sending them out. The tasks end when the machine may go
 * on, not when the picture rests: recoils and fades can run on after them. StopAnimation ends what
 * AnimationEntree started on the pop-corn machine and the signs, whereas the cannon returns to
 * rest with its last shot.
 */
#include "Scripts/Effets/Machines/AnimationMultiplicateur.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "engine/anim/Animator.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AnimationMultiplicateur, AsyncBehaviour) {}

Task<> AnimationMultiplicateur::AnimationEntree() { co_await AsyncDelay(0.5f); }
Task<> AnimationMultiplicateur::AnimationLancement(bool) { co_await AsyncDelay(0.2f); }

// The cannon

DESCRIBE(AnimationMultiplicateurCanon, AnimationMultiplicateur) {
    REQUIRED(canon);
    FIELD(rotationEntree);
    FIELD(rotationSortie);
}

void AnimationMultiplicateurCanon::Created() { canon->SetLocalAngle(rotationEntree); }

Task<> AnimationMultiplicateurCanon::AnimationEntree() {
    // A turn back to rest, begun by the last shot, may still be running and would pull against
    // this one.
    Tweens::Kill(canon);
    co_await Tweens::RotateLocal(*canon, {0, 0, rotationSortie}, 0.2f);
}

// Squeezes the cannon for 0.11 s, holds it 0.08 s, then snaps it wide and flat as the shot. The
// task ends there, at about 0.19 s; the return to full size takes 0.2 s more, and after the last
// ball the cannon then turns down.
Task<> AnimationMultiplicateurCanon::AnimationLancement(bool reset) {
    canon->SetLocalScale(1);
    co_await Tweens::ScaleX(*canon, 0.7f, 0.11f);
    co_await AsyncDelay(0.08f);
    canon->SetLocalScale({1.15f, 0.66f, 1});
    Tween repos = Tweens::Scale(*canon, 1, 0.1f).Delay(0.1f);
    if (reset) repos.OnEnd({this, [this] {
        Tweens::Kill(canon);
        Tweens::RotateLocal(*canon, {0, 0, rotationEntree}, 0.15f);
    }});
}

// Pop-corn

DESCRIBE(AnimationMultiplicateurPopCorn, AnimationMultiplicateur) {
    REQUIRED(animator);
    REQUIRED(rendererTourniquet);
    REQUIRED(imgsTourniquet);
    FIELD(tpsChangeSpriteTourniquet);
    FIELD(tpsAnimationEntreeBille);
    FIELD(hasTourniquet);
}

Task<> AnimationMultiplicateurPopCorn::AnimationEntree() {
    animator->Play("TestPopCorn");
    isAnimTourniquet = true;
    co_await AsyncDelay(tpsAnimationEntreeBille);
}

// The sprite changes on the first frame that finds the count used up. With 0.1 s and frames of
// 0.04 s the count goes 0.1, 0.06, 0.02, -0.02, and the fourth frame changes it. The index is kept
// when the turnstile stops, so it goes on from the same picture.
void AnimationMultiplicateurPopCorn::FrameStep() {
    // An empty list must stop here: below, it would be indexed and used as a divisor.
    if (!hasTourniquet || !isAnimTourniquet || imgsTourniquet.empty()) return;
    if (cntTpsAnimTourniquet > 0) {
        cntTpsAnimTourniquet -= Time::Delta();
        return;
    }
    cntTpsAnimTourniquet = tpsChangeSpriteTourniquet;
    rendererTourniquet->SetSprite(imgsTourniquet[indexAnimTourniquet]);
    indexAnimTourniquet = (indexAnimTourniquet + 1) % imgsTourniquet.size();
}

// Signs

static constexpr int LUEUR_ETEINTE = 40;

DESCRIBE(AnimationMultiplicateurX2, AnimationMultiplicateur) { REQUIRED(glowAnim); }

Task<> AnimationMultiplicateurX2::AnimationEntree() {
    SFXManager::PlayFX(CommonSFX::Multiplicateur);
    glowAnim->Play(0);
    co_await AsyncDelay(0.2f);
}

void AnimationMultiplicateurX2::StopAnimation() { glowAnim->Stop(LUEUR_ETEINTE); }

DESCRIBE(AnimationMultiplicateurX3, AnimationMultiplicateurX2) { REQUIRED(eclairs); }

Task<> AnimationMultiplicateurX3::AnimationEntree() {
    SFXManager::PlayFX(CommonSFX::Multiplicateur);
    glowAnim->Play(0);
    co_await AsyncDelay(0.1f);
    // Drops a fade-out still running from StopAnimation, whose end would switch the lightning off
    // again.
    Tweens::Kill(eclairs);
    eclairs->SetAlpha(0);
    eclairs->Object().SetActive(true);
    Tweens::Fade(*eclairs, 1, 0.15f);
    co_await AsyncDelay(0.2f);
}

void AnimationMultiplicateurX3::StopAnimation() {
    AnimationMultiplicateurX2::StopAnimation();
    // Switched off at the end of the fade, as an inactive object would vanish at once.
    Tweens::Fade(*eclairs, 0, 0.15f).OnEnd({this, [this] { eclairs->Object().SetActive(false); }});
}
