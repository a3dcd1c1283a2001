/*
 * Plays trades of cards with friends and with the mole, and checks what the screen shows on the
 * way. A road runs its steps in the order listed and on one game, so a step starts from the screen
 * and the trades that the one before left. Order changes the other side's state in the middle of a
 * step. The albums read their lists when they open: OpenAgain makes a change visible, and leaving
 * them open tries out a screen that is out of date.
 */
#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

static constexpr char COMMON[] = "Commun/Bouton", TRADE[] = "Collections/Echanger";

// The pause lets the screen come to rest. Where the movement itself is wanted, TakePicture is
// called directly after a shorter wait.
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
    // Without this wait, the trade button of the albums that are closing could pass for that of
    // the new ones.
    co_await Gone("Collections/Titre");
    co_await OpenAlbums();
}

// Needs the choice of cards to be open or on its way, and ends with the albums on screen.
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
    co_await OpenHunt();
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
    // Behind the button comes the news of the refusal first; once that is closed, the choice of
    // cards follows, where OfferCard begins.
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
    // Four requests are waiting. After a refusal the button goes and comes back with the next one:
    // without Gone, Reach could find the old button again. The third round's Reach finds the
    // fourth request, the one to accept.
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
    // The list on screen was read before this, so the request can still be accepted, and the
    // trouble shows only after a card is chosen.
    Order("troc", "0");
    co_await Tap("Demande/Accepter");
    co_await Reach("Panneau/Fermer");
    co_await Tap("Carte5/Zone");
    // A short wait, as this message goes by itself: no button is tapped before the albums are
    // back.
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
    // Not awaited at once, because the picture has to be taken while the finger is down, at 1.5 of
    // the 2 seconds. Awaiting it afterwards keeps the next tap apart from the press.
    const Task<> held = LongPress("Demande/Voir", 2);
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
                       "niveau 1 billes 19 jetons 50 tresor 2 albums 0 compte 1 sans_taupe 1 amis 4", {Offer, Answer, Mole}};

/// Whoever has no account yet is asked for one between the card and the friend.
static Task<> SignIn() {
    co_await OpenHunt();
    co_await OpenAlbums();
    co_await See("Main/Geste");  // the mascot has told what to do
    co_await Tap(TRADE);
    co_await Reach("Panneau/Fermer");
    // This means something only because the hand was seen before the trade button was tapped.
    if (Sees("Main/Geste")) Fail("the hand points at nothing");
    co_await Tap("Carte1/Zone");
    co_await Reach("Apple");
    co_await Picture("sign-in");
    co_await Tap("Contenu/Fermer");
    co_await Reach("Panneau/Fermer");
    co_await Picture("not-now");
    co_await Tap("Panneau/Fermer");
    co_await Reach(TRADE);
}

static const Road signIn{"trades-guest", "a guest who offers a card is asked to sign in", "niveau 1 billes 19 jetons 50 tresor 2 albums 0 sans_taupe 1 amis 4", {SignIn}};

/// A friend asks for a card of an album whose keys have just been collected.
static Task<> NothingToGive() {
    co_await OpenHunt();
    Order("troc", "1");
    Order("albums", "1");
    // OpenAlbums does not fit here: the keys have to be collected before the trade button can be
    // reached.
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
                          "niveau 1 billes 19 jetons 50 tresor 2 albums 0 compte 1 sans_taupe 1 amis 4", {NothingToGive}};

/// The server knows better than the screen: each refusal is told, and the screen goes on with what there is.
static Task<> Refusals() {
    co_await OpenHunt();
    co_await OpenAlbums();
    co_await Tap(TRADE);
    co_await Tap("Carte1/Zone");
    co_await Reach("Choisir");
    // The friends go while the choice is open, then the double. A refusal leaves Choisir in place
    // for another try, and what was taken is put back before the third, so that this one goes
    // through.
    Order("amis", "0");
    co_await Tap("Choisir");
    co_await See("Cet échange ne convient pas.");
    Order("cartes", "1");
    co_await Tap("Choisir");
    co_await See("Il faut avoir cette carte en double.");
    Order("cartes", "0");
    Order("albums", "0");
    Order("amis", "4");
    co_await Tap("Choisir");
    co_await Tap(COMMON);

    // He has answered since the list was read
    co_await Tap(TRADE);
    co_await Reach("EnCours/Annuler");
    Order("troc", "oui");
    co_await Tap("EnCours/Annuler");
    co_await See("Cet échange est déjà conclu.");
    co_await Gone("EnCours/Annuler");
    co_await Tap("Panneau/Fermer");
    co_await Reach(TRADE);  // it collects his card now
    co_await Tap(TRADE);
    co_await Reach(COMMON);
    // The news of the accepted card is already open; closing it is what asks for the trade that
    // has vanished.
    Order("troc", "perdus");
    co_await Tap(COMMON);
    co_await See("Cet échange a disparu.");

    // A friend's offer, once the double has gone
    Order("troc", "1");
    co_await OpenAgain();
    co_await Tap(TRADE);
    co_await Tap("Demande/Accepter");
    co_await Reach("Panneau/Fermer");
    Order("cartes", "0");
    co_await Tap("Carte2/Zone");
    co_await See("Il vous manque cette carte.");
    co_await Reach(COMMON);
    co_await Picture("no-double");
    Order("albums", "0");
    Order("troc", "0");
}

