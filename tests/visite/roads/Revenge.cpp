/*
 * Closes the game for a day, then strikes back from the list of attacks while a reward comes in
 * between, and checks that the blow fell on the right player.
 */
#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/Models/FromServer/FromServicesPusher.h"
#include "Scripts/Models/Joueur/HistoAttaque.h"
#include "Scripts/Models/Joueur/ModelHistoAttaque.h"
#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

static Task<> GoAway() {
    co_await Reach("Droite");
    CloseFor(24 * 3600);
}

/// A reward comes over the list, which stands there again afterwards.
static Task<> TakeRevenge() {
    co_await LaunchForAttack("350");
    co_await Tap("Revanche", 120);
    co_await Reach("Choisir");
    DeepLinking::OnDeepLink("gz://recompense_externe/?code_recompense=GROIN");
    co_await Tap("Récolter");
    co_await Tap("Choisir");
    co_await Seconds(1);
    co_await Tap("Attaquer");
    co_await Tap("Coffre2/Bouton");
    co_await Seconds(2);
    const auto struck = FromServicesPusher::InfoAttaque;
    // The one struck must be the first entry of the list. With no attack recorded, the null check
    // fails the road before anything is read from it.
    if (!struck || struck->no_joueur != ModelHistoAttaque::Attaques.at(0)->no_joueur) Fail("another one was struck");
    co_await Reach("Droite", 120);
}

static const Road road{"revenge", "others attack while the player is away, and he takes revenge", "niveau 3 billes 19 gold 3000", {GoAway, TakeRevenge}};
