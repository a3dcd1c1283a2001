#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/Mains/GameController.h"
#include "engine/core/Wait.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "tests/visite/roads/Jeux.h"

// What covers a screen for long leaves it whole: pictures that come back one by one would be seen. (Time stands still on
// roads while pictures load, so that a look at the screen does not tell.)

using Shown = std::vector<Ref<SpriteRenderer>>;
static Shown Look() {
    Shown shown = Scene::FindAll<SpriteRenderer>();
    std::erase_if(shown, [](const auto& picture) { return !picture->IsSeen(); });
    return shown;
}

/// Longer than pictures stay that nobody needs.
static Task<> Stay(Shown covered) {
    co_await Seconds(25);
    co_await GameController::UnloadUnusedAssetsAsync(true, 0);
    for (const auto& picture : covered)
        if (picture && picture->ShownSprite() && !picture->ShownSprite()->TextureNow()) Fail("the screen comes back without " + picture->ShownSprite()->name);
}

static Task<> Cover(std::string open, std::string close) {
    co_await Seconds(20);  // what has been loaded just now stays anyway
    const Shown covered = Look();
    co_await Tap(open);
    co_await Stay(covered);
    co_await Tap(close);
}

static Task<> Home() {
    co_await OpenHunt();
    co_await Cover("Panneau/Forge", "Fermer/Bouton");
    co_await Tap("Panneau/Fermer");
    co_await Cover("Menu/Bouton", "Panneau/Fermer");
    co_await Cover("Plus/Bouton", "Fermer/Bouton");
}

static Task<> Game() {
    co_await Win("trefle", "gagne");
    co_await Reach("Distribuer");
    const Shown covered = Look();
    DeepLinking::OnDeepLink("gz://recompense_externe/?code_recompense=TIRELIRE");
    co_await Reach("Récolter");
    co_await Stay(covered);
    co_await Tap("Récolter");
}

static const Road road{"covered", "hunt, albums, shop and a reward cover a screen for long, which comes back whole",
                       "niveau 3 billes 19 jetons 9 gold 1000 tresor 2 albums 0 sans_taupe 1", {Home, Game}};
