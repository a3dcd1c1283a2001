#pragma once
#include "engine/scene/Component.h"

/// Tells its sprite's shader where in the texture the sprite lies.
class SpriteAtlasUVFromSprite : public Component {
    COMPONENT(SpriteAtlasUVFromSprite)
public:
    void Created() override;
};
