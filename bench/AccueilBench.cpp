#include <benchmark/benchmark.h>

#include "Scripts/Collections/ParentPuzzles.h"
#include "Scripts/Collections/Vue_Collections.h"
#include "bench/Images.h"
#include "bench/Partie.h"
#include "engine/scene/Scene.h"

namespace {

void Accueil(benchmark::State& state, Window* window) {
    Jeu jeu;
    AllerAccueil();
    MesurerImages(state, window);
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
    for (auto _ : state) {
        const auto start = Clock::now();
        Window window("bench", 540, 960, true);
        Jeu jeu;
        Jouer(window, [] { return !GameController::IsDeco; });
        state.SetIterationTime(Since(start));
    }
}
BENCHMARK(StartToLogin)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

constexpr char COLLECTIONNEUR[] = "niveau 8 billes 40 tresor 20 albums 0";  // all albums are open to him

/// From the touch until the albums stand: twelve of sixteen cards. The target is 0.5 s, 0.3 s of them the slide.
void AlbumsOpen(benchmark::State& state) {
    Window window("bench", 540, 960, true);
    Jeu jeu(COLLECTIONNEUR);
    AllerAccueil();
    Regarder(window, 1);
    for (auto _ : state) {
        const auto start = Clock::now();
        Signal ouvert;
        Vue_Collections::AfficherCollections(ouvert);
        Jouer(window, [&] { return ouvert.HasFired(); });
        state.SetIterationTime(Since(start));
        Vue_Collections::DestroyCollections();
        Jouer(window, [] { return !Vue_Collections::CollectionActu; });
    }
}
BENCHMARK(AlbumsOpen)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

/// The slowest frame while another album slides in. The target is 20 ms.
void AlbumsPaged(benchmark::State& state) {
    Window window("bench", 540, 960, true);
    Jeu jeu(COLLECTIONNEUR);
    AllerAccueil();
    Regarder(window, 1);
    Signal ouvert;
    Vue_Collections::AfficherCollections(ouvert);
    Jouer(window, [&] { return ouvert.HasFired(); });
    Regarder(window, 0.5);
    const Ref<ParentPuzzles> albums = Scene::FindFirst<ParentPuzzles>();
    for (auto _ : state) {
        albums->AfficherGrilleApres();
        const auto start = Clock::now();
        state.SetIterationTime(Jouer(window, [&] { return Since(start) > 0.4; }));
    }
}
BENCHMARK(AlbumsPaged)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(11);

}  // namespace
