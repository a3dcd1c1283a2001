// visite FOLDER first|again [OPTION ...]: plays the start of the game like a player with one finger, and writes a
// picture of each screen. It knows only what can be seen and touched. "first" is the first run on a device, with the
// terms; "again" a later one. Options are those of the game, such as --size 540x960.
#include <cstdio>
#include <filesystem>

#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/core/Task.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/device/Browser.h"
#include "engine/device/Dialogs.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "server/ServeurLocal.h"

void StartGame();

namespace {

std::string folder;
ServeurLocal* server = nullptr;
bool home = false;  // reached

Task<> TakePicture(std::string name) {
    co_await NextFrame();  // dialogs are drawn after all else
    Files::Write(folder + "/" + name + ".png", Gpu::ReadScreen().Png());
}

/// Where a finger reaches what is called so; none while it does not.
std::optional<Vec2> Reach(const std::string& name) {
    for (const Ref<TouchArea>& area : Scene::FindAll<TouchArea>()) {
        if (area->Object().name != name || !area->IsRunning()) continue;
        const Vec3 at = Camera::Main().ToScreen(area->Object().ToWorld(area->center));
        if (!Rect{0, 0, Screen::Width(), Screen::Height()}.Contains({at.x, at.y})) continue;
        if (Touch::ObjectUnder({at.x, at.y}) == Ref<SceneObject>(area->Object())) return Vec2{at.x, at.y};
    }
    return {};
}

/// Waits until it can be reached, looks at it for a moment, and taps it.
Task<> Tap(std::string name, const char* picture) {
    while (!Reach(name)) co_await NextFrame();
    co_await Seconds(0.8);
    co_await TakePicture(picture);
    const Vec2 at = Reach(name).value_or(Vec2());
    Input::Push({InputEvent::Kind::FingerDown, at});
    co_await Seconds(0.1);
    Input::Push({InputEvent::Kind::FingerUp, at});
    std::printf("%6.1f s  tapped %s\n", Time::SinceStart(), name.c_str());
}

Task<> ComeHome(const char* picture) {
    while (!GameController::CurVue().As<Vue_CoinPusher>()) co_await NextFrame();
    co_await Seconds(4);
    co_await TakePicture(picture);
    home = true;
    Program::Quit();
}

/// The first run on a device: the terms, and in as a guest.
Task<> FirstRun() {
    co_await Seconds(0.3);
    co_await TakePicture("1-splash");
    co_await Tap("Accepter", "2-terms");
    co_await Tap("Invite", "3-login");
    co_await ComeHome("4-home");
    Files::Write(folder + "/player.txt", std::to_string(ModelJoueur::IDJoueur));
    server->Ordonner("messages");
}

/// A week later the support's answer is still unread. Then the game closes while the player changes its language.
Task<> LaterRun() {
    co_await Tap("Bouton", "5-popup");
    co_await Seconds(1);
    server->Ordonner("etat_jeu", "1");
    co_await Tap(ModelJoueur::Langue() == "fr" ? "en" : "fr", "6-login-again");
    while (!Dialogs::Shown()) co_await NextFrame();
    co_await Seconds(0.5);
    co_await TakePicture("7-dialog");
    co_await Seconds(16);  // pressed earlier, its button shows it again
    server->Ordonner("etat_jeu", "2");
    Input::Type(Key::Escape);
    co_await Tap("Invite", "8-login-restarted");
    co_await ComeHome("9-home-again");
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3) return std::fputs("visite FOLDER first|again [OPTION ...]\n", stderr), 2;
    setvbuf(stdout, nullptr, _IOLBF, 0);
    folder = arguments[1];
    static const bool again = arguments[2] == std::string("again");
    std::filesystem::create_directories(folder);
    ServeurLocal local({.fichier = Files::DataFolder() + "/serveur.json"});
    server = &local;
    if (again) local.Ordonner("avance", std::to_string(8 * 24 * 3600));

    std::string seconds = "--seconds", most = "90";
    std::vector<char*> options{arguments[0], seconds.data(), most.data()};
    options.insert(options.end(), arguments + 3, arguments + count);
    int result = Program::Run(int(options.size()), options.data(), {&engineDeclarations, &gameDeclarations}, [] {
        ParamServeur::SetService(server->Adresse());
        Browser::SetOpener([](const std::string& address) { return std::printf("          page %s\n", address.c_str()), false; });
        StartGame();
        again ? LaterRun() : FirstRun();
    });
    const std::string player = std::to_string(ModelJoueur::IDJoueur);
    const bool arrived = home && Files::Read(folder + "/player.txt") == player;
    std::printf("%s as player %s\n", arrived ? "home" : "NOT at home", player.c_str());
    return result ? result : !arrived;
}
