/*
 * Mini-games are interrupted by a kill, a reward link or random taps, and then have to go on in
 * step with the server. A road names its start state and a list of steps. A step that calls
 * Laisser orders the game which a following step takes up with "Jouer", so the order of the steps
 * matters. Collect brings the rewards, PlayUntil plays up to the wolf's question, and Draw feeds
 * the random road.
 */
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <random>

#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "tests/visite/Play.h"
#include "tests/visite/roads/Jeux.h"

// Mini-games in which something else happens. What the header shows and the game holds is compared with the server.

/// With an almost full purse, the mascot runs over tokens. Killed before its first spin, it runs again.
static Task<> RunForTokens() {
    // Comes before Win, which orders the game and its end but leaves the level alone. Levels count
    // from 0, so 1 is the second, the first one with a run to the wheel.
    Order("niveau_minijeu", "1");
    co_await Win("roue", "gagne");
    co_await Tap("Cours !");
    co_await Tap("Saute !");
    co_await Reach("Lancer la roue");
    co_await Compare();
    Kill();
}
static Task<> RunAgain() {
    co_await Tap("Jouer");
    co_await Tap("Cours !");
    co_await Tap("Saute !");
    co_await Reach("Lancer la roue");
    co_await Compare();
    co_await Tap("Lancer la roue");
    // Waited for, not tapped: the button is back once the spin is over.
    co_await Reach("Lancer la roue");
}
// 29 tokens leave room for one more below the limit of 30.
static const Road tokens{"wheel_tokens", "the wheel: tokens on the way to it with a full purse, and killed", "niveau 3 billes 19 jetons 29 gold 1000", {RunForTokens, RunAgain}};

// Rewards come while something moves, and over the wolf's question. Each game is one that was left in the middle.

static Task<> BeforeRewards() {
    co_await Rest();
    Laisser(MiniJeuxType::Wheel, 0);
}
static Task<> BeforeWolves() {
    co_await Rest();
    // The wolf has to be ordered before the game is taken up, by AskedAtCards in one road and
    // DieAsked in the other.
    Laisser(MiniJeuxType::Clubs, 0, "loup");
}

static Task<> Collect(std::string code) {
    // The link goes straight to the game's handler, so the caller picks the moment at which the
    // reward appears.
    DeepLinking::OnDeepLink("gz://recompense_externe/?code_recompense=" + code);
    co_await Tap("Récolter");
}

static Task<> WheelTurns() {
    co_await Tap("Jouer");
    co_await Tap("Lancer la roue");
    // Short enough that the wheel still turns when the reward comes.
    co_await Seconds(0.5);
    co_await Collect("TIRELIRE");
    co_await Reach("Lancer la roue");
    co_await Compare();
    // The dice for DiceRoll, which follows in the road's list.
    Laisser(MiniJeuxType::Dice, 0);
}
static Task<> DiceRoll() {
    co_await Tap("Jouer");
    co_await Tap("Lancer les dés");
    co_await Seconds(0.5);
    co_await Collect("GROIN");
    co_await Reach("Lancer");
    co_await Compare();
    Laisser(MiniJeuxType::Clubs, 0);
}
static Task<> CardsTurn() {
    co_await Tap("Jouer");
    co_await Tap("Distribuer");
    co_await Tap("Gauche");
    co_await Seconds(1);
    co_await Tap("CarteAltMiniJeu/Droite");
    // Counted from the second card, so that the reward falls into its turning.
    co_await Seconds(0.5);
    co_await Collect("BOUCLIER");
    co_await Reach("Distribuer");
}

static Task<> PlayUntil(std::string question) {
    co_await Tap("Jouer");
    // Taps whatever button the game offers, in passes half a second apart, and leaves the question
    // itself unanswered. The question is looked for again before a tap, since an earlier tap of
    // the same pass may have brought it up. There is no time limit here: a game that never asks
    // keeps the loop running.
    for (; !Reaches(question); co_await Seconds(0.5))
        for (const char* button : {"Distribuer", "Gauche", "Cours !", "Saute !", "Lancer la roue", "Lancer les dés", "C’est parti !", "Continuer"})
            if (Reaches(button) && !Reaches(question)) co_await Tap(button);
}

/// His question stands again, and the answer leads on.
static Task<> Asked(std::string answer, std::string after, std::string code) {
    // The answer's button doubles as the sign that the question is there: first to stop playing,
    // then to see that it stands again behind the reward.
    co_await PlayUntil(answer);
    co_await Collect(code);
    co_await Reach(answer);
    co_await Compare();
    co_await TakePicture("asks_again");
    co_await Tap(answer);
    co_await Reach(after);
}
static Task<> AskedAtCards() {
    co_await Asked("Abandonner", "Distribuer", "TIRELIRE");
    Laisser(MiniJeuxType::Wheel, 0, "loup");
}
static Task<> AskedAtWheel() {
    co_await Asked("Abandonner", "Lancer la roue", "GROIN");
    Laisser(MiniJeuxType::Dice, 0, "loup");
}
static Task<> AskedAtDice() {
    co_await Asked("Reculer", "Lancer les dés", "PERLES");
    Laisser(MiniJeuxType::Miner, 0, "");
}
// Here the answer ends the game, so the launchers are awaited instead of a button for the next
// draw.
static Task<> AskedAtClaw() { co_await Asked("Arrêter là", "Lanceurs/Droite", "BOUCLIER"); }

