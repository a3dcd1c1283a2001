#include "tests/visite/Road.h"

/// All that he has is told at the login, and his gold opens three levels: the comparison at the end is the road.
static Task<> Play() {
    co_await Settle();
    co_await Tap("A5_8/Info");
    co_await See("Valeur totale");
    co_await TakePicture("worth");
    co_await Tap("RES6/Info");  // of this one the mascot tells
    co_await Gone("Valeur totale");
}

static const Road road{"accueil", "a rich player comes home",
                       "niveau 3 billes 19 jetons 60 gold 123450 medailles 12 boucliers 3 cartes 2 cles 5 tresor 4 amis 9", {Play}};
