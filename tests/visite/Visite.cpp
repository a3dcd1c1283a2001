// visite FOLDER ROAD [OPTION ...]: plays one road and says in one line how it ended. Without a road it lists them.
#include <fmt/format.h>

#include <filesystem>
#include <mutex>
#include <sstream>

#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelTuto.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/core/Failure.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/device/Browser.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Picture.h"
#include "engine/files/Files.h"
#include "engine/net/Http.h"
#include "engine/net/Link.h"
#include "engine/scene/Scene.h"
#include "server/Magasin.h"
#include "server/ServeurLocal.h"
#include "tests/RedisServer.h"
#include "tests/visite/Play.h"

// Plays one road against a server, a shop and a Redis started for it, and turns the outcome into
// one line and an exit code. main prepares folder, options and servers, then hands Start to
// Program::Run. At each start of the game, Start sets off the clocks, the watchers and PlayAct
// side by side, and PlayAct plays the function with index act, then restarts or quits. What has to
// outlive a restart lies in the variables of the namespace below. PlayAct and the watchers for
// life and screens report faults to End, which keeps the first; jolts and late log errors go into
// failure directly.
void StartGame();

namespace {

constexpr char HELP[] = R"(visite FOLDER [ROAD [OPTION ...]]: plays a road, with its pictures and its player's data in FOLDER/ROAD
  --language CODE  of the device (fr)
  --seed N         of what is drawn by lot (1)
  --minutes N      of play, for roads without an end (5)
  --slip N         pixels of a window 960 high that a finger may move while it taps (8)
  --jolts          fails when much of the screen changes in one frame; quicker in a small window
  --hunt           tells each fault, starts the game again and plays on
and the options of the game, such as --size 540x960. Without a road it lists them:
)";

Played played;
// Both point to locals of main, so they hold only while main is inside Program::Run and its
// surroundings.
ServeurLocal* server = nullptr;
Magasin* store = nullptr;
std::string failure;        // the first one
size_t act = 0;             // which of the road's functions plays
bool arrived = false;       // the last one has ended
int starts = 0;             // of the game, also by itself
double date = 1'781'517'600;  // the device's: always the same morning in June
double closedFor = 0;       // seconds until the next start
std::string said;           // the last line
std::string device = "home";

// Guards firstError, so that a line may be logged on one thread while another asks for it.
std::mutex errorsMutex;
std::string firstError;     // that the road does not expect

void TakeLogLine(Log::Level level, std::string_view text) {
    if (level != Log::Level::Error) return;
    std::lock_guard lock(errorsMutex);
    const auto& expected = played.road->expected;
    // A part may stand anywhere in the line, and the whole line is searched, not just the 200
    // characters that are kept.
    const bool known = std::any_of(expected.begin(), expected.end(), [&](const std::string& part) { return text.find(part) != text.npos; });
    if (!known && firstError.empty()) firstError = text.substr(0, 200);
}

/// The first one since it was asked last.
std::string TakeError() {
    std::lock_guard lock(errorsMutex);
    // Taking the error also empties the place, so the next unexpected one is kept again; until
    // then later ones are dropped.
    const std::string error = std::exchange(firstError, {});
    return error.empty() ? error : "an error in the log: " + error;
}

void End(const std::string& why) {
    static int faults = 0;
    if (failure.empty()) failure = why;
    // The number is that of the faults before this one: FAULT 1 has failed.png, FAULT 2 has
    // failed1.png. Without a hunt there is only failed.png.
    Files::Write(fmt::format("{}/failed{}.png", played.folder, faults ? std::to_string(faults) : ""), Gpu::ReadScreen().Png());
    if (!played.hunts) return Program::Quit();
    Say(fmt::format("FAULT {}: {}", ++faults, why));
    // act stays as it is, so the same function begins anew after the restart.
    KillNow();
}

/// One of several, who stand between bars: the seed tells which.
std::string DrawPlayer(const std::string& players) {
    std::vector<std::string> each;
    std::istringstream list(players);
    for (std::string player; std::getline(list, player, '|');) each.push_back(player);
    // With three players, seed 1 takes the second and seed 3 the first. The list must not be
    // empty, or this divides by zero; main asks only for roads that name a player.
    return each[size_t(played.seed) % each.size()];
}

