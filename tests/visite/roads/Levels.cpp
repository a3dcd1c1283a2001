#include <fmt/format.h>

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

/// The game is opened again on each level, with enough balls for one launch of ten.
template <int LEVEL>
static Task<> PlayLevel() {
    static constexpr const char* ENDS[] = {"tirelire", "sortie", "rien", "billes10", "bouclier"};
    const std::string name = fmt::format("level-{}", LEVEL + 1);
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
    if (LEVEL == 7) co_return;
    Order("niveau", std::to_string(LEVEL + 1));
    Order("billes", "52");
    Order("gold", "0");  // or the next level opens, which another road shows
}

static const Road road{"levels", "launches to each side of every level, ten balls at once, and each end", "niveau 0 billes 52",
    {PlayLevel<0>, PlayLevel<1>, PlayLevel<2>, PlayLevel<3>, PlayLevel<4>, PlayLevel<5>, PlayLevel<6>, PlayLevel<7>}};
