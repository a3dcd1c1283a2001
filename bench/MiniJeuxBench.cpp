#include <benchmark/benchmark.h>

#include "Scripts/Chargement/CoinFall.h"
#include "Scripts/Merge/MiniJeux/Cash/JackpotTirelire1.h"
#include "Scripts/Merge/MiniJeux/MiniJeux.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/BoutonSprite.h"
#include "bench/Images.h"
#include "bench/Partie.h"
#include "engine/scene/Scene.h"

namespace {

void Appuyer() { Navigation::GetBtnCommun()->Get<BoutonSprite>()->OnClick(); }

bool Pret() { return JackpotTirelire1::instanceTirelire || (MiniJeux::instanceMiniJeu && MiniJeux::instanceMiniJeu->NiveauReady); }

/// A player who left such a game in the middle takes it up again. The money box opens at once, the others behind coins.
class MiniJeuOuvert {
public:
    explicit MiniJeuOuvert(int numero) {
        constexpr char NIVEAU[] = "7";
        jeu.Ordonner("minijeu", std::to_string(numero));
        jeu.Ordonner("niveau_minijeu", NIVEAU);
        AllerAccueil();
        Clock::time_point couvert = Clock::now();
        Appuyer();
        Jouer(window, [&] {
            if (!MiniJeux::instanceMiniJeu && CoinFall::GetTempsRestant() > 0) couvert = Clock::now();  // the frame that makes the game counts
            return Pret();
        });
        attente = Since(couvert);
    }

    Window window{"bench", 540, 960, true};
    Jeu jeu{"niveau 3 billes 19"};
    double attente = 0;  ///< seconds from the moment when coins cover the screen until the game stands behind them
};

void ParJeu(benchmark::internal::Benchmark* mesure) {
    for (MiniJeuxType jeu : {MiniJeuxType::Clubs, MiniJeuxType::Wheel, MiniJeuxType::Dice, MiniJeuxType::Miner, MiniJeuxType::Cash}) mesure->Arg(int(jeu));
    mesure->Unit(benchmark::kMillisecond);
}

/// How long a mini-game lets the player wait behind the coins: cards, wheel, dice, claw, money box. The target is 300 ms.
void MiniGameOpens(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(MiniJeuOuvert(int(state.range(0))).attente);
}
BENCHMARK(MiniGameOpens)->Apply(ParJeu)->UseManualTime()->Iterations(3);

/// A frame of each in play: 540 x 960 pixels drawn by this machine's processor. The target is 10 ms.
void MiniGameFrame(benchmark::State& state) {
    MiniJeuOuvert partie(int(state.range(0)));
    Regarder(partie.window, 2);
    Appuyer();
    MesurerImages(state, &partie.window);
}
BENCHMARK(MiniGameFrame)->Apply(ParJeu)->UseRealTime();

}  // namespace
