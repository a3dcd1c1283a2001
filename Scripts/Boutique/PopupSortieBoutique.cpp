/*
 * Asks a two-way question through the mascot's bubble when the player leaves the shop.
 * AfficherPopupSortieBoutique stores the callbacks and the first step of the sequence, PopupOk
 * turns that step into a bubble with buttons, and OnClickBouton runs the chosen callback and
 * slides the pop-up out. PopupActu keeps it to one at a time.
 */
#include "Scripts/Boutique/PopupSortieBoutique.h"

#include "Scripts/CoinPusher/BulleCochonChoix.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/scene/Scene.h"

DESCRIBE(PopupSortieBoutique, PopupCoulissant) {
    REQUIRED(positionBulle);
    REQUIRED(cochon);
    REQUIRED(_bulleCochonChoix);
}

static Ref<PopupSortieBoutique> PopupActu = AtLoad(PopupActu);
PROGRAM_LOAD(PopupSortieBoutique) { StaticManager::AddResetStaticAction(&PopupSortieBoutique::DestroyPopup); }

void PopupSortieBoutique::DestroyPopup() {
    if (PopupActu) Scene::Destroy(&PopupActu->Object());
}

void PopupSortieBoutique::AfficherPopupSortieBoutique(const Action<>& onPlusTard, const Action<>& onProfiter, const EtapesTuto& sequence) {
    // Neither callback runs when the call is refused here. The check for an empty sequence is also
    // what makes front() below valid.
    if (PopupActu || sequence.empty()) return;
    PopupActu = Templates::Instantiate<PopupSortieBoutique>("Popups/PopupSortieBoutique");
    // If the template fails, the first answer is taken for the player, who is not held in the
    // shop.
    if (!PopupActu) return onPlusTard();
    PopupActu->_OnPlusTard = onPlusTard;
    PopupActu->_OnProfiter = onProfiter;
    PopupActu->sequenceDialogueActu = sequence.front();
}

void PopupSortieBoutique::PopupOk() {
    std::vector<InfoBoutonChoix> boutons;
    for (int i = 0; i < sequenceDialogueActu->NbBoutons(); ++i)
        boutons.push_back({.txtBtn = sequenceDialogueActu->TxtBouton(i),
                           .colorText = i == 0 ? CouleurTextClignote::Rouge : CouleurTextClignote::Vert,
                           .onClick = {this, [this, i] { OnClickBouton(i); }}});
    cochon->RunPlaySequenceAnimation(sequenceDialogueActu->sequences_anime);
    _bulleCochonChoix->AfficherBulleChoix(sequenceDialogueActu->Texte(), boutons, positionBulle->Position(), {.cochon = cochon});
}

void PopupSortieBoutique::OnClickBouton(int idx) {
    // Answers exist for buttons 0 and 1; a higher index leaves the pop-up open.
    if (idx > 1) return;
    std::exchange(idx == 0 ? _OnPlusTard : _OnProfiter, {})();
    Sortir();
}
