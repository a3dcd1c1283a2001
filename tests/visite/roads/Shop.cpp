#include <algorithm>

#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "engine/core/Wait.h"
#include "engine/draw/Screen.h"
#include "engine/net/Http.h"
#include "tests/visite/Play.h"
#include "tests/visite/roads/Jeux.h"

static Task<> Play() {
    co_await Tap("Plus/Bouton");
    co_await See("Jetons");
    co_await Rest();
    co_await TakePicture("shop");
    co_await Tap("7,99");
    co_await Tap("Contenu/Non");
    co_await Tap("7,99");
    co_await Tap("Contenu/Oui");
    co_await Rest();
    co_await See("122");
    co_await TakePicture("bought");
    co_await Tap("Plus/Bouton");  // from the balls back to the tokens
    co_await Reach("7,99");
    co_await Rest();
    co_await TakePicture("tokens");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Gauche");
    co_await Tap("Plus/Bouton");
    co_await Tap("Carte/Acheter");
    co_await Reach("Gauche");
    co_await See("24");
}

static const Road road{"shop", "tokens for money, once cancelled", "niveau 0 billes 12 jetons 2", {Play}};

/// With hardly any balls the mascot asks whether he really leaves.
static Task<> Leaving() {
    co_await Tap("Plus/Bouton");
    co_await Reach("Fermer/Bouton");
    co_await Rest();
    co_await Tap("Fermer/Bouton");
    co_await Reach("J’en profite");
    co_await Rest();
    co_await TakePicture("asked");
    co_await Tap("J’en profite");
    co_await Gone("J’en profite");
    co_await Rest();
    co_await TakePicture("stays");
    co_await Tap("Fermer/Bouton");
    co_await Tap("Plus tard");
    co_await Reach("Gauche");
    co_await TakePicture("home");
}

static const Road leaving{"leave_shop", "out of the shop with hardly any balls", "niveau 0 billes 6 jetons 40", {Leaving}};

/// A chest of cards is bought with gold, opened, and its cards fly to the albums.
static Task<> BuyChest() {
    co_await OpenHunt();
    co_await Tap("Panneau/Forge");
    co_await Tap("Récolter les clés");
    co_await Tap("Acheter un coffre");
    co_await Reach("50,00");
    co_await Rest();
    co_await TakePicture("chests");
    co_await Tap("50,00");
    co_await Reach("Voir les cartes");
    co_await TakePicture("closed");
    co_await Tap("Voir les cartes");
    co_await Seconds(0.5);
    co_await Reach("Voir les cartes");
    co_await TakePicture("open");
    co_await Tap("Voir les cartes");
    co_await Seconds(1.5);
    co_await TakePicture("cards-fly");
    co_await Reach("Acheter un coffre");
    co_await TakePicture("after");
    co_await Tap("Fermer/Bouton");
    co_await Gone("Mes cartes");
}

static const Road chests{"chests", "a chest of cards for gold", "niveau 4 billes 19 jetons 50 gold 20000 tresor 2 albums 1", {BuyChest}};

/// A player with several levels, during a promotion that ends while he looks.
static Task<> BeforeSale() {
    Order("promo", "75");
    Order("speciale", "900");
    co_await TakePicture("before");
}
static Task<> Sale() {
    co_await Tap("Plus/Bouton");
    co_await Reach("Fermer/Bouton");
    co_await Rest();
    co_await TakePicture("levels");
    co_await Tap("CarteLarge/Info");
    co_await Reach("Haut/Ok");
    co_await Rest();
    co_await TakePicture("explained");
    co_await Tap("Haut/Ok");
    co_await Gone("Haut/Ok");
    co_await Scroll("Panneau/Liste", "Voir");
    co_await Rest();
    co_await TakePicture("promotion");
    co_await Gone("Promotion du jour");
    co_await Rest();
    co_await TakePicture("ended");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Gauche");
}

static const Road sale{"sale", "a promotion that ends while the shop is open", "niveau 4 billes 19 jetons 25 medailles 30", {BeforeSale, Sale}};

