#include "engine/core/Wait.h"
#include "engine/net/Network.h"
#include "tests/visite/Road.h"

// The claw game, by the player's eyes: the button tells when the claw points at something.

static constexpr Vec2 BUTTON{0.5f, 0.06f};

static Task<> Begin() {
    Order("issue", "pince");
    co_await Tap("Droite");
    co_await Tap("Jouer", 120);
    co_await Tap("C’est parti !");
}

static Task<> Play() {
    constexpr int PATIENT = 150, MORE = 13;  // frames; then it throws at what is in the way, each time a little later
    co_await Begin();
    for (int picture = 0, waited = 0; !Sees("Voir le classement"); ++waited) {
        if (Reaches("Continuer pour")) {
            co_await Tap("Continuer pour");
            co_await Gone("Continuer pour");
            waited = 0;
        } else if ((Sees("Temps écoulé") || Sees("C’est fini")) && Reaches("Commun/Bouton")) {
            co_await Tap("Commun/Bouton");
            co_await Reach("Continuer pour");
        } else if (Sees("Tirer fort !") || (waited > PATIENT + picture % 10 * MORE && Reaches("Lâcher la pince"))) {
            co_await Swipe(BUTTON, BUTTON);  // at once: the claw swings on
            co_await Seconds(0.6);
            co_await TakePicture("throw" + std::to_string(++picture));
            waited = 0;
        }
        co_await NextFrame();
    }
    co_await Tap("Voir le classement");
    co_await Tap("Commun/Bouton");
    co_await Settle();  // rich enough for the next level
}
static const Road won{"claw", "the claw game, won by a launch, and all its gold brought up", "niveau 3 billes 19 jetons 50 gold 1000", {Play}};

template <int LEVEL>
static Task<> PlayLevel() {
    Order("niveau_minijeu", std::to_string(LEVEL));
    co_await Play();
}
static const Road levels[] = {
    {"claw-plants", "the claw game where plants bite and the magnet grows", "niveau 3 billes 19 jetons 50 gold 1000", {PlayLevel<4>}},
    {"claw-ice", "the claw game with gold in ice", "niveau 3 billes 19 jetons 50 gold 1000", {PlayLevel<7>}},
    {"claw-dragons", "the claw game's last level", "niveau 3 billes 19 jetons 50 gold 1000", {PlayLevel<9>}},
};

static Task<> Lose() {
    co_await Begin();
    co_await Tap("Continuer", 120);
    co_await Tap("Continuer pour");
    co_await Seconds(1);
    co_await TakePicture("bought");
    co_await Tap("Continuer", 120);
    co_await Tap("Arrêter là");
    co_await Reach("Lanceurs/Droite", 120);
}
static const Road lost{"claw-lost", "the claw game: the time runs out, is bought again, and runs out", "niveau 3 billes 19 jetons 50 gold 1000", {Lose}};

/// Closed after its first catch, the level goes on without that.
static Task<> CatchOne() {
    co_await Begin();
    while (!Sees("1/4")) {
        if (Sees("Tirer fort !")) co_await Swipe(BUTTON, BUTTON);
        co_await NextFrame();
    }
    co_await Seconds(1);
    co_await TakePicture("caught");
}
static Task<> GoOn() {
    co_await Tap("Jouer");
    co_await See("1/4");
    co_await Tap("C’est parti !");
    co_await Seconds(1);
    co_await TakePicture("again");
}
static const Road closed{"claw-closed", "the claw game, closed after the first catch and taken up again", "niveau 3 billes 19 jetons 50 gold 1000", {CatchOne, GoOn}};

/// What the claw brings up can't be told to the server: the session ends in the middle of the game.
static Task<> LoseTheLine() {
    co_await Begin();
    while (!Sees("Tirer fort !")) co_await NextFrame();
    co_await Swipe(BUTTON, BUTTON);
    Network::PretendUnreachable();
    co_await Reach("Dialog/Button");
    Network::PretendUnreachable(false);
    co_await ReachHome();
}
static const Road offline{"claw-offline", "the line is lost while the claw comes up", "niveau 3 billes 19 jetons 50 gold 1000", {LoseTheLine},
                          {"ControllerExternalData", "ComportementErreurs"}};
