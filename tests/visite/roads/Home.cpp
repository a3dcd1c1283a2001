#include <tuple>

#include "engine/core/Wait.h"
#include "tests/visite/Play.h"

static Task<> Launch(std::string side, std::string end) {
    Order("issue", end);
    co_await Tap(side);
    co_await Seconds(3);
    co_await TakePicture(end);
    co_await Settle();
}

static Task<> Ends() {
    co_await Settle();  // the next level opens
    co_await Launch("Gauche", "tirelire");
    co_await Launch("Droite", "tirelire");
}

/// Down to the map and back up.
static Task<> Pages() {
    co_await Reach("Droite");
    for (const auto& [pages, from, to] : {std::tuple(6, 0.4f, 0.85f), {8, 0.7f, 0.25f}})
        for (int page = 0; page < pages; ++page) {
            co_await Swipe({0.3f, from}, {0.3f, to});
            co_await Seconds(1.5);
            co_await TakePicture("page");
        }
    co_await Settle();
    Order("billes", "50");
}

/// Ten balls at once stay in the win box until the player empties it.
static Task<> WinBox() {
    co_await Launch("Droite", "garder");
    Order("billes", "0");
}

static Task<> OutOfBalls() {
    co_await Rest();
    co_await TakePicture("no-balls");
}

static const Road home{"home", "a level opens; a ball to each side; all pages; ten balls at once fill the win box; no balls left",
                       "niveau 1 billes 12 gold 2500", {Ends, Pages, WinBox, OutOfBalls}};

static Task<> Meet() {
    Order("machines_inconnues");
    Order("livraison");
    for (int launch = 0; launch < 5; ++launch) {
        Order("issue", "sortie");
        if (launch == 1) Order("remplir", "A3M8");
        if (launch == 1) Order("passe", "A3M8");
        co_await Tap("Droite");
        co_await Seconds(2);
        co_await Settle();
    }
}
static const Road machines{"machines", "balls that were brought; lamps, pearl room and the way back up are explained when they are met", "niveau 4 billes 12", {Meet}};

/// Balls that are bought in the shop of the hunt's panel close it; an attack is told as soon as a new level is ready.
static Task<> BoughtFromThePanel() {
    co_await OpenHunt();
    co_await Tap("Panneau/Boutique");
    co_await Tap("CarteLarge/Acheter");
    co_await Reach("Lanceurs/Gauche");
    co_await Compare();
    Order("gold", "2000");
    Order("issue", "tirelire");
    co_await Tap("Lanceurs/Droite");
    co_await Settle();
    Order("voler");
    co_await Tap("PopupAttaqueRecue/Ok", 10);
    co_await Reach("Lanceurs/Gauche");
}
static const Road bought{"home_bought", "balls from the panel's shop, and an attack after a level has opened", "niveau 1 billes 12 jetons 30", {BoughtFromThePanel}};

/// The mascot shows in the dark where balls are left; those of a new grade lead the page elsewhere.
static Task<> GradeInTheDark() {
    Order("issue", "tirelire");
    co_await Tap("Droite");
    co_await Tap("Contenu/Fermer", 120);
    co_await Reach("On remonte !");
    Order("grade", "1");
    co_await Tap("PopupPassageDeGrade/Ok");
    co_await Gone("PopupPassageDeGrade/Ok");
    co_await Tap("Au parcours", 30);
    co_await Reach("Lanceurs/Gauche");
}
static const Road dark{"home_grade", "a new grade's balls arrive while the mascot explains that a level has run out", "niveau 3 billes 1 jetons 40", {GradeInTheDark}};
