/*
 * Plays the money box's slot machine, spin by spin. LancerJackpotTirelireAsync stores the
 * callbacks and plays the intro; AfficherMachine puts up the machine and arms the button through
 * ActionStartJackpot. A press goes through StartJackpot, the request and FinTirage to
 * FinTirageComplete, which stops the reels, shows a win or a loss, and either arms the button
 * again or ends the game. Resultat carries the outcome across the waits, and TiragesRestants tells
 * which spin is the last.
 */
#include "Scripts/Merge/MiniJeux/Cash/JackpotTirelire1.h"

#include "Scripts/Actions/ActionsMerge.h"
#include "Scripts/Actions/ActionsMiniJeu.h"
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/AnimGainGold.h"
#include "Scripts/Effets/FXGains.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Merge/MiniJeux/Cash/InfoBulleGainsCashMode.h"
#include "Scripts/Merge/MiniJeux/Cash/SlotColonne.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/anim/Animator.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(JackpotTirelire1, AsyncBehaviour) {
    REQUIRED(introTirelire);
    REQUIRED(fxTransformationBleu);
    REQUIRED(glowAnim);
    REQUIRED(particuleGold);
    REQUIRED(overlayFX);
    REQUIRED(slots);
    REQUIRED(suspense);
    REQUIRED(grumboCash);
    REQUIRED(parentIntro);
    REQUIRED(cochon);
    REQUIRED(manivelle);
    REQUIRED(btnInfoGain);
    REQUIRED(btnEcran);
    REQUIRED(infoBulle);
    REQUIRED(parole);
    METHOD(RideauFerme);
    METHOD(PlayFXTransformationBleu);
    METHOD(PlayFlash);
    METHOD(AfficherMachine);
}

Action<> JackpotTirelire1::OnTransition = AtLoad(OnTransition);
Ref<JackpotTirelire1> JackpotTirelire1::instanceTirelire = AtLoad(instanceTirelire);

PROGRAM_LOAD(JackpotTirelire1) { StaticManager::AddResetStaticAction(&JackpotTirelire1::DestroyTirelire); }

static constexpr int TEXTE_PERDU = 47, TEXTE_LANCER = 61, TEXTE_LES_GAINS = 1174, TEXTE_ENCORE = 1301;

void JackpotTirelire1::Created() {
    instanceTirelire = this;
    grumboCash->SetActive(false);
    suspense->SetActive(false);
}

void JackpotTirelire1::Destroyed() {
    // Cleared only if it still names this object: a newer machine may already have taken its
    // place.
    if (instanceTirelire == this) instanceTirelire = {};
    // StartJackpot's sound would otherwise go on if the machine is destroyed in the middle of a
    // spin.
    SFXManager::StopSFX(CommonSFX::SpinMachine);
}

// Registered above as a static reset, so it has to cope with no machine being there, and drops the
// pending OnTransition as well.
void JackpotTirelire1::DestroyTirelire() {
    OnTransition = {};
    if (instanceTirelire) Scene::Destroy(Ref<SceneObject>(instanceTirelire->Object()));
    instanceTirelire = {};
}

// Its entry

void JackpotTirelire1::AfficherJackpotTirelire(const Action<>& affichePusherFin, const Action<>& onComplete) {
    ScreenLoader::HideOverlay("mini_jeu");
    // Needs a live machine, as Created sets instanceTirelire. The task is not awaited: the end is
    // told through onComplete, from RetourAuMerge.
    instanceTirelire->LancerJackpotTirelireAsync(affichePusherFin, onComplete);
}

// Takes the actions by value because a coroutine that waits can outlive the references of its
// caller.
Task<> JackpotTirelire1::LancerJackpotTirelireAsync(Action<> affichePusherFin, Action<> onComplete) {
    Navigation::SetBonDisplayBoutonCommun(ModelTexte::GetTexte(TEXTE_ENCORE), CouleurTextClignote::Vert, false);
    OnComplete = onComplete;
    _affichePusherFin = affichePusherFin;
    btnInfoGain->SetText(TEXTE_LES_GAINS);
    btnInfoGain->action = {this, &JackpotTirelire1::DisplayInfo};
    btnInfoGain->DisableColliderAndSetScale(1, 0);
    btnEcran->action = {this, &JackpotTirelire1::HideBulle};
    Navigation::AutoriseClickBtnCentral();
    co_await AnimatorExtensions::PlayAsync(introTirelire, "introCash");
}

// Emptied before the call, so that a handler runs once and may set a new OnTransition while it
// runs.
void JackpotTirelire1::RideauFerme() { std::exchange(OnTransition, {})(); }
void JackpotTirelire1::PlayFXTransformationBleu() { fxTransformationBleu->Play(0); }
void JackpotTirelire1::PlayFlash() { Navigation::PlayFlash(); }

