/*
 * Three independent components animate scale or transparency for as long as they are active. The
 * two scaling ones advance a value in each frame step and turn round, start over or stop at its
 * limits. The fading one leaves the work to tweens: one fade leads to In, and its end starts the
 * swing between In and Out.
 */
#include "Scripts/Effets/Pulsations.h"

#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/ScreenImage.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

// Growing and fading in

DESCRIBE(ScaleUpAndDownWithAlpha, Component) {
    FIELD(Anime);
    FIELD(Yoyo);
    FIELD(loop);
    FIELD(SensUp);
    FIELD(scaleMax);
    FIELD(scaleMin);
    FIELD(alphaAtScaleMin);
    FIELD(alphaAtScaleMax);
    FIELD(speed);
    FIELD(easeUp);
    FIELD(easeDown);
    METHOD(StartAnime);
    METHOD(StopAnime);
}

void ScaleUpAndDownWithAlpha::Created() {
    up = SensUp;
    t = up ? 0 : 1;
    sprite = Get<SpriteRenderer>();
}

void ScaleUpAndDownWithAlpha::Remettre(bool anime) {
    Anime = anime;
    up = SensUp;
    t = up ? 0 : 1;
    Montrer(t);
}

void ScaleUpAndDownWithAlpha::FrameStep() {
    if (!Anime) return;
    t += (up ? speed : -speed) * Time::Delta();
    bool ends = up ? t >= 1 : t <= 0;
    Easing ease = up ? easeUp : easeDown;
    // Yoyo is tested before loop, so a yoyo goes on even without loop. The easing is chosen anew
    // because the next line drawn already belongs to the way back.
    if (ends && Yoyo) {
        t = up ? 1 : 0;
        up = !up;
        ease = up ? easeUp : easeDown;
    } else if (ends && loop) {
        t = up ? 0 : 1;
    } else if (ends) {
        Anime = false;
    }
    Montrer(Ease(ease, t));
}

void ScaleUpAndDownWithAlpha::Montrer(float part) {
    Object().SetLocalScale(Lerp(scaleMin, scaleMax, part));
    if (sprite) sprite->SetAlpha(Lerp(alphaAtScaleMin, alphaAtScaleMax, part));
}

// Growing

DESCRIBE(ScaleUpAndDown, Component) {
    FIELD(Anime);
    FIELD(up);
    FIELD(scaleX);
    FIELD(scaleY);
    FIELD(max);
    FIELD(min);
    FIELD(speed);
    METHOD(StartAnime);
    METHOD(StopAnime);
}

void ScaleUpAndDown::StartAnime() {
    Anime = true;
    // The direction is left as it was: if it was shrinking, the next step reaches min and turns
    // there.
    Object().SetLocalScale(min);
}

void ScaleUpAndDown::StopAnime() {
    Anime = false;
    Object().SetLocalScale(min);
}

void ScaleUpAndDown::FrameStep() {
    if (!Anime) return;
    Vec3 scale = Object().LocalScale();
    // The current value is read back from the object, so a scale set from elsewhere is carried on
    // from.
    float v = (scaleY && !scaleX ? scale.y : scale.x) + (up ? speed : -speed) * Time::Delta();
    // Clamped before turning: with a max of 1.2, a step to 1.25 shows 1.2 and then shrinks.
    if (up ? v >= max : v <= min) {
        v = up ? max : min;
        up = !up;
    }
    Object().SetLocalScale(scaleX ? Vec3(v, min, min) : scaleY ? Vec3(min, v, min) : Vec3(v, v, v));
}

// Breathing

DESCRIBE(EffetFadeInOutAlpha, Component) {
    FIELD(In);
    FIELD(Out);
    FIELD(Duration);
}

void EffetFadeInOutAlpha::Enabled() {
    if (!img) img = Get<ScreenImage>();
    if (!img) return;
    // Ends a fade still running on the picture, so that two do not pull at its alpha.
    Tweens::Kill(img);
    Tweens::Fade(*img, In, Duration).OnEnd({this, &EffetFadeInOutAlpha::Respirer});
}

void EffetFadeInOutAlpha::Respirer() { Tweens::Fade(*img, Out, Duration).BackAndForth(); }

void EffetFadeInOutAlpha::Disabled() { Tweens::Kill(img); }
