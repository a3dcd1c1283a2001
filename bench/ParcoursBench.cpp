#include <benchmark/benchmark.h>

#include <fstream>

#include "Scripts/Chargement/CoinFall.h"
#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/Merge/MiniJeux/MiniJeux.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/BoutonSprite.h"
#include "bench/Partie.h"
#include "engine/scene/Scene.h"

namespace {

/// What the process holds, in megabytes.
double Memoire() {
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;)
        if (double kilobytes; word == "VmRSS:" && status >> kilobytes) return kilobytes / 1024;
    return 0;
}

/// The slowest frame on a way from the login to the home view, the map, the cave, home and into a mini-game, but for those
/// behind the coins, and the memory after it: "MB". The targets are 33 ms and 500 MB.
void WayThroughTheGame(benchmark::State& state) {
    for (auto _ : state) {
        Window window("bench", 540, 960, true);
        Jeu jeu("niveau 8 billes 19 tresor 8 cles 3 gold 5000");
        jeu.Ordonner("minijeu", "4");
        Jouer(window, [] { return GameController::IsLoginOK; });
        GameController::AfficheVueStart();
        Jouer(window, [] { return bool(GameController::CurVue().As<Vue_CoinPusher>()); });

        double slowest = 0;
        auto regarder = [&](double seconds) {
            const auto start = Clock::now();
            slowest = std::max(slowest, Jouer(window, [&] { return Since(start) > seconds; }));
        };
        regarder(5);
        for (int page : {int(Vue_CoinPusher::PAGE_MAP), int(Vue_CoinPusher::PAGE_CAVERNE), 7}) {
            Vue_CoinPusher::GoToNiveau(page, {});
            regarder(4);
        }
        Navigation::GetBtnCommun()->Get<BoutonSprite>()->OnClick();
        slowest = std::max(slowest, Jouer(window, [] { return CoinFall::GetTempsRestant() > 0; }));
        slowest = std::max(slowest, Jouer(window, [] { return CoinFall::GetTempsRestant() <= 0; }));
        Jouer(window, [] { return MiniJeux::instanceMiniJeu && MiniJeux::instanceMiniJeu->NiveauReady && !AtlasLoader::Loading(); });
        regarder(4);
        state.SetIterationTime(slowest);
        state.counters["MB"] = Memoire();
    }
}
BENCHMARK(WayThroughTheGame)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(3);

}  // namespace
