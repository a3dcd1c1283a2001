#include "engine/math/Easing.h"

#include "engine/math/Vector.h"

namespace {

using Curve = float (*)(float t, float overshoot);

// Each family is written once, as its In form; the others mirror it.
float Quad(float t, float) { return t * t; }
float Cubic(float t, float) { return t * t * t; }
float Quart(float t, float) { return t * t * t * t; }
float Quint(float t, float) { return t * t * t * t * t; }
float Sine(float t, float) { return t >= 1 ? 1 : 1 - std::cos(t * PI / 2); }
float Expo(float t, float) { return t <= 0 ? 0 : std::pow(2.f, 10 * (t - 1)); }
float Circ(float t, float) { return 1 - std::sqrt(1 - t * t); }
float Back(float t, float overshoot) { return t * t * ((overshoot + 1) * t - overshoot); }

float Bounce(float t, float) {
    // Out form: up to the first touch, then three smaller arcs. Time runs in parts of 1/2.75.
    float u = (1 - t) * 2.75f;
    float top = u < 1 ? 0 : u < 2 ? 1.5f : u < 2.5f ? 2.25f : 2.625f;
    float floor = u < 1 ? 0 : u < 2 ? 0.75f : u < 2.5f ? 0.9375f : 0.984375f;
    return 1 - ((u - top) * (u - top) + floor);
}

float Flash(float t, float overshoot) {
    int ways = int(overshoot);
    if (ways % 2 == 0) ++ways;  // it ends at the end
    float at = t * t * ways, way = std::floor(at);
    return t >= 1 ? 1 : int(way) % 2 ? 1 - (at - way) : at - way;
}

constexpr Curve FAMILIES[] = {Quad, Cubic, Quart, Quint, Sine, Expo, Circ, Back, Bounce, Flash};

}  // namespace

float Ease(Easing easing, float t, float overshoot) {
    t = Clamp01(t);
    if (easing == Easing::Linear) return t;
    int i = int(easing) - int(Easing::InQuad);
    Curve in = FAMILIES[i / 3];
    switch (i % 3) {
        case 0: return in(t, overshoot);
        case 1: return 1 - in(1 - t, overshoot);
    }
    if (in == Back) overshoot *= 1.525f;  // as far as the one-sided forms, though each half is half as high
    return t < 0.5f ? in(2 * t, overshoot) / 2 : 1 - in(2 - 2 * t, overshoot) / 2;
}
