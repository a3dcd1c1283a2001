#include "engine/draw/Screen.h"

namespace {
Vec2 size{540, 960};  // the window's: a new start of the program inside the process keeps it
}

Vec2 Screen::Size() { return size; }
void Screen::SetSize(int width, int height) { size = {float(width), float(height)}; }
