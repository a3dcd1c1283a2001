#pragma once

/// Curves from 0 to 1 that give a movement its character. In: starts gently; Out: ends gently.
enum class Easing {
    Linear,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InSine, OutSine, InOutSine,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,           // overshoot: how far it swings past its ends
    InBounce, OutBounce, InOutBounce,
    InFlash, OutFlash, InOutFlash,        // overshoot: how many times it runs the way, there and back in turn
};

constexpr Easing DEFAULT_EASING = Easing::OutQuad;
constexpr float DEFAULT_OVERSHOOT = 1.70158f;

/// The share of the way made at a share T of the time, from 0 to 1.
float Ease(Easing easing, float t, float overshoot = DEFAULT_OVERSHOOT);
