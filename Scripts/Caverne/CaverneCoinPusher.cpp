#include "Scripts/Caverne/CaverneCoinPusher.h"

#include "Scripts/UI/SpriteSnapScrollControllerVariableSteps.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(CaverneCoinPusher, AsyncBehaviour) {}

void CaverneCoinPusher::Init(SpriteSnapScrollControllerVariableSteps& pages) {
    constexpr float HAUTEUR = 11.52f;
    if (!std::exchange(initialisee_, true)) pages.AddItem(Object(), HAUTEUR);
}
