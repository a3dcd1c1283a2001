#include "Scripts/Models/Joueur/ModelTuto.h"
#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

/// All that leads to free play is in EnterGame, as for every new player.
static Task<> FirstSteps() {
    co_await Tap("Accepter");
    co_await EnterGame();
    if (ModelTuto::GetTutoActu()) Fail("the mascot still leads the player");
    co_await Tap("Gauche");
    co_await Reach("Gauche", 120);
}

/// The mascot does not ask again.
static Task<> ComesBack() {
    co_await EnterGame();
    co_await Reach("Droite");
}

static const Road road{"tutorial", "a new player: name, country, a present of pearls, a launch to each side, free play", "", {FirstSteps, ComesBack}};
