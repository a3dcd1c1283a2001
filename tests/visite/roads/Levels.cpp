#include <fmt/format.h>

#include "Scripts/Models/Joueur/ModelPusher.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "tests/visite/Play.h"

/// Until the next ball can go: the button in the middle empties the win box, collects the exit tray or opens a level first,
/// and adverts come in between.
static Task<> Ready() {
    const double until = Time::UnscaledNow() + 240;
    while (!Reaches("Droite")) {
        if (Time::UnscaledNow() > until) Fail("the launch does not end");
        for (const Target& target : Touchable())  // it may be gone a moment later: no Tap, which would wait for it
            if (target.name == "Commun/Bouton") {
                Order("issue", "tirelire");  // a full win box would keep the reels busy for minutes
                co_await TapAt(target.at);
            }
        if (Reaches("Continuer")) co_await Tap("Continuer");
        co_await Seconds(0.5);
    }
}

/// Both sides of the highest open level, and each end.
static Task<> PlayLevel() {
    static constexpr const char* ENDS[] = {"tirelire", "sortie", "rien", "billes10", "bouclier"};
    const std::string name = fmt::format("level-{}", ModelPusher::NiveauMax + 1);
    co_await Ready();
    co_await TakePicture(name);
    bool right = false;
    for (const char* end : ENDS) {
        const char* side = (right = !right) ? "Droite" : "Gauche";
        Order("issue", end);
        co_await Tap(side);
        co_await Seconds(2.5);
        if (end == ENDS[0]) co_await TakePicture(name + "-launch");
        co_await Ready();
        co_await Compare();
    }
}

/// The game is opened again on level NEXT, from 0, with enough balls for one launch of ten.
template <int NEXT>
static Task<> PlayLevelBefore() {
    co_await PlayLevel();
    Order("niveau", std::to_string(NEXT));  // won gold may have opened it already
    Order("billes", "52");
    Order("gold", "0");  // or the next level opens, which another road shows
}

static const Road roads[] = {
    {"levels-1-2", "ten balls at once to each side of the farm and the forest, and each end", "niveau 0 billes 52", {PlayLevelBefore<1>, PlayLevel}},
    {"levels-3-4", "the same in the fun fair and the jungle", "niveau 2 billes 52", {PlayLevelBefore<3>, PlayLevel}},
    {"levels-5-6", "the same in the ocean and the volcano", "niveau 4 billes 52", {PlayLevelBefore<5>, PlayLevel}},
    {"levels-7-8", "the same in the snow and among the stars", "niveau 6 billes 52", {PlayLevelBefore<7>, PlayLevel}},
};
