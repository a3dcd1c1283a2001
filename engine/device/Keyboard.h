#pragma once

/// The keyboard on the screen, which a computer lacks. For trying out screens that make room for it, one can be simulated.
namespace Keyboard {

bool IsOnScreen();  ///< the player types on one of these, shown or not
bool IsShown();
float Height();  ///< pixels, 0 while it is hidden

/// From now on one of this height comes up while a text field is selected. 0: none.
void Simulate(float height);

}  // namespace Keyboard
