// Two things at once in the albums, on the treasure map and in a mini-game.

#include "Scripts/Boutique/BoutiquePermanente.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "engine/core/Wait.h"
#include "server/ServeurLocal.h"
#include "tests/visite/Play.h"
#include "tests/visite/roads/Jeux.h"

static constexpr char TRADE[] = "Collections/Echanger", KEYS[] = "Bois/Bouton";

static Vec2 PlaceOf(const std::string& name) {
    for (const Target& target : Touchable())
        if (target.name == name) return target.at;
    Fail(name + " cannot be touched");
}

/// The keys of one type are opened, and in the same moment a trade: only the first one comes.
static Task<> TwoButtons() {
    co_await OpenHunt();
    co_await Tap("Panneau/Forge");
    co_await Reach(TRADE);
    co_await Rest();
    const Vec2 keys = PlaceOf(KEYS), trade = PlaceOf(TRADE);
    co_await TapAt(keys);
    co_await TapAt(trade);
    co_await Reach("Modele1/Forger");
    co_await Rest();
    if (Sees("Quelle carte donner ?")) Fail("both have opened");
    co_await Tap("Fermer/Bouton");
    co_await Reach(TRADE);
}

/// His last double is offered and refused: he takes it back.
static Task<> LastDouble() {
    co_await Tap("Menu/Bouton");
    co_await Tap("Panneau/Forge");
    co_await Tap(TRADE);
    co_await Tap("Carte1/Zone");
    co_await Tap("Choisir");
    co_await Tap("Commun/Bouton");
    co_await Reach(TRADE);
    Order("troc", "non");
    Order("cartes", "0");
    co_await Tap("Fermer/Bouton");
    co_await Gone("Collections/Titre");
    co_await Tap("Panneau/Forge");
    co_await Tap(TRADE);
    co_await Tap("Refuse/Reprendre");
    co_await Gone("Refuse/Reprendre");
    Order("albums", "0");
}

/// The game starts anew while the albums are asked for.
static Task<> StartsAnew() {
    co_await Tap("Menu/Bouton");
    co_await Reach("Panneau/Forge");
    Order("delai", "3");
    co_await Tap("Panneau/Forge");
    co_await Seconds(0.5);
    GameController::ResetGame();
    co_await EnterGame();
    co_await Tap("Menu/Bouton");
    co_await Tap("Panneau/Forge");
    co_await Reach(TRADE);
}

static const Road albums{"albums_meet", "two buttons at once, the last double refused, and a restart while the albums open",
                         "niveau 1 billes 19 jetons 50 tresor 2 albums 0 compte 1 sans_taupe 1 amis 4", {TwoButtons, LastDouble, StartsAnew}};

/// Pearls come while the mascot runs across the map, and a grade while he stands before a wall: neither takes the player away.
static Task<> Gains() {
    co_await OpenHunt();
    co_await Tap("Carte/EnCours/Bouton");
    co_await Tap("Courir à l’étape 7");
    DeepLinking::OnDeepLink("gz://recompense_externe/?code_recompense=PERLES");
    co_await Tap("Récolter");
    co_await Tap("Voir le mur");
    co_await Reach("Mettre la clé");
    Order("grade", "1");
    co_await Seconds(3);
    if (Sees("Nouveau grade")) Fail("the grade covers the wall");
    co_await Tap("Fermer/Bouton");
    co_await Tap("Magnifique");
    co_await Gone("Magnifique");
    co_await Rest();
    Order("tresor", "2");
    Order("cles", "0");
    Order("albums", "0");
}

/// The server has not the key that was picked in the albums for a lock: they close, and the next one is looked for.
static Task<> RefusedKey() {
    co_await Tap("Menu/Bouton");
    co_await Tap("Carte/EnCours/Bouton");
    co_await Tap("Courir à l’étape 3");
    co_await Tap("Voir le mur");
    co_await Tap("Chercher une clé");
    co_await Tap(KEYS);
    co_await Tap("Forger");
    co_await Reach("Utiliser la clé");
    Order("cles", "0");
    co_await Tap("Utiliser la clé");
    co_await See("Il vous manque des clés");
    co_await Gone("Mes cartes");
    co_await Reach("Chercher une clé");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Voir le mur");
}

static const Road map{"map_meets", "pearls and a grade on the treasure map, and a key that a wall refuses", "niveau 8 billes 19 cles 5 gold 5000 tresor 6",
                      {Gains, RefusedKey}};

/// The wolf asks: he leaves for the shop, and touches an answer that slides away. The question comes back, and no game goes on.
static Task<> ShopAndAnswer() {
    Order("niveau_minijeu", "0");
    co_await Win("roue", "loup");
    co_await Tap("Lancer la roue");
    co_await Tap("Lancer la roue");
    co_await Reach("jetons");
    const Vec2 answer = PlaceOf("Boutons/Choix");
    co_await Tap("Plus/Bouton");
    while (!BoutiquePermanente::IsOpen()) co_await NextFrame();
    co_await TapAt(answer);
    co_await Reach("Carte/Acheter");
    if (Sees("Lancer la roue")) Fail("the game goes on below the shop");
    co_await Tap("Fermer/Bouton");
    co_await Tap("jetons");
    co_await Tap("Lancer la roue");
    co_await Tap("Saute !");
    co_await Celebrate();
    Laisser(MiniJeuxType::Wheel, 7);
}

