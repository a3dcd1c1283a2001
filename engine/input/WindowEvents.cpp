/*
 * Empties SDL's event queue, turning fingers, mouse, wheel, keys and text into InputEvents and
 * passing window changes to the caller. Each event goes through PushInput, which converts places
 * to pixels from the bottom left and keys to Key, and drops what has no counterpart. Input only
 * queues them, so they count from its next BeginFrame on.
 */
#include "engine/input/WindowEvents.h"

#include <SDL.h>

#include "engine/input/Input.h"

using Kind = InputEvent::Kind;

namespace {

// The window's own units count from the top left and may be larger than pixels.
struct Area {
    Vec2 units{1, 1}, pixels{1, 1};
    explicit Area(std::uint32_t window) {
        SDL_Window* found = SDL_GetWindowFromID(window);
        if (!found) return;
        int w, h;
        SDL_GetWindowSize(found, &w, &h);
        // At least 1 each way, since InPixels divides by it; a window that is not found keeps the
        // 1 by 1 it began with.
        units = {float(std::max(w, 1)), float(std::max(h, 1))};
        SDL_GetWindowSizeInPixels(found, &w, &h);
        pixels = {float(w), float(h)};
    }
    /// X and y from 0 to 1, from the top left.
    Vec2 At(float x, float y) const { return {x * pixels.x, (1 - y) * pixels.y}; }
};

Vec2 InPixels(std::uint32_t window, int x, int y) {
    Area area(window);
    // In a window of 1000 by 500 units and 2000 by 1000 pixels, the point 100, 100 becomes 0.1 and
    // 0.2, then 200, 800 with y turned upward.
    return area.At(float(x) / area.units.x, float(y) / area.units.y);
}

Key KeyOf(const SDL_Keysym& sym) {
    // Letters go by what the layout writes on the key: on a French keyboard the key marked A gives
    // Key::A, though it sits where others have Q.
    if (sym.sym >= SDLK_a && sym.sym <= SDLK_z) return Key(int(Key::A) + sym.sym - SDLK_a);
    switch (sym.sym) {
        case SDLK_KP_ENTER: return Key::Return;
        case SDLK_RCTRL: return Key::Control;
        case SDLK_RSHIFT: return Key::Shift;
        case SDLK_RALT: return Key::Alt;
        case SDLK_AC_BACK: return Key::Escape;
    }
    // The numbers in Key up to Alt are SDL's scancodes, so these pass straight through. From
    // MouseLeft on, Key means buttons and the finger, which a keyboard must not reach.
    return sym.scancode < int(Key::MouseLeft) ? Key(sym.scancode) : Key::None;
}

Key ButtonOf(std::uint8_t button) {
    switch (button) {
        case SDL_BUTTON_LEFT: return Key::MouseLeft;
        case SDL_BUTTON_RIGHT: return Key::MouseRight;
        case SDL_BUTTON_MIDDLE: return Key::MouseMiddle;
    }
    return Key::None;
}

void PushInput(const SDL_Event& event) {
    auto finger = [&](Kind kind) {
        const SDL_TouchFingerEvent& f = event.tfinger;
        Input::Push({kind, Area(f.windowID).At(f.x, f.y), int(f.fingerId)});
    };
    switch (event.type) {
        case SDL_FINGERDOWN: return finger(Kind::FingerDown);
        case SDL_FINGERMOTION: return finger(Kind::FingerMove);
        case SDL_FINGERUP: return finger(Kind::FingerUp);
        case SDL_MOUSEMOTION:
            if (event.motion.which == SDL_TOUCH_MOUSEID) return;  // a finger, told twice
            return Input::Push({Kind::MouseMove, InPixels(event.motion.windowID, event.motion.x, event.motion.y)});
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: {
            const SDL_MouseButtonEvent& b = event.button;
            Key key = ButtonOf(b.button);
            if (b.which == SDL_TOUCH_MOUSEID || key == Key::None) return;
            Vec2 at = InPixels(b.windowID, b.x, b.y);
            // The move goes first, so the mouse already stands at the right place when the press
            // is seen.
            Input::Push({Kind::MouseMove, at});
            return Input::Push({event.type == SDL_MOUSEBUTTONDOWN ? Kind::KeyDown : Kind::KeyUp, at, 0, key});
        }
        case SDL_MOUSEWHEEL: {
            // SDL gives flipped wheels with the opposite sign; this turns them back, so y keeps
            // one meaning.
            float sign = event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -1 : 1;
            return Input::Push({Kind::Wheel, Vec2{event.wheel.preciseX, event.wheel.preciseY} * sign});
        }
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            if (Key key = KeyOf(event.key.keysym); key != Key::None)
                Input::Push({event.type == SDL_KEYDOWN ? Kind::KeyDown : Kind::KeyUp, {}, 0, key});
            // Pasting arrives as Text, like typing, so a field needs no case for it. The event
            // holds its own copy, and the clipboard string must be given back with SDL_free.
            if (event.type == SDL_KEYDOWN && event.key.keysym.sym == SDLK_v && (event.key.keysym.mod & KMOD_CTRL))
                if (char* pasted = SDL_GetClipboardText()) {
                    Input::Push({Kind::Text, {}, 0, Key::None, pasted});
                    SDL_free(pasted);
                }
            return;
        case SDL_TEXTINPUT: return Input::Push({Kind::Text, {}, 0, Key::None, event.text.text});
    }
}

}  // namespace

void TakeWindowEvents(const std::function<void(WindowEvent)>& tell) {
    // Runs until SDL has nothing left, so no event waits for another call.
    for (SDL_Event event; SDL_PollEvent(&event);) {
        PushInput(event);
        if (event.type == SDL_QUIT) tell(WindowEvent::Quit);
        if (event.type != SDL_WINDOWEVENT) continue;
        switch (event.window.event) {
            case SDL_WINDOWEVENT_SIZE_CHANGED: tell(WindowEvent::Resized); break;
            case SDL_WINDOWEVENT_FOCUS_GAINED: tell(WindowEvent::Focused); break;
            case SDL_WINDOWEVENT_FOCUS_LOST: tell(WindowEvent::Unfocused); break;
            case SDL_WINDOWEVENT_MINIMIZED: tell(WindowEvent::Minimised); break;
            case SDL_WINDOWEVENT_RESTORED: tell(WindowEvent::Restored); break;
        }
    }
}
