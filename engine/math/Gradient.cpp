/*
 * Mixes the colours of the two keys around a progress, alpha included, and holds the end colours
 * beyond them; the keys have to be sorted.
 */
#include "engine/math/Gradient.h"

#include <algorithm>

Color Gradient::At(float progress) const {
    if (keys.empty()) return WHITE;
    auto next = std::upper_bound(keys.begin(), keys.end(), progress, [](float p, const Key& key) { return p < key.at; });
    if (next == keys.begin()) return next->color;
    const Key& a = next[-1];
    if (next == keys.end()) return a.color;
    return a.color + (next->color - a.color) * ((progress - a.at) / (next->at - a.at));
}
