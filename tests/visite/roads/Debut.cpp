#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

static int player = 0;

static Task<> FirstRun() {
    co_await Seconds(0.3);
    co_await TakePicture("splash");
    co_await Tap("Accepter");
    co_await EnterGame();
    player = ModelJoueur::IDJoueur;
    Order("messages");
    CloseFor(8 * 24 * 3600);
}

/// The support's answer is still unread. Then the game closes while the player changes its language.
static Task<> AWeekLater() {
    co_await Tap("Bouton");
    co_await Seconds(1);
    Order("etat_jeu", "1");
    co_await Tap(ModelJoueur::Langue() == "fr" ? "en" : "fr");
    co_await Reach("Dialog/Button");
    co_await Seconds(16);  // pressed earlier, its button shows it again
    Order("etat_jeu", "2");
    co_await Tap("Dialog/Button");
    co_await EnterGame();
    if (ModelJoueur::IDJoueur != player) Fail("another player came back");
}

static const Road road{"debut", "the first start of the game, and another one a week later", "", {FirstRun, AWeekLater}, {"JEU_FERME", "DATAFAIL", "ResetGameFromError"}};
