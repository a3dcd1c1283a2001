#pragma once

/// One frame of the program, as a list of what happens in it.
namespace Frame {

/// Steps one frame that comes SECONDS after the one before. Tests call it without waiting, at 60 a second.
void Step(double seconds = 1 / 60.);

/// One frame of 1/60 second for tests and runs without a player: while requests or loads are under way frames go by and
/// all clocks stand still. What takes longer than a second holds them no more.
void StepSteadily();

}  // namespace Frame
