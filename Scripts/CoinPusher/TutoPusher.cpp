/*
 * Shows the tutorial's cues by moving the hole of one veil, switching arrows and labels, and
 * raising the pig, its bubble, the header or the footer above the dark. The steps live elsewhere
 * and call these methods; a method that shows something mostly has a partner that puts the layers
 * back. Three cancel sources hold the delayed work: the alternation of sides, the removal of the
 * dark screen, and the hint for one side. Starting such work again cancels the one before, and
 * CacherOverlay or Ranger cancels what is still pending.
 */
#include "Scripts/CoinPusher/TutoPusher.h"

#include "Scripts/CoinPusher/BoutonInterrupteur.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/Clignotants.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/BoutonDynamique.h"
#include "Scripts/UI/RoundedRectMask.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(TutoPusher, AsyncBehaviour) {
    REQUIRED(overlayTutoScript);
    REQUIRED(targetPlusDePerles);
    REQUIRED(targetTutoStockPerles);
    REQUIRED(targetOverlayPlusDePerles);
    REQUIRED(targetOverlayDroite);
    REQUIRED(targetOverlayGauche);
    REQUIRED(targetTutoBtnDroiteGauche);
    REQUIRED(targetOverlayJackpot);
    REQUIRED(targetTutoBtnAchat);
    REQUIRED(targetSalleDesPerles);
    REQUIRED(targetAccuAmpouleZone);
    REQUIRED(targetAccuAmpouleTout);
    REQUIRED(targetAccuPillierZone);
    REQUIRED(targetAccuPilierTout);
    REQUIRED(flechesTutoTirelire);
    REQUIRED(flechesTutoStockPerles);
    REQUIRED(flechesTutoBtnDroiteGauche);
    REQUIRED(flecheTutoGauche);
    REQUIRED(flecheTutoDroit);
    REQUIRED(spFlecheGauche);
    REQUIRED(spFlecheDroite);
    REQUIRED(spritesFleche);
    REQUIRED(txtBtnGauche);
    REQUIRED(txtBtnDroit);
    REQUIRED(txtClignoteFlecheBtnGauche);
    REQUIRED(txtClignoteFlecheBtnDroit);
    FIELD(boutonInterrupteur);  // this and its labels are the view's
    FIELD(txtClignoteBtnGauche);
    FIELD(txtClignoteBtnDroit);
    FIELD(tutoCaverne);
    FIELD(cochonFlecheCaverne);
    FIELD(tpsEntreFleches);
    FIELD(tpsMoveMain);
    FIELD(tpsApparitionMain);
    METHOD(AfficherTutoCavernePartie1);
    METHOD(AfficherTutoCavernePartie2);
    METHOD(CacherTutoCaverne);
}

Ref<TutoPusher> TutoPusher::instance = AtLoad(instance);

// The two blinking labels of the switch are used here without a check, so they have to be set by
// now, although they are not among the required fields.
void TutoPusher::Created() {
    constexpr int TEXTE_DROITE = 815, TEXTE_GAUCHE = 817;
    instance = this;
    txtBtnGauche->SetText(ModelTexte::GetTexte(TEXTE_GAUCHE));
    txtBtnDroit->SetText(ModelTexte::GetTexte(TEXTE_DROITE));
    Texte::FitTextsSize({txtBtnGauche, txtBtnDroit});
    txtClignoteBtnGauche->SetEnabled(false);
    txtClignoteBtnDroit->SetEnabled(false);
    overlayTutoScript->Object().SetActive(false);
}

// Where the hand points, 0.7 units from each label towards the middle: labels at x = 2 and -2 give
// 1.3 and -1.3. They are read once, so labels that move later are not followed.
void TutoPusher::Started() {
    constexpr float VERS_LE_MILIEU = 0.7f;
    posBtnDroite = txtClignoteBtnDroit->Object().Position() - Vec3(VERS_LE_MILIEU, 0);
    posBtnGauche = txtClignoteBtnGauche->Object().Position() + Vec3(VERS_LE_MILIEU, 0);
}

