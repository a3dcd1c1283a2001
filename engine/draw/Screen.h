#pragma once
#include "engine/math/Vector.h"

/// The window's picture, in pixels. Pixel positions count from the lower left corner.
namespace Screen {

Vec2 Size();
inline float Width() { return Size().x; }
inline float Height() { return Size().y; }
void SetSize(int width, int height);

/// Pixels an inch. The window stands for a phone's screen, 6 inches from corner to corner however large it is.
float Dpi();
/// What no notch and no bar of the system covers; all of it unless some were simulated.
Rect SafeArea();
void SimulateInsets(float bottom, float top);

/// How the device is held. A window stands upright.
enum class Orientation { Unknown, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight };
Orientation Held();

/// While it is kept awake the system does not darken it when nobody touches anything.
bool IsKeptAwake();
void KeepAwake(bool awake);

}  // namespace Screen