/// The first balls that a player buys, as the mascot asks for it: all else lies in the dark, also in another window.
static Task<> BeforeGuided() {
    Order("etat_boutique", "1");
    co_await TakePicture("before");
}
static Task<> Guided() {
    Order("etapes_tuto", "[[301,3,[[4,2000,1]],4221,[],[],0,0,5]]");
    Order("issue", "tirelire");
    co_await Tap("Gauche");
    co_await See("Nous y revoilà", 120);
    co_await See("Geste");
    co_await Tap("Plus/Bouton");
    co_await Reach("Carte/Acheter");
    co_await Rest();
    co_await TakePicture("guided");
    const std::vector<Target> all = Touchable();
    const Vec2 dark = std::ranges::find(all, "Carte/Acheter", &Target::name)->at;
    co_await Move(dark, dark + Vec2{3, 8}, 0.1);  // the finger slips
    co_await Rest();
    if (ModelJoueur::jetonsTotal() < 12) Fail("balls in the dark were bought");
    co_await Swipe({0.5f, 0.6f}, {0.5f, 0.3f});  // away from the balls: the spotlight leads back to them
    co_await Swipe({0.5f, 0.6f}, {0.5f, 0.3f});
    co_await Gone("Geste", 2);
    co_await TakePicture("away");
    co_await See("Geste", 10);
    co_await Seconds(1);
    co_await TakePicture("back");
    Screen::SetSize(432, 960);
    co_await Seconds(1);
    co_await Tap("10\u2009");
    co_await Seconds(0.6);
    if (Sees("28")) Fail("the launcher counts balls that still fly");
    co_await Reach("Gauche");
    co_await See("28");
    co_await Rest();
}

static const Road guided{"guided_shop", "the first balls that a player buys", "niveau 0 billes 3 jetons 12", {BeforeGuided, Guided}, {"[ResolutionUtils]"}};

/// Balls of all levels at once, for tokens and for medals; then shields.
static Task<> ToTheEnd() {
    for (int i = 0; i < 4; ++i) co_await Swipe({0.5f, 0.3f}, {0.5f, 0.75f});
    co_await Rest();
}
static Task<> AllLevels() {
    co_await Tap("Plus/Bouton");
    co_await Reach("CarteLarge/Acheter");
    co_await Rest();
    co_await TakePicture("balls");
    co_await Tap("CarteLarge/Acheter");
    DeepLinking::OnDeepLink("gz://recompense_externe/?code_recompense=GROIN");
    co_await Seconds(2);
    if (Sees("Récolter")) Fail("a reward lies below the balls that fly");
    co_await Tap("Récolter");
    co_await Rest();
    co_await TakePicture("bought");
    co_await Reach("Gauche");
    co_await Rest();
    co_await Tap("Plus/Bouton");
    co_await Reach("CarteLarge/Acheter");
    co_await ToTheEnd();
    co_await TakePicture("medals");
    co_await Tap("CarteLarge/Acheter");
    co_await Rest();
    co_await TakePicture("exchanged");
}
static Task<> BeforeShield() {
    Order("vend_boucliers");
    co_await TakePicture("before-shield");
}
static Task<> Shield() {
    co_await Tap("Plus/Bouton");
    co_await Reach("CarteLarge/Acheter");
    const std::string price = "8\u2009";  // of three shields
    co_await Scroll("Panneau/Liste", price);
    co_await Rest();
    co_await TakePicture("shields");
    co_await Tap(price);
    co_await Reach("Gauche");
    co_await Rest();
    co_await TakePicture("protected");
}

static const Road map{"map_shop", "balls for tokens and medals, and shields, with all levels open", "niveau 8 billes 19 jetons 28 medailles 30", {AllLevels, BeforeShield, Shield}};

/// He can pay no balls: the mascot points at the free tokens.
static Task<> LeavingPoor() {
    co_await Tap("Plus/Bouton");
    co_await Reach("Fermer/Bouton");
    co_await Rest();
    co_await Tap("Fermer/Bouton");
    co_await Reach("Je les veux");
    co_await Rest();
    co_await TakePicture("asked");
    co_await Tap("Je les veux");
    co_await Gone("Je les veux");
    co_await Rest();
    co_await TakePicture("free");
    co_await Tap("Gratuit");
}

static const Road poor{"leave_shop_poor", "out of the shop with neither balls nor tokens", "niveau 0 billes 6 jetons 2 compte 1", {LeavingPoor}};

