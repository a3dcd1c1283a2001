#pragma once
#include "server/Monde.h"

struct Demande;

/// Opens the levels that the player's gold now reaches, and tells the client the highest one.
void MajNiveauMax(Demande& d);
/// Whether the mascot's timed bonus is on.
void DireMinuteGrumbo(Demande& d);

/// One of the invented players raids this one, whose shield may hold. Gives the attack as lists name it.
Json SubirAttaque(Monde& monde, Joueur& joueur);
/// Those that no reply has told yet, for players whom messages do not reach. Null when there are none.
Json AttaquesAAnnoncer(Joueur& joueur);
