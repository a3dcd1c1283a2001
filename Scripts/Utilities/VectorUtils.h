#pragma once
#include "engine/math/Vector.h"

class VectorUtils {
public:
    /// What gravity adds to the speed of a ball that rolls this way: all of it straight down, the opposite straight up,
    /// nothing on the level. Slanted ways count less, unless INFLUENCEHORIZONTALE is off.
    static float GetAccelerationFromDirection(Vec2 direction, float gravity = 9.81f, bool influenceHorizontale = true) {
        direction = direction.Unit();
        float acceleration = -direction.y * gravity;
        return influenceHorizontale ? acceleration * (1 - 0.5f * std::abs(direction.x)) : acceleration;
    }
};
