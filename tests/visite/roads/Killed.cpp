#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

// The game is killed in the middle of things. Each start goes on with what the server knows.

static Task<> KillAfter(std::string tapped, double seconds) {
    co_await Tap(tapped, 120);
    co_await Seconds(seconds);
    co_await TakePicture("killed");
    Kill();
}

static Task<> WhileBallsRoll() {
    Order("issue", "garder");
    co_await KillAfter("Droite", 1.5);
}
static Task<> WhileTheWinBoxEmpties() { co_await KillAfter("Récolter", 0.4); }

/// With balls in the exit tray, the player can pay for the next level.
static Task<> WhenALevelCanOpen() {
    for (int ball = 0; ball < 3; ++ball) {
        co_await Settle();
        Order("issue", "sortie");
        if (ball == 2) Order("gold", "100000");
        co_await Tap("Droite");
        co_await Seconds(2);
    }
    co_await Reach("Au parcours", 120);
    Kill();
}
static Task<> ItIsOpen() {
    co_await Settle();
    co_await TakePicture("opened");
}

static const Road killed{"killed", "the game is killed while balls roll, the win box empties, and a level opens", "niveau 1 billes 50",
                         {WhileBallsRoll, WhileTheWinBoxEmpties, WhenALevelCanOpen, ItIsOpen}};

/// An attack that had not begun waits for the next jackpot; a game that was won comes at once.
static Task<> BeforeAnAttack() {
    Order("issue", "attaque");
    Order("passe", "REP5");
    co_await KillAfter("Droite", 4);
}
static Task<> BeforeAGame() {
    Order("issue", "roue");
    Order("passe", "REP5");
    co_await Tap("Droite");
    co_await Reach("Jouer", 120);
    Kill();
}
static Task<> InTheGame() { co_await KillAfter("Jouer", 6); }
static Task<> GameGoesOn() { co_await Reach("Jouer"); }

static const Road killedWon{"killed_won", "the game is killed before an attack that was won, and before and in a mini-game", "niveau 3 billes 5",
                            {BeforeAnAttack, BeforeAGame, InTheGame, GameGoesOn}};

static Task<> Greeted() {
    co_await Tap("Accepter");
    co_await ReachHome();
    co_await Reach("Boutons/Choix");
    Kill();
}
static Task<> Named() {
    co_await ReachHome();
    co_await Tap("Boutons/Choix");
    co_await Tap("Saisie/Champ");
    co_await Type("Lea");
    co_await KillAfter("Boutons/Choix", 0.2);
}
static Task<> FromFrance() {
    co_await ReachHome();
    co_await Tap("Boutons/Choix");  // how to speak of him
    co_await Tap("Saisie/Champ");
    co_await Type("Fran");
    co_await Tap("France");
    co_await KillAfter("Boutons/Choix", 0.5);  // a present of pearls
}
static Task<> WhileItRolls() {
    co_await ReachHome();
    co_await KillAfter("Gauche", 5);
}
static Task<> FreePlay() {
    co_await EnterGame();
    co_await Reach("Gauche");
}

static const Road killedFirst{"killed_first", "a new player's game is killed between the mascot's steps, and while his first ball rolls", "",
                              {Greeted, Named, FromFrance, WhileItRolls, FreePlay}};
