#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

/// For the first time: what the hunt is about comes before.
static Task<> OpenAlbums() {
    co_await OpenHunt();
    co_await Tap("Panneau/Forge");
}

static Task<> CloseAlbums() {
    co_await Tap("Fermer/Bouton");
    co_await Gone("Mes cartes");
}

/// After an error that ended the session.
static Task<> StartAnew() {
    co_await Tap("Redémarrer");
    co_await EnterGame();
    co_await Tap("Menu/Bouton");
}

/// A full album is collected, three keys are forged into a better one, and the albums are paged through.
static Task<> Play() {
    co_await OpenAlbums();
    co_await Reach("Récolter les clés");
    co_await Seconds(1);
    co_await TakePicture("full");
    co_await Tap("Récolter les clés");
    co_await Seconds(1);
    co_await TakePicture("keys-fly");
    co_await See("Acheter un coffre");
    co_await Seconds(1);
    co_await TakePicture("collected");
    co_await Tap("Apres");
    co_await Seconds(0.5);
    co_await Tap("Nouveau motif");
    co_await Rest();
    co_await TakePicture("motif");
    co_await Tap("Avant");
    co_await Tap("Bois/Bouton");
    co_await Reach("Forger");
    co_await Tap("Forger");
    co_await Seconds(1.5);
    co_await TakePicture("forge");
    co_await Seconds(2.6);
    co_await TakePicture("new-key");
    co_await See("pour forger la clé suivante");
    co_await TakePicture("forged");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Bois/Bouton");
    co_await CloseAlbums();
}

static const Road road{"collections", "a full album gives keys, and three of them a better one", "niveau 1 billes 19 jetons 50 tresor 2 albums 1", {Play}};

/// A wall of the map asks for a key that is still to be forged: it is used at once.
static Task<> Chercher() {
    co_await OpenHunt();
    co_await Tap("Carte/EnCours/Bouton");
    co_await Tap("Courir à l’étape 3");
    co_await Tap("Voir le mur");
    co_await Tap("Chercher une clé");
    co_await Reach("Bois/Bouton");
    co_await TakePicture("needed");
    co_await Tap("Bois/Bouton");
    co_await Tap("Forger");
    co_await Reach("Utiliser la clé");
    co_await TakePicture("forced");
    co_await Tap("Utiliser la clé");
    co_await Gone("Mes cartes");
    co_await Reach("Chercher une clé");
    co_await TakePicture("in-the-lock");
    co_await Tap("Chercher une clé");
    co_await Reach("Bois/Bouton");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Chercher une clé");
}

static const Road cle{"cle", "a wall of the map sends to the forge, and the new key goes straight into its lock",
                      "niveau 8 billes 19 jetons 50 tresor 2 albums 0", {Chercher}};

/// The cards of a chest lie down along the shelf, turn round and go to their places.
static Task<> Acheter() {
    co_await OpenAlbums();
    co_await Tap("Acheter un coffre");
    co_await See("Petit coffre");
    co_await Seconds(0.5);
    co_await Tap("Seul/Acheter");
    co_await Tap("Voir les cartes");
    co_await Seconds(1);
    co_await Tap("Voir les cartes");
    co_await Seconds(1.2);
    co_await TakePicture("face-down");
    co_await Seconds(0.6);
    co_await TakePicture("turned");
    co_await Reach("Acheter un coffre");
    co_await TakePicture("in-the-album");
    co_await CloseAlbums();
}

static const Road coffre{"coffre", "a chest is bought, and its cards go to their albums", "niveau 8 billes 19 gold 9000 tresor 1 albums 0", {Acheter}};

/// The server has fewer keys and tokens than the screen: nothing stays locked, and the screen asks anew when it opens again.
static Task<> Refuser() {
    co_await OpenAlbums();
    co_await Tap("Bois/Bouton");
    co_await Reach("Forger");
    Order("cles", "0");
    co_await Tap("Forger");
    co_await See("Il manque des clés pour la forge.");
    co_await See("pour forger la clé suivante.");
    co_await Seconds(0.5);
    co_await TakePicture("refused");
    co_await Tap("Fermer/Bouton");

    Order("jetons", "0");
    co_await Tap("Nouveau motif");
    co_await Seconds(0.5);
    co_await TakePicture("no-tokens");
    co_await Rest();
    Order("jetons", "50");
    co_await Tap("Nouveau motif");
    co_await Rest();

    // The game starts anew while the screen is open
    Order("erreur", "4001");
    co_await Tap("Nouveau motif");
    co_await StartAnew();
    co_await Tap("Panneau/Forge");
    co_await Reach("Nouveau motif");
    co_await CloseAlbums();
}

static const Road refus{"refus", "the forge and a new motif are refused, and the game starts anew over the albums",
                        "niveau 8 billes 19 jetons 50 gold 9000 tresor 2 albums 0", {Refuser}, {"4001", "minijeu en cours", "ShowErreurServer"}};

/// A full album is no longer full on the server, which the screen learns when it asks for the keys.
static Task<> RefuserAlbum() {
    co_await OpenAlbums();
    co_await Reach("Récolter les clés");
    Order("cartes", "0");
    co_await Tap("Récolter les clés");
    co_await See("L’album n’est pas encore complet.");
    co_await Reach("Acheter un coffre");
    co_await TakePicture("no-longer-full");
    co_await CloseAlbums();
}

static const Road perime{"album-refused", "a full album that the server no longer gives keys for", "niveau 8 billes 19 jetons 50 gold 9000 tresor 2 albums 1", {RefuserAlbum}};

/// The albums are left from the list of a type of keys, from the shop, and with a trade above them that ends the session.
static Task<> Sortir() {
    co_await OpenAlbums();
    co_await Tap("Bois/Bouton");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Collections/Echanger");
    co_await CloseAlbums();

    co_await Tap("Panneau/Forge");
    co_await Reach("Collections/Echanger");
    co_await Tap("Plus/Bouton");
    co_await See("Jetons");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Collections/Echanger");
    co_await TakePicture("after-the-shop");
    co_await CloseAlbums();

    co_await Tap("Panneau/Forge");
    co_await Tap("Collections/Echanger");
    co_await Tap("Carte1/Zone");
    co_await Reach("Choisir");
    Order("erreur", "4001");
    co_await Tap("Choisir");
    co_await StartAnew();
    co_await Reach("Panneau/Forge");
    co_await TakePicture("anew");
    co_await Tap("Panneau/Forge");
    co_await Reach("Collections/Echanger");
    co_await CloseAlbums();
    co_await Reach("Panneau/Forge");
}

static const Road sorties{"sorties", "the albums are left by each way out, and open again",
                          "niveau 1 billes 19 jetons 50 tresor 2 albums 0 compte 1 sans_taupe 1 amis 4", {Sortir}, {"4001", "minijeu en cours", "ShowErreurServer"}};
