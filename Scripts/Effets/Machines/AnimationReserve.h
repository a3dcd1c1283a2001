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

    bool isIddle = false;  ///< he rests

    void Enabled() override;

protected:
    void StopCatch(bool mangeBilleRight, Ref<BilleCoinPusher> bille);
    Ref<Animator> animator;
    bool isCatching = false;

private:
    Task<> Attraper(bool mangeBilleRight, Ref<BilleCoinPusher> bille);
    bool Jouer(const char* etat);  ///< false when he does not know it
    Ref<SpriteRenderer> ouch;
};
