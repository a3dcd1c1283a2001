#pragma once
#include "server/Monde.h"

struct Demande;

/// Opens the levels that the player's gold now reaches, and tells the client the highest one.
void MajNiveauMax(Demande& d);
/// Whether the mascot's timed bonus is on.
void DireMinuteGrumbo(Demande& d);

/// What an attack may bring him, in cents: more with each level that he has opened.
Json GainsAttaques(const Joueur& joueur);
/// One of the invented players raids this one, whose shield may hold.
void SubirAttaque(Monde& monde, Joueur& joueur);
/// The player takes no more revenge on who is gone.
void EpargnerJoueur(Joueur& joueur, int parti);
/// Those that no reply has told yet, for players whom messages do not reach. Null when there are none.
Json AttaquesAAnnoncer(Joueur& joueur);
