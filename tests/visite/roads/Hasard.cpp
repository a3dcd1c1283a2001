// A player who taps, drags and types wherever a finger reaches, while the server has bad days. The same seed plays the same.

#include <fmt/format.h>

#include <fstream>
#include <map>
#include <mutex>
#include <optional>
#include <random>
#include <set>

#include "Scripts/ComportementByDevice/ConnectWithApple.h"
#include "Scripts/ComportementByDevice/ConnectWithGoogle.h"
#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/HistoAttaque.h"
#include "Scripts/Models/Joueur/ModelClassementMondial.h"
#include "Scripts/Models/Joueur/ModelHistoAttaque.h"
#include "Scripts/Models/Joueur/ModelTuto.h"
#include "Scripts/PopUps/PopupManager.h"
#include "engine/core/Failure.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/draw/Screen.h"
#include "engine/files/Resources.h"
#include "engine/input/Input.h"
#include "engine/input/TextField.h"
#include "engine/net/Http.h"
#include "engine/net/Network.h"
#include "engine/scene/Scene.h"
#include "server/ServeurLocal.h"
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
    {"lenteur", "2", 300, "0"},
};

Json hadWhenKilled;  ///< by the server's word
int killedAt = 0;  ///< by the device's clock, whose seconds the server counts whole
bool askedWhenKilled = false;  ///< a request was under way: it may still have counted

/// Whether any number in it is smaller now.
bool IsLess(const Json& now, const Json& before) {
    if (before.IsObject()) return std::ranges::any_of(before.Members(), [&](const auto& member) { return IsLess(now[member.first], member.second); });
    if (!before.IsList()) return now.Int() < before.Int();
    for (size_t i = 0; i < before.Items().size(); ++i)
        if (IsLess(now.At(i), before.At(i))) return true;
    return false;
}

/// What others have taken from him since.
int StolenSince(int date, bool shields) {
    int stolen = 0;
    for (const auto& attack : ModelHistoAttaque::Attaques)
        if (attack->type == TypeAttaque::RECUE && attack->heure >= date) stolen += shields ? attack->gold_vol < 0 : std::max(0, attack->gold_vol);
    return stolen;
}

/// It took nothing, and nothing that he had sent before counted twice. Tokens and pearls still come on the way in: with time,
/// with a grade, and from the store.
void CompareWithWhenKilled() {
    const Json before = std::exchange(hadWhenKilled, {});
    Json has = Server().Avoirs();
    if (!before) return;
    has.Set("boucliers", has["boucliers"].Int() + StolenSince(killedAt, true)).Set("gold", has["gold"].Int() + StolenSince(killedAt, false));
    for (const auto& [name, had] : before.Members()) {
        const bool comes = askedWhenKilled || name == "jetons" || name == "billes";
        if (comes ? IsLess(has[name], had) : has[name].Write() != had.Write())
            Fail(fmt::format("{}: {} when the game was killed, now {}", name, had.Write(), has[name].Write()));
    }
}

/// What others do, or his phone, whatever he is busy with: also while the store asks him for money.
Task<> Surprises() {
    for (;;) {
        co_await UnscaledSeconds(DrawSeconds(5, 120));
        constexpr const char* REWARDS[] = {"GROIN", "PERLES", "BOUCLIER", "TIRELIRE"};
        constexpr Vec2 SIZES[] = {{540, 960}, {432, 960}, {540, 720}, {300, 960}, {360, 640}, {540, 400}};  // each fits into the window
        const int what = Draw(11);
        if (what < 4) {
            Say(fmt::format("  a link brings {}", REWARDS[what]));
            Order("recompenses");
            DeepLinking::OnDeepLink(fmt::format("gz://recompense_externe/?code_recompense={}", REWARDS[what]));
        } else if (what == 4) {
            Say("  a new grade");
            Order("grade", std::to_string(ModelClassementMondial::grade + 1));
        } else if (what < 7) {
            Say("  an attack");
            Order("voler");
        } else if (what == 7) {
            const Vec2 size = SIZES[Draw(std::size(SIZES))];
            Say(fmt::format("  the window is {} x {}", size.x, size.y));
            Screen::SetSize(int(size.x), int(size.y));
            if (size.x / size.y > 0.4f && size.x / size.y < 1) continue;
            co_await UnscaledSeconds(DrawSeconds(5, 20));  // the bands beside the game take the robot much time to draw
            Screen::SetSize(540, 960);
        } else if (what < 10) {
            Say("  signs in");
            if (what == 8) ConnectWithApple::Connect({}, "");
            else ConnectWithGoogle::SignIn({}, false, false);
        } else {
            for (const char* offers : {"promo", "speciale"}) Order(offers, std::to_string(30 + Draw(300)));  // they end while he plays
            Say("  the game is killed");
            if (!ModelTuto::GetTutoActu()) hadWhenKilled = Server().Avoirs();  // or the mascot first has him launch balls
            askedWhenKilled = Http::Running() > 0;
            killedAt = int(Time::DeviceUtc());
            co_return KillNow();
        }
    }
}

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