// The veil

static constexpr float DUREE_VOILE = 0.6f;

static void BulleDevant() { Vue_CoinPusher::StaticActiveSortingGroupBulle(true); }
static void CochonDevant() {
    Vue_CoinPusher::StaticActiveSortingGroupCochon(true, SortingLayer::SurFX);
    BulleDevant();
}
static void CochonDerriere() {
    Vue_CoinPusher::StaticActiveSortingGroupBulle(false);
    Vue_CoinPusher::StaticActiveSortingGroupCochon(false, SortingLayer::FX);
}

void TutoPusher::Eclairer(const Ref<SceneObject>& cible, float duree, bool bouge, float opacite) {
    constexpr int DEPUIS_RIEN = 2;
    overlayTutoScript->SetMask(*cible, duree, DEPUIS_RIEN, bouge, opacite, Easing::OutCubic);
}
// Always takes DUREE_VOILE, unlike Eclairer, whose callers choose the duration and can pass 0.
void TutoPusher::Viser(const Ref<SceneObject>& cible, float opacite) {
    overlayTutoScript->SetMaskAutoAnime(*cible, DUREE_VOILE, opacite, Easing::OutCubic, true);
}
void TutoPusher::Masquer() { overlayTutoScript->Hide(DUREE_VOILE, true, 1); }

void TutoPusher::AfficherOverlayTuto(const Ref<SceneObject>& target) {
    // Without a target the veil stays as it is.
    if (instance && target) instance->Viser(target);
}
void TutoPusher::CacherOverlayTuto() {
    if (instance) instance->Masquer();
}
void TutoPusher::CacherOverlay() {
    // Cancelled before the veil goes: otherwise the half second in AfficherTutoBtn could run out
    // afterwards and bring up the hand and the click limit for a step that is over.
    tokenSourceOverlay.Cancel();
    tokenSourceBtnDroiteGauche.Cancel();
    Masquer();
}
// Can be called at any moment, whichever cues are up. The arrows of the choice between sides are
// missing from the list because the first call hides them already.
void TutoPusher::Ranger() {
    CacherOverlayTutoBtnGaucheDroite();
    CacherOverlay();
    for (const auto& fleche : {flechesTutoTirelire, flechesTutoStockPerles, flecheTutoGauche, flecheTutoDroit}) fleche->SetActive(false);
}

// The four targets are shared by all accumulators, so the last call decides which one is lit. For
// a machine at (1, 2) the zones go to (1.2, 2.55) and the targets for the whole machine to (1, 2).
void TutoPusher::PlacerAccu(const Vec3& machine) {
    const Vec3 chemins(0.2f, 0.55f);  // where balls come in
    if (!instance) return;
    for (const auto& zone : {instance->targetAccuAmpouleZone, instance->targetAccuPillierZone}) zone->SetPosition(machine + chemins);
    for (const auto& zone : {instance->targetAccuAmpouleTout, instance->targetAccuPilierTout}) zone->SetPosition(machine);
}
void TutoPusher::EclairerAccu(const Ref<SceneObject>& cible) {
    BulleDevant();
    Eclairer(cible, DUREE_VOILE, true, 0.85f);
}

