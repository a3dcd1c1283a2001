#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

/// From the hunt's panel to the map, to the first stage, and through its wall.
static Task<> Play() {
    co_await OpenHunt();
    co_await Tap("Carte/EnCours/Bouton");
    co_await Reach("Courir à l’étape 1");
    co_await TakePicture("map");
    co_await Tap("Courir à l’étape 1");
    co_await See("le mur n’attend que toi");  // to whom stands there and does nothing
    co_await TakePicture("idle");
    co_await Tap("Voir le mur");
    co_await Reach("Mettre la clé");
    co_await See("Tu as la clé !");
    co_await TakePicture("wall");
    co_await Tap("Mettre la clé");
    co_await Tap("Mettre la clé");
    co_await Reach("Courir à l’étape 2");
    co_await TakePicture("opened");
    co_await Tap("Courir à l’étape 2");
    co_await Reach("Voir le mur");
}

static const Road road{"carte", "across the treasure map, and through the wall of its first stage", "niveau 8 billes 19 cles 3 gold 5000", {Play}};

/// The golden door of the last stage, behind which the cave opens.
static Task<> Finir() {
    co_await OpenHunt();
    co_await Tap("Carte/EnCours/Bouton");
    co_await Tap("Courir à l’étape 8");
    co_await Tap("Voir le mur");
    co_await Reach("Mettre la clé");
    co_await TakePicture("door");
    co_await Tap("Mettre la clé");
    co_await Seconds(8.2);
    co_await TakePicture("cart");
    co_await Reach("Cadeaux livrés");
    co_await Seconds(2);
    co_await Swipe({0.5f, 0.6f}, {0.5f, 0.4f});
    co_await Reach("En voiture !");
    co_await Swipe({0.5f, 0.6f}, {0.5f, 0.4f});
    co_await Reach("Courir à la grotte");
    co_await See("PorteCochon/Cochon");
}

static const Road porte{"porte", "the last stage's golden door opens the way to the cave", "niveau 8 billes 19 cles 3 gold 5000 tresor 7", {Finir}};

/// The balls that leave the last level: the cannon of the map fires them into the mascot's mouth, for gold. A reward waits
/// until it was counted.
static Task<> Nourrir() {
    co_await Tap("Récolter 25");
    co_await Seconds(9);
    co_await TakePicture("pile");
    DeepLinking::OnDeepLink("gz://recompense_externe/?code_recompense=BOUCLIER");
    co_await Seconds(4);
    co_await TakePicture("cannon");
    if (Sees("Récolter")) Fail("a reward lies below the gold");
    co_await Tap("Récolter");
    co_await Reach("Courir à l’étape 1");
}

static const Road canon{"canon", "the last level's exit is collected, and the map's cannon feeds the mascot", "niveau 8 billes 19 gold 5000 sortie 25", {Nourrir}};

/// With the cave open: up to the mine, down in the cart, up to the map, and on foot to the cart.
static Task<> Descendre() {
    co_await OpenHunt();
    co_await Tap("Caverne/EnCours/Bouton");
    co_await Reach("Cadeaux livrés");
    co_await Seconds(2);
    co_await Swipe({0.5f, 0.6f}, {0.5f, 0.4f});
    co_await Reach("En voiture !");
    co_await Seconds(0.5);
    co_await TakePicture("mine");
    co_await Tap("En voiture !");
    co_await Reach("Cadeaux livrés");
    co_await Seconds(3);
    co_await Swipe({0.5f, 0.6f}, {0.5f, 0.4f});
    co_await Reach("En voiture !");
    co_await Swipe({0.5f, 0.6f}, {0.5f, 0.4f});
    co_await Tap("Courir à la grotte");
    co_await Reach("Cadeaux livrés");
}

static const Road mine{"mine", "with the cave open: up to the mine and to the map, and down again in the cart", "niveau 8 billes 19 tresor 8", {Descendre}};
