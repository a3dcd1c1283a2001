/*
 * Announces a new version through the environment, waits until it is fetched, and installs it in a
 * step that runs twice.
 */
#include <cstdlib>

#include "Scripts/ComportementByDevice/AutoUpdater.h"
#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

static Task<> TheStoreGetsANewVersion() {
    setenv("PUSHER_DEVICE", "MiseAJour=Disponible", 1);
    co_return;
}

static Task<> Fetch() {
    co_await Tap("Accepter");
    co_await Tap("Contenu/Oui");
    while (!AutoUpdater::InstallAvailable) co_await NextFrame();
}

/// The installation starts the program again, and with it this.
static Task<> Install() {
    static bool installed = false;
    // The first run sets the flag and waits without end for the restart; the second finds it set,
    // enters the game and checks.
    if (!std::exchange(installed, true)) {
        co_await Tap("Installer");
        for (;;) co_await NextFrame();
    }
    co_await EnterGame();
    if (AutoUpdater::UpdateAvailable || AutoUpdater::InstallAvailable) Fail("the new version is offered to itself");
}

static const Road road{"update", "a new version: fetched while the player plays, installed at the next start", "",
                       {TheStoreGetsANewVersion, Fetch, Install}};
