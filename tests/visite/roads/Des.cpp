#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

// The dice board, won by a launch and played to its end: wolves are paid off, and more throws are bought.

static Task<> Dice() {
    Order("issue", "des");
    co_await Tap("Droite");
    co_await Tap("Jouer", 120);
    while (!Sees("Voir le classement")) {
        if (Reaches("Lancer")) co_await Tap("Lancer");
        else if (Reaches("super jetons")) co_await Tap("super jetons");
        else if (Reaches("Continuer pour")) co_await Tap("Continuer pour");
        co_await Seconds(1);
    }
    co_await Tap("Voir le classement", 120);
    co_await Tap("Continuer");
    co_await Reach("Lanceurs/Droite", 120);
}
static const Road dice{"dice", "the dice board, to its end", "niveau 3 billes 30 jetons 90 gold 1000", {Dice}};
