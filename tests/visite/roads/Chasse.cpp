#include "tests/visite/Road.h"

/// Through the treasure hunt's panel, whose button leads to the map.
static Task<> Play() {
    co_await OpenHunt();
    co_await Reach("Panneau/Fermer");
    co_await TakePicture("menu");
    co_await Tap("Panneau/Fermer");
    co_await Gone("Panneau/Fermer");
    co_await Tap("Menu/Bouton");
    co_await Tap("Carte/EnCours/Bouton");
    co_await Gone("Panneau/Fermer");
    co_await Rest();
}

static const Road road{"chasse", "the treasure hunt's panel, and from there to the map", "niveau 8 billes 19 cles 3 gold 5000 tresor 2", {Play}};
