#pragma once
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"
#include "engine/draw/Drawable.h"

class Animator;
class CanonPusher;
class SRMovieClip;
class Sprite;
class SpriteRenderer;

/// The launcher at the top of a level: holds the player's balls, aims to the chosen side and counts them as they leave.
class StartMachine : public MachineCoinPusher {
    COMPONENT(StartMachine)
public:
    // Its balls

    void InitMachine(int nb) { InitNbBillesMachine(nb, false); }
    void UtilisationBille();  ///< one less, unless there is none
    void IncrementeBilles(bool anim);
    // Balls that fly in: one arrives, and the last one has
    void IncrementeBillesAnimBonus();
    Task<> StopAnimBonus();

    // A launch

    Task<> AnimMachine(bool droite);  ///< takes aim, while the server answers
    Task<> AnimLancementFromRepartiteur(bool aDroite);  ///< the shot
    void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) override;
    void BilleArrivee() override { ResetCanons(true); }
    void ResetCanons(bool anim);  ///< a ball has left, when one was still to leave; otherwise back to rest
    void LanceOnComplete() { _onComplete(); }  ///< for clips

    // Ten balls at once

    Task<> DisplayMultiplicateur(bool active);
    void PlayX10Clignote();
    void StopX10Clignote();

    void ActiveSortingGroupStarter(bool active, SortingLayer sortingName = SortingLayer::FX, int sortingOrder = 13);

    void Started() override { ResetCanons(false); }

protected:
    void MajTextBilles(bool isStart) override { EcrireNombre("<sprite=21>"); }

private:
    void AuRepos();  ///< the count shows again, without arrows

    std::vector<Ref<SceneObject>> fleches;  ///< lit one after the other towards the chosen side
    Ref<SceneObject> parentFleches;
    float tpsAttenteFleches = 0.1f;
    Ref<Animator> animStart;
    Ref<SortingGroup> _sortingGroupStarter;
    Ref<SceneObject> trMultiplicateur;      ///< the x10 sign
    Ref<SRMovieClip> animX10Clignote;
    Ref<SceneObject> eclairsMultiplicateur;
    float scaleGrandMultiplicateur = 1.15f, scalePetitMultiplicateur = 0.5f;
    float posYCacher = 0.018f, posYAfficher = -0.137f;
    Ref<SpriteRenderer> starterRenderer;
    std::vector<Shared<Sprite>> starterSprite;  ///< at rest, launching
    Ref<SRMovieClip> glowAnimJaune;
    Ref<SceneObject> parentAnimGainBilles;
    Ref<CanonPusher> canon_gauche, canon_droit;
    float attente = 1;

    int nbBilleALancee = 0;  ///< of the last launch, that have not left yet
    bool userDroite = false;
    Action<> _onComplete;
};
