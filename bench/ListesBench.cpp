#include <benchmark/benchmark.h>

#include <ctime>

#include "Scripts/Boutique/PopupAmis.h"
#include "Scripts/Collections/Trocs.h"
#include "Scripts/PopUps/AbsPopupData.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/SpriteScrollController.h"
#include "bench/Partie.h"
#include "engine/scene/Scene.h"

namespace {

/// Seconds of the processor for this thread: one frame among many would show whatever else the machine does.
double Travail() {
    timespec temps;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &temps);
    return double(temps.tv_sec) + double(temps.tv_nsec) * 1e-9;
}

double PireImage(double duree, void (*commencer)() = [] {}) {
    const double avant = Travail();
    commencer();
    double pire = Travail() - avant;
    for (double passe = 0; passe < duree; passe += 1. / 60) {
        const double debut = Travail();
        Frame::Step(1. / 60);
        pire = std::max(pire, Travail() - debut);
        std::this_thread::sleep_for(std::chrono::milliseconds(10));  // for the server and the pictures
    }
    return pire;
}

void Jetons() { PopupAmis::AfficherPopupAmis({}, {}); }
void Cibles() { PopupManager::AffichePopup(std::make_shared<Data_AmisAttaque>(Action<std::shared_ptr<HistoAttaque>>())); }
void Troc() { Trocs::AfficherPopupCreerTroc({}, 1, -1); }

/// The slowest frame, without the driver, while a list of so many friends opens, and "defile" while it is scrolled to its
/// end. The target is 16 ms, however many they are.
void FriendsListed(benchmark::State& state, void (*ouvrir)(), const char* popup) {
    Jeu jeu("niveau 8 billes 19 albums 0 compte 1 amis " + std::to_string(state.range(0)));
    AllerAccueil();
    PireImage(2);
    for (auto _ : state) {
        state.SetIterationTime(PireImage(2, ouvrir));
        const Ref<SpriteScrollController> liste = Scene::Find(popup)->GetInChildren<SpriteScrollController>();
        liste->SetScrollPositionYUnit(liste->OverflowYMax(), 1);
        state.counters["defile"] = PireImage(1.2);
    }
}
void Nombres(benchmark::internal::Benchmark* mesure) { mesure->Arg(24)->Arg(600)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1); }
BENCHMARK_CAPTURE(FriendsListed, Tokens, Jetons, "PopupAmis")->Apply(Nombres);
BENCHMARK_CAPTURE(FriendsListed, Targets, Cibles, "PopupAmisAttaque")->Apply(Nombres);
BENCHMARK_CAPTURE(FriendsListed, Trade, Troc, "PopupCreerTroc")->Apply(Nombres);

}  // namespace
