#include <benchmark/benchmark.h>

#include <filesystem>
#include <thread>

#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/app/Window.h"
#include "engine/core/Declarations.h"
#include "server/ServeurLocal.h"

void StartGame();

namespace {

/// The game in a folder of its own, against a server of its own, with a player who has accepted the terms.
class Jeu {
public:
    Jeu() {
        std::string folder = std::filesystem::temp_directory_path() / "pusher-bench";
        std::filesystem::remove_all(folder);
        setenv("PUSHER_HOME", folder.c_str(), 1);
        Demarrer();
    }
    ~Jeu() { Program::Unload(); }

    void Demarrer() {
        Program::Unload();
        Program::Load({&engineDeclarations, &gameDeclarations});
        ParamServeur::SetService(serveur.Adresse());
        PreferencesJoueur::Accepted_CGU = 1;
        StartGame();
    }

private:
    ServeurLocal serveur;
};

void Accueil(benchmark::State& state, Window* window) {
    Jeu jeu;
    while (!GameController::IsLoginOK) Frame::StepSteadily();
    GameController::AfficheVueStart();
    while (!GameController::CurVue().As<Vue_CoinPusher>()) Frame::StepSteadily();
    for (int frame = 0; frame < 180; ++frame) Frame::StepSteadily();
    for (auto _ : state) {
        Frame::Step();
        if (window) window->Show();
    }
}

/// A frame of the home view: 540 x 960 pixels drawn by this machine's processor. The target is 16 ms.
void HomeFrame(benchmark::State& state) {
    Window window("bench", 540, 960, true);
    Accueil(state, &window);
}
BENCHMARK(HomeFrame)->Unit(benchmark::kMillisecond)->UseRealTime();

/// The program's own work in it: all but the graphics driver. The target is 2 ms.
void HomeFrameWithoutDriver(benchmark::State& state) { Accueil(state, nullptr); }
BENCHMARK(HomeFrameWithoutDriver)->Unit(benchmark::kMillisecond)->Iterations(3000);  // before the idle player is logged out

/// From the start of the program, with its window, until the player is logged in, at 60 frames a second. The target is 1.5 s.
void StartToLogin(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    auto since = [](Clock::time_point then) { return std::chrono::duration<double>(Clock::now() - then).count(); };
    for (auto _ : state) {
        const auto start = Clock::now();
        Window window("bench", 540, 960, true);
        Jeu jeu;
        for (auto last = Clock::now(); GameController::IsDeco;) {
            std::this_thread::sleep_until(last + std::chrono::microseconds(16'667));
            const double passed = since(last);
            last = Clock::now();
            Frame::Step(passed);
            window.Show();
        }
        state.SetIterationTime(since(start));
    }
}
BENCHMARK(StartToLogin)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

}  // namespace
