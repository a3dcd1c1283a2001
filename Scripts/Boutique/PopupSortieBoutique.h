#pragma once
#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

class BulleCochonChoix;
class CochonCoinPusher;
class SpriteRenderer;

/// A player with hardly any balls leaves the shop: the mascot asks whether he really wants to. It stands over the shop, beside
/// the queue of pop-ups.
class PopupSortieBoutique : public AsyncBehaviour {
    COMPONENT(PopupSortieBoutique)
public:
    /// SEQUENCE: its first step is the question, with the two answers in this order. One at a time.
    static void AfficherPopupSortieBoutique(const Action<>& onPlusTard, const Action<>& onProfiter, const EtapesTuto& sequence);
    static void DestroyPopup();

    void Started() override;
    void Destroyed() override;

private:
    void GestionScale();
    void AfficherSequence();
    void OnClickBouton(int idx);
    Task<> Close();

    Ref<SceneObject> LePopup, positionBulle;
    Ref<SpriteRenderer> Overlay;
    Ref<CochonCoinPusher> cochon;
    Ref<BulleCochonChoix> _bulleCochonChoix;
    float sizeBase = 5, scaleMax = 0.9f;

    Action<> _OnPlusTard, _OnProfiter;
    EtapeTuto sequenceDialogueActu;
};
