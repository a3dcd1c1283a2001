/*
 * Forwards static calls from other features to the one live header, and drops them or returns null
 * when there is none. Amounts pass through UpdateTextGold and UpdateJetonText, which remember the
 * last target before handing it to a counter. Gains fly to an invisible destination placed over
 * the counter's icon, and their arrival starts the roll. Each frame JetonTimer follows the token
 * countdown and asks the server when it runs out, while LateStep keeps the text sizes equal. The
 * shop's callbacks are stored by SetActionsBoutique and used when AfficherBoutique opens it.
 */
#include "Scripts/Navigation/ConsommableCommun.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/FXGains.h"
#include "Scripts/Effets/ParticuleGains.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Navigation/Compteurs.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

DESCRIBE(ConsommableCommun, AsyncBehaviour) {
    REQUIRED(compteurJetons);
    REQUIRED(compteurGold);
    REQUIRED(compteurMedaille);
    REQUIRED(destinationJeton);
    REQUIRED(destinationGold);
    REQUIRED(glowAnimVerte);
    REQUIRED(particuleEtoiles);
    REQUIRED(sortingGroupGold);
    REQUIRED(flecheGold);
    FIELD(posYTextGold);
    FIELD(vitesse);
    FIELD(durationTxt);
}

constexpr float TAILLE_JETON_VOLANT = 4;  // units at scale 1

static Ref<ConsommableCommun> instance = AtLoad(instance);

/// What the shop is told when it opens.
struct ActionsBoutique {
    bool onVuePusher = true;
    Action<> onAffiche, onFerme, onAffiched;
};
static ActionsBoutique boutique = AtLoad(boutique);

void ConsommableCommun::Created() {
    instance = this;
    StaticManager::AddResetStaticAction({this, &ConsommableCommun::ResetConsommable});
}
void ConsommableCommun::Enabled() { instance = this; }
void ConsommableCommun::Destroyed() { instance = {}; }
void ConsommableCommun::Started() { compteurJetons->SetBoutonAction({this, &ConsommableCommun::BoutonBoutiqueClicked}); }

// The calls below go through the static instance. Clearing majTimer matters because a request
// still marked as pending would keep JetonTimer from sending another.
void ConsommableCommun::ResetConsommable() {
    DisplayBoutonJetonPlus(true);
    DisplayCompteurMedaille(false);
    ActiveGroupGold(false);
    DisplayFlecheGold(false);
    StopLumieresGainGold();
    majTimer = false;
}

// Values

void ConsommableCommun::UpdateStaticTextGold(int value, const Action<>& onComplete) {
    if (instance) instance->UpdateTextGold(value, onComplete);
}

// The target is remembered at once and not at the end of the roll, so a second gain during the
// roll adds to the first one's target. A positive value rolls and calls onComplete afterwards;
// otherwise the counter is set and onComplete runs within this call.
void ConsommableCommun::UpdateTextGold(int value, const Action<>& onComplete) {
    precedMontantGold = value > 0 ? value : ModelJoueur::gold;
    if (value > 0) {
        compteurGold->SetValueAnimated(value, onComplete);
    } else {
        compteurGold->SetValue(value);
        onComplete();
    }
}

void ConsommableCommun::UpdateStaticTextMedaille(int value) {
    if (!instance) return;
    if (value > 0) instance->compteurMedaille->SetValueAnimated(value, {});
    else instance->compteurMedaille->SetValue(value);
}

void ConsommableCommun::UpdateStaticJetonText(int value, bool hasFxSon) {
    if (instance) instance->UpdateJetonText(value, {}, hasFxSon);
}

// A negative amount is replaced by the balance here so that the digits roll to it; UpdateJetonText
// would set a value below 1 without a roll.
void ConsommableCommun::AnimationTxtJeton(int montant, float) {
    if (instance) instance->UpdateJetonText(montant < 0 ? ModelJoueur::jetonsTotal() : montant, {}, true);
}

