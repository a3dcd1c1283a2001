// visite FOLDER first|again [OPTION ...]: plays the start of the game like a player with one finger, and writes a
// picture of each screen. It knows only what can be seen and touched. "first" is the first run on a device, with the
// terms; "again" a later one. Options are those of the game, such as --size 540x960.
#include <cstdio>
#include <filesystem>

#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/core/Task.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Gpu.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"

void StartGame();
void StartServeurLocal();

namespace {

std::string folder;
bool again = false, arrived = false;

Task<> TakePicture(const char* name) {
    Camera::Main().drawn.Add(Unowned{[file = folder + "/" + name + ".png"] { Files::Write(file, Gpu::ReadScreen().Png()); }});
    co_await NextFrame();
    Camera::Main().drawn.Clear();
}

/// Where a finger reaches what is called so; none while it does not.
std::optional<Vec2> Reach(const std::string& name) {
    for (const Ref<TouchArea>& area : Scene::FindAll<TouchArea>()) {
        if (area->Object().name != name || !area->IsRunning()) continue;
        const Vec3 at = Camera::Main().ToScreen(area->Object().ToWorld(area->center));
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

Task<> Visit() {
    co_await Seconds(0.3);
    if (!again) {
        co_await TakePicture("1-splash");
        co_await Tap("Accepter", "2-terms");
    }
    co_await Tap("Invite", again ? "7-login-again" : "3-login");
    while (!GameController::CurVue().As<Vue_CoinPusher>()) co_await NextFrame();
    co_await Seconds(4);
    co_await TakePicture(again ? "8-home-again" : "4-home");

    const std::string note = folder + "/player.txt", player = std::to_string(ModelJoueur::IDJoueur);
    if (!again) Files::Write(note, player);
    arrived = Files::Read(note) == player;
    std::printf("%6.1f s  home as player %s%s\n", Time::SinceStart(), player.c_str(), arrived ? "" : ", who is another one");
    Program::Quit();
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3) return std::fputs("visite FOLDER first|again [OPTION ...]\n", stderr), 2;
    folder = arguments[1];
    again = std::string(arguments[2]) == "again";
    std::filesystem::create_directories(folder);
    std::string seconds = "--seconds", most = "90";
    std::vector<char*> options{arguments[0], seconds.data(), most.data()};
    options.insert(options.end(), arguments + 3, arguments + count);
    int result = Program::Run(int(options.size()), options.data(), {&engineDeclarations, &gameDeclarations}, [] {
        StartServeurLocal();
        StartGame();
        Visit();
    });
    if (!arrived) std::fputs("the visit did not reach the home view\n", stderr);
    return result ? result : !arrived;
}
