#include "engine/core/Wait.h"
#include "tests/visite/roads/Jeux.h"

// The money box's slot machine.

static Task<> Spin() { co_await Tap("Lancer", 120); }

/// Two spins, and the table of gains; then the game is closed.
static Task<> Begin() {
    co_await Win("cash", "gagne");
    co_await Seconds(0.4);
    co_await TakePicture("rideau");
    co_await Tap("Les gains");
    co_await Seconds(0.5);
    co_await TakePicture("gains");
    co_await Spin();
    co_await Seconds(3);
    co_await TakePicture("tourne");
    co_await Seconds(3.5);
    co_await TakePicture("gagne");
    co_await Spin();
    co_await Reach("Lancer", 120);
}

/// It begins again with its first spin, and is played to its end.
static Task<> TakenUp() {
    co_await Tap("Jouer");
    for (int i = 0; i < 6; ++i) co_await Spin();
    co_await Seconds(4.5);
    co_await TakePicture("rideau_ouvert");
    co_await Settle();  // his gold opens a level
}
static const Road road{"cash", "the money box's reels: left in the middle, and played to their end", "niveau 3 billes 19 jetons 40 gold 1000", {Begin, TakenUp}};