/// Whoever examines the game sees every ball offer, one pop-up after the other; a purchase ends the row.
static Task<> BeforeReview() {
    Order("toutes_offres");
    co_await TakePicture("before");
}
static Task<> Review() {
    co_await Tap("Plus/Bouton");
    co_await Reach("Contenu/Fermer");
    constexpr int ALL = 12;
    for (int shown = 1; shown < ALL; ++shown) {
        co_await Rest();
        co_await TakePicture("offers-" + std::to_string(shown));
        co_await Tap("Contenu/Fermer");
        co_await Seconds(2);
        if (Reaches("Merci, j’ai compris")) co_await Tap("Merci, j’ai compris");  // free tokens, told once a day
        co_await Seconds(2);
    }
    co_await Tap("Droite/Acheter");  // the levels up to that one open too
    co_await Tap("Contenu/Oui");
    co_await Seconds(2);
    co_await TakePicture("bought");
    co_await Settle();
}

static const Road review{"all_offers", "every ball offer, for those who examine the game", "niveau 4 billes 19 jetons 2", {BeforeReview, Review}};

/// The shop opens from each screen that leads there, and comes back to it; who has too few tokens for balls sees where there are more.
static Task<> Entries() {
    co_await Tap("Plus/Bouton");
    co_await Reach("Carte/Acheter");
    co_await Scroll("Panneau/Liste", "20\u2009");
    co_await Tap("20\u2009");
    co_await See("Il vous manque des jetons");
    co_await TakePicture("too-few");
    co_await Reach("Gratuit");
    co_await Rest();
    co_await Tap("Fermer/Bouton");
    co_await OpenHunt();
    co_await Tap("Panneau/Boutique");
    co_await Reach("Gratuit");
    co_await Rest();
    co_await TakePicture("from-hunt");
    co_await Tap("Fermer/Bouton");
    co_await Tap("Panneau/Fermer");
    co_await Reach("Gauche");
}

static const Road entries{"shop_entries", "into the shop from the header and from the hunt's panel, with too few tokens", "niveau 0 billes 19 jetons 2", {Entries}};

/// While the wolf asks in a mini-game. A double tap buys one pack; the game stays below the shop when the player signs in there.
static Task<> OverGame() {
    co_await Win("roue", "loup");
    co_await Tap("Lancer la roue");
    co_await Seconds(3);
    co_await Tap("Lancer la roue");
    co_await Tap("Plus/Bouton");
    co_await Scroll("Panneau/Liste", "CarteLarge/Acheter");
    co_await Rest();
    const int tokens = ModelJoueur::jetonsTotal();
    const std::vector<Target> cards = Touchable();
    const auto card = std::ranges::find(cards, "CarteLarge/Acheter", &Target::name);
    for (int tap = 0; tap < 2; ++tap) co_await TapAt(card->at);
    co_await Rest();
    if (ModelJoueur::jetonsTotal() != tokens - 5) Fail("a double tap paid " + std::to_string(tokens - ModelJoueur::jetonsTotal()) + " tokens");

    co_await Scroll("Panneau/Liste", "Gratuit");
    co_await Tap("Gratuit");
    co_await Tap("Contenu/Apple");
    co_await Tap("Contenu/Nouveau");
    co_await Reach("Contenu/Fermer");
    co_await Rest();
    co_await TakePicture("profile");
    co_await Tap("Contenu/Fermer");
    co_await Reach("Gratuit");
    co_await Rest();
    co_await TakePicture("signed-in");
    if (Reaches("Lancer la roue")) Fail("the game lies over the shop");
    co_await Tap("Fermer/Bouton");
    co_await Tap("jetons");
    co_await Reach("Lancer la roue");
}

static const Road overGame{"shop_over_game", "the shop while a mini-game asks", "niveau 3 billes 19 jetons 25 gold 1000", {OverGame}};