// Without ANIM the duration is 0. The arrows stay on when the veil is hidden;
// CacherFlecheTutoStockPerles or Ranger takes them away.
void TutoPusher::AfficherOverlayTutoStockPerles(bool anim, bool isTuto) {
    CochonDevant();
    Eclairer(isTuto ? targetTutoStockPerles : targetPlusDePerles, anim ? DUREE_VOILE : 0, false, 0.95f);
    if (isTuto) flechesTutoStockPerles->SetActive(true);
}
void TutoPusher::AfficherOverlayTutoStockPerles1() {
    BulleDevant();
    Eclairer(targetOverlayPlusDePerles, DUREE_VOILE, true, 0.95f);
}
void TutoPusher::AfficherOverlayPlusDePerles() {
    CochonDevant();
    Viser(targetOverlayPlusDePerles, 0.95f);
}
void TutoPusher::AfficherOverlaySalleDesPerles() {
    CochonDevant();
    Eclairer(targetSalleDesPerles, DUREE_VOILE, true, 0.85f);
}
void TutoPusher::CacherOverlaySalleDesPerles() {
    Navigation::FooterSorting(false, SortingLayer::SurFX, 0, true);
    Vue_CoinPusher::StaticActiveSortingGroupCochon(false, SortingLayer::SurFX);
    Vue_CoinPusher::StaticActiveSortingGroupBulle(false);
    Masquer();
}
void TutoPusher::AfficherOverlayTutoJackpot() {
    BulleDevant();
    Viser(targetOverlayJackpot);
}
void TutoPusher::AfficherOverlayTutoForceSens(bool aDroite) { Viser(aDroite ? targetOverlayDroite : targetOverlayGauche); }
void TutoPusher::AfficherOverlayForceAchatPerles() {
    // The counter's position is read again at each call. If there is no counter, the target stays
    // where it was.
    if (const Ref<SceneObject> compteur = ConsommableCommun::GetPosCompteurJetons()) targetTutoBtnAchat->SetPosition(compteur->Position());
    Viser(targetTutoBtnAchat);
}

// Arrows, and the dark screen

void TutoPusher::CacherFlecheTutoStockPerles() { flechesTutoStockPerles->SetActive(false); }
void TutoPusher::TutoTirelire() { flechesTutoTirelire->SetActive(true); }
void TutoPusher::CacherFlecheTutoTirelire() {
    flechesTutoTirelire->SetActive(false);
    // Stops a removal that is still waiting, which would otherwise call its onComplete after the
    // screen has already gone.
    tokenSourceOverlay.Cancel();
    Vue_CoinPusher::StaticDisplayOverlay(false, 0.9f, true);
}

void TutoPusher::OverlayTutoFullScreen() {
    Vue_CoinPusher::StaticDisplayOverlay(true, 0.9f, true);
    Navigation::HeaderSorting(true, SortingLayer::FX, 0);
}
void TutoPusher::CacherOverlayTutoFullScreen() {
    tokenSourceOverlay.Cancel();
    Vue_CoinPusher::StaticDisplayOverlay(false, 0.9f, true);
    Navigation::HeaderSorting(false, SortingLayer::FX, 0);
}
Task<> TutoPusher::RetirerOverlayTutoFullScreenAsync(float delay, Action<> onComplete) {
    // Only the latest request survives. The token is kept as a local copy because the member is
    // replaced by the next request, while this wait must still see its own cancellation.
    tokenSourceOverlay.Cancel();
    const CancelToken token = tokenSourceOverlay = CancelSource(*this);
    if (!co_await AsyncDelay(delay).Unless(token)) co_return;
    // Runs while the screen is still dark. It must not start another delayed removal or show the
    // dark screen again, since the next line cancels the one and hides the other.
    onComplete();
    CacherOverlayTutoFullScreen();
}

// One side, then the other

void TutoPusher::AfficherOverlayTutoBtnGaucheDroite() {
    Viser(targetTutoBtnDroiteGauche);
    flechesTutoBtnDroiteGauche->SetActive(true);
    // Set before the sequence starts, because MontrerCote shows the hand only while this is true;
    // the timer restarts so that the hand gets its full time.
    mainGaucheDroite = true;
    timerMain = 0;
    SequenceTutoGaucheDroite();
    boutonInterrupteur->SetSortingGroup(true, SortingLayer::SurFX, 7);
    boutonInterrupteur->SetBoutonNormal();
    boutonInterrupteur->BoutonsTuto();
    CochonDevant();
    Navigation::FooterSorting(true, SortingLayer::SurFX, 5, true);
}

// Only the hand has a time limit. After it the arrows, outlines and labels go on changing sides
// until their token is cancelled.
void TutoPusher::FrameStep() {
    if (!mainGaucheDroite) return;
    timerMain += Time::Delta();
    if (timerMain < tpsApparitionMain) return;
    mainGaucheDroite = false;
    MainTuto::HideMain();
}

