#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

/// A ball to a reserve, and the one that empties it; then one that is eaten.
static Task<> Visit(std::string reserve, std::string eater) {
    auto launch = [](std::string machine, std::string what) -> void {
        Order("passe", machine);
        Order("issue", "garder");
        if (!what.empty()) Order(what, what == "remplir" ? machine : "1");
    };
    launch(reserve, "");
    co_await Tap("Droite");
    co_await Seconds(3);
    co_await TakePicture("in");
    co_await Reach("Droite", 120);
    launch(reserve, "remplir");
    co_await Tap("Droite");
    for (int picture = 1; picture <= 5; ++picture) {
        co_await Seconds(1.2);
        co_await TakePicture("empties" + std::to_string(picture));
    }
    co_await Reach("Droite", 120);
    launch(eater, "mange");
    co_await Tap("Droite");
    for (int picture = 1; picture <= 6; ++picture) {
        co_await Seconds(0.7);
        co_await TakePicture("eaten" + std::to_string(picture));
    }
    co_await Reach("Droite", 120);
}

static Task<> Fair() { co_await Visit("RES5", "MAN6"); }
static Task<> Snow() { co_await Visit("RES6", "MAN7"); }
static Task<> Stars() { co_await Visit("RES6", "MAN8"); }

static const Road roads[] = {
    {"reserve-scoop", "the scoop of the fun fair fills and tips, and the wolf gets a ball", "niveau 2 billes 30", {Fair}},
    {"reserve-lift", "the lift of the snow fills and empties, and the wolf gets a ball", "niveau 6 billes 30", {Snow}},
    {"reserve-high", "the high reserve of the stars fills and empties", "niveau 7 billes 30", {Stars}},
};
