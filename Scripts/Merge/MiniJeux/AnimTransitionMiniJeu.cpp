/*
 * Plays the announcement of a mini-game and the effects that belong to it. PlayTransitionAsync
 * sets the level text, flashes the screen and waits for the clip "transition", which calls the
 * effect methods on its way. The derived types add their own effects, many of them through Jouer,
 * while the waiting stays in the base type. A static reset destroys the whole object.
 */
#include "Scripts/Merge/MiniJeux/AnimTransitionMiniJeu.h"

#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Effets/MouvementsEnBoucle.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(AnimTransitionMiniJeu, AsyncBehaviour) {
    REQUIRED(_animator);
    FIELD(txtNiveau);
    FIELD(glowAnim);
    FIELD(smoke);
    FIELD(eclairsBleu);
    METHOD(PlayFlash);
    METHOD(HideEclairs);
    METHOD(PlayGlowAnim);
    METHOD(PlayEclairsBleu);
    METHOD(PlaySmoke);
}

// Registered for the object's whole life and removed in Destroyed with the same pair, so a reset
// cannot call a transition that is gone.
void AnimTransitionMiniJeu::Created() { StaticManager::AddResetStaticAction({this, &AnimTransitionMiniJeu::DestroyTransition}); }
void AnimTransitionMiniJeu::Destroyed() { StaticManager::RemoveResetStaticAction({this, &AnimTransitionMiniJeu::DestroyTransition}); }
void AnimTransitionMiniJeu::DestroyTransition() { Scene::Destroy(Ref<SceneObject>(Object())); }

Task<> AnimTransitionMiniJeu::PlayTransitionAsync() {
    constexpr int TEXTE_NIVEAU = 1163;
    // The text is optional. Levels count from 0 but are shown from 1: NiveauActu 4 reads as 5.
    if (txtNiveau)
        txtNiveau->SetText(Texte::Replace(ModelTexte::GetTexte(TEXTE_NIVEAU), {"{cnt}"}, {Texte::ToSpacedString(ParamsMiniJeux::NiveauActu + 1)}));
    PlayFlash();
    co_await AnimatorExtensions::PlayAsync(_animator, "transition");
    // The task ends two seconds after the clip, so whoever awaits it leaves the result in view
    // that long.
    co_await AsyncDelay(2.f);
}

// A clip that is not set is skipped, so a transition can do without some of its effects.
void AnimTransitionMiniJeu::Jouer(const Ref<SRMovieClip>& clip) {
    if (clip) clip->Play(0);
}

void AnimTransitionMiniJeu::PlayFlash() { Navigation::PlayFlash(); }
void AnimTransitionMiniJeu::PlayGlowAnim() { Jouer(glowAnim); }
void AnimTransitionMiniJeu::PlaySmoke() { Jouer(smoke); }
void AnimTransitionMiniJeu::PlayEclairsBleu() {
    for (const Ref<SRMovieClip>& eclair : eclairsBleu) Jouer(eclair);
}

DESCRIBE(AnimTransitionTrefle, AnimTransitionMiniJeu) {
    FIELD(poussiere);
    REQUIRED(moveAroundCenter);
    METHOD(PlayPoussiere);
    METHOD(ActiveMoveAroundCenter);
}

void AnimTransitionTrefle::PlayPoussiere() {
    Jouer(poussiere);
    PlaySmoke();
}

void AnimTransitionTrefle::ActiveMoveAroundCenter() {
    // The base position is set before the movement starts, so that the circling has its reference
    // point.
    moveAroundCenter->SetBasePos();
    moveAroundCenter->LancerAnime(true, true, MoveAroundCenter::AXIS::VERTICAL);
}

DESCRIBE(AnimTransitionRoue, AnimTransitionMiniJeu) {
    FIELD(explosionJaune);
    FIELD(particules_etoile);
    FIELD(particules_etoile_cochon);
    REQUIRED(cochon);
    METHOD(CochonRun);
    METHOD(CochonRunFast);
    METHOD(PlayExplosionJaune);
    METHOD(PlayParticulesEtoile);
    METHOD(PlayParticulesEtoileCochon);
}

void AnimTransitionRoue::CochonRun() { cochon->PlayAnimation(AnimeCochon::Courir); }
void AnimTransitionRoue::CochonRunFast() { cochon->PlayAnimation(AnimeCochon::CourirVite); }

DESCRIBE(AnimTransitionDice, AnimTransitionMiniJeu) {
    FIELD(explosionJaune);
    METHOD(PlayExplosionJaune);
}

DESCRIBE(AnimTransitionBumper, AnimTransitionMiniJeu) {
    FIELD(fxTransformationBleu);
    FIELD(etoiles);
    METHOD(PlayFXTransformationBleu);
    METHOD(PlayEtoiles);
}

DESCRIBE(AnimTransitionMiner, AnimTransitionMiniJeu) {
    REQUIRED(animManivelle);
    REQUIRED(animLevier);
    REQUIRED(cochon);
    METHOD(PlayCochonTourneManivelle);
}

// All three start in the same call, so that mascot, lever and crank turn together.
void AnimTransitionMiner::PlayCochonTourneManivelle() {
    cochon->PlayAnimation(AnimeCochon::ManivelleTourne);
    animLevier->Play("levier_tourne");
    animManivelle->Play("manivelle_tourne");
}