/// Between two frames the server's clock follows the device's, however fast the game is drawn, and the server ends all that
/// it need not hold back until then: a seed plays the same on a slow machine.
bool ServerIsAtRest() {
    static int lost = 0, waits = 0;  // messages to who has just hung up
    constexpr int PATIENCE = 10'000;
    server->SuivreHorloge(date);
    const auto heldBack = server->Retenus();
    // Retenus may answer with nothing, which counts as not at rest and has to be tested before the
    // value is read.
    if (!heldBack || !Http::AllRunFrom(*heldBack) || Link::Connecting() > 0) return false;
    // With 12 sent, 11 received and none lost, one is missing: 9,999 calls answer false, and the
    // next one books it as lost. If it arrives after all, missing becomes -1 and lost goes back to
    // 0.
    const int missing = server->Envoyes() - Link::Received() - lost;
    if (missing > 0 && ++waits < PATIENCE) return false;
    lost += missing;
    waits = 0;
    return true;
}

/// Both clocks go on when the game starts again.
Task<> KeepClocks() {
    for (;;) {
        // Start sets the device's clock from this value, so time continues where the last start
        // left it.
        date = Time::DeviceUtc();
        played.seconds += Time::UnscaledDelta();
        co_await NextFrame();
    }
}

/// Ends the road when the game stands still: nothing that leads on to tap, and nothing moves, or not for minutes.
Task<> WatchForLife() {
    constexpr double STILL = 30, EMPTY = 120;
    std::vector<std::uint8_t> before;
    // Two clocks: moved is renewed by any changed pixel, tappable only by something to tap. An
    // animation that loops keeps the first fresh forever, yet the road ends after 120 seconds.
    double moved = Time::UnscaledNow(), tappable = moved;
    for (;;) {
        co_await UnscaledSeconds(1);
        const double now = Time::UnscaledNow();
        if (CanGoOn()) {
            moved = tappable = now;
            continue;
        }
        std::vector<std::uint8_t> picture = Gpu::ReadScreen().rgba;
        // exchange returns the old picture and has stored the new one by the time the two are
        // compared. At the first look the old one is empty, which counts as a movement.
        if (std::exchange(before, std::move(picture)) != before) moved = now;
        if (now - moved > STILL || now - tappable > EMPTY) co_return End("the game stands still: nothing that leads on takes a tap");
    }
}

/// Ends the road when something stays wrong for longer than any show takes.
Task<> WatchScreens() {
    constexpr double LONGEST = 10;
    std::string since = said;
    for (double right = Time::UnscaledNow();;) {
        co_await UnscaledSeconds(1);
        if (const std::string error = TakeError(); !error.empty()) co_return End(error);
        const std::string wrong = Leftovers() + Covered();
        // Only a look without any fault renews the time, so different faults that follow each
        // other without a pause add up to one long one.
        if (wrong.empty()) right = Time::UnscaledNow(), since = said;
        else if (Time::UnscaledNow() - right > LONGEST) co_return End(fmt::format("{}All was right until: {}", wrong, since));
    }
}

Task<> PlayAct() {
    const Road& road = *played.road;
    std::string why;
    try {
        // A road without a player wants the very first screen, so nothing is tapped away for it.
        if (!road.player.empty()) co_await EnterGame();
        co_await road.acts[act]();
        // Compare stands inside the try, so what it throws ends the road like a fault of the act
        // itself.
        if (act + 1 == road.acts.size()) co_await Compare();
    } catch (const std::exception& e) {
        why = e.what();
    }
    if (!why.empty()) co_return End(why);
    co_await TakePicture("end");
    // The next start calls PlayAct again, which then finds the raised act.
    if (++act < road.acts.size()) co_return Program::Restart();
    arrived = true;
    Program::Quit();
}

void UseDevice() { setenv("PUSHER_HOME", (played.folder + "/" + device).c_str(), 1); }

void Start() {
    // Repeated at each start, because PlayOn may have changed the device since; its new name
    // counts only from here on.
    UseDevice();
    Log::SetSink(TakeLogLine);
    // The exchange uses up the pause, so a time given to CloseFor counts for one start only.
    Time::SetDeviceUtc(date + std::exchange(closedFor, 0));
    // Seed 1 gives 1000, 1001 and so on, seed 2 begins at 2000: two seeds share no number until a
    // run has started 1000 times.
    Random::Seed(unsigned(played.seed * 1000 + starts++));  // another one each time: it makes the ids of a session
    ParamServeur::SetService(server->Adresse());
    Doublures::Choisir("Photo=Galerie Magasin=" + store->Adresse());
    Browser::SetOpener([](const std::string& address) {
        Say("page " + Texte::Replace(address, {server->Adresse()}, {""}));  // its port differs each time
        return false;
    });
    StartGame();
    Log::TellCalls(Log::Calls::None, Log::Calls::Program);  // naming them takes seconds, and roads provoke errors
    KeepClocks();
    WatchForLife();
    WatchScreens();
    // Unlike a fault given to End, a jolt lets the play go on; the first one still makes the run
    // fail when it is over.
    if (played.jolts) WatchJolts([](const std::string& jolt) {
        Say("  " + jolt);
        if (failure.empty()) failure = jolt;
    });
    PlayAct();
}

