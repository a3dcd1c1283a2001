#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

/// Friends can be attacked by who has an account and a complete profile.
static Task<> ChooseFriend() {
    co_await Tap("Amis");
    co_await Tap("Apple");
    co_await Tap("Nouveau");
    co_await Tap("Contenu/Photo");
    co_await Tap("Contenu/Choisir");
    co_await Tap("visage3");
    co_await Tap("Oui");
    co_await Tap("Enregistrer");
    co_await Gone("Enregistrer");
    co_await Tap("Contenu/Fermer");
    co_await Tap("Choisir");
}

/// A launch wins an attack, whose chest holds GAIN cents; -1 for a shield.
static Task<> Attack(std::string gain, std::string chest, Task<> (*friends)() = nullptr) {
    co_await LaunchForAttack(gain);
    co_await Reach("Attaquer", 120);
    if (friends) co_await friends();
    co_await Tap("Attaquer");
    co_await Reach(chest + "/Bouton");
    co_await TakePicture("chests");
    co_await Tap(chest + "/Bouton");
    co_await Seconds(4);
    co_await TakePicture("carried" + gain);
    co_await Seconds(2);
    co_await TakePicture("end" + gain);
    co_await Reach("Droite", 120);
}

static Task<> Play() {
    co_await Attack("350", "Coffre2");
    co_await Attack("0", "Coffre1", ChooseFriend);
    co_await Attack("-1", "Coffre3");
}

static const Road road{"attack", "launches win attacks: gold, an empty chest, a shield", "niveau 3 billes 19 gold 100 amis 5", {Play}};
