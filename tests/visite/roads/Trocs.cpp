#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

static constexpr char COMMON[] = "Commun/Bouton", TRADE[] = "Collections/Echanger";

static Task<> Picture(std::string name) {
    co_await Seconds(0.7);
    co_await TakePicture(std::move(name));
}

static Task<> OpenAlbums() {
    co_await Tap("Panneau/Forge");
    co_await Reach(TRADE);
}

/// The lists of trades are asked for when the albums open.
static Task<> OpenAgain() {
    co_await Tap("Fermer/Bouton");
    co_await Gone("Collections/Titre");
    co_await OpenAlbums();
}

static Task<> OfferCard(std::string card) {
    co_await Reach("Panneau/Fermer");
    co_await Picture("which-card");
    co_await Tap(card);
    co_await Reach("Choisir");
    co_await Picture("which-friend");
    if (card == "Carte3/Zone") {  // who is he?
        co_await Tap("AmiTroc/Photo");
        co_await Reach("Contenu/Fermer");
        co_await Picture("his-profile");
        co_await Tap("Contenu/Fermer");
        co_await Reach("Choisir");
    }
    co_await Tap("Choisir");
    co_await Reach(COMMON);
    co_await Picture("sent");
    co_await Tap(COMMON);
    co_await Reach(TRADE);
}

/// One double goes to a friend who accepts, one to a friend who refuses, and one is taken back before he answers.
static Task<> Offer() {
    co_await Tap("Menu/Bouton");
    co_await Tap("Contenu/Oui");
    co_await OpenAlbums();
    co_await Tap(TRADE);
    co_await OfferCard("Carte1/Zone");
    Order("troc", "oui");
    co_await OpenAgain();
    co_await Tap(TRADE);
    co_await Reach(COMMON);
    co_await Picture("accepted");
    co_await Tap(COMMON);
    co_await Seconds(0.6);
    co_await TakePicture("card-flies");
    co_await Reach(TRADE);
    co_await Picture("in-the-album");

    co_await Tap("Carte2/Zone");
    co_await Tap("Carte2/Echanger");
    co_await Tap("Choisir");
    co_await Tap(COMMON);
    co_await Reach(TRADE);
    Order("troc", "non");
    co_await OpenAgain();
    co_await Tap(TRADE);
    co_await Tap(COMMON);
    co_await OfferCard("Carte3/Zone");
    co_await Tap(TRADE);
    co_await Reach("Refuse/Reprendre");
    co_await Picture("my-trades");
    co_await Tap("Refuse/Reprendre");
    co_await Gone("Refuse/Reprendre");
    co_await Tap("EnCours/Annuler");
    co_await Gone("EnCours/Annuler");
    co_await Picture("none-left");
    co_await Tap("Panneau/Fermer");
    co_await Reach(TRADE);
}

/// Three friends are refused one after the other, one is accepted, and one has changed his mind.
static Task<> Answer() {
    co_await Tap("Menu/Bouton");
    Order("troc", "4");
    co_await OpenAlbums();
    co_await Tap(TRADE);
    co_await Reach("Demande/Accepter");
    co_await Picture("request");
    for (int refused = 0; refused < 3; ++refused) {
        co_await Tap("Demande/Refuser");
        co_await Gone("Demande/Refuser");
        co_await Reach("Demande/Refuser");
    }
    co_await Tap("Demande/Accepter");
    co_await Reach("Panneau/Fermer");
    co_await Picture("what-for-it");
    co_await Tap("Carte4/Zone");
    co_await Reach(COMMON);
    co_await Picture("done");
    co_await Tap(COMMON);
    co_await Reach("Collections/Acheter");

    Order("troc", "1");
    co_await OpenAgain();
    co_await Tap(TRADE);
    Order("troc", "0");
    co_await Tap("Demande/Accepter");
    co_await Reach("Panneau/Fermer");
    co_await Tap("Carte5/Zone");
    co_await Seconds(0.3);
    co_await TakePicture("gone");
    co_await Reach(TRADE);
    co_await Picture("back");
}

/// The next day the mole has offers, and one more friend.
static Task<> Mole() {
    co_await Tap("Menu/Bouton");
    Order("avance", "90000");
    co_await OpenAlbums();
    co_await Tap(TRADE);
    co_await Tap("Demande/Refuser");
    co_await See("Offre/Taupe");
    co_await Reach("Demande/Accepter");
    co_await Picture("mole");
    const Task<> held = Hold("Demande/Voir", 2);
    co_await Seconds(1.5);
    co_await TakePicture("album");
    co_await held;
    co_await Tap("Demande/Accepter");
    co_await Reach("Panneau/Fermer");
    co_await Picture("mole-choice");
    co_await Tap("Carte2/Zone");
    co_await Reach(COMMON);
    co_await Picture("mole-done");
    co_await Tap(COMMON);
    co_await Reach("Demande/Refuser");  // her next offer
    co_await Tap("Panneau/Fermer");
    co_await Reach(TRADE);
}

static const Road road{"trades", "friends take doubles and offer cards; three are refused, and one has gone meanwhile",
                       "niveau 1 billes 30 jetons 50 tresor 2 albums 0 compte 1 sans_taupe 1 amis 4", {Offer, Answer, Mole}};

/// Whoever has no account yet is asked for one between the card and the friend.
static Task<> SignIn() {
    co_await Tap("Menu/Bouton");
    co_await Tap("Contenu/Oui");
    co_await OpenAlbums();
    co_await Tap(TRADE);
    co_await Reach("Panneau/Fermer");
    co_await Tap("Carte1/Zone");
    co_await Reach("Apple");
    co_await Picture("sign-in");
    co_await Tap("Contenu/Fermer");
    co_await Reach("Panneau/Fermer");
    co_await Picture("not-now");
    co_await Tap("Panneau/Fermer");
    co_await Reach(TRADE);
}

static const Road signIn{"trades-guest", "a guest who offers a card is asked to sign in", "niveau 1 billes 30 jetons 50 tresor 2 albums 0 sans_taupe 1 amis 4", {SignIn}};

/// A friend asks for a card of an album whose keys have just been collected.
static Task<> NothingToGive() {
    co_await Tap("Menu/Bouton");
    co_await Tap("Contenu/Oui");
    Order("troc", "1");
    Order("albums", "1");
    co_await Tap("Panneau/Forge");
    co_await Tap("Récolter les clés");
    co_await Reach(TRADE);
    co_await Tap(TRADE);
    co_await Tap("Demande/Accepter");
    co_await Reach(COMMON);
    co_await Picture("nothing-to-give");
    co_await Tap(COMMON);
    co_await Reach(TRADE);
}

static const Road nothing{"trades-nothing", "a friend offers a card, and the player has no double in its album",
                          "niveau 1 billes 30 jetons 50 tresor 2 albums 0 compte 1 sans_taupe 1 amis 4", {NothingToGive}};
