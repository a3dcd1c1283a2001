#include "Scripts/Models/ModelTexte.h"
#include "engine/device/Dialogs.h"
#include "tests/visite/Road.h"

/// Each answer takes so long, from the first request on: all the same the player gets in, and launches a ball.
static Task<> Play(std::string seconds) {
    Order("lenteur", seconds);
    co_await ReachHome();
    co_await Tap("Droite");
    co_await TakePicture("launched");
    co_await Settle();
    Order("lenteur", "");
}

static Task<> Slow() {
    Order("joueur", "niveau 1 billes 19");
    co_await Play("5");
}
static Task<> Slower() { co_await Play("10"); }
static Task<> Slowest() { co_await Play("20"); }

/// A server that never answers is named. Once it does, the button leads on.
static Task<> Silent() {
    Order("lenteur", "1000000");
    co_await Reach("Dialog/Button", 60);
    if (Dialogs::Shown()->title != ModelTexte::GetTexte(22)) Fail("the player is told something else");
    co_await TakePicture("silent");
    Order("lenteur", "");
    co_await Tap("Dialog/Button");
    co_await ReachHome();
}

static const Road slow{"slow", "answers that take 5, 10 and 20 seconds each, then none at all", "", {Slow, Slower, Slowest, Silent},
                       {"TIMEOUT", "ResetGameFromError"}};
