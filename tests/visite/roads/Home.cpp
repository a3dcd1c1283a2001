#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

/// Launches one ball, and waits until the next can go.
static Task<> Launch(std::string side) {
    co_await Tap(side);
    co_await Seconds(3);
    co_await TakePicture("launch-" + side);
    co_await Reach(side, 120);
}

static Task<> Play() {
    for (const char* side : {"Gauche", "Droite", "Droite", "Gauche"}) co_await Launch(side);
}

static const Road road{"home", "launches on each side of the first level", "niveau 0 billes 30", {Play}};
