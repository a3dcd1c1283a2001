/*
 * Free tokens are earned in each of the ways the game offers: from the shop's menu, the hunt's
 * panel, a code in the settings and a pop-up of its own. The start state of a road fixes the
 * number of tokens, and the steps then look for the exact count, so the two have to be changed
 * together. Enter and Back walk through the menu's corners for Earn; the other steps tap their own
 * way in and out. Roads with several steps build on what the step before has left.
 */
#include "Scripts/Social/PopupsMultibonusUGC.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

// The sight is something to be found inside the corner, which proves that it has opened before the
// picture is taken.
static Task<> Enter(int corner, std::string sight, std::string picture) {
    co_await Tap("Entree" + std::to_string(corner) + "/Aller");
    co_await Reach(sight);
    co_await Rest();
    co_await TakePicture(picture);
}

static Task<> Back() {
    // Closes the corner but not the menu behind it, whose first entry is then in reach again.
    co_await Tap("Jetons/Fermer");
    co_await Reach("Entree1/Aller");
}

/// Free tokens in the shop: a video to its end and one left early, friends, a like, and the day's bonus.
static Task<> Earn() {
    co_await Tap("Plus/Bouton");
    co_await Tap("Gratuit");
    co_await Reach("Entree1/Aller");
    co_await Rest();
    co_await TakePicture("menu");

    co_await Enter(1, "Lire", "videos");
    co_await Tap("Lire");
    co_await Reach("Contenu/Video");
    co_await TakePicture("choice");
    co_await Tap("Contenu/Video");
    co_await Tap("Fin/Bouton");
    co_await Seconds(1);
    co_await TakePicture("torn");
    // The road starts with 2 tokens, and the video watched to its end pays one: 2 + 1 = 3.
    co_await See("3/30");
    co_await Reach("Lire");
    co_await Rest();
    co_await TakePicture("paid");
    co_await Tap("Lire");
    co_await Tap("Contenu/Video");
    co_await Tap("Quitter");
    // Still 3, as the video that was left early pays nothing.
    co_await See("3/30");
    co_await Back();

    co_await Enter(2, "Recevoir", "friends");
    co_await Tap("Recevoir");
    // The friend's token makes it 3 + 1 = 4.
    co_await See("4/30");
    co_await Rest();
    co_await Tap("Envoyer");
    co_await See("Envoyé");
    co_await Rest();
    co_await TakePicture("exchanged");
    co_await Back();

    co_await Enter(3, "Aimer", "ranking");
    co_await Tap("Aimer");
    // Thanks are awaited, not a higher count: a single like does not pay a token yet.
    co_await See("Merci !");
    co_await Rest();
    co_await TakePicture("liked");
    co_await Back();

    co_await Enter(4, "Recolter", "days");
    co_await Tap("Recolter");
    co_await See("Récolté");
    co_await Rest();
    co_await TakePicture("collected");
    co_await Back();

    co_await TakePicture("menu-after");
    // With no corner open, the same button now closes the menu; the next tap closes the shop.
    co_await Tap("Jetons/Fermer");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Gauche");
}

/// The same corners from the treasure hunt's panel.
static Task<> Hunt() {
    co_await OpenHunt();
    co_await Tap("Panneau/Amis");
    co_await Reach("Recevoir");
    co_await Rest();
    co_await TakePicture("friends-alone");
    // Needs a gift that is still waiting after Earn has taken one, so the road must start with
    // enough friends.
    co_await Tap("Recevoir");
    co_await Rest();
    // Opened from the panel, the corner has no menu behind it: one tap leads back to the panel.
    co_await Tap("Jetons/Fermer");
    co_await Tap("Panneau/Classement");
    co_await Reach("Jetons/Fermer");
    co_await Rest();
    co_await TakePicture("ranking-alone");
    co_await Tap("Jetons/Fermer");
    co_await Tap("Panneau/Fermer");
    co_await Reach("Gauche");
}

/// A full purse takes no free tokens.
static Task<> Full() {
    co_await Tap("Plus/Bouton");
    co_await Reach("Carte/Acheter");
    co_await Scroll("Panneau/Liste", "Gratuit");
    co_await Rest();
    co_await Tap("Gratuit");
    // Instead of the menu with its four entries, a message with an Ok button comes up.
    co_await Reach("Contenu/Ok");
    co_await Rest();
    co_await TakePicture("full");
    co_await Tap("Contenu/Ok");
    // The message has to be gone, or it would still cover the shop in the next picture.
    co_await Gone("Contenu/Ok");
    co_await Rest();
    co_await TakePicture("balls");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Gauche");
}

static const Road full{"tokens_full", "free tokens for a full purse", "niveau 0 billes 19 jetons 30 compte 1", {Full}};

// Earn goes first: it counts on exactly 2 tokens, while Hunt checks no count.
static const Road tokens{"tokens", "free tokens: videos, friends, likes, the day's bonus",
                         "niveau 2 billes 19 jetons 2 compte 1 amis 8 bonus 1", {Earn, Hunt}};

