#pragma once
#include <functional>

/// One frame of the program, as a list of what happens in it.
namespace Frame {

/// Steps one frame that comes SECONDS after the one before. Tests call it without waiting, at 60 a second.
void Step(double seconds = 1 / 60.);

/// One frame of 1/60 second for tests and runs without a player. Before it threads and servers end what they were asked for,
/// and while loads or requests are under way frames go by with all clocks at rest: it is the same however fast the machine
/// is. A request without a reply holds them for a second at most.
void StepSteadily();

/// For servers that follow the game's clock: tells whether all is done outside that can be done before it goes on. They
/// are waited for as long as they need.
void SetOutsideAtRest(std::function<bool()> atRest);

}  // namespace Frame
