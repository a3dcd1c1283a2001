#pragma once
#include "engine/core/Shared.h"
#include "engine/scene/Component.h"

class Sprite;
class SpriteRenderer;

/// Shows one of several sprites, as events and animations ask.
class ChangeSprite : public Component {
    COMPONENT(ChangeSprite)
public:
    void ChangeLeSprite(int indexSprite);

private:
    Ref<SpriteRenderer> _renderer;
    std::vector<Shared<Sprite>> _sprite;
};