/// A code from the settings: one that hides nothing, then a good one.
static Task<> Code() {
    co_await OpenHunt();
    co_await Tap("Panneau/Reglages");
    co_await Rest();
    co_await TakePicture("settings");
    co_await Tap("Contenu/Code");
    co_await Tap("Cadre/Code");
    co_await Type("RIEN");
    co_await Tap("Cadre/Ok");
    co_await Seconds(1);
    co_await Tap("Cadre/Code");
    // Four backspaces rub out the four letters of "RIEN", which are still in the field. Another
    // wrong code needs as many backspaces as it has letters.
    co_await Type("\b\b\b\bGROIN");
    co_await Tap("Cadre/Ok");
    co_await See("+10");
    co_await Rest();
    co_await TakePicture("reward");
    co_await Tap("Contenu/Ok");
    // 2 tokens at the start and 10 from the code.
    co_await See("12/30");
}

static const Road code{"code", "a code from the settings brings a reward", "niveau 0 billes 19 jetons 2", {Code}};

/// Who bought tokens sees no adverts: all videos of the day pay at once.
static Task<> WithoutAdverts() {
    co_await Tap("Plus/Bouton");
    co_await Tap("Gratuit");
    co_await Tap("Entree1/Aller");
    co_await Reach("Lire");
    co_await Rest();
    co_await TakePicture("vip");
    co_await Tap("Lire");
    // No choice of video and no end button come in between, unlike in Earn.
    co_await Reach("Jetons/Fermer");
    co_await Rest();
    co_await TakePicture("all-paid");
    co_await Tap("Jetons/Fermer");
    // The first tap closed the corner, this one closes the menu.
    co_await Tap("Jetons/Fermer");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Gauche");
}

static const Road vip{"tokens_vip", "all tokens of the day's videos at once", "niveau 2 billes 19 jetons 2 compte 1 sans_pub 1", {WithoutAdverts}};

/// A like brings the player nearer to a token; the third one pays it.
static Task<> Like() {
    // Static, so that it lives on from one step to the next; the same step runs three times and
    // tells by it which like this is.
    static int likes = 0;
    co_await Tap("Plus/Bouton");
    co_await Tap("Gratuit");
    co_await Tap("Entree3/Aller");
    co_await Tap("Aimer");
    if (++likes == 3) {
        co_await Seconds(1);
        co_await TakePicture("token");
        // The third like adds one token to the 2 of the start.
        co_await See("3/30");
    } else {
        co_await See("Merci !");
    }
    co_await Rest();
    co_await TakePicture("liked");
    co_await Tap("Jetons/Fermer");
    co_await Tap("Jetons/Fermer");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Gauche");
    // 100 after the first like, 200 after the second, 300 after the third.
    Order("avance", std::to_string(100 * likes));  // the next like has to wait
}

// Three entries, because the token is looked for at the third like.
static const Road likes{"likes", "three likes bring a token", "niveau 2 billes 19 jetons 2 compte 1 amis 8", {Like, Like, Like}};

/// The day ends while the corner of the day's bonus is open.
static Task<> Evening() {
    constexpr int DAY = 24 * 3600, LEFT = 150;
    // Seconds from now to midnight UTC, less the 150 that are to be left. At 20:00:00 that is
    // 86400 - 72000 - 150 = 14250, which leads to 23:57:30. Spend and the first half of Midnight
    // have to fit into what is left.
    Order("avance", std::to_string(DAY - int(Time::DeviceUtc()) % DAY - LEFT));
    co_await TakePicture("evening");
}
/// Hours have gone by for the player, who got tokens meanwhile.
static Task<> Spend() {
    Order("jetons", "2");
    co_await TakePicture("spent");
}
static Task<> Midnight() {
    co_await Tap("Plus/Bouton");
    co_await Tap("Gratuit");
    co_await Tap("Entree4/Aller");
    co_await Tap("Recolter");
    co_await See("Récolté");
    co_await Rest();
    co_await TakePicture("collected");
    // Nothing is tapped from here until the button is back: the open corner has to notice the new
    // day by itself. The 300 is well above the 150 seconds that Evening leaves.
    co_await Gone("Récolté", 300);
    co_await Reach("Recolter");
    co_await Rest();
    co_await TakePicture("morning");
    co_await Tap("Jetons/Fermer");
    co_await Tap("Jetons/Fermer");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Gauche");
}

static const Road midnight{"midnight", "a new day begins while the day's bonus is shown", "niveau 2 billes 19 jetons 2 compte 1 bonus 1", {Evening, Spend, Midnight}};

/// The day's bonus over the home screen: no button leads there yet.
static Task<> Alone() {
    // Lives in this coroutine's frame, which stays until the pop-up has reported its closing to
    // Until below.
    Signal closed;
    PopupsMultibonusUGCNew::AffichePopupMultibonus_INTERNAL(closed);
    co_await Reach("Recolter");
    co_await Rest();
    co_await TakePicture("days");
    co_await Tap("Recolter");
    co_await See("Récolté");
    co_await Rest();
    co_await TakePicture("collected");
    // The pop-up has a close button of its own, not the "Jetons/Fermer" of the shop's corners.
    co_await Tap("Panneau/Fermer");
    co_await Until(closed);
    co_await Reach("Gauche");
}

// 30 tokens are a full purse, yet the bonus can be collected here, while the shop turns such a
// player away.
static const Road alone{"bonus_alone", "the day's bonus on a pop-up of its own, with a full purse", "niveau 2 billes 19 jetons 30 compte 1 bonus 1", {Alone}};
