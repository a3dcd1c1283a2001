/*
 * Evaluates keyframed values with cubic Hermite pieces and works out slopes for the keys. At()
 * searches by halves, so the keys have to be in order of time; Smooth() and Linear() set slopes
 * that At() then reads.
 */
#include "engine/math/Curve.h"

#include <algorithm>
#include <cmath>

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    // The first key later than time: of keys at the same time the last one counts, and length
    // below is never zero.
    auto next = std::upper_bound(keys.begin(), keys.end(), time, [](float t, const Key& key) { return t < key.time; });
    if (next == keys.begin()) return next->value;
    const Key& a = next[-1];
    if (next == keys.end()) return a.value;
    const Key& b = *next;
    if (!std::isfinite(a.out) || !std::isfinite(b.in)) return a.value;
    if (a.value == b.value && a.out == 0 && b.in == 0) return a.value;  // exactly: nothing changes
    float length = b.time - a.time, t = (time - a.time) / length, u = 1 - t;
    // Halfway, both values weigh 0.5 and the slopes add length * (a.out - b.in) / 8.
    return u * u * (1 + 2 * t) * a.value + t * t * (1 + 2 * u) * b.value + t * u * length * (u * a.out - t * b.in);
}

void Curve::Smooth(size_t i) {
    Key& key = keys[i];
    key.in = key.out = 0;
    if (i == 0 || i + 1 >= keys.size()) return;
    const Key &before = keys[i - 1], &after = keys[i + 1];
    // Not above zero at a peak, a dip or beside an equal value: 0, 2, 1 gives 2 * -1.
    if ((key.value - before.value) * (after.value - key.value) <= 0) return;
    key.in = key.out = (after.value - before.value) / (after.time - before.time);
}

Curve Curve::Linear(float fromTime, float fromValue, float toTime, float toValue) {
    float slope = toTime == fromTime ? 0 : (toValue - fromValue) / (toTime - fromTime);
    return {{{fromTime, fromValue, slope, slope}, {toTime, toValue, slope, slope}}};
}
