/*
 * Holds the window's size, the simulated insets and the wish to stay awake in plain variables,
 * from which density and free area are worked out at each call.
 */
#include "engine/draw/Screen.h"

#include "engine/core/Declarations.h"

namespace {
constexpr float INCHES = 6;
Vec2 size{540, 960};  // the window's: a new start of the program inside the process keeps it
float insetBottom = 0, insetTop = 0;
bool awake = true;
}  // namespace

PROGRAM_LOAD(Screen) {
    insetBottom = insetTop = 0;
    awake = true;
}

Vec2 Screen::Size() { return size; }
void Screen::SetSize(int width, int height) { size = {float(width), float(height)}; }
// The default 540 x 960 has a diagonal of about 1101 pixels, which gives about 184.
float Screen::Dpi() { return size.Length() / INCHES; }
// With 30 below and 50 above, 540 x 960 leaves {0, 30, 540, 880}.
Rect Screen::SafeArea() { return {0, insetBottom, size.x, size.y - insetBottom - insetTop}; }
void Screen::SimulateInsets(float bottom, float top) { insetBottom = bottom, insetTop = top; }
Screen::Orientation Screen::Held() { return Orientation::Portrait; }
bool Screen::IsKeptAwake() { return awake; }
void Screen::KeepAwake(bool kept) { awake = kept; }
