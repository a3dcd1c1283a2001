#pragma once
#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"
#include "engine/math/Color.h"

/// Shows what another camera sees, as a picture among the sprites: the dice between two groups of them. The camera draws
/// into a picture of its own, as sharp as the screen.
class CameraView : public Drawable {
    COMPONENT(CameraView)
public:
    Ref<Camera> camera;
    Vec2 size{5, 5};  ///< in the object's space
    Color color;
    int sharpness = 2;  ///< pixels of the picture for each one of the screen, both ways

    void LateStep() override;
    Box WorldBounds() const override;
    void Draw(Canvas& canvas) override;
};