void ConsommableCommun::UpdateJetonText(int value, const Action<>& onComplete, bool hasFxSon) {
    // The sound needs a rise over a known amount: from 10 to 12 it plays, from 12 to 10 it
    // doesn't, and the initial -1 keeps the first update silent.
    int avant = std::exchange(precedMontantJeton, value > 0 ? value : ModelJoueur::jetonsTotal());
    if (hasFxSon && avant >= 0 && avant < precedMontantJeton) SFXManager::PlayFX(CommonSFX::AjoutJetons);
    if (value < 1) return compteurJetons->SetValue(value);
    // While this is set JetonTimer does nothing, so the tab and the refresh from the server wait
    // for the roll to end.
    HasAnimJeton = true;
    compteurJetons->SetValueAnimated(value, {this, [this, onComplete] {
        HasAnimJeton = false;
        onComplete();
    }});
}

// The hidden counter is fitted too, so gold and medals have the same text size when one takes the
// other's place.
void ConsommableCommun::LateStep() { Abs_Compteur::Accorder({compteurJetons, compteurGold, compteurMedaille}); }

// The next free token

void ConsommableCommun::JetonTimer() {
    if (HasAnimJeton) return;
    int reste = ModelJoueur::jetons < ParamsGlobal::JetonsMax ? ModelJoueur::TempsRestantJeton() : 0;
    // Nothing is done while the remaining time and the balance are as before, which spares the tab
    // a new text on each frame.
    if (reste == lastResteJeton && precedMontantJeton == ModelJoueur::jetonsTotal()) return;
    lastResteJeton = reste;
    // The time is read from the model again because reste is also 0 when the tokens are at their
    // maximum. majTimer allows one request at a time, and both callbacks clear it, so a failure
    // doesn't block later ones.
    if (!majTimer && !GameController::IsDeco && ModelJoueur::jeton_next > 0 && ModelJoueur::TempsRestantJeton() < 1) {
        majTimer = true;
        ControllerExternalData::SendRefreshSessionWithCallback(
            {this, [this] {
                majTimer = false;
                UpdateJetonText(-1, {}, false);
            }},
            {this, [this] { majTimer = false; }});
    }
    compteurJetons->SetTextTimer();
}

// Gains that fly in

Ref<SceneObject> ConsommableCommun::GetPieceGold() {
    // Each call moves the shared destination object to the icon's present place and returns that
    // same object. Ask again before each flight instead of keeping an old position.
    return instance ? instance->Placer(*instance->destinationGold, instance->compteurGold->Icone()) : nullptr;
}
Ref<SceneObject> ConsommableCommun::GetPosJeton() {
    return instance ? instance->Placer(*instance->destinationJeton, instance->compteurJetons->Icone()) : nullptr;
}

// Gains fly at depth 0. Above pop-ups the header is nearer and smaller, so that it looks the same.
Ref<SceneObject> ConsommableCommun::Placer(SceneObject& destination, SceneObject& icone) const {
    // The division undoes the header's smaller scale above pop-ups. If SCALE_SUR_POPUP were 0.5,
    // an icon at x = 1 would give a destination at x = 2.
    Vec3 place = icone.Position() / (Navigation::SurPopup() ? Navigation::SCALE_SUR_POPUP : 1);
    destination.SetPosition({place.x, place.y, 0});
    return destination;
}

void ConsommableCommun::StaticAnimIncrementeGold(int montant, bool afficherMontant, bool fxEtoile) {
    if (instance) instance->AnimIncrementeGold(montant, afficherMontant, fxEtoile);
}

