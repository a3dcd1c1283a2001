#include "engine/core/Wait.h"
#include "tests/visite/roads/Jeux.h"

// Mini-games: won by a launch, and played to their end.

Task<> Win(std::string game, std::string end) {
    Order("issue", game);
    Order("fin_minijeu", end);
    for (; !Reaches("Jouer"); co_await Seconds(1))  // a machine may hold the ball
        if (Reaches("Lanceurs/Droite")) co_await Tap("Droite");
    co_await Tap("Jouer");
}

Task<> Celebrate() {
    co_await Tap("Voir le classement", 120);
    co_await Tap("Continuer");
    co_await Reach("Lanceurs/Droite", 120);
}

static Task<> WinAndSeeRank() {
    co_await Tap("Lancer la roue");
    co_await Tap("Lancer la roue");
    co_await Tap("Saute !");
    co_await Tap("Voir le classement", 120);
    co_await Tap("Mon rang");
    co_await Tap("Fermer");
}

/// The ranking is for players with an account; from there the game's end leads back to the balls.
static Task<> Rank() {
    co_await Win("roue", "gagne");
    co_await WinAndSeeRank();
    Order("compte");
    co_await Tap("Continuer");
    co_await Reach("Lanceurs/Droite", 120);
    Order("minijeu", "1");
    Order("niveau_minijeu", "0");
    Order("fin_minijeu", "gagne");
}
static Task<> RankSeen() {
    co_await Tap("Jouer");
    co_await WinAndSeeRank();
    co_await Reach("Lanceurs/Droite", 120);
}
static const Road rank{"games_rank", "a mini-game's end leads to the player's rank", "niveau 3 billes 19 jetons 40", {Rank, RankSeen}};

static Task<> Deal() {
    co_await Tap("Distribuer");
    co_await Tap("Gauche");
    co_await Seconds(1);
    co_await Tap("CarteAltMiniJeu/Droite");
}

/// The wolf takes stars, which the player buys back; then he wins.
static Task<> Cards() {
    co_await Win("trefle", "loup");
    co_await Seconds(1.2);
    co_await TakePicture("annonce");
    co_await Reach("Distribuer");
    constexpr Vec2 TABLE{0.5f, 0.3f};
    co_await Swipe(TABLE, TABLE);  // the hand shows him the button
    co_await Seconds(1);
    co_await TakePicture("main");
    co_await Deal();
    co_await Deal();
    co_await Tap("jetons");
    co_await Deal();
    co_await Celebrate();
}
static const Road cards{"cards", "the game of cards: a wolf, and won", "niveau 3 billes 19 jetons 40 gold 1000", {Cards}};

/// No draw is left: he buys more. The game is closed then, and again in the middle of a deal.
static Task<> CardsLost() {
    co_await Win("trefle", "perdu");
    co_await Deal();
    co_await Deal();
    co_await Tap("Continuer pour");
    co_await Reach("Distribuer");
}
static Task<> CardsAgain() {
    co_await Tap("Jouer");
    co_await Tap("Distribuer");
    co_await Tap("Gauche");
    co_await Seconds(3);
}
static Task<> CardsHalfDealt() {
    co_await Tap("Jouer");
    co_await Tap("CarteAltMiniJeu/Droite");
    co_await Seconds(3);
    co_await TakePicture("retournee");
}
static const Road cardsLost{"cards_lost", "the game of cards: out of draws, and taken up again", "niveau 3 billes 19 jetons 40 gold 1000", {CardsLost, CardsAgain, CardsHalfDealt}};

/// With too few tokens the shop opens. Closed again, the question still stands.
static Task<> LookAtPrices(std::string question) {
    co_await Tap("jetons");
    co_await Reach("Fermer/Bouton");
    co_await TakePicture("boutique");
    co_await Tap("Fermer/Bouton");
    co_await Reach(question);
    co_await TakePicture("encore");
    co_await Tap(question);
}
static Task<> CardsPoor() {
    co_await Win("trefle", "loup");
    co_await Deal();
    co_await Deal();
    co_await LookAtPrices("Abandonner");
    co_await Deal();
    co_await Deal();
    co_await Celebrate();
    co_await Settle();
    Order("minijeu", "0");
    Order("fin_minijeu", "perdu");
}
static Task<> CardsPoorer() {
    co_await Tap("Jouer");
    co_await Deal();
    co_await Deal();
    co_await LookAtPrices("Quitter");
    co_await Reach("Lanceurs/Droite", 120);
}
static const Road cardsPoor{"cards_poor", "the game of cards without tokens for the wolf and for more draws", "niveau 3 billes 19 jetons 1 gold 1000", {CardsPoor, CardsPoorer}};

/// The wolf's stars are bought back; then over the bridge with a first jump.
static Task<> Wheel() {
    co_await Win("roue", "loup");
    co_await Tap("Lancer la roue");
    co_await Seconds(3);
    co_await TakePicture("tourne");
    co_await Tap("Lancer la roue");
    co_await Tap("jetons");
    co_await Tap("Lancer la roue");
    co_await Tap("Saute !");
    co_await Celebrate();
}
static const Road wheel{"wheel", "the wheel: a wolf, and won", "niveau 3 billes 19 jetons 40 gold 1000", {Wheel}};

