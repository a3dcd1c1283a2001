#pragma once
struct Demande;

/// Opens the levels that the player's gold now reaches, and tells the client the highest one.
void MajNiveauMax(Demande& d);
