/*
 * Makes an SDL window with an OpenGL ES context, or the same on SDL's offscreen driver when there
 * is no display or the window is to be hidden. The constructor settles the driver, then window and
 * context, then the pace, and only then starts Gpu, which draws through that context. After that
 * the owner takes events and calls Show for each finished frame. The size in pixels goes to
 * Screen, at the start and after each resize.
 */
#include "engine/app/Window.h"

#include <SDL.h>

#include <cstdlib>

#include "engine/core/Failure.h"
#include "engine/core/Log.h"
#include "engine/device/Hardware.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Screen.h"
#include "engine/input/WindowEvents.h"

// Keeps the SDL types out of the header, so its users need not include SDL.
struct Window::Native {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
};

/// On a small display its lower end, with the buttons, would lie below the edge.
static void Fit(SDL_Window* window) {
    SDL_Rect room;
    int top = 0, left = 0, bottom = 0, right = 0, width, height;
    // SDL gives a negative index when it cannot tell the display; the first display is used then.
    // If its bounds are unknown, the window stays as it is.
    if (SDL_GetDisplayUsableBounds(std::max(0, SDL_GetWindowDisplayIndex(window)), &room) != 0) return;
    SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
    SDL_GetWindowSize(window, &width, &height);
    // The borders lie outside the size that SDL sets, so they are taken off first. With 1366 by
    // 728 usable and a title bar of 30, a window of 1280 by 720 becomes 1280 by 698 and moves to x
    // 43, y 30.
    const int most = room.w - left - right, highest = room.h - top - bottom;
    if (width <= most && height <= highest) return;
    SDL_SetWindowSize(window, std::min(width, most), std::min(height, highest));
    SDL_SetWindowPosition(window, room.x + left + std::max(0, most - width) / 2, room.y + top);
}

Window::Window(const std::string& title, int width, int height, bool hidden) : native_(std::make_unique<Native>()) {
    // Hints must be set before the video part starts. This one keeps SDL from catching the
    // interrupt and terminate signals, which it would otherwise turn into quit events.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    constexpr const char* NOWHERE = "offscreen";
    hasDisplay_ = !hidden && (getenv("DISPLAY") || getenv("WAYLAND_DISPLAY")) && SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    // SDL can fall back on the offscreen driver by itself. Video is shut down then, so that the
    // block below starts it again in the one way meant for running without a display.
    if (hasDisplay_ && SDL_GetCurrentVideoDriver() == std::string_view(NOWHERE)) {  // all that was left, as no display answered
        hasDisplay_ = false;
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    if (!hasDisplay_) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, NOWHERE);
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw Failure(std::string("no picture can be drawn: ") + SDL_GetError());
        if (!hidden) Log::Info("There is no display: drawing into memory");
    }
    // These count for windows made afterwards, so they come before SDL_CreateWindow.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    // The names refer to the members of native_, so what is assigned below is what the destructor
    // frees.
    auto& [window, context] = *native_;
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (window) context = SDL_GL_CreateContext(window);
    if (!context) throw Failure(std::string("no window for drawing: ") + SDL_GetError());
    if (hasDisplay_) Fit(window);
    // SDL returns 0 when waiting for the display was accepted. An unknown refresh rate is then
    // taken as 60. In the other case rate_ stays 0, which tells callers that Show does not hold
    // them back.
    if (hasDisplay_ && SDL_GL_SetSwapInterval(1) == 0) {
        SDL_DisplayMode mode;
        rate_ = SDL_GetWindowDisplayMode(window, &mode) == 0 && mode.refresh_rate > 0 ? mode.refresh_rate : 60;
    } else {
        SDL_GL_SetSwapInterval(0);
    }
    TakeSize();
    Gpu::Start();

    Hardware& machine = Hardware::Machine();
    machine.graphics = Gpu::Name();
    machine.readsAstc = Gpu::ReadsAstc();
    if (SDL_DisplayMode display; hasDisplay_ && SDL_GetDesktopDisplayMode(0, &display) == 0)
        machine.display = {float(display.w), float(display.h)};
}

Window::~Window() {
    // The reverse of the start: Gpu stops while its context still exists, and the context goes
    // before its window.
    Gpu::Stop();
    SDL_GL_DeleteContext(native_->context);
    SDL_DestroyWindow(native_->window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::TakeSize() {
    int width, height;
    // Asks for pixels, not for the window's size, which can be smaller on a display with high
    // density.
    SDL_GL_GetDrawableSize(native_->window, &width, &height);
    Screen::SetSize(width, height);
}

bool Window::IsMinimised() const { return SDL_GetWindowFlags(native_->window) & SDL_WINDOW_MINIMIZED; }

void Window::ComeToFront() {
    if (IsMinimised()) SDL_RestoreWindow(native_->window);
    SDL_RaiseWindow(native_->window);
}

void Window::TakeEvents(const std::function<void(WindowEvent)>& tell) {
    // Equal values mean disagreement: a screen saver that is on while the screen is to be kept
    // awake, or the other way round. SDL is called only then.
    if (bool(SDL_IsScreenSaverEnabled()) == Screen::IsKeptAwake())
        Screen::IsKeptAwake() ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    TakeWindowEvents([&](WindowEvent event) {
        if (event == WindowEvent::Resized) TakeSize();
        else tell(event);
    });
}

void Window::Show() {
    // What is still waiting must be drawn before the swap, or it would be missing from this frame.
    Gpu::DrawWaiting();
    SDL_GL_SwapWindow(native_->window);
    Gpu::HandedOver();
}
