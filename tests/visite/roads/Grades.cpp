/*
 * Confirms two grade pop-ups in turn, then the one of an attack.
 */
#include "tests/visite/Road.h"

static Task<> Play() {
    Order("grade", "2");
    for (const char* badge : {"first", "second"}) {
        co_await Reach("PopupPassageDeGrade/Ok");
        co_await TakePicture(badge);
        co_await Tap("PopupPassageDeGrade/Ok");
        // Both pop-ups share this name: without the wait, the second round could find the first
        // one's button.
        co_await Gone("PopupPassageDeGrade/Ok");
    }
    co_await Reach("Droite");

    Order("voler");
    co_await Tap("PopupAttaqueRecue/Ok");
    co_await Reach("Droite");
}

static const Road road{"grades", "two grades at once, whose pearls are collected; then another player attacks", "niveau 0 billes 19 gold 40", {Play}};
