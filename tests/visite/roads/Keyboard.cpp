#include "engine/core/Wait.h"
#include "engine/input/Input.h"
#include "engine/input/TextField.h"
#include "tests/visite/Road.h"

/// A newcomer types his name and his country where these are asked for, without touching anything first.
static Task<> TypesAtOnce() {
    co_await ReachHome();
    co_await Tap("Boutons/Choix");
    co_await Reach("Saisie/Champ");
    co_await Type("Lea");
    for (const char* moment : {"caret", "caret-later"}) {
        co_await TakePicture(moment);
        co_await UnscaledSeconds(0.5);
    }
    co_await Tap("Boutons/Choix");
    co_await Tap("Boutons/Choix");  // how to speak of him
    co_await Reach("Pays/lieu");
    co_await Type("Fran");
    co_await Tap("France");
    co_await EnterGame();
}

static Task<> Escapes(std::string from, std::string back) {
    co_await Reach(from);
    co_await Rest();
    Input::Type(Key::Escape);
    co_await Gone(from);
    co_await Reach(back);
}

/// Each time only what is on top closes, and at last there is nothing to close.
static Task<> EscapeClosesWhatIsOnTop() {
    co_await EnterGame();
    co_await OpenHunt();
    co_await Tap("Panneau/Reglages");
    co_await Tap("Mon profil");
    co_await Tap("Apple");
    co_await Escapes("Nouveau", "Contenu/Pays");
    co_await Escapes("Contenu/Pays", "Mon profil");
    co_await Escapes("Mon profil", "Panneau/Reglages");
    co_await Escapes("Panneau/Reglages", "Droite");
    co_await Tap("Plus/Bouton");
    co_await Rest();
    co_await TakePicture("shop");
    Input::Type(Key::Escape);
    co_await Reach("Droite");
    Input::Type(Key::Escape);
    co_await Seconds(2);
    co_await Reach("Droite");
}

static const Road road{"keyboard", "at a keyboard: a name without a touch first, and Escape", "", {TypesAtOnce, EscapeClosesWhatIsOnTop}};
