/*
 * Runs the board game through a fixed round of test calls, each awaited before the next.
 */
#include "Scripts/Merge/MiniJeux/Dice/JeuOieMiniJeu.h"
#include "Scripts/Merge/MiniJeux/Dice/ParamsMiniJeu_GrumboDice.h"
#include "engine/data/Describe.h"

/// The dice board without dice and server: the pig and the wolf walk, and what squares bring is shown.
class EssaiOie : public AsyncBehaviour {
    COMPONENT(EssaiOie)
public:
    void Started() override { Jouer(); }

private:
    Task<> Jouer();
    Ref<JeuOieMiniJeu> jeu;
};

DESCRIBE(EssaiOie, AsyncBehaviour) { REQUIRED(jeu); }

Task<> EssaiOie::Jouer() {
    constexpr int CASES = 21;
    // These static values are set before InitMiniJeu, which is given no level data here.
    ParamsMiniJeux::MinijeuActu = MiniJeuxType::Dice;
    ParamsMiniJeux::NiveauActu = 0;
    ParamsMiniJeux::NbEtoileTotal = CASES;
    // As many squares as NbEtoileTotal says, all of them empty.
    ParamsMiniJeu_GrumboDice::ListItems.assign(CASES, TypeCaseDice::Vide);
    jeu->InitMiniJeu({});
    while (!jeu->NiveauReady) co_await WaitForNextFrame();
    for (;;) {
        co_await jeu->TestMovePion(6);
        co_await jeu->TestMoveLoup(5);
        co_await jeu->TestMarteau();
        co_await jeu->TestDoubleDe();
        co_await jeu->TestMovePion(12);
        // Both walkers end the round with 0, so that the next one starts from the same state.
        co_await jeu->TestMoveLoup(0);
        co_await jeu->TestMovePion(0);
    }
}
