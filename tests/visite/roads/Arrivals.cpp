#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "engine/core/Wait.h"
#include "tests/visite/Play.h"
#include "tests/visite/roads/Jeux.h"

// What comes by itself (rewards, attacks, new grades) over whatever the player is doing.

static void Link(const std::string& code) { DeepLinking::OnDeepLink("gz://recompense_externe/?code_recompense=" + code); }

/// A game that asks the server at that moment takes the touch away: then once more.
static Task<> Collect() {
    do {
        co_await Tap("Récolter");
        co_await Seconds(1.5);
    } while (Reaches("Récolter"));
}

/// One of each kind; the last one is closed without being collected. The counters in front show them.
static Task<> Rewards(std::string where) {
    Order("recompenses");
    for (const char* code : {"GROIN", "TIRELIRE", "PERLES", "BOUCLIER"}) {
        Link(code);
        co_await Reach("Récolter");
        if (code == std::string("GROIN")) co_await TakePicture(where);
        co_await Tap(code == std::string("BOUCLIER") ? "PopupRecompenseRecue/Contenu/Fermer" : "Récolter");
        co_await Gone("Récolter");
        co_await Compare();
    }
}

static Task<> OverScreens() {
    co_await OpenHunt();
    co_await Tap("Panneau/Forge");
    co_await Reach("Acheter un coffre");
    co_await Rewards("albums");
    co_await Tap("Fermer/Bouton");
    co_await Tap("Panneau/Boutique");
    co_await Reach("CarteLarge/Acheter");
    co_await Rewards("panel-shop");
    co_await Tap("Fermer/Bouton");

    co_await Tap("Panneau/Reglages");
    co_await Reach("Contenu/Fermer");
    co_await Rewards("settings");

    co_await Reach("Au parcours");
    co_await Rewards("home");
    co_await Tap("Plus/Bouton");
    co_await Reach("CarteLarge/Acheter");
    co_await Rewards("shop");
    co_await Tap("Fermer/Bouton");

    co_await Tap("Menu/Bouton");
    co_await Tap("Caverne/EnCours/Bouton");
    co_await Reach("Cadeaux livrés");
    co_await Rewards("cave");
    co_await Tap("Un ours plus");
    co_await Reach("Je le veux");
    co_await Rewards("gift");
    co_await Reach("Cadeaux livrés");
    co_await Tap("Menu/Bouton");
    co_await Tap("Termine/Bouton");
    co_await Seconds(2);
    co_await Rewards("map");
    co_await Reach("Au parcours");
}

/// The wolf's question waits for its answer, whatever comes over it.
static Task<> OverQuestions() {
    co_await Win("trefle", "loup");
    for (int deal = 0; deal < 2; ++deal) {
        co_await Tap("Distribuer");
        if (deal == 0) co_await Rewards("cards");
        co_await Tap("Gauche");
        co_await Seconds(1);
        co_await Tap("CarteAltMiniJeu/Droite");
    }
    co_await Reach("Abandonner");
    co_await Rewards("wolf");
    co_await Tap("Plus/Bouton");
    co_await Reach("Carte/Acheter");
    Order("voler");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Abandonner");
    co_await TakePicture("again");
    Link("GROIN");
    co_await Tap("jetons");
    co_await Tap("Distribuer", 120);
    co_await Tap("Gauche");
    co_await Seconds(1);
    co_await Tap("CarteAltMiniJeu/Droite");
    co_await Tap("Voir le classement", 120);
    co_await Tap("Continuer");
    co_await Tap("PopupAttaqueRecue/Ok");
    co_await Reach("Lanceurs/Droite");
}

/// Rewards every few seconds, whatever moves, until each of the other games is over.
static Task<> OverGames() {
    const char* const CODES[] = {"GROIN", "TIRELIRE", "PERLES", "BOUCLIER"};
    int turns = 0;
    for (const char* game : {"roue", "des", "pince", "cash"}) {
        Order("niveau_minijeu", "1");
        co_await Win(game, "loup");
        while (!Reaches("Lanceurs/Droite")) {
            for (const Target& button : Touchable())
                if (button.name == "Commun/Bouton" || button.name == "Boutons/Choix") {  // at once: it may go
                    co_await TapAt(button.at);
                    break;
                }
            co_await Seconds(0.7);
            if (++turns % 7) continue;
            Order("recompenses");
            Link(CODES[turns / 7 % 4]);
            co_await Collect();
        }
        co_await Seconds(6);
        if (Reaches("Au parcours")) co_await Tap("Au parcours");  // the last pearls flew to the first level, and the page with them
        co_await Settle();
        co_await Compare();
    }
}

