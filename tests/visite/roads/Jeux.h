#pragma once
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "tests/visite/Road.h"

/// A launch wins a mini-game. END: one of the orders for "fin_minijeu".
Task<> Win(std::string game, std::string end);
/// The next start finds a game that was left in the middle.
void Laisser(MiniJeuxType jeu, int niveau, const std::string& fin = "gagne");
/// From the game's end by its ranking back to the balls.
Task<> Celebrate();
