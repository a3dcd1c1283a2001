#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

/// The player's shields, at the edge of the home view. Without one on the screen what is static does nothing.
class CompteurBouclier : public AsyncBehaviour {
    COMPONENT(CompteurBouclier)
public:
    static void _UpdateBoucliers(int value = -1) {}
    static void _ChangeSortingBouclier(bool derriereOverlay, bool afficherEncard = false) {}
    static Ref<SceneObject> GetPosBouclier() { return {}; }  ///< where shields fly to
    static void AnimationGainBouclier(int nbBoucliers, const Vec3& posDepart, const Action<>& onComplete) { onComplete(); }

    void UpdateTxtBoucliers(int value = -1, const Action<>& onComplete = {}) { onComplete(); }
    void ChangeSortingBouclier(bool derriereOverlay, bool afficherEncard = false) {}
    void AfficherBoucliers(bool active) {}
    void OnResize() {}
};