// The spinning coin replaces the icon until the roll to the new amount is complete. That amount is
// capped by the balance: with 1000 shown, a gain of 500 and a balance of 1200, the counter goes to
// 1200 and not 1500.
void ConsommableCommun::AnimIncrementeGold(int montant, bool afficherMontant, bool fxEtoile) {
    SFXManager::PlayFX(CommonSFX::PerleRentreDansCagnotte);
    compteurGold->DisplayAnimPiece(true);
    // Stars that are already playing are left alone, so gains in quick succession don't restart
    // them.
    if (fxEtoile && !particuleEtoiles->isPlaying()) {
        particuleEtoiles->Object().SetActive(true);
        particuleEtoiles->Play(0);
    }
    Ref<SceneObject> piece = GetPieceGold();
    // The particles get whole units of gold: the integer division turns 250 cents into 2.
    Vec3 vers = piece->Position(), compteur = compteurGold->Object().Position();
    ParticuleGains::StartParticuleGain(ParticuleGains::TypeGain::GOLD, montant / 100, {vers.x, vers.y}, {}, 30, SortingLayer::SurFX, {},
                                       false);
    if (afficherMontant) {
        FXGains::StartFXGain({.type = FXGains::TypeGain::GOLD3D, .from = {compteur.x + 0.5f, compteur.y - 0.5f}, .to = piece,
                              .hasFxSon = false, .cnt = montant, .durationTextY = durationTxt, .posYText = posYTextGold,
                              .sortingLayer = SortingLayer::SurFX, .sortingOrder = 3});
    }
    // What flies in may be there already: a reward has shown the whole balance meanwhile.
    UpdateTextGold(std::min(precedMontantGold + montant, ModelJoueur::gold), {this, [this] { compteurGold->DisplayAnimPiece(false); }});
}

void ConsommableCommun::AnimationGainJeton(int nb, Ref<SceneObject> depart, const Action<>& onComplete, int forceValue, int forceNB,
                                           bool hasSonFx) {
    if (instance) instance->AnimationGainJetons(nb, depart, onComplete, forceValue, forceNB, hasSonFx);
}

// The counter rolls when the first token lands, and onComplete waits for the last. Without a
// departure object or tokens to fly, the value is updated directly and onComplete follows.
Task<> ConsommableCommun::AnimationGainJetons(int nb, Ref<SceneObject> depart, Action<> onComplete, int forceValue, int forceNB,
                                              bool hasSonFx) {
    const int vols = forceNB > 0 ? forceNB : std::min(nb, 50);
    // The count is shared because the callback and this coroutine both use it across frames.
    auto restent = std::make_shared<int>(vols);
    Action<> arrive(this, [this, restent, vols, nb, forceValue] {
        // The decrement comes before the return, so each arrival counts but only the first goes
        // on. With 3 tokens the first sees 3 and starts the effects, the second sees 2, and the
        // third leaves 0, which ends the wait below.
        if ((*restent)-- != vols) return;
        // The default forceValue of -1 becomes the current balance in AnimationTxtJeton.
        AnimationTxtJeton(forceValue, 0.3f);
        compteurJetons->PlayGlowJeton();
        compteurJetons->PlayParticuleJeton();
        compteurJetons->AnimScaleJeton();
        Vec3 icone = GetPosJeton()->Position();
        FXGains::StartFXGain({.type = FXGains::TypeGain::JETON, .from = {icone.x, icone.y}, .to = destinationJeton, .hasFxSon = false,
                              .cnt = nb, .durationTextY = durationTxt, .sortingLayer = SortingLayer::SurPopUp, .sortingOrder = 3});
    });
    if (vols > 0 && depart) {
        // As large as the picture they leave.
        Ref<SpriteRenderer> image = depart->Get<SpriteRenderer>();
        // A picture 2 units wide gives a start scale of 0.5; an object without a sprite gets the
        // default of FXGains.
        const float taille = image ? image->WorldBounds().Size().x / TAILLE_JETON_VOLANT : FXGains::BY_DEFAULT;
        Vec3 de = depart->Position();
        FXGains::StartFXGain({.type = FXGains::TypeGain::JETON, .nb = vols, .from = {de.x, de.y}, .to = GetPosJeton(),
                              .ecarteAvantDestination = false, .itemStartScale = taille, .vitesse = vitesse,
                              .scaleOnHit = false, .hasFxSon = hasSonFx, .durationTextY = durationTxt,
                              .sortingLayer = SortingLayer::SurPopUp, .sortingOrder = 13, .OnStepComplete = arrive});
        while (*restent > 0) co_await WaitForNextFrame();
    } else {
        UpdateJetonText(forceValue, {}, hasSonFx);  // what they leave has gone
    }
    onComplete();
}