/// A reward hides the game while the mascot rides to the wheel: he waits, and misses none of the three tokens on his way.
static Task<> RewardOnTheWay() {
    co_await Tap("Jouer");
    const int tokens = ModelJoueur::jetonsTotal();
    co_await Tap("Cours !");
    co_await Seconds(1.2);
    DeepLinking::OnDeepLink("gz://recompense_externe/?code_recompense=GROIN");
    co_await Tap("Récolter");
    co_await Reach("Lancer la roue");
    if (ModelJoueur::jetonsTotal() != tokens + 10 + 3) Fail("he has missed tokens");
    Laisser(MiniJeuxType::Wheel, 0);
}

/// A reward comes with the coins that end a game: a swipe over it does not turn the page below.
static Task<> RewardAtTheEnd() {
    for (const char* button : {"Jouer", "Lancer la roue", "Lancer la roue", "Saute !", "Voir le classement", "Continuer"}) co_await Tap(button);
    DeepLinking::OnDeepLink("gz://recompense_externe/?code_recompense=PERLES");
    co_await Reach("Récolter");
    co_await Seconds(2);
    const int page = Vue_CoinPusher::InstanceVueCoinPusher->PageActuelle();
    co_await Swipe({0.5f, 0.4f}, {0.5f, 0.7f});
    co_await Seconds(1);
    if (Vue_CoinPusher::InstanceVueCoinPusher->PageActuelle() != page) Fail("a swipe has turned the page below the reward");
    co_await Tap("Récolter");
}

static const Road games{"games_meet", "the wolf's question is answered while the shop opens; rewards come on the way to the wheel, and as the game ends",
                        "niveau 3 billes 19 jetons 14 gold 1000", {ShopAndAnswer, RewardOnTheWay, RewardAtTheEnd}};

/// A hasty finger taps twice, the second time where NEXT appears: that may not answer, or he has spent something unasked.
static Task<> TapHastily(std::string what, Vec2 next) {
    co_await Reach(what);
    co_await Rest();
    const std::string before = Server().Avoirs().Write();
    co_await TapAt(PlaceOf(what));
    co_await UnscaledSeconds(0.28);
    co_await TapAt(next);
    co_await Rest();
    if (Server().Avoirs().Write() != before) Fail("the second tap on " + what + " took something from him");
}

static Task<Vec2> PlaceAtRest(std::string name) {
    co_await Reach(name);
    co_await Rest();
    co_return PlaceOf(name);
}

static Task<> HastyAtAlbums() {
    co_await OpenHunt();
    co_await Tap("Panneau/Forge");
    co_await Tap(KEYS);
    const Vec2 forge = co_await PlaceAtRest("Modele1/Forger");
    co_await Tap("Fermer/Bouton");
    co_await TapHastily(KEYS, forge);

    // The better keys come to where he forged
    co_await Tap("Modele1/Forger");
    co_await See("clés d’argent");
    const std::string forged = Server().Avoirs().Write();
    co_await TapAt(forge);
    co_await Rest();
    if (Server().Avoirs().Write() != forged) Fail("a tap too many has burnt better keys");
    co_await Tap("Fermer/Bouton");

    co_await Tap(TRADE);
    co_await Tap("Carte1/Zone");
    const Vec2 friendly = co_await PlaceAtRest("AmiTroc/Choisir");
    co_await Tap("Panneau/Fermer");
    co_await Tap(TRADE);
    co_await TapHastily("Carte1/Zone", friendly);
}

static Task<> HastyAtGift() {
    co_await Tap("Menu/Bouton");
    co_await Tap("Caverne/EnCours/Bouton");
    for (const char* button : {"Un casque audio", "Je le veux", "Emballer", "Emporter", "En route", "Mettre la clé"}) co_await Tap(button);
    for (const char* button : {"CadeauEnCours/Info", "Info/Non", "Retour/Non"}) co_await Tap(button);
    const Vec2 giveUp = co_await PlaceAtRest("Sur/Oui");
    co_await Tap("Sur/Non");
    for (const char* button : {"CadeauEnCours/Info", "Info/Non"}) co_await Tap(button);
    co_await TapHastily("Retour/Non", giveUp);
}

static const Road hasty{"hasty", "a finger taps twice where keys are forged, cards offered and gifts given up",
                        "niveau 8 billes 19 jetons 50 cles 4 gold 50000 tresor 8 albums 0 compte 1 sans_taupe 1 amis 4", {HastyAtAlbums, HastyAtGift}};

static Vec2 paid;

/// Who keeps tapping while the wolf comes has paid nothing, though the paid answer comes under his finger.
static Task<> WolfAsks() {
    Order("minijeu", "0");
    Order("fin_minijeu", "loup");
    co_return;
}
static Task<> WolfSeen() {
    co_await Tap("Jouer");
    while (!Reaches("jetons")) {
        for (const char* button : {"Distribuer", "CarteAltMiniJeu/Gauche"})
            if (Reaches(button)) co_await Tap(button);
        co_await Seconds(0.2);
    }
    co_await Rest();
    paid = std::ranges::min(Touchable(), {}, [](const Target& target) { return target.at.y; }).at;  // the lower answer
}
static Task<> HastyAtWolf() {
    const std::string before = Server().Avoirs().Write();
    co_await Tap("Jouer");
    for (int seen = 0; seen < 10; seen += Sees("Abandonner")) {
        co_await TapAt(paid);
        co_await Seconds(0.15);
        if (Server().Avoirs().Write() != before) Fail("the wolf was paid by taps that were not for him");
    }
    co_await Tap("jetons");
    co_await Reach("Distribuer");
}
static const Road hastyWolf{"hasty_wolf", "a finger keeps tapping while the wolf comes", "niveau 3 billes 19 jetons 40 gold 1000", {WolfAsks, WolfSeen, HastyAtWolf}};
