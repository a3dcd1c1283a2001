#include <benchmark/benchmark.h>

#include <filesystem>

#include "Scripts/Comportements/ComportementLogin.h"
#include "Scripts/Models/ModelPersonalisationTextes.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/net/Http.h"
#include "server/ServeurLocal.h"

// A new player, from the first request to the filled models, against the local server: 0.5 s at most.
static void Login(benchmark::State& state) {
    std::string folder = std::filesystem::temp_directory_path() / "pusher-bench";
    setenv("PUSHER_HOME", folder.c_str(), 1);  // the player of this computer stays who he is
    ServeurLocal serveur;
    for (auto _ : state) {
        state.PauseTiming();
        Program::Load({&engineDeclarations, &gameDeclarations});
        ParamServeur::SetService(serveur.Adresse());
        PreferencesJoueur::ResetAll();
        PreferencesJoueur::Accepted_CGU = 1;
        ModelPersonalisationTextes::Init("fr");
        static bool entre;
        entre = false;
        state.ResumeTiming();
        ComportementLogin::Start([](bool) { entre = true; });
        while (!entre) {
            Http::Update(1);
            Frame::Step(0.001);
        }
        state.PauseTiming();
        Program::Unload();
        state.ResumeTiming();
    }
}
BENCHMARK(Login)->Unit(benchmark::kMillisecond)->UseRealTime();
