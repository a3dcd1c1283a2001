#include "engine/core/Wait.h"
#include "tests/visite/roads/Jeux.h"

// Mini-games: won by a launch, and played to their end.

Task<> Win(std::string game, std::string end) {
    Order("issue", game);
    Order("fin_minijeu", end);
    co_await Tap("Droite");
    co_await Tap("Jouer", 120);
}

Task<> Celebrate() {
    co_await Tap("Voir le classement", 120);
    co_await Tap("Continuer");
    co_await Reach("Lanceurs/Droite", 120);
}

static Task<> Deal() {
    co_await Tap("Distribuer");
    co_await Tap("Gauche");
    co_await Seconds(1);
    co_await Tap("CarteAltMiniJeu/Droite");
}

/// The wolf takes stars, which the player buys back; then he wins.
static Task<> Cards() {
    co_await Win("trefle", "loup");
    co_await Seconds(1.2);
    co_await TakePicture("annonce");
    co_await Deal();
    co_await Deal();
    co_await Tap("super jetons");
    co_await Deal();
    co_await Celebrate();
}
static const Road cards{"cards", "the game of cards: a wolf, and won", "niveau 3 billes 30 jetons 40 gold 1000", {Cards}};

/// No draw is left: he buys more. The game is closed then, and again in the middle of a deal.
static Task<> CardsLost() {
    co_await Win("trefle", "perdu");
    co_await Deal();
    co_await Deal();
    co_await Tap("Continuer pour");
    co_await Reach("Distribuer");
}
static Task<> CardsAgain() {
    co_await Tap("Jouer");
    co_await Tap("Distribuer");
    co_await Tap("Gauche");
    co_await Seconds(3);
}
static Task<> CardsHalfDealt() {
    co_await Tap("Jouer");
    co_await Tap("CarteAltMiniJeu/Droite");
    co_await Seconds(3);
    co_await TakePicture("retournee");
}
static const Road cardsLost{"cards_lost", "the game of cards: out of draws, and taken up again", "niveau 3 billes 30 jetons 40 gold 1000", {CardsLost, CardsAgain, CardsHalfDealt}};

/// The best segment twice, then over the bridge with a first jump.
static Task<> Wheel() {
    co_await Win("roue", "gagne");
    co_await Tap("Lancer la roue");
    co_await Seconds(3);
    co_await TakePicture("tourne");
    co_await Tap("Lancer la roue");
    co_await Tap("Saute !");
    co_await Celebrate();
}
static const Road wheel{"wheel", "the wheel, won", "niveau 3 billes 30 jetons 40 gold 1000", {Wheel}};

/// Closed on the bridge, a won game still has its end.
static Task<> WheelWon() {
    co_await Win("roue", "gagne");
    co_await Tap("Lancer la roue");
    co_await Tap("Lancer la roue");
    co_await Reach("Saute !");
}
static Task<> WheelTakenUp() {
    co_await Tap("Jouer");
    co_await Celebrate();
}
static const Road wheelClosed{"wheel_closed", "the wheel, won and closed before its end", "niveau 3 billes 30 jetons 40 gold 1000", {WheelWon, WheelTakenUp}};

/// From the second level on the mascot runs to the wheel, and jumps for tokens. Out of spins, the player gives up.
static Task<> WheelLost() {
    Order("niveau_minijeu", "1");
    co_await Win("roue", "perdu");
    co_await Tap("Cours !");
    co_await Tap("Saute !");
    co_await Tap("Lancer la roue");
    co_await Tap("Lancer la roue");
    co_await Tap("Quitter");
    co_await Reach("Lanceurs/Droite", 120);
}
static const Road wheelLost{"wheel_lost", "the wheel: the way to it, and out of spins", "niveau 3 billes 30 jetons 40 gold 1000", {WheelLost}};

/// The levels after these, each in its own world, as games that were left in the middle. In every second one a cart takes
/// the mascot to the wheel; in others it leaps over a pond.
static int niveauRoue;
static void LeaveWheel(int niveau) {
    niveauRoue = niveau;
    Order("minijeu", "1");
    Order("niveau_minijeu", std::to_string(niveau));
    Order("fin_minijeu", "gagne");
}
static Task<> WheelFrom3() {
    co_await Rest();
    LeaveWheel(2);
}
static Task<> WheelNext() {
    co_await Tap("Jouer");
    co_await Tap("Cours !");
    co_await Seconds(1.6);
    co_await TakePicture("chemin" + std::to_string(niveauRoue));
    co_await Tap("Lancer la roue");
    co_await Seconds(1);
    co_await TakePicture("monde" + std::to_string(niveauRoue));
    co_await Tap("Lancer la roue");
    co_await Tap("Voir le classement", 120);
    co_await Tap("Continuer");
    co_await Rest();  // his gold may open a level
    LeaveWheel(niveauRoue + 1);
}
static const Road wheelLevels{"wheel_levels", "the wheel's levels 3 to 10, won", "niveau 3 billes 30 jetons 40 gold 1000",
                              {WheelFrom3, WheelNext, WheelNext, WheelNext, WheelNext, WheelNext, WheelNext, WheelNext, WheelNext}};
