#pragma once

union SDL_Event;

/// Passes on what the window's library reports of fingers, mouse, keys and typed text. Other events do nothing.
void PushWindowEvent(const SDL_Event& event);
