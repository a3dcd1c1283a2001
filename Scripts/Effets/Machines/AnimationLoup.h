#pragma once
#include <vector>

#include "Scripts/Effets/Machines/AnimationReserve.h"
#include "engine/math/Vector.h"

class SRMovieClip;

// The wolves of the levels: each has his own way to get hold of a ball.

/// He looks out of his hole, and hides in it again.
class AnimationLoupNiv2 : public AnimationReserveLoup {
    COMPONENT(AnimationLoupNiv2)
public:
    void PlaySequenceLoup(bool toIddle);  ///< he comes out, or goes in, and on in turn
    void ActionsPlayCatch(bool) override { sequence_.Stop(); }
    void ActionsStopCatch(bool, Ref<BilleCoinPusher>) override { PlaySequenceLoup(!isIddle); }

    void Enabled() override;
    void Disabled() override { sequence_.Stop(); }

private:
    Task<> Alterner(bool toIddle);
    float tpsAttentToIddle = 0.4f, tpsAttentToDisparition = 0.4f;  ///< seconds until he comes out, and until he goes in
    Task<> sequence_;
};

/// With his arm on the right, with a net on the left.
class AnimationLoupNiv3 : public AnimationReserveLoup {
    COMPONENT(AnimationLoupNiv3)
public:
    void ActionsStopCatch(bool mangeBilleRight, Ref<BilleCoinPusher> bille) override;

protected:
    Task<> JouerCatch(bool mangeBilleRight) override;

private:
    Task<> Siffler();
    float delaySon = 0.1f;
};

/// With a vacuum cleaner: a tube on each side swallows the ball.
class AnimationLoupNiv4 : public AnimationReserveLoup {
    COMPONENT(AnimationLoupNiv4)
public:
    void PlaySmokesAspirateur();
    void ActionsPlayCatch(bool mangeBilleRight) override;
    void ActionsFinCatch(bool mangeBilleRight, Ref<BilleCoinPusher> bille) override { Aspirer(mangeBilleRight, bille); }
    void Started() override { PlayIddle(); }

private:
    Task<> Aspirer(bool right, Ref<BilleCoinPusher> bille);
    std::vector<Ref<SRMovieClip>> smokeAspirateur;
    Ref<SceneObject> tubeGauche, tubeDroit, posFinBilleGauche, posFinBilleDroit;
    std::vector<Ref<SRMovieClip>> smokeTube;  ///< of the left one, and of the right one
    float tpsCatchBille = 0.4f;
};

/// With a claw that glows and throws its shadow on either side.
class AnimationLoupNiv5 : public AnimationReserveLoup {
    COMPONENT(AnimationLoupNiv5)
public:
    void PlayFX();
    void DisplayOmbres(bool right);
    void ActionsPlayCatch(bool mangeBilleRight) override;
    void Started() override { PlayIddle(); }

private:
    Ref<SRMovieClip> fx;
    Ref<SceneObject> parentPince, parentGlow;
    float rotationGauche = -8.558f, rotationDroit = 16.883f;
    std::vector<Ref<SceneObject>> ombresGauche, ombresDroit;
    Vec2 posGlowGauche, posGlowDroit;
};

/// With a claw that moves by itself.
class AnimationLoupNiv6 : public AnimationReserveLoup {
    COMPONENT(AnimationLoupNiv6)
protected:
    Task<> JouerCatch(bool mangeBilleRight) override;

private:
    Ref<Animator> animPince;
};
