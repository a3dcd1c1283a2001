#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

// The claw game, by the player's eyes: the button tells when the claw points at something.

static constexpr Vec2 BUTTON{0.5f, 0.06f};

static Task<> Begin() {
    Order("issue", "pince");
    co_await Tap("Droite");
    co_await Tap("Jouer", 120);
    co_await Tap("C’est parti !");
}

static Task<> Win() {
    co_await Begin();
    for (int picture = 0; !Sees("Voir le classement");) {
        if (Sees("Tirer fort !")) {
            co_await Swipe(BUTTON, BUTTON);  // at once: the claw swings on
            co_await Seconds(0.6);
            co_await TakePicture("throw" + std::to_string(++picture));
        }
        co_await NextFrame();
    }
    co_await Tap("Voir le classement");
    co_await Tap("Commun/Bouton");
    co_await Reach("Lanceurs/Droite", 120);
}
static const Road won{"claw", "the claw game, won by a launch, and all its gold brought up", "niveau 3 billes 30 jetons 50 gold 1000", {Win}};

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
static const Road lost{"claw-lost", "the claw game: the time runs out, is bought again, and runs out", "niveau 3 billes 30 jetons 50 gold 1000", {Lose}};