/// Closed on the bridge, a won game still has its end.
static Task<> WheelWon() {
    co_await Win("roue", "gagne");
    co_await Tap("Lancer la roue");
    co_await Tap("Lancer la roue");
    co_await Reach("Saute !");
}
static Task<> WheelTakenUp() {
    co_await Tap("Jouer");
    co_await Celebrate();
}
static const Road wheelClosed{"wheel_closed", "the wheel, won and closed before its end", "niveau 3 billes 19 jetons 40 gold 1000", {WheelWon, WheelTakenUp}};

/// From the second level on the mascot runs to the wheel, and jumps for tokens. Out of spins, the player buys more of them;
/// when these are played too, he gives up.
static Task<> WheelLost() {
    Order("niveau_minijeu", "1");
    co_await Win("roue", "perdu");
    co_await Tap("Cours !");
    co_await Tap("Saute !");
    co_await Tap("Lancer la roue");
    co_await Tap("Lancer la roue");
    co_await Tap("jetons");
    while (!Reaches("Lanceurs/Droite")) {
        if (Sees("Voir le classement")) co_await Celebrate();
        for (const char* button : {"Lancer la roue", "Abandonner", "Quitter"})
            if (Reaches(button)) co_await Tap(button);
        co_await Seconds(0.5);
    }
}
static const Road wheelLost{"wheel_lost", "the wheel: the way to it, and out of spins", "niveau 3 billes 19 jetons 40 gold 1000", {WheelLost}};

// Each world of a game, as one that was left in the middle: a login takes up the next level.

static int monde;

void Laisser(MiniJeuxType jeu, int niveau, const std::string& fin) {
    monde = niveau;
    Order("minijeu", std::to_string(int(jeu)));
    Order("niveau_minijeu", std::to_string(niveau));
    Order("fin_minijeu", fin);
}

template <MiniJeuxType JEU, int NIVEAU>
static Task<> Depuis() {
    co_await Rest();
    Laisser(JEU, NIVEAU);
}

/// What it looks like some seconds after the game was begun.
template <MiniJeuxType JEU>
static Task<> Voir() {
    co_await Tap("Jouer");
    co_await Tap(JEU == MiniJeuxType::Clubs ? "Distribuer" : JEU == MiniJeuxType::Dice ? "Lancer les dés" : "C’est parti !", 120);
    co_await Seconds(3);
    co_await TakePicture("monde" + std::to_string(monde + 1));
    Laisser(JEU, monde + 1);
}
template <MiniJeuxType JEU, int NIVEAU>
static Road CinqMondes(const std::string& name, const std::string& about) {
    return {name, about, "niveau 3 billes 19 jetons 40 gold 1000", {Depuis<JEU, NIVEAU>, Voir<JEU>, Voir<JEU>, Voir<JEU>, Voir<JEU>, Voir<JEU>}};
}
static const Road mondes[] = {
    CinqMondes<MiniJeuxType::Clubs, 0>("cards_worlds", "five worlds of the game of cards"),
    CinqMondes<MiniJeuxType::Clubs, 5>("cards_far_worlds", "the others"),
    CinqMondes<MiniJeuxType::Dice, 0>("dice_worlds", "five worlds of the dice board"),
    CinqMondes<MiniJeuxType::Dice, 5>("dice_far_worlds", "the others"),
    CinqMondes<MiniJeuxType::Miner, 0>("claw_worlds", "the claw game's levels 1 to 5"),
    CinqMondes<MiniJeuxType::Miner, 5>("claw_far_worlds", "levels 6 to 10"),
};

/// The wheel is played, since its worlds hang together. In every second one a cart takes the mascot to it; in others it
/// leaps over a pond, or balloons carry it away.
static Task<> WheelNext() {
    co_await Tap("Jouer");
    co_await Tap("Cours !");
    co_await Seconds(1.6);
    co_await TakePicture("chemin" + std::to_string(monde + 1));
    co_await Tap("Lancer la roue");
    co_await Seconds(1);
    co_await TakePicture("monde" + std::to_string(monde + 1));
    co_await Tap("Lancer la roue");
    co_await Tap("Voir le classement", 120);
    co_await Tap("Continuer");
    co_await Rest();  // his gold may open a level
    Laisser(MiniJeuxType::Wheel, monde + 1);
}
static const Road roues[] = {
    {"wheel_worlds", "the wheel's levels 3 to 6, won", "niveau 3 billes 19 jetons 40 gold 1000",
     {Depuis<MiniJeuxType::Wheel, 2>, WheelNext, WheelNext, WheelNext, WheelNext}},
    {"wheel_far_worlds", "the wheel's levels 7 to 10, won", "niveau 3 billes 19 jetons 40 gold 1000",
     {Depuis<MiniJeuxType::Wheel, 6>, WheelNext, WheelNext, WheelNext, WheelNext}},
};
