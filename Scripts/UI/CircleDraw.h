#pragma once
#include "engine/core/Shared.h"
#include "engine/scene/Component.h"

class LineRenderer;
class Material;

/// Draws a circle around its object.
class CircleDraw : public Component {
    COMPONENT(CircleDraw)
public:
    float radius = 3;
    float thickness = 1;  ///< tenths of a unit

    void Created() override;
    void FrameStep() override;

private:
    Ref<LineRenderer> lineRenderer;
    Shared<Material> material;
};
