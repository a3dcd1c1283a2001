#pragma once
#include "engine/math/Vector.h"

/// The window's picture, in pixels. Pixel positions count from the lower left corner.
namespace Screen {

Vec2 Size();
inline float Width() { return Size().x; }
inline float Height() { return Size().y; }
void SetSize(int width, int height);

}  // namespace Screen
