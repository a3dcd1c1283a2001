#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

// The dice board, won by a launch and played to its end.

static Task<> Dice() {
    Order("issue", "des");
    co_await Tap("Droite");
    co_await Tap("Jouer", 120);
    for (int lancer = 0; lancer < 3; ++lancer) {
        co_await Tap("Lancer", 60);
        co_await Seconds(1.5);
        co_await TakePicture("des");
    }
}
static const Road dice{"dice", "the dice board", "niveau 3 billes 30 jetons 40 gold 1000", {Dice}};
