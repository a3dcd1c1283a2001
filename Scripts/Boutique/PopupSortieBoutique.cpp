#include "Scripts/Boutique/PopupSortieBoutique.h"

#include <algorithm>

#include "Scripts/CoinPusher/BulleCochonChoix.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(PopupSortieBoutique, AsyncBehaviour) {
    REQUIRED(LePopup);
    REQUIRED(positionBulle);
    REQUIRED(Overlay);
    REQUIRED(cochon);
    REQUIRED(_bulleCochonChoix);
    FIELD(sizeBase);
    FIELD(scaleMax);
}

static Ref<PopupSortieBoutique> PopupActu = AtLoad(PopupActu);
PROGRAM_LOAD(PopupSortieBoutique) { StaticManager::AddResetStaticAction(&PopupSortieBoutique::DestroyPopup); }

static constexpr float HORS_ECRAN = -7, VOILE = 0.75f;

void PopupSortieBoutique::DestroyPopup() {
    if (PopupActu) Scene::Destroy(&PopupActu->Object());
}

void PopupSortieBoutique::AfficherPopupSortieBoutique(const Action<>& onPlusTard, const Action<>& onProfiter, const EtapesTuto& sequence) {
    if (PopupActu || sequence.empty()) return;
    PopupActu = Templates::Instantiate<PopupSortieBoutique>("Popups/PopupSortieBoutique");
    if (!PopupActu) return onPlusTard();
    PopupActu->_OnPlusTard = onPlusTard;
    PopupActu->_OnProfiter = onProfiter;
    PopupActu->sequenceDialogueActu = sequence.front();
}

void PopupSortieBoutique::Started() {
    ResolutionUtils::OnResolutionChangeSimple.Add({this, &PopupSortieBoutique::GestionScale});
    GestionScale();
    Overlay->SetAlpha(0);
    Tweens::Fade(*Overlay, VOILE, 0.2f);
    LePopup->SetLocalX(HORS_ECRAN);
    Tweens::MoveLocalX(*LePopup, 0, 0.25f).Ease(Easing::OutBack).OnEnd({this, &PopupSortieBoutique::AfficherSequence});
}

void PopupSortieBoutique::GestionScale() {
    LePopup->SetLocalScale(std::min(scaleMax, ResolutionUtils::SpriteViewWidth() * scaleMax / sizeBase));
}

void PopupSortieBoutique::AfficherSequence() {
    std::vector<InfoBoutonChoix> boutons;
    for (int i = 0; i < sequenceDialogueActu->NbBoutons(); ++i)
        boutons.push_back({.txtBtn = sequenceDialogueActu->TxtBouton(i),
                           .colorText = i == 0 ? CouleurTextClignote::Rouge : CouleurTextClignote::Vert,
                           .onClick = {this, [this, i] { OnClickBouton(i); }}});
    cochon->RunPlaySequenceAnimation(sequenceDialogueActu->sequences_anime);
    _bulleCochonChoix->AfficherBulleChoix(sequenceDialogueActu->Texte(), boutons, positionBulle->Position(), {.cochon = cochon});
}

void PopupSortieBoutique::OnClickBouton(int idx) {
    if (idx > 1) return;
    std::exchange(idx == 0 ? _OnPlusTard : _OnProfiter, {})();
    Close();
}

Task<> PopupSortieBoutique::Close() {
    Tweens::Fade(*Overlay, 0, 0.5f);
    co_await Tweens::MoveLocalX(*LePopup, HORS_ECRAN, 0.25f).Ease(Easing::InBack);
    Scene::Destroy(&Object());
}

void PopupSortieBoutique::Destroyed() {
    ResolutionUtils::OnResolutionChangeSimple.Remove({this, &PopupSortieBoutique::GestionScale});
}
