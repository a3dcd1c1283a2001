#pragma once
#include "engine/scene/Component.h"

/// Draws its object's sprite out of one array that holds the textures of all such sprites. Only sprites of textures that
/// are 512 pixels wide; others stay as they are, also those for which the array has no place left. No template uses it yet.
class CustomSpriteRenderer : public Component {
    COMPONENT(CustomSpriteRenderer)
public:
    void Started() override;

private:
    bool isLightProbeEnabled = false;
};
