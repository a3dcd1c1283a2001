// A player who taps, drags and types wherever a finger reaches, while the server has bad days. The same seed plays the same.

#include <fmt/format.h>

#include <fstream>
#include <map>
#include <mutex>
#include <optional>
#include <random>

#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/PopUps/PopupManager.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/input/TextField.h"
#include "engine/net/Network.h"
#include "engine/scene/Scene.h"
#include "tests/visite/Play.h"

namespace {

std::mt19937 lot;  // of his own: what the game draws does not change what he does
int Draw(int count) { return int(lot() % unsigned(count)); }
double DrawSeconds(double from, double to) { return from + (to - from) * Draw(1000) / 1000; }
Vec2 DrawPlace() { return {float(Draw(int(Screen::Width()))), float(Draw(int(Screen::Height())))}; }

/// What the server does with him now and then, and for how many seconds at most; 0: once.
struct Trouble {
    const char* order;
    const char* value;
    int seconds = 0;
    const char* after = "";
};
constexpr Trouble TROUBLES[] = {
    {"delai", "2"}, {"delai", "12"}, {"delai", "45"}, {"statut", "404"}, {"statut", "500"}, {"statut", "503"},
    {"coupe", "0"}, {"coupe", "120"}, {"corps", "<html>Service unavailable</html>"}, {"corps", "{}"},
    {"erreur", "101"}, {"erreur", "103"}, {"erreur", "108"}, {"erreur", "3006"}, {"erreur", "4001"},
    {"voler", "1"}, {"grade", "3"}, {"messages", "1"}, {"popup_rating", "1"}, {"temps_reel", "{\"message\":"},
    {"etat_jeu", "1", 60, "2"}, {"etat_jeu", "0", 120, "2"}, {"suspendre", "1", 60, "0"},
};

/// Where the next balls end: each leads to another corner of the game.
constexpr const char* ENDS[] = {"des", "pince", "roue", "trefle", "cash", "jackpot", "attaque", "bouclier", "sortie", "tirelire", "garder", "billes10"};

class BadDays {
public:
    void Go() {
        const double now = Time::UnscaledNow();
        if (now < next_) return;
        if (const Trouble* over = std::exchange(lasting_, nullptr)) Order(over->order, over->after);
        if (std::exchange(lineLost_, false)) Network::PretendUnreachable(false);
        next_ = now + DrawSeconds(20, 400);  // most of them make the game start again: he shall get somewhere before
        if (Draw(8) == 0) {
            Say("  the line is lost");
            lineLost_ = true;
            next_ = now + DrawSeconds(5, 30);
            Network::PretendUnreachable();
            return Order("coupe", "0");
        }
        const Trouble& trouble = TROUBLES[Draw(std::size(TROUBLES))];
        Say(fmt::format("  the server: {} {}", trouble.order, trouble.value));
        Order(trouble.order, trouble.value);
        if (trouble.seconds) lasting_ = &trouble, next_ = now + DrawSeconds(5, trouble.seconds);
    }
    /// Also when the game starts again: nothing would end them.
    ~BadDays() {
        if (lasting_) Order(lasting_->order, lasting_->after);
        for (const char* waits : {"delai", "statut", "coupe", "corps", "erreur"}) Order(waits, "");
        Network::PretendUnreachable(false);
    }

private:
    double next_ = 30;
    const Trouble* lasting_ = nullptr;
    bool lineLost_ = false;
};

/// Of some drawn by lot the kind of thing that he touched least: a screen may hold many alike and one that matters.
const Target& Choose(const std::vector<Target>& targets) {
    static std::map<std::string, int> touched;
    auto times = [](const Target& target) -> int& {  // machines differ only in their number
        std::string kind = target.name;
        std::erase_if(kind, [](char c) { return c >= '0' && c <= '9'; });
        return touched[kind];
    };
    const Target* chosen = nullptr;
    for (int looks = Draw(2) ? 6 : 100; looks > 0; --looks)
        if (const Target& target = targets[size_t(Draw(int(targets.size())))]; !chosen || times(target) < times(*chosen)) chosen = &target;
    ++times(*chosen);
    return *chosen;
}

Task<> DoSomething() {
    const std::vector<Target> targets = Touchable();
    const int what = Draw(100);
    if (TextField::Selected() && what < 40) {
        constexpr const char* TEXTS[] = {"Lea", "é", "12345", "<b>x</b>", "🐷🐷", "' OR 1=1 --", "                    ", "GOOD"};
        co_await Type(TEXTS[Draw(std::size(TEXTS))]);
        Input::Type(Draw(2) ? Key::Return : Key::Escape);
    } else if (what < 70 && !targets.empty()) {
        const Target& target = Choose(targets);
        co_await PictureOfScreen(target.name);
        Say("taps " + target.name);
        if (Draw(4) == 0) Order("issue", ENDS[Draw(std::size(ENDS))]);
        co_await TapAt(target.at);
    } else if (what < 80) {
        co_await TapAt(DrawPlace());
    } else if (what < 92) {
        const Vec2 from = DrawPlace();
        co_await Move(from, DrawPlace(), DrawSeconds(0.05, 1));
    } else if (what < 94) {
        const double away = Draw(4) ? DrawSeconds(1, 30) : DrawSeconds(60, 7200);
        Say(fmt::format("is away for {:.0f} s", away));
        co_await Leave(away);
    } else if (what == 94) {
        Say("does nothing for a while");
        co_await UnscaledSeconds(DrawSeconds(60, 400));
    }
    co_await UnscaledSeconds(DrawSeconds(0.1, 2.5));
}

/// What is in use on the home screen. It must not keep growing.
struct Use {
    size_t objects = 0;
    int methods = 0, megabytes = 0;

