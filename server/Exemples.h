#pragma once
#include <string>

/// What only stands as in the game once there is a player: the viewer opens it in a game of its own, with a sample player
/// who has some of everything. The real player's data stays as it is.
namespace Exemples {

/// False when NAME, a template, needs no player.
bool Montrer(const std::string& nom);

}  // namespace Exemples