const Road* FindRoad(const std::string& name) {
    for (const Road* road : Road::All())
        if (road->name == name) return road;
    return nullptr;
}

}  // namespace

Road::Road(std::string name, std::string about, std::string player, std::vector<Task<> (*)()> acts, std::vector<std::string> expected)
    : name(std::move(name)), about(std::move(about)), player(std::move(player)), acts(std::move(acts)), expected(std::move(expected)) {
    // The list keeps the address, so a road has to be a static object that stays where it is; a
    // copy would not be listed.
    All().push_back(this);
}
std::vector<const Road*>& Road::All() {
    // Made at the first call, so roads in other files can enter themselves before main, in
    // whatever order their files are initialised.
    static std::vector<const Road*> all;
    return all;
}

const Played& Playing() { return played; }
ServeurLocal& Server() { return *server; }
void Say(const std::string& what) {
    // WatchScreens quotes this line as the last moment when all was right.
    said = what;
    std::printf("%7.1f s  %s\n", played.seconds, what.c_str());
}

void Order(const std::string& name, const std::string& value) { server->Ordonner(name, value); }
Task<> Leave(double seconds) {
    // Leaving takes the focus first and then pauses; coming back undoes it in reverse order.
    auto tell = [](bool leaves) {
        Scene::ForEachRunning([&](Component& component) {
            leaves ? component.FocusChanged(false) : component.PauseChanged(false);
            leaves ? component.PauseChanged(true) : component.FocusChanged(true);
        });
    };
    tell(true);
    Time::Rest(seconds);
    tell(false);
    co_await NextFrame();
}
void CloseFor(double seconds) { closedFor = seconds; }
void PlayOn(const std::string& other) { device = other; }
void Kill() { GameController::Instance->SetEnabled(false); }
void KillNow() {
    Kill();
    Program::Restart();
}
// Throwing leaves all the nested steps of an act at once; PlayAct catches it and hands the text to
// End.
void Fail(const std::string& why) { throw Failure(why); }

/// A new player answers the mascot, and launches a ball to each side.
static Task<> FollowTheMascot() {
    while (ModelTuto::GetTutoActu()) {
        // Asked first, because the page of countries is answered through Saisie/Champ too, and the
        // next branch would type the player's name there.
        if (Reaches("Pays/lieu")) {
            co_await Tap("Saisie/Champ");
            co_await Type("Fran");
            co_await Tap("France");
        } else if (Reaches("Saisie/Champ")) {
            co_await Tap("Saisie/Champ");
            co_await Type("Lea");
            co_await Tap("Boutons/Choix");
        } else {
            for (const char* button : {"Boutons/Choix", "Commun/Bouton", "Gauche", "Droite"})
                if (Reaches(button)) co_await Tap(button);
        }
        co_await UnscaledSeconds(1);
    }
    co_await Settle();  // the last ball may have met a machine that the mascot explains
    co_await Reach("Gauche");
}

Task<> ReachHome() {
    // Five times PATIENCE makes 300 seconds for the whole way, however many windows lie on it.
    for (const double until = Time::UnscaledNow() + 5 * PATIENCE; !GameController::CurVue().As<Vue_CoinPusher>();) {
        // Reaches is asked before each Tap, since Tap waits for its button and would end the road
        // over one that is not there.
        for (const char* button : {"Dialog/Button", "PopupAttaqueRecue/Ok", "PopupPassageDeGrade/Ok", "PopupRecompenseRecue/Ok", "PopupForceAccesCRM/Bouton", "Accepter",
                                   "Invite", "Jouer"})
            if (Reaches(button)) co_await Tap(button);
        co_await UnscaledSeconds(0.1);
        if (Time::UnscaledNow() > until) Fail("nothing leads to the home screen from " + ScreenName());
    }
}

Task<> EnterGame() {
    co_await ReachHome();
    if (ModelTuto::GetTutoActu()) co_await FollowTheMascot();
    co_await Rest();
}

