/*
 * Two components that each count down to their next flash and hand the movement to tweens. When
 * the countdown reaches zero the frame step sets the next wait and starts rotation or movement
 * together with a fade. Enabling resets the object to its hidden starting state, and disabling
 * kills the tweens on both object and sprite.
 */
#include "Scripts/Effets/Scintillements.h"

#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

// A sparkle

DESCRIBE(Scintillant, Component) {
    FIELD(ScaleMin);
    FIELD(ScaleMax);
    FIELD(TpsMinFirstNextScintille);
    FIELD(TpsMaxFirstNextScintille);
    FIELD(TpsMinNextScintille);
    FIELD(TpsMaxNextScintille);
    FIELD(DurationRotate);
}

void Scintillant::Enabled() {
    if (!sprite) sprite = Get<SpriteRenderer>();
    Object().SetLocalScale(0);
    sprite->color = Color(1, 1, 1, 0);
    GenererNext(true);
}

void Scintillant::Disabled() {
    Tweens::Kill(Object());
    Tweens::Kill(sprite);
}

void Scintillant::GenererNext(bool first) {
    NextScintille = first ? Random::Range(TpsMinFirstNextScintille, TpsMaxFirstNextScintille)
                          : Random::Range(TpsMinNextScintille, TpsMaxNextScintille);
}

void Scintillant::FrameStep() {
    NextScintille -= Time::Delta();
    if (NextScintille > 0) return;
    // The wait runs from the start of one sparkle to the next. With the defaults it is at least 3
    // seconds, longer than the 2.4 a sparkle lasts.
    GenererNext(false);
    Briller();
}

void Scintillant::Briller() {
    float turn = Random::Range(15.f, 90.f), half = DurationRotate / 2;
    // A turn of 60 starts between 0 and 300, so the angle never ends beyond 360.
    Object().SetLocalAngle(Random::Range(0.f, 360 - turn));
    Tweens::Rotate(Object(), {0, 0, turn}, DurationRotate);
    Tweens::Scale(Object(), Random::Range(ScaleMin, ScaleMax), half).BackAndForth(2);
    Tweens::Fade(*sprite, 1, half).BackAndForth(2);
}

// A glint

DESCRIBE(GlowTrait, Component) {
    FIELD(posdebut);
    FIELD(posfin);
    REQUIRED(glow);
    FIELD(delay);
    FIELD(repeat);
}

void GlowTrait::Enabled() {
    Object().SetLocalPosition(posdebut);
    glow->SetAlpha(0);
    // Zero makes the first frame step start a sweep at once, apart from delay.
    prochain = 0;
}

void GlowTrait::Disabled() {
    Tweens::Kill(Object());
    Tweens::Kill(glow);
}

void GlowTrait::FrameStep() {
    prochain -= Time::Delta();
    if (prochain > 0) return;
    // Adding keeps the rhythm: from -0.02 with a repeat of 3, the next wait is 2.98.
    prochain += repeat;
    Glow();
}

void GlowTrait::Glow() {
    constexpr float DUREE = 1.1f;
    Tweens::MoveLocal(Object(), posfin, DUREE).Ease(Easing::Linear).Delay(delay).OnEnd({this, [this] {
        Object().SetLocalPosition(posdebut);
    }});
    // Brightest halfway, after 0.55 seconds, and transparent again when the object jumps back to
    // its start.
    Tweens::Fade(*glow, 0.7f, DUREE / 2).Delay(delay).BackAndForth(2);
}
