#include <fmt/format.h>

#include "Scripts/Models/Joueur/ModelPusher.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "tests/visite/Play.h"

/// Until the next ball can go: the button in the middle empties the win box, collects the exit tray or opens a level first,
/// and adverts come in between.
static Task<> Ready() {
    const double until = Time::UnscaledNow() + 120;
    while (!Reaches("Droite")) {
        if (Time::UnscaledNow() > until) Fail("the launch does not end");
        for (const Target& target : Touchable())  // it may be gone a moment later: no Tap, which would wait for it
            if (target.name == "Commun/Bouton") {
                Order("issue", "tirelire");  // a full win box would keep the reels busy for a minute
                co_await TapAt(target.at);
            }
        if (Reaches("Continuer")) co_await Tap("Continuer");
        co_await Seconds(0.5);
    }
}

/// Five launches to each side, the first of ten balls, with each end.
static Task<> Play() {
    // Ten balls at once into the money box would open the next level, and the rest would be played there
    static constexpr const char* ENDS[] = {"sortie", "tirelire", "rien", "bouclier", "tirelire", "sortie", "tirelire", "rien", "billes10", "billes20"};
    const std::string name = fmt::format("level-{}", ModelPusher::NiveauMax + 1);
    co_await Ready();
    co_await TakePicture(name);
    bool right = false;
    for (const char* end : ENDS) {
        const char* side = (right = !right) ? "Droite" : "Gauche";
        Order("issue", end);
        co_await Tap(side);
        co_await Seconds(2.5);
        co_await TakePicture(name + "-launch");
        co_await Ready();
        co_await Compare();
    }
}

static const Road roads[] = {
    {"level-1", "the farm: five launches to each side, ten balls at once, and each end", "niveau 0 billes 50", {Play}},
    {"level-2", "the same in the forest", "niveau 1 billes 50", {Play}},
    {"level-3", "the same in the fun fair", "niveau 2 billes 50", {Play}},
    {"level-4", "the same in the jungle", "niveau 3 billes 50", {Play}},
    {"level-5", "the same in the ocean", "niveau 4 billes 50", {Play}},
    {"level-6", "the same in the volcano", "niveau 5 billes 50", {Play}},
    {"level-7", "the same in the snow", "niveau 6 billes 50", {Play}},
    {"level-8", "the same among the stars", "niveau 7 billes 50", {Play}},
};