// Shares its cancel source with SequenceInactiviteTutoGaucheDroite, so starting one ends the other
// and two loops never fight over the same labels.
void TutoPusher::SequenceTutoGaucheDroite() {
    tokenSourceFleches.Cancel();
    tokenSourceFleches = CancelSource(*this);
    Alterner(tokenSourceFleches, true);
}
void TutoPusher::SequenceInactiviteTutoGaucheDroite() {
    tokenSourceFleches.Cancel();
    tokenSourceFleches = CancelSource(*this);
    Alterner(tokenSourceFleches, false);
}

// Begins on the left and ends only through its token. With the hand, a side lasts tpsEntreFleches
// plus tpsMoveMain, 2 s by default; without it, just the first. By default the hand rests on the
// left for 1 s, travels for 1 s, rests on the right for 1 s, and is then hidden by FrameStep.
Task<> TutoPusher::Alterner(CancelToken token, bool fleches) {
    for (bool droite = false;; droite = !droite) {
        MontrerCote(droite, fleches);
        if (!co_await AsyncDelay(tpsEntreFleches).Unless(token)) co_return;
        if (!fleches || !mainGaucheDroite) continue;
        // Travels to the side that comes next: while DROITE is false, to the right. The next round
        // then shows the hand where it has just arrived.
        MainTuto::DeplaceMain(droite ? posBtnGauche : posBtnDroite, tpsMoveMain);
        if (!co_await AsyncDelay(tpsMoveMain).Unless(token)) co_return;
    }
}

void TutoPusher::MontrerCote(bool droite, bool fleches) {
    txtClignoteBtnGauche->SetEnabled(!droite);
    txtClignoteBtnDroit->SetEnabled(droite);
    droite ? boutonInterrupteur->DisplayContourDroit() : boutonInterrupteur->DisplayContourGauche();
    if (!fleches) return;
    // The flag serves as the index, so spritesFleche needs two entries. With DROITE false the left
    // arrow takes entry 0, lit, and the right one entry 1, dim.
    spFlecheGauche->SetSprite(spritesFleche[droite]);
    spFlecheDroite->SetSprite(spritesFleche[!droite]);
    txtClignoteFlecheBtnGauche->SetEnabled(!droite);
    txtClignoteFlecheBtnDroit->SetEnabled(droite);
    if (mainGaucheDroite) MainTuto::ShowMainHesite(droite ? posBtnDroite : posBtnGauche);
}

void TutoPusher::StopTutoDroiteGauche() {
    // The loop is stopped first, or its next round would light a side again after the lines below
    // have cleared it.
    tokenSourceFleches.Cancel();
    MainTuto::HideMain();
    MainTuto::ResetPositionMain();
    boutonInterrupteur->HideContours();
    txtClignoteBtnGauche->SetEnabled(false);
    txtClignoteBtnDroit->SetEnabled(false);
}

// Takes back what AfficherOverlayTutoBtnGaucheDroite set up, layers included. The flag is cleared
// first so that FrameStep leaves the hand alone from here on.
void TutoPusher::CacherOverlayTutoBtnGaucheDroite() {
    mainGaucheDroite = false;
    boutonInterrupteur->SetSortingGroup(false, SortingLayer::HUD, 2);
    StopTutoDroiteGauche();
    Masquer();
    flechesTutoBtnDroiteGauche->SetActive(false);
    Navigation::FooterSorting(false, SortingLayer::SurFX, 0, true);
    CochonDerriere();
}

// One side alone

