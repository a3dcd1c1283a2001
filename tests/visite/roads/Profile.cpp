#include "Scripts/Caverne/ModelCaverne.h"
#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

static int player = 0;

/// Whoever wants to choose whom he attacks is asked for an account, then for a profile.
static Task<> OpenProfile(const char* account) {
    co_await LaunchForAttack();
    co_await Tap("Amis", 120);
    co_await Tap("Apple");
    co_await Tap(account);
}

/// He forbade the game camera and pictures: it tells him where to allow them.
static Task<> AskForPhotos(std::string button, std::string answer) {
    Doublures::Choisir("AccesPhotos=Refuse");
    co_await Tap("Contenu/Photo");
    co_await Tap(button);
    co_await Reach(answer);
    co_await TakePicture("forbidden");
    co_await Tap(answer);
}

static Task<> Link() {
    player = ModelJoueur::IDJoueur;
    co_await OpenProfile("Nouveau");
    co_await AskForPhotos("Contenu/Prendre", "Pas maintenant");
    co_await AskForPhotos("Contenu/Choisir", "Ouvrir les réglages");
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
    Order("joueur", "niveau 3 billes 19 gold 100");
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
                       "niveau 3 billes 19 gold 100 amis 5", {Link, OtherDevice}};

static Task<> OpenFromSettings() {
    co_await Tap("Menu/Bouton");
    for (; !Reaches("Panneau/Reglages"); co_await NextFrame())
        if (Reaches("Contenu/Oui")) co_await Tap("Contenu/Oui");  // what the hunt is about, the first time
    co_await Tap("Panneau/Reglages");
    co_await Tap("Mon profil");
    co_await Reach("Contenu/Photo");
}

/// What the profile says to who changes no more than the gender.
static Task<> Save(std::string picture, std::string answer) {
    co_await OpenFromSettings();
    co_await Tap("Autre");
    co_await Tap("Enregistrer");
    co_await See(answer);
    co_await TakePicture(picture);
}

static Task<> OtherPhoto() {
    co_await Save("other_photo", "Changez d’abord de photo");
    Order("validation", "2");
}
static Task<> OtherName() {
    co_await Save("other_name", "Changez d’abord de nom");
    Order("validation", "3");
}
static Task<> Both() {
    co_await Save("both", "Changez d’abord de photo");
    co_await See("Changez d’abord de nom");
    Order("validation", "4");
}
static Task<> UnderReview() {
    co_await Save("under_review", "Nous regardons votre profil");
    Order("validation", "0");
    Order("edition", "0");
}
static Task<> Settled() {
    co_await OpenFromSettings();
    co_await Tap("Contenu/Photo");
    co_await See("Votre profil est validé");
    co_await TakePicture("settled");
}

static const Road review{"review", "a profile whose photo, name or both are refused, one that is looked at, and one that is accepted",
                         "niveau 1 billes 19 compte 1 validation 1", {OtherPhoto, OtherName, Both, UnderReview, Settled}};

/// From the page of the rules, which may change what he can win, and out. The device then knows nobody; the login view's
/// buttons lead back.
static Task<> SignOut() {
    player = ModelJoueur::IDJoueur;
    co_await OpenFromSettings();
    co_await Tap("Compte/Regles");
    co_await Rest();
    if (ModelCaverne::GetListeCadeaux().empty()) Fail("the cave has no gifts any more");
    co_await Tap("Compte/Changer");
    co_await Reach("Invite");
    if (ModelJoueur::IDJoueur == player) Fail("the device still knows the player");
    co_await Tap("Login/Apple");
    co_await Tap("Compte1");
    co_await Reach("Jouer");
    co_await EnterGame();
    if (ModelJoueur::IDJoueur != player) Fail("the account did not bring the player back");
}

static const Road signOut{"signout", "out of an account and into it again", "niveau 1 billes 19 compte 1", {SignOut}};

/// The player is away for so long that the game starts anew, below a window that waits for his answer.
static Task<> ReturnTo(std::string window) {
    co_await Reach(window);
    co_await Leave(600);
    co_await Gone(window, 1);
    co_await EnterGame();
}
static Task<> AwayWhileAsked() {
    co_await OpenFromSettings();
    co_await Tap("Contenu/Photo");
    co_await Tap("Contenu/Choisir");
    co_await ReturnTo("visage3");
    co_await OpenFromSettings();
    co_await Tap("Contenu/Photo");
    co_await Tap("Contenu/Choisir");
    co_await Tap("visage3");
    co_await ReturnTo("Poignee");
    Order("joueur", "niveau 1 billes 19 amis 5");
    co_await OpenFromSettings();
    co_await Tap("Compte/Changer");
    co_await Tap("Login/Apple");
    co_await ReturnTo("Nouveau");
}

static const Road away{"away", "windows for a photo and an account are open while the game starts anew", "niveau 1 billes 19 compte 1", {AwayWhileAsked}};
