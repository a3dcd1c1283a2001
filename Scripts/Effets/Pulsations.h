#pragma once
#include "engine/math/Easing.h"
#include "engine/scene/Component.h"

class SpriteRenderer;
class ScreenImage;

/// Lets its object's sprite grow and fade in, and back again.
class ScaleUpAndDownWithAlpha : public Component {
    COMPONENT(ScaleUpAndDownWithAlpha)
public:
    void StartAnime() { Remettre(true); }
    void StopAnime() { Remettre(false); }

    void Created() override;
    void FrameStep() override;

private:
    void Remettre(bool anime);
    void Montrer(float part);  ///< 0: small, 1: large

    bool Anime = true, Yoyo = true, loop = true;  ///< without yoyo it jumps back, or runs once
    bool SensUp = true;                           ///< it begins small
    float scaleMax = 0, scaleMin = 0, alphaAtScaleMin = 0, alphaAtScaleMax = 0;
    float speed = 0;                              ///< runs a second
    Easing easeUp = Easing::Linear, easeDown = Easing::Linear;
    float t = 0;
    bool up = true;
    Ref<SpriteRenderer> sprite;
};

/// Lets its object grow and shrink evenly, as a whole or along one axis.
class ScaleUpAndDown : public Component {
    COMPONENT(ScaleUpAndDown)
public:
    void StartAnime();
    void StopAnime();

    void FrameStep() override;

private:
    bool Anime = true, up = true;
    bool scaleX = false, scaleY = false;  ///< this axis alone; the others stay at MIN
    float max = 0, min = 0, speed = 0;    ///< scale a second
};

/// Lets its object's picture on the screen breathe in and out. No template uses it yet.
class EffetFadeInOutAlpha : public Component {
    COMPONENT(EffetFadeInOutAlpha)
public:
    void Enabled() override;
    void Disabled() override;

private:
    void Respirer();

    float In = 0, Out = 0, Duration = 0;
    Ref<ScreenImage> img;
};