    static Use Now() {
        Use use;
        use.methods = Tasks::RunningCount();
        for (SceneObject* root : Scene::Roots()) use.objects += root->GetAll<Component>().size();
        long pages = 0;
        std::ifstream("/proc/self/statm") >> pages >> pages;
        use.megabytes = int(pages * 4096 / 1'000'000);
        return use;
    }
};

bool IsHome() {  // albums and mini-games stand over the same view
    return GameController::CurVue().As<Vue_CoinPusher>() && !PopupManager::HasPopup() && Reaches("Droite");
}

Task<> Play() {
    static std::once_flag seeded;  // also when the game starts again under him
    std::call_once(seeded, [] { lot.seed(unsigned(Playing().seed)); });
    BadDays server;
    constexpr double EVERY = 300;
    static std::optional<Use> first;
    double measured = Time::UnscaledNow() + EVERY;
    while (Playing().seconds < Playing().minutes * 60) {
        server.Go();
        co_await DoSomething();
        if (Time::UnscaledNow() < measured || !IsHome()) continue;
        measured = Time::UnscaledNow() + EVERY;
        const Use use = Use::Now();
        Say(fmt::format("  {} components, {} methods, {} MB", use.objects, use.methods, use.megabytes));
        if (!first) first = use;
        if (use.objects > 2 * first->objects + 500 || use.methods > 2 * first->methods + 100 || use.megabytes > 2 * first->megabytes + 200)
            Fail("what the home screen uses keeps growing");
    }
}

/// After all that the game opens again, and everything is right.
Task<> Back() { co_await EnterGame(); }

const Road road{"hasard", "taps at random while the server has bad days: --seed N --minutes M",
                "niveau 8 billes 60 jetons 90 gold 50000 cles 4 albums 1 tresor 2 amis 5 compte 1|"
                "niveau 2 billes 60 jetons 30 gold 50000 boucliers 2 cartes 1 amis 5|niveau 0 billes 12 jetons 2|"
                "niveau 8 billes 40 jetons 60 gold 9000 cles 3 albums 2 tresor 8 medailles 30 compte 1 amis 8|"
                "niveau 4 billes 30 jetons 25 gold 20000 medailles 30 sortie 25|niveau 8 billes 60 gold 5000 tresor 5|"
                "niveau 3 billes 30 jetons 50 gold 123450 cles 5 tresor 2 compte 1|niveau 6 billes 40 jetons 3 gold 700", {Play, Back},
                // What he provokes. Failures that nobody handled count all the same.
                {"ControllerExternalData", "ComportementErreurs", "ComportementLogin"}};

}  // namespace
