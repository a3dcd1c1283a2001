/*
 * Shows the player's stock of balls, aims a cannon and brings the launcher back to rest after a
 * launch. AnimMachine swaps the count for arrows and turns the cannon; PlayTrajet stores the
 * numbers of the step, and ResetCanons(true) then takes off one ball for each departure until none
 * is due. These calls share nbBilles and nbBilleALancee, so PlayTrajet has to come before the
 * departures it announces. The x10 sign and the bonus glow run apart from that.
 */
#include "Scripts/CoinPusher/Machines/StartMachine.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/Machines/CanonPusher.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(StartMachine, MachineCoinPusher) {
    FIELD(fleches);
    REQUIRED(parentFleches);
    FIELD(tpsAttenteFleches);
    REQUIRED(animStart);
    REQUIRED(_sortingGroupStarter);
    REQUIRED(trMultiplicateur);
    REQUIRED(animX10Clignote);
    FIELD(eclairsMultiplicateur);
    FIELD(scaleGrandMultiplicateur);
    FIELD(scalePetitMultiplicateur);
    FIELD(posYCacher);
    FIELD(posYAfficher);
    REQUIRED(starterRenderer);
    REQUIRED(starterSprite);
    REQUIRED(glowAnimJaune);
    REQUIRED(parentAnimGainBilles);
    REQUIRED(canon_gauche);
    REQUIRED(canon_droit);
    FIELD(attente);
    METHOD(LanceOnComplete);
}

// Its balls

void StartMachine::UtilisationBille() {
    if (nbBilles > 0) InitNbBillesMachine(nbBilles - 1);
}

void StartMachine::IncrementeBilles(bool anim) {
    SFXManager::PlayFX(CommonSFX::PerleRentreStock);
    if (anim) {
        animStart->Object().SetActive(true);
        animStart->Play("animStartMachine");
    }
    InitNbBillesMachine(nbBilles + 1);
}

void StartMachine::IncrementeBillesAnimBonus() {
    SFXManager::PlayFX(CommonSFX::PerleRentreStock);
    parentAnimGainBilles->SetActive(true);
    // The glow is played again for each ball, and StopAnimBonus waits for it to finish before it
    // hides parentAnimGainBilles.
    glowAnimJaune->Play(0);
    InitNbBillesMachine(nbBilles + 1);
}

Task<> StartMachine::StopAnimBonus() {
    while (glowAnimJaune->isPlaying()) co_await WaitForNextFrame();
    parentAnimGainBilles->SetActive(false);
}

// A launch

Task<> StartMachine::AnimMachine(bool droite) {
    userDroite = droite;
    animStart->Object().SetActive(true);
    animStart->Play("animStartMachine");
    _nombreBilles->Object().SetActive(false);
    starterRenderer->SetSprite(starterSprite.back());
    co_await AsyncDelay(attente);

    CanonPusher& canon = droite ? *canon_droit : *canon_gauche;
    // Another call may change userDroite during the wait above. The cannon turns green if its side
    // is still the chosen one, red otherwise.
    canon.SetSprite(userDroite == droite ? CouleurCanon::Vert : CouleurCanon::Rouge);
    // The arrows keep their layout for the right side; a scale of -1 mirrors them for the left.
    parentFleches->SetLocalScale({droite ? 1.f : -1.f, 1, 1});
    for (const Ref<SceneObject>& fleche : fleches) {
        fleche->SetActive(true);
        co_await AsyncDelay(tpsAttenteFleches);
    }
    co_await canon.RotationCanon();
}

Task<> StartMachine::AnimLancementFromRepartiteur(bool aDroite) {
    co_await (aDroite ? canon_droit : canon_gauche)->PlayAnimLancement(true);
}

void StartMachine::PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) {
    const auto& depart = sequenceBille->As<SequenceStart>();
    // This is the stock before the balls leave: ResetCanons takes them off one by one. The step
    // completes at once, without waiting for them.
    nbBilles = depart.nbBilles;
    nbBilleALancee = depart.nbBillesLancees;
    _onComplete = onComplete;
    onComplete();
}

void StartMachine::AuRepos() {
    for (const Ref<SceneObject>& fleche : fleches) fleche->SetActive(false);
    if (_nombreBilles) _nombreBilles->Object().SetActive(true);
    starterRenderer->SetSprite(starterSprite.front());
}

void StartMachine::ResetCanons(bool anim) {
    AuRepos();
    // With 10 balls and 3 launched, the calls give 9, 8 and 7; the first two return early, and the
    // third also resets both cannons.
    if (anim && nbBilleALancee > 0) {
        --nbBilleALancee;
        InitNbBillesMachine(nbBilles - 1);
        if (nbBilleALancee > 0) return;  // the cannons stay aimed for those to come
    }
    canon_gauche->ResetCanon(anim);
    canon_droit->ResetCanon(anim);
}

// Ten balls at once

Task<> StartMachine::DisplayMultiplicateur(bool active) {
    SceneObject& signe = *trMultiplicateur;
    constexpr float TEMPS = 0.2f;
    // Showing and hiding drive the same scale, so what still runs on the sign is stopped first.
    Tweens::Kill(trMultiplicateur);
    if (active) {
        signe.SetActive(true);
        signe.SetLocalScale({1, scalePetitMultiplicateur, 1});
        signe.SetLocalY(posYAfficher);
        // By default the height grows from 0.5 to 1.15, then settles at 1.
        co_await Tweens::ScaleY(signe, scaleGrandMultiplicateur, TEMPS);
        if (eclairsMultiplicateur) eclairsMultiplicateur->SetActive(true);
        co_await Tweens::ScaleY(signe, 1, TEMPS).Ease(Easing::OutBack);
        animX10Clignote->Play(0);
        co_await AsyncDelay(1.5f);
        if (eclairsMultiplicateur) eclairsMultiplicateur->SetActive(false);
    } else {
        // Nothing is awaited here, so the task ends while the sign is still closing: it swells,
        // then shrinks as it moves away, and is switched off at the end.
        Tweens::ScaleY(signe, scaleGrandMultiplicateur, TEMPS).OnEnd({this, [this] {
            Tweens::ScaleY(*trMultiplicateur, scalePetitMultiplicateur, TEMPS);
            Tweens::MoveLocalY(*trMultiplicateur, posYCacher, TEMPS).OnEnd({this, [this] { trMultiplicateur->SetActive(false); }});
        }});
    }
}

void StartMachine::PlayX10Clignote() { animX10Clignote->Play(0); }
void StartMachine::StopX10Clignote() { animX10Clignote->Stop(0); }

void StartMachine::ActiveSortingGroupStarter(bool active, SortingLayer sortingName, int sortingOrder) {
    _sortingGroupStarter->SetEnabled(active);
    _sortingGroupStarter->sortingLayer = sortingName;
    _sortingGroupStarter->order = sortingOrder;
}
