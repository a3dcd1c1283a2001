/*
 * Sends the symbols flying one after another and turns them into a hovering card. The flights run
 * on their own and report through fin, which each lowers on landing: the first landing sets off
 * the glow, text, flash and card, and PlayAnimation ends only after the last. The card then stays
 * until DisparitionAttaque removes it. InitAnimationGainBonus must have been called before, since
 * Lancer takes its symbols from that show.
 */
#include "Scripts/Effets/Bonus/GainBonusAttaque.h"

#include "Scripts/Effets/AnimationGainBonus.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(GainBonusAttaque, GainBonusSymboles) {
    REQUIRED(posInitCartes);
    FIELD(posFinal);
    REQUIRED(glowFx);
    REQUIRED(txtMoneyTime);
    REQUIRED(carteVole);
    REQUIRED(glowVert);
    FIELD(tpsScaleFinal);
    FIELD(tpsApresGlowVert);
    FIELD(tpsApresTxt);
    FIELD(tpsApresFlash);
    FIELD(tpsAvantRecolte);
}

void GainBonusAttaque::Created() {
    constexpr int TEXTE_ATTAQUE = 431;
    txtMoneyTime->SetText(ModelTexte::GetTexte(TEXTE_ATTAQUE));
    Reset();
}

void GainBonusAttaque::Reset() {
    glowFx->Object().SetActive(false);
    glowFx->SetAlpha(0.9f);
    carteVole->Object().SetActive(false);
    carteVole->Object().SetLocalScale(0.2f);
    txtMoneyTime->SetAlpha(0);
}

Task<> GainBonusAttaque::Lancer(int index) {
    co_await Envoler(_animationGainBonus->GetItemJackpot(index),
                     {.repos = posInitCartes.at(index), .arrivee = posFinal, .duree = tpsScaleFinal, .grandit = 7, .taille = 6});
    _animationGainBonus->HideItemJackpot(index);
    // Lowered last, so whoever waits on fin finds the symbol already hidden.
    --fin;
}

Task<> GainBonusAttaque::PlayAnimation() {
    constexpr float ECART = 0.2f;
    Reset();
    // Set in full before any launch, because the wait below detects the first landing by comparing
    // fin with this size.
    fin = int(posInitCartes.size());
    for (int index = fin - 1; index >= 0; --index) {
        // Not awaited, so flights can overlap. With three symbols, reels 2, 1 and 0 leave at 0,
        // 0.2 and 0.4 s.
        Lancer(index);
        co_await AsyncDelay(ECART);
    }
    while (fin == int(posInitCartes.size())) co_await WaitForNextFrame();
    glowVert->Play(0);
    glowFx->Object().SetActive(true);
    co_await AsyncDelay(tpsApresGlowVert);

    // Runs alongside what follows: the text bounces for 0.6 s while the flash and the card arrive.
    Surgir();
    co_await AsyncDelay(tpsApresTxt);
    // No flash while a popup is open.
    if (!PopupManager::HasPopup()) Navigation::PlayFlash();
    co_await AsyncDelay(tpsApresFlash);

    carteVole->Object().SetActive(true);
    carteVole->Play(0);
    co_await Tweens::Scale(carteVole->Object(), 0.5f, 0.3f).Ease(Easing::OutBack);
    while (fin > 0) co_await WaitForNextFrame();
    co_await AsyncDelay(tpsAvantRecolte);
}

Task<> GainBonusAttaque::Surgir() {
    constexpr float ETAPE = 0.2f;
    SceneObject& texte = txtMoneyTime->Object();
    texte.SetLocalScale(2.4f);
    txtMoneyTime->SetAlpha(1);
    co_await Tweens::Scale(texte, 0.5f, ETAPE);
    co_await Tweens::Scale(texte, 1.5f, ETAPE);
    co_await Tweens::Scale(texte, 1, ETAPE).Ease(Easing::OutBack);
}

Task<> GainBonusAttaque::DisparitionAttaque() {
    constexpr float ETAPE = 0.2f;
    co_await Tweens::Scale(carteVole->Object(), 0.7f, ETAPE);
    Tweens::Fade(*txtMoneyTime, 0, ETAPE);
    Tweens::Fade(*glowFx, 0, ETAPE);
    // Takes as long as the two fades, so the object is destroyed only when they are due to end.
    co_await Tweens::Scale(carteVole->Object(), 0.2f, ETAPE);
    Scene::Destroy(Ref<SceneObject>(Object()));
}
