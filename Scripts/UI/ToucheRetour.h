#pragma once
#include "engine/scene/Component.h"

/// On a button that closes something: Escape, a phone's back key, presses the one on top, when a finger could do so too.
class ToucheRetour : public Component {
    COMPONENT(ToucheRetour)
public:
    void FrameStep() override;

private:
    bool EstJoignable() const;
};
