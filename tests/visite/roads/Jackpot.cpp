#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

/// One ball wins THIS at the jackpot; pictures from the moment its show begins.
static Task<> Win(std::string what, std::string caption, int pictures) {
    Order("issue", what);
    Order("passe", "REP5");
    co_await Tap("Droite");
    co_await See(caption, 120);
    for (int i = 0; i < pictures; ++i) {
        co_await TakePicture(what);
        co_await Seconds(0.4);
    }
}

static Task<> Play() {
    co_await Win("bouclier", "+1", 9);
    co_await Reach("Droite", 120);
    co_await Win("billes20", "+20", 3);
    co_await Reach("Droite", 120);
    co_await Win("billes10", "+10", 2);
    co_await Reach("Droite", 120);
    co_await Win("attaque", "l’attaque", 8);
}

static const Road road{"jackpot", "its reels win a shield, balls and an attack; those of the mini-games win these", "niveau 3 billes 5", {Play}};