/// Corners that chance hardly finds, one button after the other. What the game's menu holds begins there.
struct Way {
    std::vector<const char*> buttons;
    const char* order = "";
    const char* value = "";
    bool ChangesWhatHeHas() const {
        constexpr std::string_view POSSESSIONS[] = {"jetons", "gold", "cles"};
        return std::ranges::count(POSSESSIONS, order) > 0;
    }
};
const std::vector<Way> WAYS = {
    {{"Plus/Bouton", "Gratuit", "Entree1/Aller", "Lire", "Contenu/Video"}, "jetons", "2"}, {{"Plus/Bouton", "Gratuit", "Entree2/Aller"}, "jetons", "2"},
    {{"Plus/Bouton", "Gratuit", "Entree3/Aller", "Aimer"}, "jetons", "2"}, {{"Plus/Bouton", "Gratuit", "Entree4/Aller", "Recolter"}, "bonus", "1"},
    {{"Plus/Bouton", "CarteLarge/Info"}}, {{"Plus/Bouton", "Carte/Acheter"}}, {{"Plus/Bouton", "Fermer/Bouton"}},
    {{"Panneau/Forge", "Récolter les clés", "Apres"}}, {{"Panneau/Forge", "Bois/Bouton", "Forger"}, "cles", "4"},
    {{"Panneau/Forge", "Acheter un coffre", "Seul/Acheter", "Voir les cartes"}, "gold", "20000"},
    {{"Panneau/Forge", "Collections/Echanger", "Carte1/Zone", "Choisir", "Commun/Bouton"}, "troc", "0"},
    {{"Panneau/Forge", "Collections/Echanger", "Commun/Bouton"}, "troc", "oui"},
    {{"Panneau/Forge", "Collections/Echanger", "Commun/Bouton"}, "troc", "non"}, {{"Panneau/Forge", "Collections/Echanger", "EnCours/Annuler"}},
    {{"Panneau/Forge", "Collections/Echanger", "Demande/Accepter", "Carte1/Zone"}, "troc", "4"},
    {{"Panneau/Reglages", "Contenu/Langue"}}, {{"Panneau/Reglages", "Mon profil", "Contenu/Photo", "Contenu/Choisir"}},
    {{"Panneau/Reglages", "Mon profil", "Contenu/Pays"}}, {{"Panneau/Reglages", "Contenu/Code", "Cadre/Code"}},
    {{"Panneau/Amis", "Recevoir"}}, {{"Panneau/Classement"}}, {{"Panneau/Classement", "joueur_mondial/Photo"}},
    {{"Carte/EnCours/Bouton", "Courir à l’étape 1", "Voir le mur", "Mettre la clé"}}, {{"Carte/EnCours/Bouton", "Chercher une clé"}},
    {{"Caverne/EnCours/Bouton", "Un ours plus", "Je le veux", "Emballer", "Emporter", "En route", "Mettre la clé"}},
    {{"Caverne/EnCours/Bouton", "En route", "CadeauEnCours/Info"}}, {{"Caverne/EnCours/Bouton", "Cadeaux livrés"}},
    {{"Lanceurs/Droite", "Amis", "cible/Photo", "Autre/Signaler"}, "issue", "attaque"}, {{"Lanceurs/Droite", "Amis", "cible/Photo", "Autre/Supprimer"}, "issue", "attaque"},
    {{"Lanceurs/Droite", "Revanche"}, "issue", "attaque"}, {{"Lanceurs/Droite", "Jouer"}, "issue", "roue"}, {{"Lanceurs/Droite", "Jouer"}, "issue", "des"},
    {{"Lanceurs/Droite", "Jouer"}, "issue", "pince"}, {{"Lanceurs/Droite", "Jouer"}, "issue", "trefle"}, {{"Lanceurs/Droite"}, "issue", "cash"},
    {{"Lanceurs/Droite"}, "deeplink", "gz://gzlink/?gzlink=message"}, {{"Lanceurs/Droite", "Récolter"}, "deeplink", "gz://recompense_externe/?code_recompense=PERLES"},
};