Task<> Settle() {
    // 240 rounds of half a second are about two minutes, besides the time that the taps take.
    for (int waits = 0; !Reaches("Droite"); ++waits) {
        for (const char* button : {"Récolter", "Compris !", "Ouvrir la salle", "Et alors ?", "On y va !", "On remonte !", "On descend !", "Au parcours"})
            if (Reaches(button)) {
                co_await TakePicture("offer");
                co_await Tap(button);
            }
        if (waits > 240) Fail("nothing leads back to the launch buttons");
        co_await Seconds(0.5);
    }
}

Task<> LaunchForAttack(std::string gain) {
    // The orders have to reach the server before the ball is launched. Without a gain the server
    // gets no order about the chest.
    Order("issue", "attaque");
    Order("passe", "REP5");
    if (!gain.empty()) Order("attaque", gain);
    co_await Tap("Droite");
}

Task<> OpenHunt() {
    co_await Tap("Menu/Bouton");
    co_await Tap("Contenu/Oui");
}

int main(int count, char** arguments) {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    const Road* road = words.size() > 1 ? FindRoad(words[1]) : nullptr;
    // A folder alone lists the roads and returns 0. No words at all, or an unknown road, print the
    // help as well and return 2.
    if (!road) {
        if (words.size() != 1) std::fputs(HELP, stderr);
        for (const Road* known : Road::All()) std::printf("%-12s %s\n", known->name.c_str(), known->about.c_str());
        return words.size() == 1 ? 0 : 2;
    }
    // Each line goes out as soon as it is complete, also when the output is a pipe or a file.
    setvbuf(stdout, nullptr, _IOLBF, 0);
    played.road = road;
    played.folder = std::filesystem::absolute(words[0]) / road->name;
    // Wipes what an earlier run of this road left, its players' data included, so a road's name
    // has to be a plain folder name.
    std::filesystem::remove_all(played.folder);
    std::filesystem::create_directories(played.folder);

    std::vector<std::string> options{"visite", "--seconds", "1000000"};
    // Options with a value skip it by the extra step. Unknown words go to the game one by one, in
    // order: --size and 540x960 arrive as two neighbours.
    for (size_t i = 2; i < words.size(); ++i) {
        const std::string value = i + 1 < words.size() ? words[i + 1] : "";
        if (words[i] == "--language") played.language = value, ++i;
        else if (words[i] == "--seed") played.seed = atoi(value.c_str()), ++i;
        else if (words[i] == "--minutes") played.minutes = atof(value.c_str()), ++i;
        else if (words[i] == "--slip") played.slip = atoi(value.c_str()), ++i;
        else if (words[i] == "--jolts") played.jolts = true;
        else if (words[i] == "--hunt") played.hunts = true;
        else options.push_back(words[i]);
    }
    // These point into the strings of options, which must not change or go away until Program::Run
    // returns.
    std::vector<char*> forGame;
    for (std::string& option : options) forGame.push_back(option.data());
    UseDevice();
    setenv("LC_ALL", (played.language + ".UTF-8").c_str(), 1);

    const auto start = std::chrono::steady_clock::now();
    // Declared before the server that connects to it, and so destroyed after it.
    const RedisServer redis;  // messages come over both channels
    ServeurLocal local({.fichier = Files::DataFolder() + "/serveur.json", .redis = "127.0.0.1:" + std::to_string(redis.port)});
    Magasin shop(Files::DataFolder() + "/magasin.json");
    local.AvecMagasin(shop.Adresse());
    store = &shop;
    server = &local;
    Frame::SetOutsideAtRest(ServerIsAtRest);
    // The same seed also picks the player in DrawPlayer and feeds Random in Start.
    local.Ordonner("graine", std::to_string(played.seed));
    if (!road->player.empty()) local.Ordonner("joueur", DrawPlayer(road->player));
    const int result = Program::Run(int(forGame.size()), forGame.data(), {&engineDeclarations, &gameDeclarations}, Start);
    Log::SetSink(nullptr);
    Frame::SetOutsideAtRest(nullptr);

    // Catches errors logged after the last look of WatchScreens, which comes only once a second.
    if (failure.empty()) failure = TakeError();
    // Even a result of 0 is a failure when the last function has not ended, as when something else
    // closed the game.
    if (failure.empty() && (result || !arrived)) failure = "the game ended too soon";
    const double took = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    std::printf("%s %s, %.0f s of play in %.0f s%s\n", failure.empty() ? "ok    " : "FAILED", road->name.c_str(), played.seconds,
                took, failure.empty() ? "" : (": " + failure).c_str());
    return failure.empty() ? 0 : 1;
}
