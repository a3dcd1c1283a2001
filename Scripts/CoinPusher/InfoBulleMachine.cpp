/*
 * Shows a text about a machine, either in the machine's own bubble or in the mascot's, and lights
 * up what belongs to it. A tap goes through the shared level object, which receives this
 * component; showing and hiding are separate calls that choose the same bubble by idElement. After
 * a launch another pair, FocusMachine and EnleverFocusMachine, uses the mascot alone. Each showing
 * needs its matching hiding, which undoes the overlay and the sorting.
 */
#include "Scripts/CoinPusher/InfoBulleMachine.h"

#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/TutoPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/UI/BoutonSprite.h"
#include "engine/data/Describe.h"
#include "engine/draw/Drawable.h"
#include "engine/scene/Scene.h"

DESCRIBE(InfoBulleMachine, AsyncBehaviour) {
    FIELD(bulle);
    FIELD(posBulle);
    FIELD(emplacementBulle);
    FIELD(idElement);
    FIELD(tailleX);
    FIELD(tailleY);
    REQUIRED(_niveauStaticSo);
    REQUIRED(bouton);
    FIELD(target);
    FIELD(sorting);
    FIELD(sortingBulle);
    FIELD(fleche);
    FIELD(machineTarget);
    FIELD(tpsAfficheBulleAccuPlein);
    METHOD(AfficherInfo);
}

void InfoBulleMachine::Created() {
    bouton->onclick.AddOnce({this, &InfoBulleMachine::AfficherInfo});
    if (fleche) fleche->SetActive(false);
    // A machine set by hand wins; otherwise the nearest one above this object is taken, and there
    // may be none.
    if (!machineTarget) machineTarget = Object().GetInParents<MachineCoinPusher>();
}

void InfoBulleMachine::AfficherInfo() {
    // With NiveauMax at 3 a machine of level 3 answers and one of level 4 doesn't. InitInfo must
    // have given the level first.
    if (ModelPusher::NiveauMax >= _niveau) _niveauStaticSo->AfficherInfoBulle(this);
}

// The mascot's bubble

void InfoBulleMachine::FaireParlerCochon(const std::string& texte, const Action<>& onComplete) {
    // The mascot and his bubble are raised before he speaks, so that the text appears above the
    // overlay.
    Vue_CoinPusher::StaticActiveSortingGroupCochon(true, SortingLayer::SurFX);
    Vue_CoinPusher::StaticActiveSortingGroupBulle(true);
    Vue_CoinPusher::AfficherBulleCochonText(texte, {.onComplete = onComplete, .emplacement = emplacementBulle,
        .taille = {tailleX, tailleY}, .canSkip = false});
}

// Undoes what FaireParlerCochon raised. The two ways of hiding differ only in the flag that they
// pass on.
static void TaireCochon(bool activeDetectActive) {
    Vue_CoinPusher::StaticActiveSortingGroupCochon(false, SortingLayer::FX);
    Vue_CoinPusher::CacheBulleCochon(activeDetectActive, true);
    Vue_CoinPusher::StaticActiveSortingGroupBulle(false);
}

// At a tap

void InfoBulleMachine::AfficherBulleInfo(const Action<>& onComplete) {
    const std::string texte = Vue_CoinPusher::ReplaceNiveaux(ModelTexte::GetTextInfoElementPusher(idElement, _valeur), _niveau);
    if (target) TutoPusher::AfficherOverlayTuto(target);
    if (fleche) fleche->SetActive(true);
    if (machineTarget) machineTarget->DisplayCompteurBulle(true);
    // An element above 3, or one without a bubble, falls to the mascot. Where bulle is set
    // posBulle must be too, as its position is read here.
    if (ParleElleMeme() && bulle) {
        // Cancels a timed closing that is still pending, which would take the new text away.
        tokenSourceBulle.Cancel();
        bulle->SetTailleBulle(tailleX, tailleY);
        bulle->AfficherBulleCochon(texte, posBulle->Position(), onComplete, {.emplacement = emplacementBulle});
        if (sorting) sorting->SetEnabled(true);
        if (sortingBulle) sortingBulle->SetEnabled(true);
    } else {
        // What the mascot was saying is closed before he gets the new text.
        Vue_CoinPusher::CacheBulleCochon(true, true);
        FaireParlerCochon(texte, onComplete);
    }
}

void InfoBulleMachine::HideBulleInfo() {
    TutoPusher::CacherOverlayTuto();
    if (fleche) fleche->SetActive(false);
    if (machineTarget) machineTarget->DisplayCompteurBulle(false);
    // The same test as when it was shown, so the bubble that was opened is the one that closes.
    if (ParleElleMeme() && bulle) {
        if (sorting) sorting->SetEnabled(false);
        if (sortingBulle) sortingBulle->SetEnabled(false);
        CacheBulle();
    } else {
        TaireCochon(true);
    }
}

void InfoBulleMachine::CacheBulle() {
    // May be called at any time: without a bubble, or with one that is already gone, nothing
    // happens.
    if (!bulle || !bulle->IsActive()) return;
    tokenSourceBulle.Cancel();
    bulle->DisappearBulleParlerCochon();
}

// After a launch

void InfoBulleMachine::FocusMachine(const std::string& texte, const Action<>& onComplete) {
    if (target) TutoPusher::AfficherOverlayTuto(target);
    // The caller hears of the end only after detection has been set, so its own changes to that
    // come last and hold.
    FaireParlerCochon(texte, {this, [onComplete] {
        Vue_CoinPusher::StaticActiveDetectInactive(false);
        onComplete();
    }});
}

void InfoBulleMachine::EnleverFocusMachine() {
    TutoPusher::CacherOverlayTuto();
    TaireCochon(false);
}

void InfoBulleMachine::ForceActionTuto() {
    // Clears first and then allows this one button; the other way round its permission would be
    // lost too.
    BoutonSprite::ClearAutoriseClic();
    BoutonSprite::AutoriseClicOn(*bouton);
    MainTuto::ShowMain(Object().Position(), false, false, true);
}

Task<> InfoBulleMachine::AfficherBulleAccuPleinAsync() {
    constexpr int TEXTE_PLEIN = 105;
    if (!bulle) co_return;
    tokenSourceBulle.Cancel();
    const CancelSource affichage = tokenSourceBulle = CancelSource(*this);
    bulle->SetTailleBulle(2, 1);
    bulle->AfficherBulleCochon(ModelTexte::GetTexte(TEXTE_PLEIN), posBulle->Position(), {}, {.emplacement = EmplacementBulle::HAUT});
    if (co_await AsyncDelay(tpsAfficheBulleAccuPlein).Unless(affichage)) CacheBulle();
}
