#include "tests/visite/Play.h"
#include "tests/visite/roads/Jeux.h"

// Mini-games that are killed in the middle. What the header shows and the game holds is compared with the server.

/// With an almost full purse, the mascot runs over tokens. Killed before its first spin, it runs again.
static Task<> RunForTokens() {
    Order("niveau_minijeu", "1");
    co_await Win("roue", "gagne");
    co_await Tap("Cours !");
    co_await Tap("Saute !");
    co_await Reach("Lancer la roue");
    co_await Compare();
    Kill();
}
static Task<> RunAgain() {
    co_await Tap("Jouer");
    co_await Tap("Cours !");
    co_await Tap("Saute !");
    co_await Reach("Lancer la roue");
    co_await Compare();
    co_await Tap("Lancer la roue");
    co_await Reach("Lancer la roue");
}
static const Road tokens{"wheel_tokens", "the wheel: tokens on the way to it with a full purse, and killed", "niveau 3 billes 19 jetons 29 gold 1000", {RunForTokens, RunAgain}};
