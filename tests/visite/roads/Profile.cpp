#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

static int player = 0;

/// Whoever wants to choose whom he attacks is asked for an account, then for a profile.
static Task<> OpenProfile(const char* account) {
    Order("issue", "attaque");
    Order("passe", "REP5");
    co_await Tap("Droite");
    co_await Tap("Amis", 120);
    co_await Tap("Apple");
    co_await Tap(account);
}

static Task<> Link() {
    player = ModelJoueur::IDJoueur;
    co_await OpenProfile("Nouveau");
    co_await Tap("Contenu/Photo");
    co_await Tap("Contenu/Choisir");
    co_await Tap("visage3");
    co_await Drag("Poignee", {-0.25f, 0.1f});
    co_await Drag("Contenu/Photo", {0.1f, -0.1f});
    co_await TakePicture("cropping");
    co_await Tap("Oui");

    co_await Tap("Contenu/Nom");
    co_await Type("<Jo>");
    co_await Tap("Enregistrer");
    co_await Seconds(0.7);
    co_await TakePicture("refused");
    co_await Tap("Contenu/Nom");
    for (int letter = 0; letter < 12; ++letter) co_await Type("\b");
    co_await Type("Zoe");
    co_await Tap("Femme");
    co_await Tap("Enregistrer");
    co_await Gone("Enregistrer");

    co_await Tap("Contenu/Pays");
    co_await Tap("Contenu/Filtre");
    co_await Type("Belg");
    co_await Tap("Contenu/lieu");
    co_await Reach("Belgique");
    co_await TakePicture("profile");
    co_await Tap("Contenu/Fermer");
    co_await Tap("Choisir");
    co_await Tap("Attaquer");
    co_await Tap("Coffre1/Bouton");
    co_await Reach("Droite", 120);

    PreferencesJoueur::ResetAll();
    PreferencesJoueur::Save();
    Order("joueur", "niveau 3 billes 40 gold 100");
}

/// Another device knows nobody yet. Signing in there leads back to the first screen, as this player.
static Task<> OtherDevice() {
    if (ModelJoueur::IDJoueur == player) Fail("the device still knows the player");
    co_await OpenProfile("Compte1");
    co_await Reach("Jouer");
    co_await EnterGame();
    if (ModelJoueur::IDJoueur != player || ModelProfilSocial::Pseudo() != "Zoe") Fail("the account did not bring the player back");
}

static const Road road{"profile", "a guest links an account, and gives a photo, a name and a country; another device signs in with it",
                       "niveau 3 billes 40 gold 100 amis 5", {Link, OtherDevice}};
