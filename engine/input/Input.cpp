/*
 * Turns a queue of device events into one steady snapshot per frame. Push only appends; BeginFrame
 * clears what belonged to the last frame, then takes events in order until one must wait, and that
 * one stays with all behind it. Presses and releases are noted twice, for the frame and for the
 * fixed steps, and WentDown and WentUp choose by whether a fixed step is running. The loop calls
 * BeginFrame first, then BeginFixedStep before each step and EndFixedSteps after the last. While a
 * taker is set, events go to it instead.
 */
#include "engine/input/Input.h"

#include <algorithm>
#include <bitset>
#include <deque>

#include "engine/core/Declarations.h"
#include "engine/core/Guard.h"
#include "engine/core/Time.h"

using Kind = InputEvent::Kind;
using Phase = Finger::Phase;

namespace {

constexpr double DOUBLE_TAP_TIME = 0.3;
constexpr float DOUBLE_TAP_DISTANCE = 40;  // pixels

using Keys = std::bitset<256>;

struct Edges {
    Keys down, up;
};

struct Tap {
    Vec2 at;
    double time = -1;
    int count = 0;
};

struct State {
    std::deque<InputEvent> coming;
    std::vector<Finger> fingers;
    Keys held;
    // Two copies, cleared at different times: frame by BeginFrame, the other only once a fixed
    // step has seen it. So a press in a frame without steps is kept for the next step.
    Edges frame, sinceFixedStep;
    bool inFixedStep = false;
    Vec2 mouse, wheel;
    bool hasMouse = false;
    std::vector<Keystroke> typed;
    Tap lastTap;
    void (*taker)(const InputEvent&) = nullptr;

    const Edges& Now() const { return inFixedStep ? sinceFixedStep : frame; }
} input;

size_t Bit(Key key) { return size_t(key); }

Finger* Find(int id) {
    auto found = std::find_if(input.fingers.begin(), input.fingers.end(), [&](const Finger& f) { return f.id == id; });
    return found == input.fingers.end() ? nullptr : &*found;
}

void Go(Key key, bool down) {
    input.held[Bit(key)] = down;
    for (Edges* edges : {&input.frame, &input.sinceFixedStep}) (down ? edges->down : edges->up)[Bit(key)] = true;
}

int CountTap(Vec2 at) {
    Tap& last = input.lastTap;
    // Measured from the tap before, not from the first: touches at 1.0, 1.2 and 1.4 seconds on one
    // spot give 1, 2 and 3.
    bool again = Time::UnscaledNow() - last.time <= DOUBLE_TAP_TIME && (at - last.at).Length() <= DOUBLE_TAP_DISTANCE;
    last = {at, Time::UnscaledNow(), again ? last.count + 1 : 1};
    return last.count;
}

void Lift(Finger& finger, Phase phase) {
    finger.phase = phase;
    // All fingers share one key, which goes up only with the last of them. The phase must be set
    // first, or this finger would still count as down.
    if (std::none_of(input.fingers.begin(), input.fingers.end(), [](const Finger& f) { return f.IsDown(); }))
        Go(Key::Finger, false);
}

// Whether the same thing already went down or up this frame; a press and its end count where they happened.
bool MustWait(const InputEvent& event) {
    switch (event.kind) {
        // The id may still stand in the list, lifted this frame; waiting keeps the ids there
        // unique.
        case Kind::FingerDown: return Find(event.finger) || input.frame.up[Bit(Key::Finger)];
        case Kind::FingerMove:
        case Kind::FingerUp:
        case Kind::FingerCancel: {
            const Finger* finger = Find(event.finger);
            // A finger that has just begun keeps its place and phase for the whole frame, so its
            // moves wait as well as its end.
            return finger && finger->phase == Phase::Began;
        }
        case Kind::MouseMove: return input.frame.down[Bit(Key::MouseLeft)] || input.frame.up[Bit(Key::MouseLeft)];
        case Kind::KeyDown: return input.frame.up[Bit(event.key)];
        case Kind::KeyUp: return input.frame.down[Bit(event.key)];
        case Kind::Text: return input.frame.up[Bit(Key::MouseLeft)] || input.frame.up[Bit(Key::Finger)];  // a click may select its field
        default: return false;
    }
}

void Take(const InputEvent& event) {
    Finger* finger = Find(event.finger);
    switch (event.kind) {
        case Kind::FingerDown:
            input.fingers.push_back({event.finger, Phase::Began, event.at, CountTap(event.at)});
            Go(Key::Finger, true);
            input.hasMouse = false;
            break;
        case Kind::FingerMove:
            if (!finger || !finger->IsDown() || finger->position == event.at) break;
            finger->position = event.at;
            if (finger->phase == Phase::Still) finger->phase = Phase::Moved;
            break;
        case Kind::FingerUp:
        case Kind::FingerCancel:
            if (!finger || !finger->IsDown()) break;
            finger->position = event.at;
            Lift(*finger, event.kind == Kind::FingerUp ? Phase::Ended : Phase::Cancelled);
            break;
        case Kind::MouseMove:
            input.mouse = event.at;
            input.hasMouse = true;
            break;
        case Kind::Wheel: input.wheel += event.at; break;
        case Kind::KeyDown:
            // Comes before the test for held, so a repeated KeyDown types again but makes no
            // second edge. Shift and Control are read as they stand at this point of the queue.
            if (event.key < Key::MouseLeft)
                input.typed.push_back({event.key, {}, Input::IsHeld(Key::Shift), Input::IsHeld(Key::Control)});
            if (!input.held[Bit(event.key)]) Go(event.key, true);
            break;
        case Kind::KeyUp:
            if (input.held[Bit(event.key)]) Go(event.key, false);
            break;
        case Kind::Text: input.typed.push_back({Key::None, event.text}); break;
    }
}

}  // namespace

