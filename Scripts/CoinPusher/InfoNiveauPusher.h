#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

/// The banner that names a level and what its balls are worth.
class InfoNiveauPusher : public AsyncBehaviour {
    COMPONENT(InfoNiveauPusher)
public:
    void Init(int niveau) {}
    void AffichageInfo(bool start = false, bool isTuto = false) {}  ///< stays until it is hidden
    /// On arrival: shows for a while, then closes and runs ONCOMPLETE; STOPAFFICHAGE when it was stopped before.
    void SurNiveau(const Action<>& onComplete, const Action<>& stopAffichage = {}, bool desactiveOverlay = true) { onComplete(); }
    void StopAffichage() {}
    void DisappearInfo(bool changeOverlay = true) {}
};
