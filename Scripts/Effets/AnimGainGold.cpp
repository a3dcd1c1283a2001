/*
 * Shows a gold win: a panel with the amount, a sound that depends on its size, then coins that fly
 * to the gold counter. StartAnimation sets the order, and the counter starts to rise when the
 * first coin's step completes. The jackpot's panel also shows the symbols that won.
 */
#include "Scripts/Effets/AnimGainGold.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Effets/FXGains.h"
#include "Scripts/Models/Params/ParamsAnimsGains.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(AnimGainGold, AsyncBehaviour) {
    REQUIRED(texteMontant);
    REQUIRED(_animator);
    REQUIRED(animFxGold);
    FIELD(colorVert);
    METHOD(AfficheContours);
    METHOD(HideContours);
}

DESCRIBE(AnimGainGoldJackpot, AnimGainGold) {
    FIELD(slotsPiece);
    FIELD(spritesRenderPiece);
    FIELD(spritesPiece);
}

DESCRIBE(AnimFxGold, Component) {
    REQUIRED(posDepartPiece);
    FIELD(scaleDepartPiece);
    FIELD(dureeScaleFin);
    FIELD(easeScaleFin);
}

DESCRIBE(CurvesJackpotTirelire, Asset) {
    FIELD(curvePosY_parentMove);
    FIELD(curvePosY_parentMove_1);
    FIELD(curvePosY_parentMove_2);
}

DESCRIBE(TestCurves, Asset) { FIELD(Curves); }

// A logout or a restart takes a panel away that still shows.

void AnimGainGold::Created() { StaticManager::AddResetStaticAction(Reset()); }
// Takes back what Created registered, so that a reset does not reach a panel that is gone.
void AnimGainGold::Destroyed() { StaticManager::RemoveResetStaticAction(Reset()); }
void AnimGainGold::Detruire() { Scene::Destroy(Ref<SceneObject>(Object())); }

Task<> AnimGainGold::StartAnimation(int montant, std::vector<int> slots) {
    // Comes before the animation is played, because the jackpot's version may choose another one.
    SetAnimation(montant, slots);
    constexpr GainGoldSFX SONS[] = {GainGoldSFX::Gain1, GainGoldSFX::Gain2, GainGoldSFX::Gain3, GainGoldSFX::Gain4};
    const int palier = ParamsAnimsGains::GetNumAnimForGainGold(montant);
    // A level outside 0 to 3 gets the first sound.
    SFXGainGoldManager::PlayFX(palier >= 0 && palier < int(std::size(SONS)) ? SONS[palier] : GainGoldSFX::Gain1);
    _animator->SetEnabled(true);
    co_await AnimatorExtensions::PlayAsync(_animator, animGainGoldID);
    co_await AsyncDelay(1.5f);
    // Not waited for: the panel's closing animation plays while the coins are still flying.
    animFxGold->AnimationFxGold({this, [montant] { ConsommableCommun::StaticAnimIncrementeGold(montant, true, false); }}, montant);
    co_await AnimatorExtensions::PlayAsync(_animator, "animGainGoldFin");
}

void AnimGainGold::SetAnimation(int montant, const std::vector<int>&) {
    texteMontant->SetText("+" + Texte::ToTextGold(montant));
    Navigation::SetColorContours(colorVert, false);
}

void AnimGainGold::AfficheContours() { Navigation::DisplayContours(true, 0.5f); }
void AnimGainGold::HideContours() { Navigation::DoFadeContours(0, 0.15f, 0); }

// Positions of the first symbol that occurs at least twice: 3, 5, 3 gives 0 and 2, and 2, 2, 7, 7
// gives 0 and 1, as the search stops at the first pair.
std::vector<int> AnimGainGoldJackpot::Gagnants(const std::vector<int>& symboles) {
    std::vector<int> gagnants;
    for (int symbole : symboles) {
        gagnants.clear();
        for (int i = 0; i < int(symboles.size()); ++i)
            if (symboles[i] == symbole) gagnants.push_back(i);
        if (gagnants.size() >= 2) break;
    }
    return gagnants;
}

void AnimGainGoldJackpot::SetAnimation(int montant, const std::vector<int>& slots) {
    AnimGainGold::SetAnimation(montant, slots);
    // All pieces are hidden first, so that only this win's symbols show.
    for (const Ref<SceneObject>& piece : slotsPiece) piece->SetActive(false);
    if (slots.empty()) return;
    animGainGoldID = "animGainGoldGrumboCash";
    for (int i : Gagnants(slots)) {
        const size_t reel = size_t(i), symbole = size_t(slots[i]);
        // Positions and symbols without a piece or a picture are skipped. A negative symbol
        // becomes a very large number in the conversion and is skipped as well.
        if (reel >= slotsPiece.size() || reel >= spritesRenderPiece.size() || symbole >= spritesPiece.size()) continue;
        slotsPiece[reel]->SetActive(true);
        spritesRenderPiece[reel]->SetSprite(spritesPiece[symbole]);
    }
}

void AnimFxGold::AnimationFxGold(const Action<>& onComplete, int montant) {
    // One coin per hundred, at least one and at most ten: 150 gives 1, 750 gives 7, 5000 gives 10.
    const int pieces = montant < 200 ? 1 : std::min(montant / 100, 10);
    // Up to three coins leave 0.3 seconds apart, more of them 0.1. Used as both the shortest and
    // the longest delay, it keeps the gaps equal.
    const float pas = pieces < 4 ? 0.3f : 0.1f;
    FXGains::StartFXGain({
        .type = FXGains::TypeGain::GOLD3D,
        .nb = pieces,
        .from = posDepartPiece->Position().xy(),
        .to = ConsommableCommun::GetPieceGold(),
        .ecarteAvantDestination = false,
        .itemStartScale = scaleDepartPiece,
        .delaiDepartMin = pas,
        .delaiDepartMax = pas,
        .delaiScaleFin = dureeScaleFin,
        .easeScaleFin = easeScaleFin,
        .scaleOnHit = false,
        .sortingLayer = SortingLayer::SurPopUp,
        .OnStepComplete = {this, [onComplete, premiere = true]() mutable {
            ConsommableCommun::PlayAnimVerte();
            // The counter's amount must be added once, not once a coin, so the flag is cleared on
            // the first arrival.
            if (std::exchange(premiere, false)) onComplete();
        }},
    });
}
