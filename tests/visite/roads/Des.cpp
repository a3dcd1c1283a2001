#include "engine/core/Wait.h"
#include "tests/visite/roads/Jeux.h"

// The dice board, won by a launch.

static Task<> Throw(std::string button = "Lancer les dés") { co_await Tap(button, 120); }

/// What the square brings, in the middle of the screen while it is dark.
static Task<> Look(std::string prize) {
    co_await See(prize, 120);
    co_await Seconds(1);
    co_await TakePicture(prize);
}

/// A hammer stops the first wolf; the second one is paid off. From then on chance decides, and more throws are bought.
static Task<> Wolves() {
    co_await Win("des", "loup");
    co_await Throw();
    co_await Look("GainMarteau");
    co_await Throw();
    co_await Look("Frappe");
    co_await Throw();
    while (!Sees("Voir le classement")) {
        if (Reaches("Lancer")) co_await Tap("Lancer");
        else if (Reaches("jetons")) co_await Tap("jetons");
        co_await Seconds(1);
    }
    co_await Celebrate();
}
static const Road wolves{"dice", "the dice board: a hammer, wolves, more throws, and won", "niveau 3 billes 19 jetons 90 gold 1000", {Wolves}};

static Task<> Fly() {
    co_await Win("des", "gagne");
    co_await Throw();
    co_await Seconds(1.5);
    co_await TakePicture("roll");
    co_await Look("GainDoubleDes");
    co_await Throw("Lancer");
    co_await Look("GainSuper");
    co_await Seconds(1.5);
    co_await TakePicture("flight");
    co_await Celebrate();
}
static const Road flight{"dice_won", "the dice board: two dice at once, and a flight to its end", "niveau 3 billes 19 jetons 40 gold 1000", {Fly}};

/// The game is closed after the first throw, and again at the question after the last one.
static Task<> ThrowOnce() {
    co_await Win("des", "perdu");
    co_await Throw();
    co_await Reach("Lancer les dés", 120);
}
static Task<> ThrowLast() {
    co_await Tap("Jouer");
    co_await Throw();
    co_await Reach("Quitter", 120);
}
static Task<> GiveUp() {
    co_await Tap("Jouer");
    co_await Tap("Quitter", 120);
    co_await Reach("Lanceurs/Droite", 120);
}
static const Road lost{"dice_lost", "the dice board: closed in the middle, out of throws, and given up", "niveau 3 billes 19 jetons 40 gold 1000", {ThrowOnce, ThrowLast, GiveUp}};
