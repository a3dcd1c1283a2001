#pragma once
#include "engine/scene/Component.h"

/// On a button that closes something: Escape, a phone's back key, presses the one on top, when a finger could do so too.
class ToucheRetour : public Component {
    COMPONENT(ToucheRetour)
public:
    bool devant = false;  ///< it closes a part of a screen whose own cross is drawn above it

    void FrameStep() override;

private:
    bool EstJoignable() const;
    int Place() const;
};