/// The mole has changed her mind.
static Task<> MoleRefuses() {
    co_await Tap("Menu/Bouton");
    Order("avance", "90000");
    // Without friends the first request is the mole's, and need not be uncovered by a refusal as
    // in Mole.
    Order("amis", "0");
    for (const char* answer : {"Demande/Refuser", "Carte3/Zone"}) {
        co_await OpenAlbums();
        co_await Tap(TRADE);
        co_await Reach("Demande/Accepter");
        // Each round tries one answer. The card lies behind Accepter, so its round, told by the
        // first letter of Carte3/Zone, has to tap that first.
        if (answer[0] == 'C') co_await Tap("Demande/Accepter");
        co_await Reach(answer);
        Order("sans_taupe");
        co_await Tap(answer);
        co_await See("Cet échange ne convient pas.");
        co_await Reach(TRADE);
        // A later time brings the offer that the second round needs, and has to be set before the
        // albums open again.
        Order("avance", "180000");
        co_await Tap("Fermer/Bouton");
        co_await Gone("Collections/Titre");
    }
}

static const Road refusals{"trades-refused", "each trade that the server refuses", "niveau 1 billes 19 jetons 50 tresor 2 albums 0 compte 1 sans_taupe 1 amis 4",
                           {Refusals, MoleRefuses}};

// Two players, each with a device

static int anna = 0;  // her profile

static Task<> AnnaComes() {
    // Taken before PlayOn changes the device, while the player is still Anna; BrunoOffers builds
    // his link from it.
    anna = ModelJoueur::UGC_ID();
    Order("pseudo", "Anna");
    Order("joueur", "niveau 1 billes 19 jetons 50 tresor 2 albums 0 compte 1 sans_taupe 1 amis 0 pseudo Bruno");
    PlayOn("bruno");
    co_return;
}

static Task<> BrunoOffers() {
    // Bruno starts with no friends, so this link is what puts Anna, and nobody else, in his
    // choice.
    DeepLinking::OnDeepLink("https://www.grumbo.example/invitation?ami=" + std::to_string(anna));
    co_await Rest();
    co_await OpenHunt();
    co_await OpenAlbums();
    co_await Tap(TRADE);
    co_await Tap("Carte1/Zone");
    co_await See("Anna");
    co_await Picture("only-anna");
    co_await Tap("Choisir");
    co_await Tap(COMMON);
    co_await Reach(TRADE);
    PlayOn("home");
}

static Task<> AnnaAccepts() {
    co_await OpenHunt();
    co_await OpenAlbums();
    co_await Tap(TRADE);
    co_await See("Bruno");
    co_await Picture("bruno-offers");
    co_await Tap("Demande/Accepter");
    co_await Reach("Panneau/Fermer");
    co_await Tap("Carte2/Zone");
    co_await Tap(COMMON);
    co_await Reach(TRADE);
    // One card went each way. Both players began with two of each, so Anna has 2 + 1 = 3 of the
    // first and 2 - 1 = 1 of the second; BrunoCollects expects the reverse.
    if (ModelCollections::GetNbCartePuzzle(0, 0) != 3 || ModelCollections::GetNbCartePuzzle(0, 1) != 1) Fail("Anna has other cards");
    PlayOn("bruno");
}

static Task<> BrunoCollects() {
    // His device still shows the albums from before the answer, so they are left and opened again.
    co_await Tap("Menu/Bouton");
    co_await OpenAlbums();
    co_await Tap(TRADE);
    co_await See("Anna");
    co_await Reach(COMMON);
    co_await Picture("anna-accepted");
    co_await Tap(COMMON);
    co_await Reach(TRADE);
    if (ModelCollections::GetNbCartePuzzle(0, 0) != 1 || ModelCollections::GetNbCartePuzzle(0, 1) != 3) Fail("Bruno has other cards");
}

static const Road two{"trades-two", "two players, each on a device of his own, trade a card",
                      "niveau 1 billes 19 jetons 50 tresor 2 albums 0 compte 1 sans_taupe 1 amis 0", {AnnaComes, BrunoOffers, AnnaAccepts, BrunoCollects}};
