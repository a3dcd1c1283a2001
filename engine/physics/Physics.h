#pragma once
#include "engine/physics/Collider.h"

/// The flat world of shapes and bodies. It steps by itself at each fixed step, after the components' own, unless a
/// script has taken over.
namespace Physics {

/// One step, callbacks included: for scripts, which may make thousands of them inside one call.
void Step(float seconds);
void SetAutomatic(bool automatic);

struct Hit {
    Ref<Collider> collider;  ///< none: nothing was hit
    Vec2 point;
    float distance = 0;
    explicit operator bool() const { return bool(collider); }
};

/// The first shape on these layers (one bit each) that a moving circle meets.
Hit CastCircle(Vec2 from, float radius, Vec2 direction, unsigned layers = ~0u, float length = 1e9f);

/// The frame loop's side.
void FixedStep();

}  // namespace Physics
