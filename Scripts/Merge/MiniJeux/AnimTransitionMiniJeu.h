#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class Animator;
class CochonCoinPusher;
class MoveAroundCenter;
class SRMovieClip;
class Text;

/// Announces the mini-game that a launch has won, over the pusher. What its clip "transition" calls are the methods
/// without another caller.
class AnimTransitionMiniJeu : public AsyncBehaviour {
    COMPONENT(AnimTransitionMiniJeu)
public:
    Task<> PlayTransitionAsync();  ///< until it has been seen
    void DestroyTransition();

    void PlayFlash();
    void HideEclairs() { hideEclairs(); }
    void PlayGlowAnim();
    void PlayEclairsBleu();
    void PlaySmoke();

    void Created() override;
    void Destroyed() override;

protected:
    static void Jouer(const Ref<SRMovieClip>& clip);

    Ref<Animator> _animator;
    Ref<Text> txtNiveau;
    Action<> hideEclairs;
    Ref<SRMovieClip> glowAnim, smoke;
    std::vector<Ref<SRMovieClip>> eclairsBleu;
};

/// Cards: a clover circles.
class AnimTransitionTrefle : public AnimTransitionMiniJeu {
    COMPONENT(AnimTransitionTrefle)
public:
    void PlayPoussiere();
    void ActiveMoveAroundCenter();

private:
    Ref<SRMovieClip> poussiere;
    Ref<MoveAroundCenter> moveAroundCenter;
};

/// The wheel: the mascot runs.
class AnimTransitionRoue : public AnimTransitionMiniJeu {
    COMPONENT(AnimTransitionRoue)
public:
    void CochonRun();
    void CochonRunFast();
    void PlayExplosionJaune() { Jouer(explosionJaune); }
    void PlayParticulesEtoile() { Jouer(particules_etoile); }
    void PlayParticulesEtoileCochon() { Jouer(particules_etoile_cochon); }

private:
    Ref<SRMovieClip> explosionJaune, particules_etoile, particules_etoile_cochon;
    Ref<CochonCoinPusher> cochon;
};

class AnimTransitionDice : public AnimTransitionMiniJeu {
    COMPONENT(AnimTransitionDice)
public:
    void PlayExplosionJaune() { Jouer(explosionJaune); }

private:
    Ref<SRMovieClip> explosionJaune;
};

/// The pinball.
class AnimTransitionBumper : public AnimTransitionMiniJeu {
    COMPONENT(AnimTransitionBumper)
public:
    void PlayFXTransformationBleu() { Jouer(fxTransformationBleu); }
    void PlayEtoiles() { Jouer(etoiles); }

private:
    Ref<SRMovieClip> fxTransformationBleu, etoiles;
};

/// The claw: the mascot turns a crank.
class AnimTransitionMiner : public AnimTransitionMiniJeu {
    COMPONENT(AnimTransitionMiner)
public:
    void PlayCochonTourneManivelle();

private:
    Ref<Animator> animManivelle, animLevier;
    Ref<CochonCoinPusher> cochon;
};
