/*
 * Pushes SDL events by hand and checks that they arrive as the game's keys, pointer and wheel,
 * once TakeEvents has fetched them and BeginFrame has opened the frame.
 */
#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "engine/app/Window.h"
#include "engine/input/Input.h"

namespace {

TEST(WindowEvents, ReachTheGameInItsPixels) {
    Window window("test", 540, 960, true);
    auto push = [](auto&& fill) {
        SDL_Event event{};
        fill(event);
        // SDL_Event is a union, and mouse, key and wheel events keep their window id at this same
        // spot. Finger events keep it elsewhere, so the finger below sets its own.
        event.window.windowID = 1;
        SDL_PushEvent(&event);
    };
    auto frame = [&] {
        window.TakeEvents([](WindowEvent) {});
        Input::BeginFrame();
    };
    push([](SDL_Event& e) { e.type = SDL_MOUSEBUTTONDOWN, e.button.button = SDL_BUTTON_LEFT, e.button.x = 100, e.button.y = 200; });
    push([](SDL_Event& e) { e.type = SDL_KEYDOWN, e.key.keysym = {SDL_SCANCODE_Q, SDLK_a, 0, 0}; });  // as on a French keyboard
    push([](SDL_Event& e) { e.type = SDL_MOUSEWHEEL, e.wheel.preciseY = -1; });
    frame();
    EXPECT_TRUE(Input::WentDown(Key::MouseLeft) && Input::WentDown(Key::A));
    // The game counts y from the bottom: 960 - 200 = 760.
    EXPECT_EQ(Input::Pointer(), Vec2(100, 760));
    EXPECT_EQ(Input::Wheel(), Vec2(0, -1));

    push([](SDL_Event& e) { e.type = SDL_FINGERDOWN, e.tfinger.x = 0.5f, e.tfinger.y = 0.25f, e.tfinger.windowID = 1; });
    push([](SDL_Event& e) { e.type = SDL_MOUSEBUTTONUP, e.button.which = SDL_TOUCH_MOUSEID, e.button.button = SDL_BUTTON_LEFT; });
    frame();
    // Finger places are fractions of the window: 0.5 * 540 = 270 and 960 - 0.25 * 960 = 720.
    EXPECT_EQ(Input::Pointer(), Vec2(270, 720));
    EXPECT_TRUE(Input::IsHeld(Key::MouseLeft)) << "a finger is not told twice";
}

}  // namespace
