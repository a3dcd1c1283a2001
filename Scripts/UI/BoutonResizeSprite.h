#pragma once
#include "Scripts/UI/BoutonSprite.h"

/// A button whose background, touch area and label take a new height together. No template uses it yet.
class BoutonResizeSprite : public BoutonSprite {
    COMPONENT(BoutonResizeSprite)
public:
    void ResizeSprite(float newScaleY);

    void Created() override;

private:
    Ref<SpriteRenderer> fondToResize;
    Ref<TouchArea> boxCollider;
    Ref<Text> rectTxt;
    float offsetTextY = 0.21f;  ///< height that stays free below the label
};
