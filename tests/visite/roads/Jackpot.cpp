#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

/// One ball wins THIS at the jackpot; pictures from the moment its show begins.
static Task<> Win(std::string what, std::string caption, int pictures) {
    Order("issue", what);
    Order("passe", "REP5");
    co_await Tap("Droite");
    co_await See(caption, 120);
    for (int i = 0; i < pictures; ++i) {
        co_await TakePicture(what);
        co_await Seconds(0.4);
    }
}

static Task<> Play() {
    co_await Win("bouclier", "+1", 9);
    co_await Reach("Droite", 120);
    co_await Win("billes20", "+20", 3);
    co_await Reach("Droite", 120);
    co_await Win("billes10", "+10", 2);
    co_await Reach("Droite", 120);
    co_await Win("attaque", "l’attaque", 8);
}

static const Road road{"jackpot", "its reels win a shield, balls and an attack; those of the mini-games win these", "niveau 3 billes 5", {Play}};

// What it wins is played in the same way on every level.

/// Machines on the way keep some balls: until one of them has won.
static Task<> WinAnywhere(std::string what, std::string button) {
    Order("issue", what);
    while (!Reaches(button)) {
        if (Reaches("Droite")) co_await Tap("Droite");
        co_await Seconds(0.5);
    }
    co_await Tap(button);
}

static Task<> Attack() {
    Order("attaque", "350");
    co_await WinAnywhere("attaque", "Attaquer");
    co_await Tap("Coffre2/Bouton");
    co_await Seconds(4);
    co_await TakePicture("carried");
    co_await Reach("Droite", 120);
}

static Task<> Forest() {
    co_await Attack();
    Order("fin_minijeu", "gagne");
    co_await WinAnywhere("roue", "Jouer");
    co_await Tap("Lancer la roue");
    co_await Tap("Lancer la roue");
    co_await Tap("Saute !");
    co_await Tap("Voir le classement", 120);
    co_await Tap("Continuer");
    co_await Settle();  // his gold opens a level
}

static Task<> Stars() {
    co_await Attack();
    Order("fin_minijeu", "gagne");
    co_await WinAnywhere("cash", "Jouer");
    for (int i = 0; i < 6; ++i) co_await Tap("Lancer", 120);
    co_await Reach("Lanceurs/Droite", 120);
}

static const Road others[] = {
    {"jackpot-2", "an attack and a mini-game, won in the forest", "niveau 1 billes 19 gold 1000", {Forest}},
    {"jackpot-8", "an attack and the money box's reels, won among the stars", "niveau 7 billes 19 gold 1000", {Stars}},
};
