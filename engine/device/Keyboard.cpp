/*
 * Everything follows from one simulated height in pixels: above 0 there is a keyboard, shown while
 * a text field is selected.
 */
#include "engine/device/Keyboard.h"

#include "engine/core/Declarations.h"
#include "engine/input/TextField.h"

namespace {
float simulated = 0;
}

PROGRAM_LOAD(Keyboard) { simulated = 0; }

bool Keyboard::IsOnScreen() { return simulated > 0; }
bool Keyboard::IsShown() { return IsOnScreen() && TextField::Selected(); }
float Keyboard::Height() { return IsShown() ? simulated : 0; }
void Keyboard::Simulate(float height) { simulated = height; }