Task<> TutoPusher::AfficherTutoBtn(bool droit) {
    // If the left side is asked for and then the right within half a second, only the right one is
    // carried out.
    tokenSourceBtnDroiteGauche.Cancel();
    const CancelToken token = tokenSourceBtnDroiteGauche = CancelSource(*this);
    if (!co_await AsyncDelay(0.5f).Unless(token)) co_return;
    boutonInterrupteur->SetBoutonNormal();
    boutonInterrupteur->DesactiveBoutonCote(!droit);
    const Ref<BoutonDynamique> bouton = droit ? boutonInterrupteur->GetBtnDroit() : boutonInterrupteur->GetBtnGauche();
    // Emptied before the one button is added, so that a button allowed by an earlier step does not
    // stay clickable.
    BoutonSprite::ClearAutoriseClic();
    BoutonSprite::AutoriseClicOn(*bouton);
    MainTuto::PauseMainTuto();
    MainTuto::ShowMain(bouton->Object().Position(), true, true, true);
}

void TutoPusher::AfficherSuiteTutoBtnLanceBille(bool droit, const Action<>& onComplete) {
    constexpr int TEXTE_DROITE = 1187, TEXTE_GAUCHE = 1464;
    Vue_CoinPusher::StaticActiveSortingGroupCochon(false, SortingLayer::FX);
    MainTuto::HideMain();
    MainTuto::ResetPositionMain();
    BulleDevant();
    // The rest waits for the bubble's onComplete. The lambda copies the caller's action, because
    // the reference may no longer be valid by then.
    Vue_CoinPusher::AfficherBulleCochonText(ModelTexte::GetTexte(droit ? TEXTE_DROITE : TEXTE_GAUCHE),
        {.position = Vec3(0, 1.1f, 0), .onComplete = {this, [this, droit, onComplete] { MontrerSuite(droit, onComplete); }}, .canSkip = false});
}

// Lasts one second in all: 0.6 s while the veil comes in, then the remaining 0.4 s before
// onComplete.
Task<> TutoPusher::MontrerSuite(bool droit, Action<> onComplete) {
    flecheTutoDroit->SetActive(droit);
    flecheTutoGauche->SetActive(!droit);
    Vue_CoinPusher::StaticActiveDetectInactive(false);
    Viser(targetTutoBtnDroiteGauche);
    co_await AsyncDelay(DUREE_VOILE);
    Vue_CoinPusher::StaticDisplayOverlay(false, 0.9f, true);  // only now, or all would be bright for a moment between two darks
    co_await AsyncDelay(1 - DUREE_VOILE);
    onComplete();
}

// Clears what MontrerSuite put up. Both arrows are switched off because the side is not known
// here.
void TutoPusher::OnLancerBilleTuto() {
    CacherOverlay();
    flecheTutoGauche->SetActive(false);
    flecheTutoDroit->SetActive(false);
    Vue_CoinPusher::CacheBulleCochon(false, true);
}

// The hint at the cave

void TutoPusher::AfficherTutoCavernePartie1() {
    Vue_CoinPusher::StaticDisplayOverlay(true, 1, true);
    Vue_CoinPusher::StaticActiveSortingGroupBulle(true, SortingLayer::SurPopUp, 55);
    if (tutoCaverne) tutoCaverne->SetActive(true);
    if (!cochonFlecheCaverne) return;
    // A fade still running from an earlier call would go on writing the alpha that is set to 0
    // here. The arrow and tutoCaverne are optional, hence the checks.
    Tweens::Kill(cochonFlecheCaverne);
    cochonFlecheCaverne->SetAlpha(0);
    Tweens::Fade(*cochonFlecheCaverne, 1, 0.15f);
}
void TutoPusher::AfficherTutoCavernePartie2() {
    MainTuto::PauseMainTuto();
    MainTuto::AnimMainScroll(true);
    MainTuto::ShowMain(Vec3(), true, true, true);
}
// The scrolling animation is switched off as well as the hand, so that the next step to show the
// hand does not find it still in that mode.
void TutoPusher::CacherTutoCaverne() {
    if (tutoCaverne) tutoCaverne->SetActive(false);
    MainTuto::PauseMainTuto();
    MainTuto::HideMain();
    MainTuto::AnimMainScroll(false);
    MainTuto::ResetPositionMain();
    Vue_CoinPusher::CacheBulleCochon(false, true);
}