/// Out of balls: an offer for money. It is touched while it leaves, and buys nothing.
static Task<> RunOut(std::string card) {
    Order("issue", "sortie");
    co_await Tap("Gauche");
    co_await Reach(card + "/Acheter", 120);
    co_await Rest();
    co_await TakePicture("offer");
}
static Task<> OfferLeaves() {
    co_await RunOut("Grande");
    const std::vector<Target> all = Touchable();
    for (const char* button : {"Contenu/Fermer", "Grande/Acheter"}) co_await TapAt(std::ranges::find(all, button, &Target::name)->at);
    co_await Tap("Merci, j’ai compris");
    co_await Reach("Plus/Bouton");
    Order("billes", "1");
}
/// A reward comes while the store asks: it waits until the balls have flown.
static Task<> OfferGone() {
    co_await RunOut("Grande");
    co_await Tap("Grande/Acheter");
    co_await Reach("Contenu/Oui");
    DeepLinking::OnDeepLink("gz://recompense_externe/?code_recompense=GROIN");
    co_await Seconds(3);
    co_await Tap("Contenu/Oui");
    co_await Seconds(0.7);
    co_await TakePicture("paid");
    co_await Tap("Récolter");
    co_await Reach("Gauche");
    co_await See("120");
    Order("billes", "1");
}
/// Killed before the order is checked: the balls come to the home screen after the next start.
static Task<> OfferKilled() {
    co_await RunOut("Gauche");
    co_await Tap("Gauche/Acheter");
    co_await Reach("Contenu/Oui");
    Order("delai:service_boutique", "60");
    Order("achat", "must_retry");  // at first after the start
    co_await Tap("Contenu/Oui");
    co_await Seconds(1);
    Kill();
}
static Task<> OfferFound() {
    co_await See("60");
    co_await TakePicture("found");
    co_await Reach("Gauche");
}
static const Road offer{"offer", "an offer for money as the balls run out, and what comes between", "niveau 0 billes 1 jetons 2", {OfferLeaves, OfferGone, OfferKilled, OfferFound}};

/// A promotion ends over an offer for money: its balls are no longer promised.
static Task<> WithoutWelcome() {
    co_await Tap("Plus/Bouton");
    co_await Tap("1,99");
    co_await Tap("Contenu/Oui");
    co_await See("62");
    Order("promo", "50");
    Order("billes", "1");
}
static Task<> SaleEnds() {
    co_await RunOut("Droite");
    co_await See("180");
    co_await Gone("Fin dans");
    co_await Rest();
    co_await TakePicture("ended");
    co_await See("144");
    co_await Tap("Droite/Acheter");
    co_await Tap("Contenu/Oui");
    co_await Reach("Gauche");
    co_await See("144");
}
static const Road saleEnds{"offer_sale", "a promotion that ends over an offer for money", "niveau 0 billes 19 jetons 2", {WithoutWelcome, SaleEnds}};

/// An offer ends while the store's window is open over its card.
static Task<> LastSeconds() {
    Order("speciale", "20");
    co_await Tap("Plus/Bouton");
    co_await Tap("4,99");
    co_await Reach("Contenu/Oui");
    co_await Seconds(25);
    co_await Tap("Contenu/Oui");
    co_await See("152");
    co_await Rest();
    co_await TakePicture("bought");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Gauche");
}
static const Road lastSeconds{"last_seconds", "an offer for money that ends while the store asks", "niveau 0 billes 19 jetons 2", {LastSeconds}};

/// To the store of this machine.
static Task<> OrderStore(std::string what) {
    HttpRequest page(Doublures::Choisi("Magasin") + "controle?" + what);
    page.Send();
    while (!page.Done()) co_await NextFrame();
}
/// Somebody else approves the payment, once the player has given up and stands without balls.
static Task<> Approved() {
    co_await OrderStore("suite=differe");
    co_await RunOut("Grande");
    co_await Tap("Grande/Acheter");
    co_await Tap("Contenu/Oui");
    co_await Tap("D’accord");
    co_await Tap("Merci, j’ai compris");
    co_await Reach("Jetons gratuits");
    co_await Rest();
    co_await OrderStore("accord=1");
    co_await See("120");
    co_await TakePicture("approved");
    co_await Reach("Gauche");
}
static const Road approved{"approved", "an offer for money that somebody else approves later", "niveau 0 billes 1 jetons 2", {Approved}};

/// The game is closed before that, and opened again.
static Task<> ClosedMeanwhile() {
    co_await OrderStore("suite=differe");
    co_await Tap("Plus/Bouton");
    co_await Tap("1,99");
    co_await Tap("Contenu/Oui");
    co_await See("Votre achat attend une autorisation");
    co_await Tap("D’accord");
}
static Task<> ApprovedAfterStart() {
    co_await OrderStore("accord=1");
    co_await See("62");
}
static const Road approvedAfterStart{"approved_after_start", "the welcome offer, approved while the game is closed", "niveau 0 billes 1 jetons 2",
                                     {ClosedMeanwhile, ApprovedAfterStart}};
