/*
 * Merges fingers and mouse into one pointer: as soon as a finger touches, the mouse is ignored.
 */
#include "Scripts/UI/InputHelper.h"

#include "engine/draw/Screen.h"
#include "engine/input/Input.h"

Vec2 InputHelper::GetTouchPosition(bool CenterMultiTouches) {
    const std::vector<Finger>& fingers = Input::Fingers();
    Vec2 at = fingers.empty() ? Input::Mouse() : fingers.front().position;
    if (CenterMultiTouches && fingers.size() > 1) {
        at = {};
        // Each finger adds its share: touches at x 100 and 300 add 50 and 150, which gives 200.
        for (const Finger& finger : fingers) at += finger.position / float(fingers.size());
    }
    Vec2 size = Screen::Size();
    return {Clamp(at.x, -size.x, size.x), Clamp(at.y, -size.y, size.y)};
}

bool InputHelper::TryGetTouchPosition(Vec2& touchPos, bool CenterMultiTouches) {
    bool touches = !Input::Fingers().empty(), held = touches || Input::IsHeld(Key::MouseLeft);
    // A held mouse is passed on without the clamp of GetTouchPosition. When nothing is held the
    // position is only reset, so the result must be checked first.
    touchPos = touches ? GetTouchPosition(CenterMultiTouches) : held ? Input::Mouse() : Vec2();
    return held;
}

bool InputHelper::IsPressed() {
    const std::vector<Finger>& fingers = Input::Fingers();
    return fingers.empty() ? Input::IsHeld(Key::MouseLeft) : fingers.front().IsDown();
}
