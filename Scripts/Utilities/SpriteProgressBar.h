#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

class SpriteRenderer;

/// A bar that fills from the left: an outline, a background, and a mask that grows with its parent's scale.
class SpriteProgressBar : public AsyncBehaviour {
    COMPONENT(SpriteProgressBar)
public:
    Ref<SpriteRenderer> contour, fond, mask;
    Ref<SceneObject> maskToScale;
    float ecartContourFond = 0.2f;  ///< the background is so much narrower than the outline
    float ratioScale = 1;

    void SetSize(float width);
    void SetProgression(float progress);  ///< from 0 to 1
};
