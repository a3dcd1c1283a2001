/*
 * Enters the second level with 19 balls and launches one to the left, so that 18 are left to see.
 */
#include "tests/visite/Road.h"

static Task<> Play() {
    co_await Tap("Au parcours 2");
    co_await See("Objectif");
    co_await Gone("Objectif");
    co_await Tap("Au parcours 2");
    co_await Reach("Gauche", 30);
    co_await Tap("Gauche");
    co_await See("18");
    co_await Reach("Gauche", 120);
}

static const Road road{"unlock", "enough gold opens the next level: the mascot eats its padlock, and leaps into it", "niveau 0 billes 19 gold 700", {Play}};
