#pragma once
#include "engine/scene/Component.h"

class Text;

/// Lets stretches of its text in links named "anime" sway in depth. No template uses it yet.
class CharacterWobble : public Component {
    COMPONENT(CharacterWobble)
public:
    void Enabled() override;
    void FrameStep() override;

private:
    Ref<Text> textMesh;
    float distance = 0.05f;  ///< a frame, at most
    float t = 0;
};
