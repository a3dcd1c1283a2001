#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

class InfoNiveauPusher;
class RepartiteurFin;

/// What every level has beside its machines: its banner, the arrows that offer a launch, and what covers it while locked.
class NiveauCommun : public AsyncBehaviour {
    COMPONENT(NiveauCommun)
public:
    Ref<RepartiteurFin> repartiteurFin;
    Ref<InfoNiveauPusher> infoNiveau;
    Ref<RepartiteurFin> GetRepartiteurFin() const { return repartiteurFin; }
    Ref<InfoNiveauPusher> GetInfoNiveau() const { return infoNiveau; }

    void DisplayNiveauBloquer(int index, bool isBloquer) {}
    Task<> AnimationDeblocage(int index) { co_return; }

    // Launch arrows

    void LancerBille(bool aDroite) {}  ///< that side was chosen
    void CacherFleches() {}
    void AfficherFleches() {}
    void StopAnimFleche() {}
    void SequenceFlechesGaucheDroite(bool delay = true) {}  ///< offers one side, then the other, until it is stopped
};
