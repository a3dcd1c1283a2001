/*
 * Shows how many boucliers the player has on a panel that slides in and out, and lets newly won
 * ones fly to it. The static calls go to the panel that was enabled last and have no effect
 * without one. ModelJoueur::boucliers is only read here, for the number and for whether the panel
 * may be seen. A gain shows the panel, waits for the flight and the counting, and hides it again
 * if it was hidden before.
 */
#include "Scripts/CoinPusher/CompteurBouclier.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Effets/FXGains.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/UI/TextPro_RotatingCounter2.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(CompteurBouclier, AsyncBehaviour) {
    REQUIRED(encardBouclier);
    REQUIRED(trBouclier);
    REQUIRED(sortingBouclier);
    REQUIRED(txTextProRotatingCounter2);
    FIELD(posYHide);
    FIELD(posYShow);
    FIELD(posXOffsetBouclier);
    FIELD(sizeEncardBouclier);
    FIELD(dureeTxtGainBouclier);
}

Ref<CompteurBouclier> CompteurBouclier::instance = AtLoad(instance);

void CompteurBouclier::Enabled() {
    instance = this;
    OnResize();
}

void CompteurBouclier::Destroyed() {
    // A newer panel may have taken the place already, and then it must stay.
    if (instance == this) instance = {};
}

void CompteurBouclier::OnResize() {
    // In a view 10 wide, a panel of 2 with an offset of 0.5 has its middle at 3.5.
    encardBouclier->SetX(ResolutionUtils::SpriteViewWidth() / 2 - sizeEncardBouclier / 2 - posXOffsetBouclier);
}

void CompteurBouclier::_UpdateBoucliers(int value) {
    if (instance) instance->UpdateTxtBoucliers(value);
}
void CompteurBouclier::_AjouterBoucliers(int nb) {
    // Adds to the counter's target, as the number on show may still be rolling. The model is the
    // upper limit: a target of 3 plus 2 gives 4 if the player has 4.
    if (instance) instance->UpdateTxtBoucliers(std::min(instance->txTextProRotatingCounter2->TargetValue() + nb, ModelJoueur::boucliers));
}
void CompteurBouclier::_ChangeSortingBouclier(bool derriereOverlay, bool afficherEncard) {
    if (instance) instance->ChangeSortingBouclier(derriereOverlay, afficherEncard);
}
Ref<SceneObject> CompteurBouclier::GetPosBouclier() { return instance ? instance->trBouclier : Ref<SceneObject>(); }

void CompteurBouclier::UpdateTxtBoucliers(int value, const Action<>& onComplete) {
    // From 1 up the number rolls and onComplete waits for it; below that it is set at once.
    if (value >= 1) {
        SetValueAnimated(value, onComplete);
    } else {
        SetValue(value);
        if (isAfficher) AfficherBoucliers(true);  // it shows only while there are some
        onComplete();
    }
}

// Below 0 stands for the model's present number.
void CompteurBouclier::SetValue(int value) { txTextProRotatingCounter2->SetValue(value < 0 ? ModelJoueur::boucliers : value); }

Task<> CompteurBouclier::SetValueAnimated(int value, Action<> onComplete) {
    co_await txTextProRotatingCounter2->SetValueAnimated(value);
    onComplete();
}

void CompteurBouclier::ChangeSortingBouclier(bool derriereOverlay, bool afficherEncard) {
    sortingBouclier->sortingLayer = derriereOverlay ? SortingLayer::Front : SortingLayer::FX;
    if (afficherEncard) AfficherBoucliers(true);
}

void CompteurBouclier::AfficherBoucliers(bool active) {
    // This is what was asked for, not what is seen: with no boucliers the panel stays off although
    // the flag is true.
    isAfficher = active;
    encardBouclier->SetActive(ModelJoueur::boucliers > 0);
    // Also stops a slide out, whose end would switch the panel off again.
    Tweens::Kill(encardBouclier);
    if (active) Tweens::MoveLocalY(*encardBouclier, posYShow, 0.2f).Ease(Easing::OutBack);
    else Tweens::MoveLocalY(*encardBouclier, posYHide, 0.2f).Ease(Easing::InBack).OnEnd({this, [this] { encardBouclier->SetActive(false); }});
}

void CompteurBouclier::AnimationGainBouclier(int nbBoucliers, const Vec3& posDepart, const Action<>& onComplete) {
    if (instance) instance->AnimationGainBouclierAsync(nbBoucliers, posDepart, onComplete);
}

Task<> CompteurBouclier::AnimationGainBouclierAsync(int nbBoucliers, Vec3 posDepart, Action<> onComplete) {
    if (nbBoucliers <= 0) {
        onComplete();
        co_return;
    }
    // Both live until the coroutine ends, so through the two waits below.
    const RetientFile vol;
    const CouvreEcran couvre("AnimationGainBouclier", 0);
    // Read before the next line sets it to true.
    const bool affichait = isAfficher;
    AfficherBoucliers(true);

    Signal atterris, compte;
    FXGains::StartFXGain({
        .type = FXGains::TypeGain::BOUCLIER,
        .nb = nbBoucliers,
        .from = posDepart.xy(),
        .to = trBouclier,
        .itemStartScale = 0.11f,
        .cnt = nbBoucliers,
        .durationTextY = dureeTxtGainBouclier,
        .sortingLayer = SortingLayer::SurFX,
        .sortingOrder = 3,
        .OnStepComplete = {this, [this, compte, premier = true]() mutable {
            // Only the first step counts, as the number goes straight to the model's total and not
            // up by one for each item. The gain must be in the model by then.
            if (!std::exchange(premier, false)) return;
            SFXManager::PlayFX(CommonSFX::GainBouclier);
            UpdateTxtBoucliers(ModelJoueur::boucliers, compte);
        }},
        .onComplete = atterris,
    });
    // The counting begins with the first step and may end before or after the flight, so both are
    // waited for.
    co_await Until(atterris);
    co_await Until(compte);
    if (!affichait) AfficherBoucliers(false);
    onComplete();
}
