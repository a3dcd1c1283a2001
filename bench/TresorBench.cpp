#include <benchmark/benchmark.h>

#include "bench/Images.h"
#include "bench/Partie.h"

/// A frame of the treasure map and of the cave: 540 x 960 pixels drawn by this machine's processor. The target is 16 ms.
static void TreasureFrame(benchmark::State& state, int page) {
    Window window("bench", 540, 960, true);
    Jeu jeu("niveau 8 billes 19 tresor 8 cles 3 gold 5000");
    AllerAccueil();
    Signal arrive;
    Vue_CoinPusher::GoToNiveau(page, {.onComplete = arrive});
    Jouer(window, [&] { return arrive.HasFired(); });
    Regarder(window, 3);
    MesurerImages(state, &window);
}
BENCHMARK_CAPTURE(TreasureFrame, Map, Vue_CoinPusher::PAGE_MAP)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(TreasureFrame, Cave, Vue_CoinPusher::PAGE_CAVERNE + 1)->Unit(benchmark::kMillisecond)->UseRealTime();
