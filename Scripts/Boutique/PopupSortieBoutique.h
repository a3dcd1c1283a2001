#pragma once
#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"
#include "Scripts/PopUps/PopupCoulissant.h"

class BulleCochonChoix;
class CochonCoinPusher;

/// A player with hardly any balls leaves the shop: the mascot asks whether he really wants to. It stands over the shop.
class PopupSortieBoutique : public PopupCoulissant {
    COMPONENT(PopupSortieBoutique)
public:
    /// SEQUENCE: its first step is the question, with the two answers in this order. One at a time.
    static void AfficherPopupSortieBoutique(const Action<>& onPlusTard, const Action<>& onProfiter, const EtapesTuto& sequence);
    static void DestroyPopup();

private:
    void PopupOk() override;
    void OnClickBouton(int idx);

    Ref<SceneObject> positionBulle;
    Ref<CochonCoinPusher> cochon;
    Ref<BulleCochonChoix> _bulleCochonChoix;

    Action<> _OnPlusTard, _OnProfiter;
    EtapeTuto sequenceDialogueActu;
};
