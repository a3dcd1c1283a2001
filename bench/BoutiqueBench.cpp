#include <benchmark/benchmark.h>

#include "Scripts/Boutique/BoutiquePermanente.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/UI/SpriteScrollController.h"
#include "bench/Partie.h"
#include "engine/scene/Scene.h"

namespace {

constexpr char ACHETEUR[] = "niveau 8 billes 19 jetons 28 medailles 30 promo 36000 speciale 36000 vend_boucliers 1";  // all sections are open to him

Ref<BoutiquePermanente> OuvrirBoutique(Window& window) {
    ConsommableCommun::AfficherBoutique(TypeAchatBoutique::Neutre);
    Ref<BoutiquePermanente> boutique;
    constexpr float HORS_ECRAN = 11;
    Jouer(window, [&] {
        if (!boutique) boutique = Scene::FindFirst<BoutiquePermanente>();
        return boutique && boutique->Object().Position().x != 0 && boutique->Object().Position().x < HORS_ECRAN;
    });
    return boutique;
}
void FermerBoutique(Window& window) {
    BoutiquePermanente::FermerBoutique();
    Jouer(window, [] { return !Scene::FindFirst<BoutiquePermanente>(); });
}

/// From the touch until the shop slides in, with all that it sells. The target is 0.2 s.
void ShopOpens(benchmark::State& state) {
    Window window("bench", 540, 960, true);
    Jeu jeu(ACHETEUR);
    AllerAccueil();
    OuvrirBoutique(window);  // its banner is fetched once
    Regarder(window, 2);
    FermerBoutique(window);
    for (auto _ : state) {
        Regarder(window, 0.5);
        const auto start = Clock::now();
        OuvrirBoutique(window);
        state.SetIterationTime(Since(start));
        Regarder(window, 0.5);
        FermerBoutique(window);
    }
}
BENCHMARK(ShopOpens)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

/// The slowest frame while the shop scrolls from one end to the other. The target is 20 ms.
void ShopScrolled(benchmark::State& state) {
    Window window("bench", 540, 960, true);
    Jeu jeu(ACHETEUR);
    AllerAccueil();
    const Ref<SpriteScrollController> liste = OuvrirBoutique(window)->Object().GetInChildren<SpriteScrollController>();
    Regarder(window, 2);
    float vers = 0;
    for (auto _ : state) {
        vers = vers > 0 ? 0 : liste->OverflowYMax();
        liste->SetScrollPositionYUnit(vers, 1);
        const auto start = Clock::now();
        state.SetIterationTime(Jouer(window, [&] { return Since(start) > 1; }));
    }
}
BENCHMARK(ShopScrolled)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(10);

}  // namespace
