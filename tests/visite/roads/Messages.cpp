/*
 * Has the local server send attacks, a grade and letters, and checks that each popup comes at the
 * right moment and does not return once closed. Attacked ends by closing the game, and Reminded
 * goes on at the next start.
 */
#include "Scripts/Models/ModelPrincipal.h"
#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

/// The server tells each over two channels.
static Task<> ShowsOnce(std::string popup, std::string picture) {
    co_await TakePicture(picture);
    co_await Tap(popup + "/Ok");
    co_await Gone(popup + "/Ok");
    // The popup must already be open on entry. These three seconds leave time for the copy from
    // the other channel, which must not open it again.
    co_await Seconds(3);
    if (Reaches(popup + "/Ok")) Fail("the same message comes again");
}

static Task<> Attacked() {
    Order("voler");
    co_await Reach("PopupAttaqueRecue/Ok");
    co_await ShowsOnce("PopupAttaqueRecue", "gold");

    // What comes during a launch waits for its end
    Order("boucliers", "1");
    Order("issue", "tirelire");
    co_await Tap("Gauche");
    co_await Seconds(1);
    Order("voler");
    Order("grade", "1");
    co_await Seconds(1);
    // The launch still runs two seconds after the tap, so neither popup is due yet; the attack
    // comes first, then the grade.
    if (Reaches("PopupAttaqueRecue/Ok")) Fail("a launch is interrupted");
    co_await Reach("PopupAttaqueRecue/Ok", 120);
    co_await ShowsOnce("PopupAttaqueRecue", "shield");
    co_await Reach("PopupPassageDeGrade/Ok");
    co_await ShowsOnce("PopupPassageDeGrade", "grade");

    Order("gold", "0");
    Order("voler");
    co_await Reach("PopupAttaqueRecue/Ok");
    co_await ShowsOnce("PopupAttaqueRecue", "nothing");

    Order("messages", "2");
    // Eight days, 691200 seconds, go by with two letters unread.
    CloseFor(8 * 24 * 3600);
}

/// Letters of the support that lie unread for long come before the game.
static Task<> Reminded() {
    // Any unread letter still counted here fails the road.
    if (ModelPrincipal::NbMessagesCRMNonLus) Fail("nobody was told of the letters");
    co_await Reach("Droite");
}

static const Road road{"messages", "attacks and a grade, told over both channels and shown once; then the support's letters", "niveau 3 billes 19 gold 3000", {Attacked, Reminded}};
