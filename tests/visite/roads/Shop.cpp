#include "tests/visite/Road.h"

static Task<> Play() {
    co_await Tap("Plus/Bouton");
    co_await See("Super jetons");
    co_await Rest();
    co_await TakePicture("shop");
    co_await Tap("7,99 €");
    co_await Tap("Annuler");
    co_await Tap("7,99 €");
    co_await Tap("Acheter");
    co_await Rest();
    co_await See("122");
    co_await TakePicture("bought");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Gauche");
    co_await Tap("Plus/Bouton");
    co_await Tap("Carte/Acheter");
    co_await Reach("Gauche");
    co_await See("24");
}

static const Road road{"shop", "tokens for money, once cancelled", "niveau 0 billes 12 jetons 2", {Play}};
