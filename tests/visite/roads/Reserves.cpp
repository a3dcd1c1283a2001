/*
 * Sends balls to chosen machines and photographs what comes of it. Each road is one task that
 * strings launches together: a launch gives its orders, taps a cannon, takes pictures at an even
 * pace, then waits until "Droite" can be reached again, so that the next one finds the cannons
 * ready.
 */
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

// Looks once a frame, since a reward may come up before "Droite" does. The 120 seconds run on the
// unscaled clock and cover the whole wait, rewards included.
static Task<> Finish() {
    const double until = Time::UnscaledNow() + 120;
    while (!Reaches("Droite")) {
        if (Time::UnscaledNow() > until) Fail("the launch does not end");
        if (Reaches("Récolter")) {
            Order("issue", "tirelire");  // no mini-game comes of it
            co_await Tap("Récolter");
        }
        co_await NextFrame();
    }
}

/// One ball to a machine, with what else is ordered for it, and pictures of its way.
static Task<> Launch(std::string machine, std::string what, std::string cannon, int pictures, double every) {
    Order("passe", machine);
    Order("issue", "garder");
    if (!what.empty()) Order(what, machine);
    co_await Tap(cannon);
    for (int picture = 1; picture <= pictures; ++picture) {
        co_await Seconds(every);
        // Launch("RES5", "remplir", "Droite", 5, 1.2) gives RES5remplir1 to RES5remplir5; the
        // order's name keeps them apart from RES51 of the launch before.
        co_await TakePicture(machine + what + std::to_string(picture));
    }
    co_await Finish();
}

static Task<> Visit(std::string reserve, std::string eater) {
    co_await Launch(reserve, "", "Droite", 1, 3);
    co_await Launch(reserve, "remplir", "Droite", 5, 1.2);
    co_await Launch(eater, "mange", "Gauche", 12, 0.6);
}

static Task<> Fair() { co_await Visit("RES5", "MAN6"); }
static Task<> Snow() { co_await Visit("RES6", "MAN7"); }
static Task<> Stars() { co_await Visit("RES6", "MAN8"); }

/// The last lamp's ball opens the accumulator; then one goes to the eater.
static Task<> Jungle() {
    co_await Launch("A3M8", "remplir", "Gauche", 8, 1);
    co_await Launch("MAN7", "mange", "Gauche", 12, 0.6);
}

static const Road roads[] = {
    {"pillars", "the pillars of the jungle carry the last ball down, and the wolf gets one", "niveau 3 billes 19", {Jungle}},
    {"reserve-scoop", "the scoop of the fun fair fills and tips, and the wolf gets a ball", "niveau 2 billes 19", {Fair}},
    {"reserve-lift", "the lift of the snow fills and empties, and the wolf gets a ball", "niveau 6 billes 19", {Snow}},
    {"reserve-high", "the high reserve of the stars fills and empties", "niveau 7 billes 19", {Stars}},
};
