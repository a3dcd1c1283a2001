#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

/// Launches one ball, and waits until the next can go.
static Task<> Launch(std::string side, std::string end) {
    Order("issue", end);
    co_await Tap(side);
    co_await Seconds(3);
    co_await TakePicture("launch-" + side);
    co_await Reach(side, 120);
}

static Task<> Play() {
    co_await Launch("Gauche", "tirelire");
    co_await Launch("Droite", "tirelire");
    co_await Launch("Droite", "sortie");
}

static const Road road{"home", "launches on each side of the first level", "niveau 0 billes 30", {Play}};
