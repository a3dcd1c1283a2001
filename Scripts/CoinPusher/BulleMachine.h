#pragma once
#include "engine/scene/Component.h"

/// A small bubble that pops in and out, for buttons and clips of a template.
class BulleMachine : public Component {
    COMPONENT(BulleMachine)
public:
    void DisplayBulle(bool active);
    void AnimBulle();  ///< an open one pulses until it closes

private:
    Ref<SceneObject> bulle;
    bool isBulleActive = false;
};
