#pragma once
#include "server/Service.h"

void CommencerTuto(Joueur& joueur);       ///< every new player is led by the hand
Json EtapesTuto(const Joueur& joueur);    ///< those that he has not done yet
int EtatBoutique(const Joueur& joueur);   ///< 0: sells balls, 1: tokens too, 2: all

/// The country of the city that is nearest to a place in thousandths of a degree.
std::string PaysProche(int latitude, int longitude);