/// Killed while the wolf asks: he asks again, and what the player pays brings back what was taken.
static Task<> DieAsked() {
    // "jetons" is the button that pays the wolf. One step does for cards, wheel and dice, as
    // PlayUntil knows the buttons of all three.
    co_await PlayUntil("jetons");
    Kill();
}
static Task<> AnswerAgain(std::string after) {
    co_await Tap("Jouer");
    // The question has to come straight after "Jouer": nothing is played here to bring it up
    // again.
    co_await Tap("jetons", 120);
    co_await Reach(after);
    co_await Compare();
}
static Task<> AnswerAtCards() {
    co_await AnswerAgain("Distribuer");
    // Level 1, unlike in AskedAtCards: the mascot runs to this wheel first, and PlayUntil taps its
    // way through.
    Laisser(MiniJeuxType::Wheel, 1, "loup");
}
static Task<> AnswerAtWheel() {
    co_await AnswerAgain("Lancer la roue");
    Laisser(MiniJeuxType::Dice, 0, "loup");
}
static Task<> AnswerAtDice() { co_await AnswerAgain("Lancer les dés"); }
static const Road wolves{"wolves_killed", "the game is killed while the wolf asks, in each game that has one", "niveau 3 billes 19 jetons 25 gold 1000",
                         {BeforeWolves, DieAsked, AnswerAtCards, DieAsked, AnswerAtWheel, DieAsked, AnswerAtDice}};

static const Road rewards[] = {
    {"games_rewarded", "rewards come while wheel, dice and cards move", "niveau 3 billes 19 jetons 25 gold 1000",
     {BeforeRewards, WheelTurns, DiceRoll, CardsTurn}},
    {"wolves_rewarded", "rewards come over the wolf's question, in each game that has one", "niveau 3 billes 19 jetons 25 gold 1000",
     {BeforeWolves, AskedAtCards, AskedAtWheel, AskedAtDice, AskedAtClaw}},
};

// Killed at any moment, again and again. The seed says when, and which games.

static int Draw(int count) {
    // Seeded once, at the first call, and shared by all steps, so an added or removed draw shifts
    // those after it. The result lies between 0 and count - 1; count must be above 0, as it
    // divides.
    static std::mt19937 lot(unsigned(Playing().seed));
    return int(lot() % unsigned(count));
}

static Task<> BeginOne() {
    using enum MiniJeuxType;
    constexpr MiniJeuxType GAMES[] = {Clubs, Wheel, Dice, Miner, Cash};
    constexpr const char* ENDS[] = {"gagne", "loup", "perdu", ""};
    // A game still in progress is kept, to be taken up after the kill. No draw is used up then.
    if (ParamsMiniJeux::MinijeuEnCours()) co_return;
    const MiniJeuxType game = GAMES[Draw(5)];
    // 0 to 9, for the ten levels.
    const int level = Draw(10);
    Say(fmt::format("  game {}, level {}", int(game), level));
    Laisser(game, level, ENDS[Draw(4)]);
}

/// The money box tells the server nothing before its end, nor do others their last draw.
static Task<> CompareWhatWasTold() {
    using P = ParamsMiniJeux;
    co_await Rest();
    if (Reaches("Récolter")) co_await Tap("Récolter");
    // A game in progress with one draw left and not yet won is compared; with none left it is not.
    if (P::MinijeuActu != MiniJeuxType::Cash && !(P::MinijeuEnCours() && (P::Gagne() || P::NbCoupsRestants < 1))) co_await Compare();
}

static Task<> PlayAndDie() {
    constexpr const char* CODES[] = {"GROIN", "PERLES", "BOUCLIER", "TIRELIRE"};
    co_await Rest();
    co_await Compare();
    // Between 0 and 39.5 seconds. At 0 the loop is skipped and the kill comes almost at once.
    const double end = Time::UnscaledNow() + 0.5 * Draw(80);
    while (Time::UnscaledNow() < end) {
        if (Draw(15) == 0) DeepLinking::OnDeepLink(fmt::format("gz://recompense_externe/?code_recompense={}", CODES[Draw(4)]));
        if (Draw(10) == 0) Order("erreur", "101");
        if (Draw(8) == 0) Order("delai", std::to_string(1 + Draw(8)));
        std::vector<Target> targets = Touchable();
        std::erase_if(targets, [](const Target& t) {  // these lead away from the game
            return std::ranges::any_of(std::array{"Menu/", "/Info", "/BoutonInfo", "Compte/"}, [&](const char* away) { return t.name.find(away) != t.name.npos; });
        });
        // Draw would divide by zero on an empty list, as when nothing can be touched for a moment.
        if (!targets.empty()) {
            const Target target = targets[size_t(Draw(int(targets.size())))];
            Say("taps " + target.name);
            co_await TapAt(target.at);
        }
        co_await Seconds(0.1 * Draw(15));
    }
    Order("erreur", "");
    if (Draw(2)) co_await CompareWhatWasTold();
    co_await TakePicture("killed");
    // Before the kill, so that the next start finds a game to take up.
    co_await BeginOne();
    Kill();
}
static Task<> Survive() { co_await Compare(); }
// The states on both sides of the bar differ in tokens alone: 29, almost full, and 4. Survive
// comes last to compare what the final kill left.
static const Road dead{"games_killed", "mini-games are killed at any moment, and taken up again", "niveau 8 billes 19 jetons 29 gold 1000|niveau 8 billes 19 jetons 4 gold 1000",
                       {BeginOne, PlayAndDie, PlayAndDie, PlayAndDie, PlayAndDie, PlayAndDie, PlayAndDie, Survive}};
