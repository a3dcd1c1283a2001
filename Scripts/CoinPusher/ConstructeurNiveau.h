#pragma once
#include "engine/core/Ref.h"
#include "engine/scene/SceneObject.h"

class NiveauCoinPusher;

/// Builds a level from its drawing: one kit of templates ("Machines/…"), in the pictures of the level's world.
namespace ConstructeurNiveau {
Ref<NiveauCoinPusher> Construire(int niveau, Ref<SceneObject> parent);
/// Every picture of the first world below an object becomes that of the level's own.
void Habiller(const SceneObject& objet, int niveau);
}  // namespace ConstructeurNiveau
