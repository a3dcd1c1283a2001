#include "engine/app/Window.h"

#include <SDL.h>

#include <cstdlib>

#include "engine/core/Failure.h"
#include "engine/core/Log.h"
#include "engine/device/Hardware.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Screen.h"
#include "engine/input/WindowEvents.h"

Window::Window(const std::string& title, int width, int height, bool hidden) {
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    hasDisplay_ = !hidden && (getenv("DISPLAY") || getenv("WAYLAND_DISPLAY")) && SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    if (!hasDisplay_) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw Failure(std::string("no picture can be drawn: ") + SDL_GetError());
        if (!hidden) Log::Info("There is no display: drawing into memory");
    }
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                               SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (window_) context_ = SDL_GL_CreateContext(window_);
    if (!context_) throw Failure(std::string("no window for drawing: ") + SDL_GetError());
    if (hasDisplay_ && SDL_GL_SetSwapInterval(1) == 0) {
        SDL_DisplayMode mode;
        rate_ = SDL_GetWindowDisplayMode(window_, &mode) == 0 && mode.refresh_rate > 0 ? mode.refresh_rate : 60;
    } else {
        SDL_GL_SetSwapInterval(0);
    }
    SDL_GL_GetDrawableSize(window_, &width, &height);
    Screen::SetSize(width, height);
    Gpu::Start();

    Hardware& machine = Hardware::Machine();
    machine.graphics = Gpu::Name();
    machine.readsAstc = Gpu::ReadsAstc();
    if (SDL_DisplayMode display; hasDisplay_ && SDL_GetDesktopDisplayMode(0, &display) == 0)
        machine.display = {float(display.w), float(display.h)};
}

Window::~Window() {
    Gpu::Stop();
    SDL_GL_DeleteContext(context_);
    SDL_DestroyWindow(window_);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool Window::IsMinimised() const { return SDL_GetWindowFlags(window_) & SDL_WINDOW_MINIMIZED; }

void Window::ComeToFront() {
    if (IsMinimised()) SDL_RestoreWindow(window_);
    SDL_RaiseWindow(window_);
}

void Window::TakeEvents(const std::function<void(Happening)>& tell) {
    if (bool(SDL_IsScreenSaverEnabled()) == Screen::IsKeptAwake())
        Screen::IsKeptAwake() ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    for (SDL_Event event; SDL_PollEvent(&event);) {
        PushWindowEvent(event);
        if (event.type == SDL_QUIT) tell(Happening::Quit);
        if (event.type != SDL_WINDOWEVENT) continue;
        switch (event.window.event) {
            case SDL_WINDOWEVENT_SIZE_CHANGED: {
                int width, height;
                SDL_GL_GetDrawableSize(window_, &width, &height);
                Screen::SetSize(width, height);
                break;
            }
            case SDL_WINDOWEVENT_FOCUS_GAINED: tell(Happening::Focused); break;
            case SDL_WINDOWEVENT_FOCUS_LOST: tell(Happening::Unfocused); break;
            case SDL_WINDOWEVENT_MINIMIZED: tell(Happening::Paused); break;
            case SDL_WINDOWEVENT_RESTORED: tell(Happening::Resumed); break;
        }
    }
}

void Window::Show() { SDL_GL_SwapWindow(window_); }
