/*
 * Goes once through the settings: volumes, languages, buttons, a gift code, and the deletion of
 * the account last, as it leaves another player. Each step expects the settings window to be open.
 * Steps that lead out of it open it again through OpenSettings, except the deletion, which ends
 * the road.
 */
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "tests/visite/Road.h"

// Kept between calls, as OpenSettings expects the window with "Contenu/Oui" on its first call and
// not on later ones.
static bool disclaimed = false;

/// Through the treasure hunt's panel.
static Task<> OpenSettings() {
    co_await Tap("Menu/Bouton");
    if (!std::exchange(disclaimed, true)) co_await Tap("Contenu/Oui");  // what the hunt is about, the first time
    co_await Tap("Panneau/Reglages");
    co_await Reach("Contenu/Fermer");
}

// Compares with the values from before the drags. Only the direction counts, not the amount, so
// music that is already at its loudest would fail here.
static Task<> Volumes() {
    const float music = PreferencesJoueur::Pref_Music(), effects = PreferencesJoueur::Pref_Son();
    co_await TakePicture("settings");
    co_await Drag("Musique", {0.3f, 0});
    co_await Drag("Sons", {-0.1f, 0});
    if (PreferencesJoueur::Pref_Music() <= music) Fail("the music did not become louder");
    if (PreferencesJoueur::Pref_Son() >= effects) Fail("the effects did not become softer");
}

/// Closed afterwards, the game restarts in it.
static Task<> ChangeLanguage(std::string name, std::string code) {
    co_await Tap("Contenu/Langue");
    co_await Tap(name);
    co_await Rest();
    // Checked while the window is still open: the choice must hold before the restart.
    if (ModelJoueur::Langue() != code) Fail("the language is still " + ModelJoueur::Langue());
    co_await Tap("Contenu/Fermer");
    co_await EnterGame();
    co_await OpenSettings();
}

/// The game restarts before the server has taken his choice: it holds all the same.
static Task<> ChosenInVain(std::string name, std::string code) {
    co_await Tap("Contenu/Langue");
    // Ordered once the list of languages is open, right before the choice, so that the choice is
    // what meets the error.
    Order("erreur", "4001");
    co_await Tap(name);
    co_await Tap("Dialog/Button");
    co_await EnterGame();
    if (ModelJoueur::Langue() != code) Fail("the language is " + ModelJoueur::Langue());
    co_await OpenSettings();
}

static Task<> Buttons() {
    co_await Tap("Nous écrire");
    co_await Tap("Règlement");
    co_await Tap("Mon profil");
    co_await Reach("Contenu/Pays");
    co_await Tap("Contenu/Fermer");
    // Back in the settings, where Code goes on without opening them again.
    co_await Reach("Mon profil");
}

/// One that does not exist, then a good one: the reward leads back to the game.
static Task<> Code() {
    co_await Tap("Code cadeau");
    co_await Tap("Cadre/Code");
    co_await Type("RIEN");
    co_await Tap("Valider");
    co_await Tap("Cadre/Code");
    // One backspace for each letter of RIEN, or the good code would be added to the bad one.
    for (int letter = 0; letter < 4; ++letter) co_await Type("\b");
    co_await Type("GROIN");
    co_await Tap("Valider");
    co_await Tap("Récolter");
    co_await OpenSettings();
}

/// Asked for a word, then once more. The game restarts with another player.
static Task<> DeleteAccount() {
    const int player = ModelJoueur::IDJoueur;
    co_await Tap("Contenu/Supprimer");
    co_await TakePicture("delete");
    co_await Type("adieu");
    co_await Tap("Supprimer");
    co_await Tap("D’accord");
    if (ModelJoueur::IDJoueur != player) Fail("the account went without the word");
    co_await Tap("Contenu/Supprimer");
    // The right word is taken from the game's own texts; "adieu" above had to leave the player's
    // number unchanged.
    co_await Type(ModelTexte::GetTexte(1236));
    co_await Tap("Supprimer");
    co_await TakePicture("sure");
    co_await Tap("Supprimer");
    co_await Reach("Invite");
    co_await EnterGame();
    if (ModelJoueur::IDJoueur == player) Fail("the account is still there");
}

static Task<> Play() {
    co_await OpenSettings();
    co_await Volumes();
    const bool english = ModelJoueur::Langue() == "en";
    // A game that starts in English goes to French first, so that the change to English really
    // changes something. One that starts in French goes to English, then back with ChosenInVain.
    if (english) co_await ChangeLanguage("Français", "fr");
    co_await ChangeLanguage("English", "en");
    co_await See("Settings");
    if (!english) co_await ChosenInVain("Français", "fr");
    co_await Buttons();
    co_await Code();
    co_await DeleteAccount();
}

static const Road road{"settings", "volumes, the language and back, each button, and the account deleted", "niveau 2 billes 19 gold 5000", {Play}, {"4001", "ShowErreurServer", "minijeu en cours"}};
