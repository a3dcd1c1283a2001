#include <benchmark/benchmark.h>

#include <fstream>

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/ConstructeurNiveau.h"
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "bench/Images.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/app/Window.h"
#include "engine/core/Declarations.h"
#include "engine/data/Templates.h"
#include "engine/scene/Scene.h"
#include "server/Monde.h"
#include "server/Parcours.h"

namespace {

/// The fullest level, as the viewer shows it.
class Niveau {
public:
    Niveau() {
        Program::Load({&engineDeclarations, &gameDeclarations});
        Templates::Instantiate("Essais/Niveau7");
        Frame::StepSteadily();
        niveau = Scene::FindFirst<NiveauCoinPusher>();
    }
    ~Niveau() { Program::Unload(); }
    Ref<NiveauCoinPusher> niveau;
};

struct Rouleur : Tracked {
    Task<> Rouler(Ref<TrajetBille> trajet, Ref<BilleCoinPusher> bille) {
        for (;;) {
            co_await trajet->Rouler(bille);
            co_await NextFrame();
        }
    }
};

void Rouler(benchmark::State& state, Window* window) {
    constexpr int BILLES = 60;
    Niveau essai;
    std::vector<Ref<TrajetBille>> trajets;
    for (const auto& machine : essai.niveau->_machineCoinPushers)
        for (const auto& trajet : machine->_trajetBilles) trajets.push_back(trajet);
    Rouleur rouleur;
    for (int i = 0; i < BILLES; ++i) {
        rouleur.Rouler(trajets[size_t(i) % trajets.size()], Templates::Instantiate<BilleCoinPusher>("Machines/Bille", essai.niveau->Object()));
        Frame::StepSteadily();
    }
    MesurerImages(state, window);
}

/// A frame of a level with 60 balls on their way: 540 x 960 pixels drawn by this machine's processor. The target is 10 ms.
void RollingBalls(benchmark::State& state) {
    Window window("bench", 540, 960, true);
    Rouler(state, &window);
}
BENCHMARK(RollingBalls)->Unit(benchmark::kMillisecond)->UseRealTime();

/// The program's own work in it. The target is 2 ms.
void RollingBallsWithoutDriver(benchmark::State& state) { Rouler(state, nullptr); }
BENCHMARK(RollingBallsWithoutDriver)->Unit(benchmark::kMillisecond);

/// A level from its graph. The target is 30 ms.
void BuildLevel(benchmark::State& state) {
    Niveau essai;
    for (auto _ : state) {
        Ref<NiveauCoinPusher> niveau = ConstructeurNiveau::Construire(7, {});
        state.PauseTiming();
        Scene::Destroy(Ref<SceneObject>(niveau->Object().Parent()));
        Scene::CarryOutDestructions();
        state.ResumeTiming();
    }
}
BENCHMARK(BuildLevel)->Unit(benchmark::kMillisecond);

double Megabytes() {
    long pages = 0;
    std::ifstream("/proc/self/statm") >> pages >> pages;
    return double(pages) * 4096 / 1e6;
}

/// Launches of one ball, played to their end. What a thousand leave in memory should be nothing.
void Launches(benchmark::State& state) {
    constexpr int NIVEAU = 7, ECHAUFFEMENT = 100;
    Niveau essai;
    Monde monde("");
    Joueur& joueur = monde.Nouveau();
    int lances = 0;
    double avant = 0;
    for (auto _ : state) {
        if (lances++ == ECHAUFFEMENT) avant = Megabytes();
        joueur.niveaux[NIVEAU].billes = 25;
        Parcours parcours(joueur, NIVEAU);
        parcours.issue = "tirelire";
        parcours.Lancer(lances % 2, 1);
        essai.niveau->TesteSequence(parcours.sequences.Write());
        for (int i = 0; i < 20 * 30; ++i) Frame::Step(1. / 30);
    }
    state.counters["MB more"] = Megabytes() - avant;
}
BENCHMARK(Launches)->Unit(benchmark::kMillisecond)->Iterations(1100);

}  // namespace