/// While he pays, is asked whether he really leaves the shop, earns free tokens and edits his profile.
static Task<> OverWindows() {
    co_await Tap("Plus/Bouton");
    co_await Tap("Gratuit");
    co_await Tap("Entree2/Aller");
    co_await Reach("Envoyer");
    Link("GROIN");
    co_await Tap("Récolter");
    co_await Gone("Récolter");
    co_await Tap("Envoyer");
    co_await Tap("Jetons/Fermer");
    co_await Reach("Entree2/Aller");
    co_await Tap("Jetons/Fermer");
    co_await Reach("Carte/Acheter");
    Order("recompenses");
    co_await Rest();
    co_await Tap("7,99");
    Link("GROIN");
    co_await Seconds(1);
    co_await TakePicture("store");
    co_await Tap("Contenu/Oui");
    co_await Tap("Récolter");
    co_await Compare();
    co_await Tap("Fermer/Bouton");
    co_await Reach("Plus tard");
    co_await Rewards("leaving");
    co_await Tap("Plus tard");

    // It arrives while the name is half typed, which still stands there afterwards; and while the profile is being saved
    co_await OpenHunt();
    co_await Tap("Panneau/Reglages");
    co_await Tap("Mon profil");
    co_await Tap("Contenu/Nom");
    co_await Type("x");
    Order("recompenses");
    Link("GROIN");
    co_await Tap("Récolter");
    co_await Reach("Enregistrer");
    co_await TakePicture("half typed");
    Order("recompenses");
    Order("delai:service_recompenses_externes", "2");
    Link("GROIN");
    co_await Tap("Enregistrer");
    co_await Seconds(5);
    co_await TakePicture("saved");
    if (!Reaches("Récolter")) co_await Tap("Contenu/Fermer");
    co_await Tap("Récolter");
    co_await Gone("Récolter");
}

/// Each of them reaches the player, in whatever order they come.
static Task<> Together() {
    Link("GROIN");
    Order("voler");
    Order("grade", "1");
    Link("TIRELIRE");
    for (int left = 4; left; --left) {
        while (!Reaches("Récolter") && !Reaches("PopupAttaqueRecue/Ok") && !Reaches("PopupPassageDeGrade/Ok")) co_await Seconds(0.1);
        for (const char* button : {"Récolter", "PopupAttaqueRecue/Ok", "PopupPassageDeGrade/Ok"})
            if (Reaches(button)) {
                co_await Tap(button);
                co_await Gone(button);
                break;
            }
    }
    co_await Reach("Au parcours");
    co_await Compare();
    co_await TakePicture("no-shield");

    // A link in the middle of a grade's show, at its end, and while the panel slides in
    int grade = 1;
    for (const double moment : {1.2, 2.7, 3.3}) {
        Order("recompenses");
        Order("grade", std::to_string(++grade));
        co_await Seconds(moment);
        Link("GROIN");
        co_await Tap("Récolter");
        co_await Tap("PopupPassageDeGrade/Ok");
        co_await Gone("PopupPassageDeGrade/Ok");
    }
    co_await Reach("Au parcours");
}

/// The header shows each while the ball still rolls; then all agree.
static Task<> OverLaunches() {
    Order("recompenses");
    for (const char* code : {"GROIN", "TIRELIRE", "PERLES", "BOUCLIER"}) {
        Order("issue", "tirelire");
        co_await Tap("Droite");
        co_await Seconds(1.5);
        Link(code);
        co_await Tap("Récolter");
        co_await Gone("Récolter");
        co_await TakePicture(code);
        co_await Reach("Lanceurs/Droite", 120);
        co_await Compare();
    }
}

/// The game starts anew, and the server is asked on a slow line: what was not read yet is read afterwards, once.
static Task<> Restarted() {
    Order("recompenses");
    Order("voler");
    co_await Reach("PopupAttaqueRecue/Ok");
    Link("GROIN");
    co_await Reach("Récolter");
    Order("erreur", "4001");
    Link("TIRELIRE");
    co_await Tap("Redémarrer");
    for (const char* button : {"Récolter", "PopupAttaqueRecue/Ok"}) {
        co_await Tap(button);
        co_await Gone(button);
    }
    co_await EnterGame();
    co_await Compare();

    Order("delai:service_pusher", "6");
    Order("voler");
    co_await Tap("PopupAttaqueRecue/Ok");
    co_await Gone("PopupAttaqueRecue/Ok");
    Order("voler");
    co_await Tap("PopupAttaqueRecue/Ok");
    co_await Gone("PopupAttaqueRecue/Ok");
    co_await Seconds(10);
    if (Sees("PopupAttaqueRecue/Ok")) Fail("an attack is told twice");
    co_await Compare();
}

static const Road roads[] = {
    {"arrivals", "reward links over albums, settings, shop, cave and map", "niveau 8 billes 19 jetons 20 gold 9000 tresor 8 cles 1 albums 0", {OverScreens}},
    {"arrivals_windows", "reward links over free tokens, the store's window and the shop's question", "niveau 0 billes 6 jetons 2 compte 1 amis 8", {OverWindows}},
    {"arrivals_games", "reward links over each mini-game and its wolf; an attack waits until it is over", "niveau 3 billes 19 jetons 90 gold 1000", {OverQuestions, OverGames}},
    {"arrivals_together", "rewards, attacks and new grades at once, while balls roll, and over a restart", "niveau 3 billes 15 jetons 10 gold 1000 boucliers 1",
     {Together, OverLaunches, Restarted}, {"4001", "minijeu en cours", "ShowErreurServer"}},
};