/// Waits for a button for so many seconds, and says whether he found it.
Task<bool> TapIfThere(std::string button, double patience) {
    for (const double until = Time::UnscaledNow() + patience; !Reaches(button); co_await UnscaledSeconds(0.5))
        if (Time::UnscaledNow() > until) co_return false;
    try {
        co_await Tap(button, 3);
        co_return true;
    } catch (const Failure&) {  // it has gone again
        co_return false;
    }
}

/// Each seed begins with another way and takes them all in turn.
Task<> SetOut() {
    static size_t taken = 0;
    static bool given = false;
    const Way& way = WAYS[(size_t(Playing().seed) * 5 + taken) % WAYS.size()];
    if (!given && *way.order) Order(way.order, way.value);
    if (!given && way.ChangesWhatHeHas()) {  // the game learns it when it starts
        given = true;
        Say("  the game is killed");
        KillNow();
        co_await UnscaledSeconds(1);
    }
    given = false;
    ++taken;
    Say(fmt::format("  sets out for {}", way.buttons.back()));
    Order("joueur", "niveau 8 billes 60 jetons 9 gold 30000 cles 3 albums 1 tresor 8 amis 6 compte 1");  // whom he gets when he signs out
    if (!Reaches(way.buttons.front()) && co_await TapIfThere("Menu/Bouton", 20))  // hidden while balls roll
        co_await TapIfThere("Contenu/Oui", 1.5);
    for (const char* button : way.buttons)
        if (!co_await TapIfThere(button, way.order == std::string_view("issue") ? 60 : 5)) co_return;  // balls take their time
}

