#pragma once
#include "server/Service.h"

/// The player's friends, as lists name them.
Json ListeAmis(Joueur& joueur);
std::vector<int> Amis(Joueur& joueur);
bool NomPossible(const std::string& nom);
