/*
 * Shows a bubble with a question above the pig, and every answer asks again with another number of
 * buttons. Demander is both the start and the action of each button, so the round goes on for as
 * long as someone answers.
 */
#include <fmt/format.h>

#include "Scripts/CoinPusher/BulleCochonChoix.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

/// Asks the questions of Essais/Choix.
class EssaiChoix : public Component {
    COMPONENT(EssaiChoix)
public:
    void Started() override { Demander(); }

private:
    void Demander();
    Ref<BulleCochonChoix> choix;
    Ref<CochonCoinPusher> cochon;
    int reponses = 3;
};

DESCRIBE(EssaiChoix, Component) {
    REQUIRED(choix);
    REQUIRED(cochon);
    FIELD(reponses);
}

void EssaiChoix::Demander() {
    std::vector<InfoBoutonChoix> boutons;
    for (int i = 0; i < reponses; ++i)
        boutons.push_back({.txtBtn = fmt::format("Choix {}", i),
                           .txtInfoBtn = i % 2 == 0 ? fmt::format("{} jetons", i) : "",
                           .colorText = CouleurTextClignote((5 + i) % 6),
                           .onClick = {this, &EssaiChoix::Demander}});
    choix->AfficherBulleChoix("Que veux-tu faire ?", boutons, {0, 2.6f}, {.cochon = cochon, .resetBulle = true});
    // Changed after the buttons are made, for the next question: 3 buttons are followed by 4, 1, 2
    // and 3 again.
    reponses = reponses % 4 + 1;
}
