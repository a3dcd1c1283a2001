/*
 * Opens a friend's card from the list of targets twice, first to read the rules and report the
 * player, then to remove one. The attack is then played to its end with a target from the
 * shortened list.
 */
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

/// From the friends among whom an attack chooses.
static Task<> Play() {
    const size_t friends = ModelAmis::GetAmisJoueurs().size();
    co_await LaunchForAttack();
    co_await Tap("Amis", 120);
    co_await Tap("cible/Photo");
    co_await TakePicture("card");
    co_await Tap("Contenu/Info");
    co_await Reach("PopupInfoRankingAlt/Ok");
    co_await Swipe({0.5f, 0.4f}, {0.5f, 0.75f});
    co_await See("La pince");
    co_await TakePicture("rules");
    co_await Tap("PopupInfoRankingAlt/Ok");
    co_await Tap("Autre/Signaler");
    co_await Tap("Contenu/Nom");
    co_await Tap("Contenu/Signaler");
    co_await Rest();
    co_await TakePicture("reported");
    co_await Tap("cible/Photo");
    co_await Tap("Autre/Supprimer");
    co_await Tap("Retirer");
    co_await Rest();
    // Counted before the launch, so a report that also removed someone would fail here too: from 5
    // friends, exactly 4 must be left.
    if (ModelAmis::GetAmisJoueurs().size() + 1 != friends) Fail("the friend is still there");
    co_await TakePicture("removed");
    co_await Tap("Choisir");
    co_await Tap("Attaquer");
    co_await Tap("Coffre1/Bouton");
    co_await Reach("Droite", 120);
}

static const Road road{"friends", "a player is reported, and removed from the friends", "niveau 3 billes 19 gold 100 amis 5 compte 1", {Play}};
