/*
 * Holds a pinball table with its recorded runs, and swaps one table for the next behind a curtain.
 * ChargerNiveau copies a table in; Transition then sends the mascot off, plays the curtain's clip
 * and brings the mascot back. HideNiveauAvant and AfficheNiveau do the swap during that clip, so
 * ChargerNiveau must have finished before Transition starts. niveauAvant and niveauActu hand the
 * old and the new table from one step to the next.
 */
#include "Scripts/Merge/MiniJeux/Ball/NiveauFlipper.h"

#include <fmt/format.h>

#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Merge/MiniJeux/Ball/ElementsFlipper.h"
#include "Scripts/PhysicsAnimation/BilleRecorder.h"
#include "Scripts/PhysicsAnimation/BillesBin.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/anim/Animator.h"
#include "engine/core/Guard.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/physics/Body.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

// A table

DESCRIBE(NiveauFlipper, AsyncBehaviour) {
    REQUIRED(multiplicateurGain);
    REQUIRED(billeRecorder);
    REQUIRED(trajetsGauche);
    REQUIRED(trajetsDroite);
}

// With a negative ID or no run to show, it ends in the restart and does not call OnComplete
// itself.
void NiveauFlipper::PlaySimulation(bool droite, int id, const Action<>& OnComplete) {
    if (id < 0) return ComportementErreurs::ResetGameFromError("index anime negatif !");
    std::optional<RecordingDataBille> trajet;
    // trajet stays empty if the read fails, which leads to the error below.
    Guarded("a recorded run of the pinball", [&] { trajet = TrajetsBillesBin::ReadFromFile((droite ? trajetsDroite : trajetsGauche).Get(), id); });
    if (trajet) return billeRecorder->PlayRecording(*trajet, OnComplete);
    Hey::LOGError("AUCUNE SIMULATION À JOUER");
    ComportementErreurs::ResetGameFromError(fmt::format("anime non trouvée droite:{} - id:{}", droite ? "True" : "False", id));
}

void NiveauFlipper::SetBille(const Ref<Body>& bille) { billeRecorder->bille = bille; }
void NiveauFlipper::ResetElements() { billeRecorder->ResetElements(); }

// An index outside the row gives a default Vec3 instead of reading past the end.
Vec3 NiveauFlipper::GetPosMultiplicateur(int index) const {
    return index >= 0 && index < int(multiplicateurGain.size()) ? multiplicateurGain[index]->Object().Position() : Vec3();
}

// Their change

DESCRIBE(FlipperDisplay, AsyncBehaviour) {
    REQUIRED(parentNiveau);
    REQUIRED(animTransition);
    REQUIRED(parentHideTransition);
    REQUIRED(transitionNiveau);
    // The curtain's clip calls these two by name. HideNiveauAvant has to come first, since
    // AfficheNiveau destroys the table that it hides.
    METHOD(HideNiveauAvant);
    METHOD(AfficheNiveau);
}

Task<> FlipperDisplay::ChargerNiveau(int niv, bool start) {
    // Noted before the new table takes niveauActu, or nothing would lead to the old one when it
    // has to go.
    niveauAvant = niveauActu;
    // Table names count from 1: niv 0 loads Flipper/Niveau_1.
    const std::string nom = "Flipper/Niveau_" + std::to_string(niv + 1);
    const Ref<SceneObject> modele = co_await Templates::LoadAsync(nom);
    if (!modele) {
        ComportementErreurs::ResetGameFromError("the pinball has no table " + nom);
        co_return;
    }
    niveauActu = Scene::Copy(modele->Get<NiveauFlipper>(), *parentNiveau);
    niveauActu->Object().SetActive(start);
    if (start) niveauAvant = niveauActu;
}

Task<> FlipperDisplay::Transition(Action<> onInitNiveau) {
    // Kept in a member, since AfficheNiveau is called from the clip and takes no argument.
    _OnInitNiveau = onInitNiveau;
    co_await transitionNiveau->TransitionDebut();
    animTransition->Object().SetActive(true);
    co_await AnimatorExtensions::PlayAsync(animTransition, "transition_simple");
    animTransition->Object().SetActive(false);
    co_await transitionNiveau->TransitionFin();
    transitionNiveau->Reset();
}

void FlipperDisplay::HideNiveauAvant() {
    niveauAvant->Object().SetActive(false);
    parentHideTransition->SetActive(false);
}

