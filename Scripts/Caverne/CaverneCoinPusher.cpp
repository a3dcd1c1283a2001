#include "Scripts/Caverne/CaverneCoinPusher.h"

#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/SpriteSnapScrollControllerVariableSteps.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(CaverneCoinPusher, AsyncBehaviour) {}

void CaverneCoinPusher::Init(SpriteSnapScrollControllerVariableSteps& pages) {
    constexpr float HAUTEUR = 11.52f;
    if (!std::exchange(initialisee_, true)) pages.AddItem(Object(), HAUTEUR);
}

Task<> CaverneCoinPusher::AnimationChariot() {
    Signal arrive;
    Vue_CoinPusher::GoToNiveau(Vue_CoinPusher::PAGE_CAVERNE, {.onComplete = arrive});
    co_await Until(arrive);
    Navigation::AfficherFooter(true, false, true);
}
