#include "Scripts/Effets/AnimationGainBonus.h"

#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(AnimationGainBonus, AsyncBehaviour) {}

void AnimationGainBonus::DestroyAnimation() { Scene::Destroy(Ref<SceneObject>(Object())); }
