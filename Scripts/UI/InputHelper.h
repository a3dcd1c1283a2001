#pragma once
#include "engine/math/Vector.h"

/// Where the player's pointer is on the screen: in pixels from the lower left corner.
class InputHelper {
public:
    /// The mean of all touches, or the first one; without touches the mouse, held or not.
    static Vec2 GetTouchPosition(bool CenterMultiTouches = true);
    /// False when nothing touches the screen and the mouse button is up.
    static bool TryGetTouchPosition(Vec2& touchPos, bool CenterMultiTouches = true);
    /// A finger is on the screen, or the mouse button is held.
    static bool IsPressed();
};
