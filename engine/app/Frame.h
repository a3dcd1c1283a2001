#pragma once

/// One frame of the program, as a list of what happens in it.
namespace Frame {

/// Steps one frame that comes SECONDS after the one before. Tests call it without waiting, at 60 a second.
void Step(double seconds = 1 / 60.);

}  // namespace Frame
