#pragma once
#include <string>
#include <vector>

#include "engine/input/Key.h"
#include "engine/math/Vector.h"

/// What a device reported. The program passes on the window's, tests make their own.
struct InputEvent {
    enum class Kind { FingerDown, FingerMove, FingerUp, FingerCancel, MouseMove, Wheel, KeyDown, KeyUp, Text };
    Kind kind;
    Vec2 at;              ///< fingers and mouse: pixels from the bottom left; wheel: notches
    int finger = 0;
    Key key = Key::None;  ///< also mouse buttons
    std::string text = {};
};

struct Finger {
    enum class Phase { Began, Moved, Still, Ended, Cancelled };
    int id = 0;
    Phase phase = Phase::Began;
    Vec2 position;  ///< pixels from the bottom left
    int taps = 1;   ///< 2 for the second tap of a double tap, and so on

    bool IsDown() const { return phase != Phase::Ended && phase != Phase::Cancelled; }
};

/// What was typed into a text field: text, or a key that edits, repeated while it is held.
struct Keystroke {
    Key key = Key::None;
    std::string text;
    bool shift = false, control = false;
};

/// The player's devices as they were when the frame began: one snapshot, the same for everyone in the frame.
/// Inside a fixed step, what "went down" or "went up" did so since the fixed step before.
/// A press and its release never share a frame: the release, and all after it, then waits for the next one.
namespace Input {

/// The place touched, the mean of several, or else where the mouse is.
Vec2 Pointer();
Vec2 Mouse();                          ///< follows the first finger while one is down
bool HasMouse();                       ///< it moved since the last finger: it can hover over things
const std::vector<Finger>& Fingers();  ///< those lifted this frame stand here for the last time

bool IsHeld(Key key);
bool WentDown(Key key);
bool WentUp(Key key);
bool AnythingHeld();      ///< a key, a mouse button or a finger
bool AnythingWentDown();

Vec2 Wheel();                             ///< notches this frame; y grows away from the player
const std::vector<Keystroke>& Typed();    ///< this frame, in order

// Playing without a player: the mouse and the keyboard moved by the program. Each counts from the next frame on.

void Press(float x, float y);
void Move(float x, float y);
void Release();
void Click(float x, float y);  ///< takes two frames
void Type(Key key);            ///< down and up: takes two frames
void Type(const std::string& text);

// The frame loop's side

void Push(InputEvent event);
void BeginFrame();
void BeginFixedStep();
void EndFixedSteps();

/// Gives all that comes to someone else, who covers the whole game; the game sees everything let go. None: back to the game.
void Divert(void (*taker)(const InputEvent& event));
bool IsDiverted();

}  // namespace Input
