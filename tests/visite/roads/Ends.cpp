#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

/// One ball past the tray, with a picture of where it ends.
static Task<> End(std::string where, double seconds) {
    Order("issue", where);
    Order("passe", "REP5");
    co_await Tap("Droite");
    co_await Seconds(seconds);
    co_await TakePicture(where);
    co_await Reach("Droite", 120);
}

static Task<> Play() {
    co_await End("tirelire", 8);
    co_await End("sortie", 6.5);
    co_await End("rien", 7.5);
    co_await End("billes10", 9);
}

static const Road road{"ends", "money box, exit tray and jackpot", "niveau 3 billes 19", {Play}};