void FlipperDisplay::AfficheNiveau() {
    // Not awaited: the unloading goes on in later frames, while the callback sets up the new table
    // before it is made visible.
    DechargeNiveau();
    _OnInitNiveau();
    niveauActu->Object().SetActive(true);
    parentHideTransition->SetActive(true);
}

Task<> FlipperDisplay::DechargeNiveau() {
    Scene::Destroy(Ref<SceneObject>(niveauAvant->Object()));
    // The destroyed table has to be gone before the unload, or its assets would still count as
    // used.
    co_await WaitForNextFrame();
    co_await GameController::UnloadUnusedAssetsAsync(true, 0);
}

// The mascot

DESCRIBE(TransitionNiveau, AsyncBehaviour) {
    REQUIRED(cochon);
    FIELD(wings);
    REQUIRED(posInitToMove);
    FIELD(ombre);
    FIELD(sROmbre);
    FIELD(tpsMoveCochon);
    FIELD(offsetXMove);
    FIELD(offsetYMove);
    FIELD(forceRotation);
    FIELD(vibratoRotation);
    FIELD(fadeOmbre);
    FIELD(fadeOmbreInit);
    FIELD(scaleCochon);
}

void TransitionNiveau::Created() {
    ResolutionUtils::OnResolutionChange.Add({this, &TransitionNiveau::MajPosHorsEcran});
    // The event tells of changes, so the first position is worked out by hand.
    MajPosHorsEcran({});
}
void TransitionNiveau::Destroyed() { ResolutionUtils::OnResolutionChange.Remove({this, &TransitionNiveau::MajPosHorsEcran}); }

// Takes x 0 as the middle of the screen. With a view 10 wide, an offset of 1 and 5, and a rest at
// y -2, the point is (6, 3).
void TransitionNiveau::MajPosHorsEcran(Vec2) {
    posHorsEcran.x = ResolutionUtils::SpriteViewWidth() * 0.5f + offsetXMove;
    posHorsEcran.y = posInitToMove->Position().y + offsetYMove;
}

void TransitionNiveau::DisplayWings(bool active) {
    if (wings) wings->SetActive(active);
}

// Slides and fades the shadow for as long as the flight lasts. The shadow is optional, but where
// ombre is set sROmbre must be too.
void TransitionNiveau::Ombre(float deX, float versX, float deAlpha, float versAlpha) {
    if (!ombre) return;
    // Tweens left from an earlier flight would pull against the new ones.
    Tweens::Kill(ombre);
    Tweens::Kill(sROmbre);
    ombre->SetActive(true);
    ombre->SetX(deX);
    sROmbre->color.a = deAlpha;
    Tweens::Fade(*sROmbre, versAlpha, tpsMoveCochon);
    Tweens::MoveX(*ombre, versX, tpsMoveCochon);
}

// The move and the shake start together and both last tpsMoveCochon, so awaiting the shake alone
// covers the flight.
Task<> TransitionNiveau::Voler(Vec3 vers) {
    DisplayWings(true);
    cochon->SetActive(true);
    Tweens::Kill(cochon);
    cochon->SetLocalScale(scaleCochon);
    Tweens::Move(*cochon, vers, tpsMoveCochon);
    const Vec3 force{forceRotation, forceRotation, forceRotation};
    co_await Tweens::ShakeRotation(*cochon, tpsMoveCochon, {.strength = force, .vibrato = float(vibratoRotation)});
}

Task<> TransitionNiveau::TransitionDebut() {
    Ombre(posInitToMove->Position().x, posHorsEcran.x, fadeOmbreInit, fadeOmbre);
    co_await Voler(posHorsEcran);
}

Task<> TransitionNiveau::TransitionFin() {
    Ombre(-posHorsEcran.x, posInitToMove->Position().x, fadeOmbre, fadeOmbreInit);
    // Out of sight, it jumps to the mirrored x: having left at 6, it comes in from -6 at the same
    // height.
    cochon->SetPosition({-posHorsEcran.x, posHorsEcran.y, 0});
    co_await Voler(posInitToMove->Position());
    DisplayWings(false);
}

// Sets the resting state outright, so that it does not depend on where the tweens stopped.
void TransitionNiveau::Reset() {
    Tweens::Kill(cochon);
    cochon->SetLocalScale(scaleCochon);
    cochon->SetPosition(posInitToMove->Position());
    DisplayWings(false);
    if (!ombre) return;
    ombre->SetX(posInitToMove->Position().x);
    sROmbre->color.a = fadeOmbreInit;
}
