#pragma once
#include <array>

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"
#include "engine/math/Color.h"

/// A lit cube with round edges, one unit wide, with a picture on each face: a die. Only solid cameras see it.
class CubeRenderer : public Drawable {
    COMPONENT(CubeRenderer)
public:
    /// Right, left, top, bottom, far side, near side.
    std::array<Shared<Sprite>, 6> faces;
    Color color;
    float roundness = 0.16f;  ///< radius of its edges

    CubeRenderer() { isBody = true; }
    Box WorldBounds() const override;
    void Draw(Canvas& canvas) override;
};
