#pragma once
#include <functional>

enum class WindowEvent { Quit, Resized, Focused, Unfocused, Minimised, Restored };

/// Passes on to Input what happened to fingers, mouse and keys and what was typed since the last call, and tells the rest.
void TakeWindowEvents(const std::function<void(WindowEvent)>& tell);
