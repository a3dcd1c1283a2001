/*
 * Darkens the screen around the launcher, lets the big sprite dive and then rise while it shrinks,
 * flashes, and finally has the launcher show its multiplier. Obscurite holds the darkness for as
 * long as Animation runs: its constructor lifts the launcher above the overlay, and its destructor
 * undoes both. Aller only starts tweens; Animation keeps time with its own delays.
 */
#include "Scripts/Effets/AnimModeX10.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/Machines/StartMachine.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Navigation/Navigation.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AnimModeX10, AsyncBehaviour) {
    REQUIRED(fxX10);
    REQUIRED(txtMode);
    REQUIRED(ecran);
    FIELD(alphaEcranAfficher);
    FIELD(delayEcranHide);
    FIELD(posYFxInit);
    FIELD(posYFxDescend);
    FIELD(posYFxMonte);
    FIELD(scaleFxInit);
    FIELD(scaleFxDescend);
    FIELD(scaleFxMonte);
    FIELD(tpsApresOverlay);
    FIELD(tpsApresFX);
    FIELD(tpsFXMove);
}

namespace {
/// The screen is dark but for the launcher.
class Obscurite {
public:
    explicit Obscurite(Ref<StartMachine> lanceur) : lanceur_(std::move(lanceur)) {
        constexpr int AU_DESSUS = 60;
        if (lanceur_) lanceur_->ActiveSortingGroupStarter(true, SortingLayer::SurPopUp, AU_DESSUS);
        Navigation::DisplayOverlay(true, ALPHA, Color{0, 0, 0, 0});  // from where it is, or the first frame is black
    }
    ~Obscurite() {
        Fondu::Enchainer();  // the launcher goes back below what is still dark
        Navigation::DisplayOverlay(false, ALPHA, Color{0, 0, 0, ALPHA});
        if (lanceur_) lanceur_->ActiveSortingGroupStarter(false);
    }
    // A copy would run the destructor twice and lift the darkness too early.
    Obscurite(const Obscurite&) = delete;

private:
    static constexpr float ALPHA = 0.85f;
    Ref<StartMachine> lanceur_;
};
}  // namespace

// Both tweens take tpsFXMove and neither is awaited, so the caller must wait that long before it
// calls again.
void AnimModeX10::Aller(float y, float echelle) {
    Tweens::Scale(fxX10->Object(), echelle, tpsFXMove);
    Tweens::MoveLocalY(fxX10->Object(), y, tpsFXMove);
}

Task<> AnimModeX10::Animation(Ref<StartMachine> startMachine) {
    SceneObject &effet = fxX10->Object(), &texte = txtMode->Object();
    SFXManager::PlayFX(CommonSFX::ModeX10);
    effet.SetLocalY(posYFxInit);
    effet.SetLocalScale(scaleFxInit);
    effet.SetActive(false);
    texte.SetActive(false);
    // It needs a name: an unnamed temporary would be destroyed at the end of this line, and the
    // darkness with it.
    const Obscurite obscurite(startMachine);
    co_await AsyncDelay(tpsApresOverlay);

    texte.SetActive(true);
    effet.SetActive(true);
    fxX10->Play(0);
    co_await AsyncDelay(tpsApresFX);

    Aller(posYFxDescend, scaleFxDescend);
    co_await AsyncDelay(tpsFXMove);
    Tweens::Scale(texte, 0.2f, 0.15f);
    Tweens::Fade(*txtMode, 0, 0.15f);
    Aller(posYFxMonte, scaleFxMonte);
    // The rise is waited for in two halves so that the flash falls in its middle. By default that
    // is 1 s into 2 s; the flash holds for 0.2 s and fades in 0.2 s, well before the rise ends.
    co_await AsyncDelay(tpsFXMove / 2);
    ecran->SetAlpha(alphaEcranAfficher);
    Tweens::Fade(*ecran, 0, 0.2f).Delay(delayEcranHide);
    co_await AsyncDelay(tpsFXMove / 2);

    effet.SetActive(false);
    // Awaited while obscurite still lives, so the screen brightens only after the multiplier has
    // been shown.
    if (startMachine) co_await startMachine->DisplayMultiplicateur(true);
}
