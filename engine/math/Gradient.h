#pragma once
#include <vector>

#include "engine/math/Color.h"

/// A colour with alpha over a progress from 0 to 1.
struct Gradient {
    struct Key {
        float at = 0;
        Color color;
        bool operator==(const Key&) const = default;
    };
    std::vector<Key> keys;  ///< by progress; none: white

    Color At(float progress) const;
    bool operator==(const Gradient&) const = default;
};
