#pragma once
#include <optional>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/data/Event.h"

/// Tells of a finger or mouse that is drawn half an inch or more in one direction and let go.
class SwipeDetector : public AsyncBehaviour {
    COMPONENT(SwipeDetector)
public:
    Event<> SwipeRight, SwipeLeft, SwipeUp, SwipeDown;

    void EnableSwipe() { SetEnabled(true); }
    void DisableSwipe() { SetEnabled(false); }  ///< a press under way counts for nothing
    void OnPointerDown();                       ///< the way starts here

    void FrameStep() override;
    void Disabled() override;

private:
    void Juger(Vec2 way);
    bool isDown = false;
    std::optional<Vec2> start;
};
