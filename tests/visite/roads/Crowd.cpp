/*
 * Three parts of play meet the same long list of friends: as senders of tokens, as targets and as
 * partners for a card. Each part flings through the list and removes one row; the last two then
 * choose from what is left.
 */
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

// Returns without waiting for the list to stop: callers add Rest() where they need it still.
static Task<> Fling(int times) {
    for (int i = 0; i < times; ++i) {
        co_await Swipe({0.3f, 0.25f}, {0.3f, 0.6f});
        co_await Seconds(0.2);
    }
}

static Task<> Remove(std::string row) {
    const size_t friends = ModelAmis::liste_amis_externes.size();
    co_await Tap(row + "/Photo");
    co_await Tap("Autre/Supprimer");
    co_await Tap("Retirer");
    co_await Rest();
    // Exactly one must be gone: 600 before means 599 now. Adding to the new size, not subtracting
    // from the old, keeps an unsigned 0 from wrapping.
    if (ModelAmis::liste_amis_externes.size() + 1 != friends) Fail("the friend is still there");
}

/// Their tokens, while others attack.
static Task<> Tokens() {
    co_await OpenHunt();
    co_await Tap("Panneau/Amis");
    co_await Reach("Recevoir");
    co_await Rest();
    co_await TakePicture("top");
    co_await Fling(3);
    // No rest before this, so the attack and the next picture can come while the list still rolls.
    Order("voler");
    co_await TakePicture("flung");
    co_await Fling(3);
    co_await Rest();
    co_await TakePicture("middle");
    co_await Tap("Recevoir");
    // The road starts with 3 tokens, and one is received.
    co_await See("4/30");
    co_await Rest();
    co_await TakePicture("received");
    co_await Remove("joueur_ami");
    co_await TakePicture("removed");
    co_await Tap("Jetons/Fermer");
    co_await Tap("Panneau/Fermer");
}

/// A search among whom to attack.
static Task<> Search() {
    co_await LaunchForAttack();
    co_await Tap("Amis", 120);
    co_await Reach("cible/Photo");
    co_await Fling(4);
    co_await Rest();
    co_await TakePicture("targets");
    co_await Tap("Filtre");
    co_await Type("rosa");
    co_await Rest();
    co_await TakePicture("found");
    // One backspace for each letter of "rosa", so that the removal starts from the unfiltered
    // list.
    co_await Type("\b\b\b\b");
    co_await Rest();
    co_await TakePicture("all-again");
    co_await Remove("cible");
    co_await TakePicture("removed-target");
    co_await Tap("Choisir");
    co_await Tap("Attaquer");
    co_await Tap("Coffre1/Bouton");
    co_await Reach("Droite", 120);
}

/// One of them gets a card.
static Task<> Trade() {
    co_await Tap("Menu/Bouton");
    co_await Tap("Panneau/Forge");
    co_await Tap("Collections/Echanger");
    co_await Tap("Carte1/Zone");
    co_await Reach("Choisir");
    co_await Fling(4);
    co_await Rest();
    co_await TakePicture("traders");
    co_await Remove("AmiTroc");
    co_await TakePicture("removed-trader");
    co_await Tap("Choisir");
    co_await Reach("Commun/Bouton");
    co_await TakePicture("sent");
}

static const Road road{"crowd", "600 friends: scrolled, searched, and one removed in the middle", "niveau 3 billes 19 gold 100 jetons 3 tresor 2 albums 0 sans_taupe 1 amis 600 compte 1", {Tokens, Search, Trade}};