PROGRAM_LOAD(Input) { input = {}; }

Vec2 Input::Pointer() {
    if (input.fingers.empty()) return input.mouse;
    Vec2 sum;
    for (const Finger& finger : input.fingers) sum += finger.position;
    return sum / float(input.fingers.size());
}
Vec2 Input::Mouse() { return input.mouse; }
bool Input::HasMouse() { return input.hasMouse; }
const std::vector<Finger>& Input::Fingers() { return input.fingers; }

bool Input::IsHeld(Key key) { return input.held[Bit(key)]; }
bool Input::WentDown(Key key) { return input.Now().down[Bit(key)]; }
bool Input::WentUp(Key key) { return input.Now().up[Bit(key)]; }
bool Input::AnythingHeld() { return input.held.any(); }
bool Input::AnythingWentDown() { return input.Now().down.any(); }
Vec2 Input::Wheel() { return input.wheel; }
const std::vector<Keystroke>& Input::Typed() { return input.typed; }

void Input::Press(float x, float y) {
    Move(x, y);
    Push({Kind::KeyDown, {x, y}, 0, Key::MouseLeft});
}
void Input::Move(float x, float y) { Push({Kind::MouseMove, {x, y}}); }
void Input::Release() { Push({Kind::KeyUp, {}, 0, Key::MouseLeft}); }
// Two clicks in a row fill four frames: move and press, release, move and press, release. The
// second move waits because the button went up in that frame.
void Input::Click(float x, float y) {
    Press(x, y);
    Release();
}
void Input::Type(Key key) {
    Push({Kind::KeyDown, {}, 0, key});
    Push({Kind::KeyUp, {}, 0, key});
}
void Input::Type(const std::string& text) { Push({Kind::Text, {}, 0, Key::None, text}); }

void Input::Push(InputEvent event) { input.coming.push_back(std::move(event)); }

void Input::BeginFrame() {
    input.frame = {};
    input.wheel = {};
    input.typed.clear();
    // Lifted fingers have been shown for one frame. They go before new events are taken, which
    // frees their ids for a FingerDown that waited.
    std::erase_if(input.fingers, [](const Finger& finger) { return !finger.IsDown(); });
    for (Finger& finger : input.fingers) finger.phase = Phase::Still;

    // A taker gets everything at once, without waits. The condition is read anew each time, so a
    // taker that ends the diversion leaves the rest to the game.
    while (!input.coming.empty() && (input.taker || !MustWait(input.coming.front()))) {
        InputEvent event = std::move(input.coming.front());
        input.coming.pop_front();
        if (input.taker) Guarded("an input event", [&] { input.taker(event); });
        else Take(event);
    }
    if (!input.fingers.empty()) input.mouse = input.fingers.front().position;
}

void Input::BeginFixedStep() {
    if (input.inFixedStep) input.sinceFixedStep = {};  // the step before, of the same frame, has seen them
    input.inFixedStep = true;
}

void Input::EndFixedSteps() {
    if (input.inFixedStep) input.sinceFixedStep = {};
    input.inFixedStep = false;
}

bool Input::IsDiverted() { return input.taker != nullptr; }

void Input::Divert(void (*taker)(const InputEvent& event)) {
    input.taker = taker;
    if (!taker) return;
    // Lifting the last finger also lets go of Key::Finger, so the loop over the keys no longer
    // finds it held.
    for (Finger& finger : input.fingers)
        if (finger.IsDown()) Lift(finger, Phase::Cancelled);
    for (size_t key = 0; key < input.held.size(); ++key)
        if (input.held[key]) Go(Key(key), false);
}
