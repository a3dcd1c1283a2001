#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

/// The tutorial's veils, arrows and hands on the home view. Without one on the screen what is static does nothing.
class TutoPusher : public AsyncBehaviour {
    COMPONENT(TutoPusher)
public:
    static void AfficherOverlayTuto(const Ref<SceneObject>& target) {}  ///< a veil over all but this
    static void CacherOverlayTuto() {}

    // Launches

    void SequenceInactiviteTutoGaucheDroite() {}  ///< offers one side, then the other
    void StopTutoDroiteGauche() {}
    void AfficherOverlayTutoForceSens(bool aDroite) {}

    // Balls

    void AfficherOverlayTutoStockPerles(bool anim, bool isTuto) {}
    void AfficherOverlayPlusDePerles() {}
    void AfficherOverlaySalleDesPerles() {}
    void CacherOverlaySalleDesPerles() {}
    void HideOverlayForceAchatPerles() {}
};
