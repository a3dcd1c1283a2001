#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class InfoNiveauPusher;

/// The treasure map: the page below the levels.
class MapCoinPusher : public AsyncBehaviour {
    COMPONENT(MapCoinPusher)
public:
    void InitMap() {}
    void MajMap(int niveau, int skipNiveauDeblocage) {}

    // Coming and going

    Task<> AffichageMap(bool sameNiveau, Action<> onComplete);
    void AffichageMapDirect(bool sameNiveau, const Action<>& onComplete) { onComplete(); }
    void AffichageEtapes() {}
    void OnStopToken() {}   ///< whatever it was about to show
    void SetBonBouton() {}  ///< what the common button offers
    void ResetSequenceDialogue() {}
    Task<> AnimationDeblocage(int niveau) { co_return; }

    // Its own mascot, and the balls that the last level sends

    bool cochonIsArrived = false;
    void CochonPart() {}
    Task<> CochonArrive(bool anim) { co_return; }
    void AnimIncrementeBille() {}
    Task<> AnimationBillesCochon(int nbBilles) { co_return; }

    Ref<InfoNiveauPusher> infoNiveau;
};
