#pragma once
#include "server/Service.h"

void CommencerTuto(Joueur& joueur);       ///< every new player is led by the hand
Json EtapesTuto(const Joueur& joueur);    ///< those that he has not done yet
void DonnerTuto(Joueur& joueur, const Json& etapes);  ///< other ones in place of what is left, to try them

void FinirAchatForce(Demande& d);         ///< he has bought pearls, which the mascot may have asked for

void OublierMachines(Joueur& joueur);  ///< each is explained once more
/// Puts a short tutorial into a reply's block when the player meets what it explains for the first time: the key is the
/// reply's. False when he knows it.
bool Expliquer(Joueur& joueur, const std::string& cle, Json& bloc);
int EtatBoutique(const Joueur& joueur);   ///< 0: sells balls, 1: tokens too, 2: all

/// The country of the city that is nearest to a place in thousandths of a degree.
std::string PaysProche(int latitude, int longitude);