/// What he may meet: each view, pop-up and window of the device by its template, and what else fills the screen.
class Screens {
public:
    static Screens& All() {
        static Screens screens;
        return screens;
    }
    void Look() {
        for (const std::string& name : SeenNow())
            if (unmet_.erase(name)) Say("  meets " + name);
    }
    void TellUnmet() const {
        for (const std::string& name : unmet_) Say("  never met " + name);
    }

private:
    Screens() {
        for (const std::string& name : Resources::Names("templates", ".template"))
            for (const char* folder : {"Popups/", "Vues/", "Doublures/"})
                if (name.starts_with(folder)) unmet_.insert(name.substr(name.rfind('/') + 1));
    }
    std::set<std::string> unmet_{"CarteAltMiniJeu", "GoldMiner", "OieMiniJeu", "RoueMiniJeu1", "Tirelire", "AttaqueGainJackpot", "Carte/Plan",
                                 "Caverne/Grotte", "CadeauEnCours", "VueCadeauLivres", "ChasseAuTresor", "Collections/Forge", "Conversation",
                                 "Gratuit/Menu", "Gratuit/Videos", "Gratuit/Amis", "Gratuit/Classement"};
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

/// Takes what the game offers, closes what is open, and takes part where it cannot be closed.
const Target& WayOut(const std::vector<Target>& targets) {
    for (const char* word : {"Commun/Bouton", "Fermer", "Quitter", "Non", "Ok"})
        for (const Target& target : targets)
            if (target.name.find(word) != std::string::npos && Draw(3)) return target;
    return Choose(targets);
}

/// Where he rests he sees what he touches. Shows may cover what will answer again.
Task<> Press(Target target) {
    constexpr double MOVES = 5;
    auto isHidden = [at = target.at] {
        const bool rests = (IsHome() && !IsExplained()) || RestsElsewhere() || PopupManager::HasPopup();
        return rests && IsHidden(at);
    };
    for (const double until = Time::UnscaledNow() + MOVES; isHidden(); co_await UnscaledSeconds(0.5))
        if (Time::UnscaledNow() > until) Fail(target.name + " answers a finger, but cannot be seen");
    Say("taps " + target.name);
    co_await TapAt(target.at);
}

/// Long away, he may only have wandered about. Now he wants to get out, and gives up what he plays.
Task<> GoHome() {
    constexpr double ENOUGH = 600, LOOK = 3;  // buttons grow once their panel stands
    Say("wants to go home");
    for (const double until = Time::UnscaledNow() + ENOUGH; !IsHome(); co_await UnscaledSeconds(LOOK)) {
        if (Time::UnscaledNow() > until) Fail("no way leads home from " + ScreenName());
        for (const char* answer : {"Abandonner", "Quitter"})
            if (Reaches(answer)) co_await TapIfThere(answer, 0);
        const std::vector<Target> targets = Touchable();
        if (targets.empty()) continue;
        co_await Press(WayOut(targets));
    }
}

Task<> DoSomething(bool goesHome) {
    const std::vector<Target> targets = Touchable();
    const int what = Draw(100);
    if (TextField::Selected() && what < 40) {
        constexpr const char* TEXTS[] = {"Lea", "é", "12345", "<b>x</b>", "🐷🐷", "' OR 1=1 --", "                    ", "GOOD"};
        co_await Type(TEXTS[Draw(std::size(TEXTS))]);
        Input::Type(Draw(2) ? Key::Return : Key::Escape);
    } else if (what < 70 && !targets.empty()) {
        const Target& target = goesHome ? WayOut(targets) : Choose(targets);
        co_await PictureOfScreen(target.name);
        if (Draw(4) == 0) Order("issue", ENDS[Draw(std::size(ENDS))]);
        co_await Press(target);
        if (Draw(10) == 0) {  // before anything has answered
            const Target& second = Choose(targets);
            Say("  and at once " + second.name);
            co_await UnscaledSeconds(DrawSeconds(0, 0.4));
            co_await TapAt(second.at);
        }
    } else if (what < 77) {
        co_await TapAt(DrawPlace());
    } else if (what < 80) {
        Say("presses the back key");
        Input::Type(Key::Escape);
    } else if (what < 92) {
        const Vec2 from = DrawPlace();
        co_await Move(from, DrawPlace(), DrawSeconds(0.05, 1));
    } else if (what < 94) {
        const double away = Draw(4) ? DrawSeconds(1, 30) : DrawSeconds(60, 40'000);  // also overnight
        Say(fmt::format("is away for {:.0f} s", away));
        co_await Leave(away);
    } else if (what == 94 && Draw(4) == 0) {
        Say("does nothing for a while");
        co_await UnscaledSeconds(DrawSeconds(60, 400));
    } else if (what > 94 && !targets.empty()) {
        const Target &held = Choose(targets), &tapped = Choose(targets);
        Say(fmt::format("holds {} and taps {}", held.name, tapped.name));
        Input::Push({InputEvent::Kind::FingerDown, held.at, 1});
        co_await UnscaledSeconds(DrawSeconds(0, 1));
        co_await TapAt(tapped.at);
        Input::Push({InputEvent::Kind::FingerUp, held.at, 1});
    }
    co_await UnscaledSeconds(DrawSeconds(0.1, 2.5));
}

/// What is in use on the home screen. It must not keep growing.
struct Use {
    size_t objects = 0;
    int methods = 0, megabytes = 0;  // the last differs each time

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

/// Stays where he is until all is right there, unless something else comes.
Task<> LookAround() {
    constexpr double PATIENCE = 20;
    for (double until = Time::UnscaledNow() + PATIENCE; IsHome() || RestsElsewhere(); co_await UnscaledSeconds(0.5)) {
        const std::string wrong = Wrong();
        const bool attacked = !IsHome() && (!ModelHistoAttaque::AttaquesNew.empty() || PopupManager::HasPopupWaiting());  // told at home
        if (wrong.empty() || attacked) co_return;
        if (Http::Running() > 0) until = Time::UnscaledNow() + PATIENCE;
        if (Time::UnscaledNow() > until) Fail(wrong);
    }
}

Task<> Play() {
    static std::once_flag seeded;  // also when the game starts again under him
    std::call_once(seeded, [] { lot.seed(unsigned(Playing().seed)); });
    while (!GameController::IsLoginOK) co_await NextFrame();
    CompareWithWhenKilled();  // before he may have to launch a ball on his way home
    co_await Compare();
    Surprises();
    BadDays server;
    if (Draw(4) == 0) {  // the next start finds a mini-game that was left in the middle
        constexpr const char* GAMES[] = {"0", "1", "2", "4"};
        Order("minijeu", GAMES[Draw(std::size(GAMES))]);
        Order("niveau_minijeu", std::to_string(Draw(10)));
    }
    constexpr double EVERY = 300, OUT = 60, LOST = 900;
    static std::optional<Use> first;
    double measured = Time::UnscaledNow() + EVERY, home = Time::UnscaledNow();
    while (Playing().seconds < Playing().minutes * 60) {
        server.Go();
        if (Draw(3) == 0) co_await LookAround();
        if (IsHome()) home = Time::UnscaledNow();
        const double away = Time::UnscaledNow() - home;
        if (away > LOST) co_await GoHome();
        else if (away == 0 && Draw(2) == 0) co_await SetOut();
        else co_await DoSomething(away > OUT);
        Screens::All().Look();
        if (Time::UnscaledNow() < measured || !IsHome()) continue;
        measured = Time::UnscaledNow() + EVERY;
        const Use use = Use::Now();
        Say(fmt::format("  {} components, {} methods", use.objects, use.methods));
        if (!first) first = use;
        if (use.objects > 2 * first->objects + 500 || use.methods > 2 * first->methods + 100 || use.megabytes > 2 * first->megabytes + 200)
            Fail(fmt::format("what the home screen uses keeps growing: {} MB, {} at first", use.megabytes, first->megabytes));
    }
    Screens::All().TellUnmet();
}

/// After all that the game opens again, and everything is right.
Task<> Back() { co_await EnterGame(); }

const Road road{"hasard", "taps at random while the server has bad days: --seed N --minutes M",
                "niveau 8 billes 60 jetons 90 gold 50000 cles 4 albums 1 tresor 2 amis 5 compte 1|"
                "niveau 2 billes 60 jetons 3 gold 50000 boucliers 2 cartes 1 albums 1 amis 5 compte 1|niveau 0 billes 6 jetons 2 messages 2|"
                "niveau 8 billes 19 jetons 60 gold 9000 cles 3 albums 2 tresor 8 medailles 30 compte 1 amis 8|"
                "niveau 4 billes 19 jetons 25 gold 20000 medailles 30 sortie 25 albums 1 amis 3|niveau 8 billes 60 jetons 4 gold 5000 tresor 5 albums 2 amis 5 compte 1|"
                "niveau 3 billes 19 jetons 50 gold 123450 cles 5 tresor 2 albums 1 amis 4 compte 1|niveau 6 billes 19 jetons 3 gold 700 albums 1 amis 5 compte 1 bonus 1||"
                "niveau 1 billes 19 jetons 50 tresor 2 albums 0 compte 1 amis 4 troc 3|niveau 8 billes 19 cles 4 gold 50000 tresor 8 albums 1 amis 5 compte 1|"
                "niveau 3 billes 19 jetons 40 gold 1000 minijeu 1 niveau_minijeu 5|niveau 4 billes 19 jetons 25 medailles 30 toutes_offres 1|"
                "niveau 0 billes 3 jetons 12 etat_boutique 1 compte 1", {Play, Back},
                // What he provokes. Failures that nobody handled count all the same.
                {"ControllerExternalData", "ComportementErreurs", "ComportementLogin", "DeeplinkNavigation", "[ResolutionUtils]"}};

}  // namespace
