#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

class Animator;
class BilleCoinPusher;
class SpriteRenderer;

/// How a reserve looks: who holds it shut, and pulls harder as it fills. A reserve without one works all the same.
class AnimationReserve : public AsyncBehaviour {
    COMPONENT(AnimationReserve)
public:
    virtual void PlayIddle() {}                    ///< there is room
    virtual void PlayTire(bool start) {}           ///< it is nearly full
    virtual void PlayLache() {}                    ///< it empties
    virtual void MajChaines(int nb) {}             ///< it holds so many balls
    virtual void ResetChaines() {}                 ///< it is empty again
    virtual void SetOffsets(int nbBillesDelta) {}  ///< how many it can hold
};

/// A weight that hangs on the other end of the chain: it rises as the reserve sinks.
class AnimReservePoids : public AnimationReserve {
    COMPONENT(AnimReservePoids)
public:
    void SetOffsets(int nbBillesDelta) override { places = nbBillesDelta; }
    void MajChaines(int nb) override { Monter(nb, 0.12f); }
    void ResetChaines() override { Monter(0, 0.25f); }

private:
    void Monter(int nb, float duree);
    Ref<SceneObject> poids;
    float posYPoidsMin = 0, posYPoidsMax = 0;  ///< while the reserve is empty, and full
    int places = 1;
};

/// Its balls, and what carries them, tremble while one more may be too many.
class AnimReserveTremble : public AnimationReserve {
    COMPONENT(AnimReserveTremble)
public:
    void PlayIddle() override;
    void PlayTire(bool start) override;
    void PlayLache() override { PlayIddle(); }

private:
    Ref<Animator> animator;
};

/// The wolf of a reserve. He also catches the balls that an eater throws to him.
class AnimationReserveLoup : public AnimationReserve {
    COMPONENT(AnimationReserveLoup)
public:
    void PlayIddle() override;
    void PlayTire(bool start) override;
    void PlayLache() override;

    void PlayCatch(bool mangeBilleRight, Ref<BilleCoinPusher> bille);
    virtual void ActionsPlayCatch(bool mangeBilleRight) {}                             ///< he begins to
    virtual void ActionsStopCatch(bool mangeBilleRight, Ref<BilleCoinPusher> bille) {}  ///< he has
    virtual void ActionsFinCatch(bool mangeBilleRight, Ref<BilleCoinPusher> bille) {}   ///< the ball is there

    Task<> PlayOuch();

    bool isIddle = false;   ///< he rests
    Vec3 PosCatch() const;  ///< where a ball is when he has it

    void Enabled() override;

protected:
    virtual Task<> JouerCatch(bool mangeBilleRight);  ///< until he is done with the ball
    bool Jouer(const char* etat);                     ///< false when he does not know it
    bool Tire() const;                                ///< he pulls

    Ref<Animator> animator;
    bool isCatching = false;

private:
    Task<> Attraper(bool mangeBilleRight, Ref<BilleCoinPusher> bille);
    Ref<SpriteRenderer> ouch;
    Ref<SceneObject> posCatch;
};