Task<> JackpotTirelire1::AfficherMachine() {
    particuleGold->Play();
    glowAnim->Play(0);
    grumboCash->SetLocalScale(0.2f);
    grumboCash->SetActive(true);
    // The steps run one after the other: from 0.2 up to 1.3, down to 0.7, then to 1, which makes
    // 0.6 s before the button is armed.
    for (float taille : {1.3f, 0.7f}) co_await Tweens::Scale(*grumboCash, taille, 0.2f);
    co_await Tweens::Scale(*grumboCash, 1, 0.2f).Ease(Easing::OutBack);
    ActionStartJackpot();
}

// A spin

void JackpotTirelire1::ActionStartJackpot() {
    BoutonSprite::ClearAutoriseClic();
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(TEXTE_LANCER), {this, &JackpotTirelire1::StartJackpot}, CouleurTextClignote::Vert, false);
    Tweens::Scale(btnInfoGain->Object(), 1, 0.15f).Ease(Easing::OutBack);
    btnInfoGain->Get<TouchArea>()->SetEnabled(true);
}

void JackpotTirelire1::StartJackpot() {
    constexpr int PIECES = 10;
    FXGains::StartFXGain({.type = FXGains::TypeGain::GOLD, .nb = PIECES, .from = grumboCash->Position().xy(), .to = Navigation::GetBtnCommun(),
                          .itemStartScale = 0.15f, .scaleOnHit = false, .hasFxSon = false, .sortingLayer = SortingLayer::SurFX, .sortingOrder = 30});
    cochon->PlayAnimation(AnimeCochon::ManivelleTourne);
    manivelle->Play(0);
    // Both buttons go away for the spin, so that neither another spin nor the table of gains can
    // be opened before ActionStartJackpot brings them back.
    Navigation::CacheBoutonCentral(true);
    HideBulle();
    Tweens::Scale(btnInfoGain->Object(), 0, 0.15f);
    btnInfoGain->Get<TouchArea>()->SetEnabled(false);
    SFXManager::PlayFX(CommonSFX::SpinMachine, true, 1, true);
    // The reels turn before the server is asked, which covers the wait; they stop once FinTirage
    // has brought the symbols.
    slots->LancerLesRouleaux();
    // Read before the request, so 1 means that this spin is the last. After the answer, the same
    // test is for less than 1.
    if (ParamsMiniJeu_Cashmode::TiragesRestants() == 1) AnnoncerDernier();
    ActionsMerge::LancerCashmode({this, &JackpotTirelire1::FinTirage});
}

/// He says it as the reels start, and it stands until the curtain opens: the last spin may win or lose.
void JackpotTirelire1::AnnoncerDernier() {
    constexpr int TEXTE_DERNIER = 1471;
    parole->SetTailleBulle(2.9f, 0.9f);
    parole->AfficherBulleCochon(ModelTexte::GetTexte(TEXTE_DERNIER), cochon->GetPosBulle(EmplacementBulle::DROIT), {},
                                {.emplacement = EmplacementBulle::DROIT});
}

void JackpotTirelire1::FinTirage(const InfoSlotCashmode& resultat) {
    // Kept in a member because FinTirageComplete and AnimGain still read it after their waits.
    Resultat = resultat;
    FinTirageComplete();
}

Task<> JackpotTirelire1::FinTirageComplete() {
    // The panel for the gold starts loading now, while the reels are still turning, so that the
    // win need not wait for it. Without gold the task stays empty and must not be awaited.
    Task<Ref<AnimGainGold>> taskAnimGold;
    if (Resultat.GainsGold > 0) taskAnimGold = Vue_CoinPusher::GetPrefabGainGold(Resultat.GainsGold);
    co_await AsyncDelay(0.8f);
    co_await StopperLesRouleauxUnParUn(Resultat.Slots);
    SFXManager::StopSFX(CommonSFX::SpinMachine);
    manivelle->Stop();

    const bool dernier = ParamsMiniJeu_Cashmode::TiragesRestants() < 1;
    if (Resultat.GainsGold > 0 || Resultat.GainsBouclier > 0) {
        SFXMiniJeuManager::PlayFX(MiniJeuSFX::GainSuper);
        cochon->PlayAnimation(AnimeCochon::Dance);
        co_await AsyncDelay(0.8f);
        co_await AnimGain(taskAnimGold);
    } else {
        co_await AnimPerte();
    }
    if (!dernier) {
        ResetJackpot();
        ActionStartJackpot();
        co_return;
    }
    // A last win of gold opens the curtain in AnimGain, under the panel. After a loss or a shield
    // it is still closed, and opens here.
    if (parentIntro->IsActive()) co_await OuvrirRideau();
    ActionsMiniJeu::FinMinijeu({this, &JackpotTirelire1::RetourAuMerge});
}

