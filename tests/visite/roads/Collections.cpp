#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

/// A full album is collected, three keys are forged into a better one, and the albums are paged through.
static Task<> Play() {
    co_await Tap("Menu/Bouton");
    co_await Tap("Contenu/Oui");  // what the hunt is about, the first time
    co_await Tap("Panneau/Forge");
    co_await Reach("Récolter les clés");
    co_await TakePicture("full");
    co_await Tap("Récolter les clés");
    co_await Seconds(1);
    co_await TakePicture("keys-fly");
    co_await See("Acheter un coffre");
    co_await Seconds(1);
    co_await TakePicture("collected");
    co_await Tap("Apres");
    co_await Seconds(0.5);
    co_await Tap("Avant");
    co_await Tap("Bois/Bouton");
    co_await Reach("Forger");
    co_await Tap("Forger");
    co_await Seconds(1.5);
    co_await TakePicture("forge");
    co_await Seconds(2.6);
    co_await TakePicture("new-key");
    co_await See("Il faut 3 clés");
    co_await TakePicture("forged");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Bois/Bouton");
    co_await Tap("Fermer/Bouton");
    co_await Gone("Mes cartes");
}

static const Road road{"collections", "a full album gives keys, and three of them a better one", "niveau 1 billes 30 jetons 50 tresor 2 albums 1", {Play}};
