#include <benchmark/benchmark.h>

#include "Scripts/Collections/ParentPuzzles.h"
#include "Scripts/Collections/Vue_Collections.h"
#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/BoutonInterrupteur.h"
#include "Scripts/CoinPusher/Machines/StartMachine.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/UI/BoutonDynamique.h"
#include "Scripts/UI/SpriteSnapScrollControllerVariableSteps.h"
#include "bench/Images.h"
#include "bench/Partie.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"

namespace {

void Accueil(benchmark::State& state, Window* window) {
    Jeu jeu;
    AllerAccueil();
    MesurerImages(state, window);
}

/// A frame of the home view: 540 x 960 pixels drawn by this machine's processor. The target is 6 ms.
void HomeFrame(benchmark::State& state) {
    Window window("bench", 540, 960, true);
    Accueil(state, &window);
}
BENCHMARK(HomeFrame)->Unit(benchmark::kMillisecond)->UseRealTime();

/// The program's own work in it: all but the graphics driver. The target is 1 ms.
void HomeFrameWithoutDriver(benchmark::State& state) { Accueil(state, nullptr); }
BENCHMARK(HomeFrameWithoutDriver)->Unit(benchmark::kMillisecond)->Iterations(3000);  // before the idle player is logged out

/// The slowest frame on the way from the first level down to the cave, page by page. The target is 33 ms.
void PagesScrolled(benchmark::State& state) {
    Window window("bench", 540, 960, true);
    Jeu jeu("niveau 8 billes 50");
    AllerAccueil();
    Regarder(window, 1);
    const auto pages = Scene::FindFirst<SpriteSnapScrollControllerVariableSteps>();
    for (auto _ : state) {
        pages->SetPageActu(0, 0);
        Regarder(window, 3);
        double slowest = 0;
        for (int page = 1; page < pages->GetNbItems(); ++page) {
            pages->SetPageActu(page, 0.35f);
            const auto start = Clock::now();
            slowest = std::max(slowest, Jouer(window, [&] { return Since(start) > 1.5; }));
        }
        state.SetIterationTime(slowest);
    }
}
BENCHMARK(PagesScrolled)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(3);

/// From the touch of a launch button until the launcher moves. The target is 100 ms, and as much from the end of its aiming
/// until the first ball leaves: "bille".
void LaunchAnswers(benchmark::State& state) {
    Window window("bench", 540, 960, true);
    Jeu jeu("niveau 3 billes 12");
    AllerAccueil();
    Regarder(window, 3);
    const Ref<Vue_CoinPusher> vue = GameController::CurVue().As<Vue_CoinPusher>();
    const Ref<StartMachine> lanceur = vue->Niveaux()[size_t(vue->PageActuelle())]->Object().GetInChildren<StartMachine>();
    const Ref<SceneObject> nombre = lanceur->Object().FindChild("Nombre");
    const Ref<SceneObject> bouton = Scene::FindFirst<BoutonInterrupteur>()->GetBtnDroit()->Object();

    const auto debut = Clock::now();
    const Task<> vise = lanceur->AnimMachine(true);
    Jouer(window, [&] { return !vise.IsRunning(); });
    const double visee = Since(debut);
    lanceur->ResetCanons(false);

    double attente = 0;
    for (auto _ : state) {
        jeu.Ordonner("issue", "tirelire");
        const Vec2 ici = Camera::Main().ToScreen(bouton->Position()).xy();
        Input::Push({InputEvent::Kind::FingerDown, ici});
        Regarder(window, 0.1);
        Input::Push({InputEvent::Kind::FingerUp, ici});
        const auto start = Clock::now();
        Jouer(window, [&] { return !nombre->IsActive(); });
        state.SetIterationTime(Since(start));
        Jouer(window, [] { return bool(Scene::FindFirst<BilleCoinPusher>()); });
        attente = std::max(attente, Since(start) - visee);
        Jouer(window, [] { return !Vue_CoinPusher::BilleEnCours; });
        Regarder(window, 3);
    }
    state.counters["bille"] = attente;
}
BENCHMARK(LaunchAnswers)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(3);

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

constexpr char COLLECTIONNEUR[] = "niveau 8 billes 19 tresor 20 albums 0";  // all albums are open to him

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
