#include "tests/visite/Road.h"

/// Each reply breaks off once: the game asks again, and what was asked counts once.
static Task<> Play() {
    co_await LaunchForAttack("350");
    co_await Reach("Attaquer", 120);
    Order("coupe", "20");
    co_await Tap("Attaquer");
    co_await Reach("Coffre2/Bouton");
    Order("coupe", "20");
    co_await Tap("Coffre2/Bouton");
    co_await Reach("Droite", 120);

    Order("grade", "1");
    co_await Reach("PopupPassageDeGrade/Ok");
    Order("coupe", "20");
    co_await Tap("PopupPassageDeGrade/Ok");
    co_await Gone("PopupPassageDeGrade/Ok");

    co_await OpenHunt();
    co_await Tap("Panneau/Reglages");
    co_await Tap("Contenu/Langue");
    Order("coupe", "20");
    co_await Tap("English");
    co_await Rest();
    co_await Tap("Contenu/Fermer");
    co_await EnterGame();
    Order("erreur", "101");
}

/// The very first reply says that the session is gone: there is none to renew yet.
static Task<> NoSessionYet() { co_await Rest(); }

static const Road road{"lost_replies", "an attack, a grade and another language while replies are lost", "niveau 3 billes 19 gold 100 amis 5", {Play, NoSessionYet},
                       {"SendActionCoroutine"}};
