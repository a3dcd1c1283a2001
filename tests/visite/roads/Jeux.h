#pragma once
#include "tests/visite/Road.h"

/// A launch wins a mini-game. END: one of the orders for "fin_minijeu".
Task<> Win(std::string game, std::string end);
/// From the game's end by its ranking back to the balls.
Task<> Celebrate();
