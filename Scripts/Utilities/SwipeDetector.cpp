/*
 * Follows the first finger, or the left mouse button when there is none, and acts only when its
 * pressed state changes. A press stores the start; the release takes it out and judges the way
 * between them.
 */
#include "Scripts/Utilities/SwipeDetector.h"

#include "engine/data/Describe.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"

DESCRIBE(SwipeDetector, AsyncBehaviour) {
    FIELD(SwipeRight);
    FIELD(SwipeLeft);
    FIELD(SwipeUp);
    FIELD(SwipeDown);
    METHOD(EnableSwipe);
    METHOD(DisableSwipe);
}

void SwipeDetector::OnPointerDown() { start = Input::Pointer(); }

void SwipeDetector::Disabled() {
    isDown = false;
    start.reset();
}

void SwipeDetector::FrameStep() {
    const auto& fingers = Input::Fingers();
    bool down = fingers.empty() ? Input::IsHeld(Key::MouseLeft) : fingers[0].IsDown();
    if (down == isDown) return;
    isDown = down;
    if (down) OnPointerDown();
    else if (start) Juger((fingers.empty() ? Input::Pointer() : fingers[0].position) - *std::exchange(start, {}));
}

void SwipeDetector::Juger(Vec2 way) {
    // At 160 dpi the way must be 80 pixels: 100 across and 40 up is a swipe right, 100 and 50 is
    // too slanted and raises nothing.
    const float dx = std::abs(way.x), dy = std::abs(way.y), least = Screen::Dpi() / 2;
    if (dx >= least && dx > 2 * dy) (way.x > 0 ? SwipeRight : SwipeLeft)();
    else if (dy >= least && dy > 2 * dx) (way.y > 0 ? SwipeUp : SwipeDown)();
}
