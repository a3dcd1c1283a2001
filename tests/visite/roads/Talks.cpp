#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

/// The mascot's timed bonus greets the player.
static Task<> Accept(std::string gift) {
    co_await Reach("Merci !", 120);
    co_await TakePicture(gift);
    co_await Tap("Merci !");
    co_await Seconds(1);
    co_await TakePicture(gift);
    co_await See(ModelJoueur::Langue() == "fr" ? "Et voilà" : "There you go");  // the server's own words
    co_await Tap("Merci !");
}

static Task<> Offered() {
    Order("minute", "jetons");
    co_await Rest();
}
static Task<> Tokens() {
    co_await Accept("tokens");
    co_await Reach("Droite");
    Order("minute", "perles");
}

/// Then he asks for a name, and is given one that nobody may have.
static Task<> Balls() {
    co_await Accept("balls");
    co_await Tap("Au parcours");
    Order("etapes_tuto", "[[301,1,[[4,2000,1]],4203,[4204],[],0,0,-1]]");
    Order("issue", "tirelire");
    co_await Tap("Droite");
    co_await Tap("Saisie/Champ", 120);
    co_await Type("<Ana>");
    co_await Tap("C’est moi !");
    co_await Seconds(1);
    co_await TakePicture("sleeps");
    co_await Reach("Saisie/Champ");
    co_await Tap("Saisie/Champ");
    co_await Type("\b\b\b\b\bAnaïs");
    co_await Tap("C’est moi !");
    co_await Reach("Droite");
}

static const Road talks{"talks", "the mascot's timed bonus; he sleeps after a name that is refused", "niveau 1 billes 12 jetons 5", {Offered, Tokens, Balls}};

/// Who likes the game is asked to say so in the store.
static Task<> Rate() {
    Order("etapes_tuto", "[[301,0,[[4,2000,1]],4213,[4212,4208],[],0,0,7]]");
    Order("issue", "tirelire");
    co_await Tap("Droite");
    co_await Reach("Merci !", 120);
    co_await TakePicture("asked");
    co_await Tap("Merci !");
    co_await Tap("Etoile5");
    co_await Reach("Droite");
}

static const Road rating{"rating", "the mascot asks for a rating, and the store's window comes", "niveau 1 billes 12 jetons 5", {Rate}};