// How they look

void ConsommableCommun::DisplayCompteurMedaille(bool active) {
    // The two counters share one place, so exactly one of them is made active.
    if (!instance) return;
    instance->compteurMedaille->Object().SetActive(active);
    instance->compteurGold->Object().SetActive(!active);
}
void ConsommableCommun::StartLumieresGainGold() {
    if (instance) instance->compteurGold->StartLumieresGainGold();
}
void ConsommableCommun::StopLumieresGainGold() {
    if (instance) instance->compteurGold->StopLumieresGainGold();
}
void ConsommableCommun::ActiveGroupGold(bool active) {
    if (instance) instance->sortingGroupGold->SetEnabled(active);
}
void ConsommableCommun::DisplayFlecheGold(bool active) {
    if (instance) instance->flecheGold->SetActive(active);
}
void ConsommableCommun::PlayAnimVerte() {
    // A glow that is still playing isn't started again from its first frame.
    if (instance && !instance->glowAnimVerte->isPlaying()) instance->glowAnimVerte->Play(0);
}
Ref<SceneObject> ConsommableCommun::GetPosCompteurJetons() {
    return instance ? &instance->compteurJetons->Object() : nullptr;
}

// The shop

void ConsommableCommun::SetActionsBoutique(bool onVuePusher, const Action<>& onAfficherBoutique, const Action<>& onCloseBoutique,
                                           const Action<>& onAffichedBoutique) {
    // All four values are replaced together, so a callback that is left out clears the one set
    // before.
    if (instance) boutique = {onVuePusher, onAfficherBoutique, onCloseBoutique, onAffichedBoutique};
}

void ConsommableCommun::AfficherBoutique(TypeAchatBoutique typeAchatBoutique) {
    if (!instance) return;
    // An open shop only moves to its tokens; the stored callbacks aren't called again.
    if (BoutiquePermanente::IsOpen()) return BoutiquePermanente::MontrerJetons();
    // Reading the flag also clears it, so the tutorial's hand and overlay are removed once, on the
    // first opening after ForceAccesBoutique.
    if (std::exchange(instance->forceAccesBoutique, false)) {
        MainTuto::ResetPositionMain();
        Vue_CoinPusher::HideOverlayTutoBoutique();
    }
    // The callback is copied before it runs, since it may call SetActionsBoutique and overwrite
    // the stored one. The opening below then uses whatever is stored after that.
    Action<> avant = boutique.onAffiche;
    avant();
    BoutiquePermanente::AfficherBoutique(boutique.onVuePusher, boutique.onFerme, typeAchatBoutique, boutique.onAffiched);
}

// Only the plus button is held back during an animation or an attack; direct calls to
// AfficherBoutique open the shop regardless.
void ConsommableCommun::BoutonBoutiqueClicked() {
    if (!VariablesGlobales::animationEnCours && !VariablesGlobales::attaqueEnCours) AfficherBoutique(TypeAchatBoutique::Neutre);
}

void ConsommableCommun::DisplayBoutonJetonPlus(bool active) {
    if (instance) instance->compteurJetons->DisplayBoutonJetonPlus(active);
}
Ref<SceneObject> ConsommableCommun::GetPosBtnBoutique() {
    return instance ? &instance->compteurJetons->GetPosBouton() : nullptr;
}
// Lets the button through the click limits and leaves a flag for AfficherBoutique to clean up the
// tutorial.
void ConsommableCommun::ForceAccesBoutique() {
    if (!instance) return;
    instance->forceAccesBoutique = true;
    instance->compteurJetons->ForceAccesBoutique();
}