/// When the first two agree everybody holds his breath: the third one takes its time.
Task<> JackpotTirelire1::StopperLesRouleauxUnParUn(std::vector<int> symboles) {
    constexpr SpinSFX ARRETS[] = {SpinSFX::tac1, SpinSFX::tac2, SpinSFX::tac3};
    constexpr float LENTEUR = 2.2f;
    // Makes the list exactly three long, so that each reel has an entry: [5] becomes 5, -1, -1.
    symboles.resize(std::size(ARRETS), -1);
    for (int i = 0; i < int(std::size(ARRETS)); ++i) {
        // True for the third reel alone: 4, 4, 7 gives the slow stop with its factor of 2.2, while
        // 4, 2, 4 stops at the usual pace.
        const bool presque = i == 2 && symboles[0] == symboles[1];
        suspense->SetActive(presque);
        if (presque) cochon->PlayAnimation(AnimeCochon::Peur);
        co_await slots->GetSlotColonnes(i)->StopAtposition(symboles[i], presque ? LENTEUR : 1);
        SFXSpinManager::PlayFX(ARRETS[i]);
    }
    suspense->SetActive(false);
}

Task<> JackpotTirelire1::AnimGain(Task<Ref<AnimGainGold>> taskAnimGold) {
    slots->DisplaySlots(false, AnimGainGoldJackpot::Gagnants(Resultat.Slots));
    // A shield shows no panel, even if gold came with it. This also keeps the empty task of a win
    // without gold from being awaited below.
    if (Resultat.GainsBouclier > 0 || Resultat.GainsGold < 1) co_return;
    // Lives until this coroutine ends, by the early return as well.
    const RetientFile vol;
    const Ref<AnimGainGold> modele = co_await taskAnimGold;
    if (!modele) co_return;
    const Ref<AnimGainGold> panneau = Scene::Copy(modele, Object().Parent());
    DisplayOverlay(true, 1);
    const bool dernier = ParamsMiniJeu_Cashmode::TiragesRestants() < 1;
    // Started but not awaited, so that the curtain opens while the panel plays.
    const Task<> depart = dernier ? OuvrirRideau() : Task<>();
    co_await panneau->StartAnimation(Resultat.GainsGold, Resultat.Slots);
    Scene::Destroy(Ref<SceneObject>(panneau->Object()));
    co_await DisplayOverlay(false, 0);
}

Task<> JackpotTirelire1::AnimPerte() {
    cochon->PlayAnimation(AnimeCochon::Iddle);
    SFXManager::PlayFX(CommonSFX::Perdu);
    Navigation::ScaleFadeHaut("<color=red>" + ModelTexte::GetTexte(TEXTE_PERDU) + "</color>", {1, 0, 0, 1}, 1.55f, 3.7f, true, -1);
    co_await AsyncDelay(1.2f);
}

void JackpotTirelire1::ResetJackpot() {
    // Not awaited: the overlay fades out while the next spin is already being offered.
    DisplayOverlay(false, 0);
    slots->DisplaySlots(true);
    cochon->PlayAnimation(AnimeCochon::Iddle);
}

// Its end

Task<> JackpotTirelire1::OuvrirRideau() {
    // Called before the curtain's clip, so that what it shows is in place when the curtain opens.
    _affichePusherFin();
    parole->DisappearBulleParlerCochon();
    co_await AnimatorExtensions::PlayAsync(introTirelire, "finCash");
    parentIntro->SetActive(false);
    grumboCash->SetActive(false);
}

void JackpotTirelire1::RetourAuMerge() {
    // Comes before the destruction, since the action is a member of this object.
    OnComplete();
    Scene::Destroy(Ref<SceneObject>(Object()));
}

// What can be won

void JackpotTirelire1::DisplayInfo() {
    // The same button opens and closes the bubble.
    if (infoBulle->isBulleAfficher) return HideBulle();
    infoBulle->AfficherBulleInfo();
    DisplayOverlay(true, 0.85f);
}

void JackpotTirelire1::HideBulle() {
    // StartJackpot calls this at every spin; with no bubble open, the overlay must be left alone.
    if (!infoBulle->isBulleAfficher) return;
    infoBulle->CacherBulleInfo();
    DisplayOverlay(false, 0);
}

Tween JackpotTirelire1::DisplayOverlay(bool active, float alpha) {
    // The last call wins: a fade still running is stopped, and the new one starts from the alpha
    // it had reached. The tween is returned so that AnimGain can wait for it, and the other
    // callers let it run.
    Tweens::Kill(overlayFX);
    return Tweens::Fade(*overlayFX, active ? alpha : 0, 0.2f);
}
