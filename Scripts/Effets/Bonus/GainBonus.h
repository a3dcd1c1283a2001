#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

class AnimationGainBonus;

/// What one kind of jackpot gain does on the screen, once the symbols that won have pulsed. It changes nothing else: the
/// gain itself comes with the launch.
class GainBonus : public AsyncBehaviour {
    COMPONENT(GainBonus)
public:
    virtual Task<> PlayAnimation() { co_await WaitForNextFrame(); }  ///< a game, or an attack
    virtual Task<> PlayAnimationFinBilles() { co_await WaitForNextFrame(); }  ///< the last won ball has come
    virtual Task<> DisparitionAttaque() { co_await WaitForNextFrame(); }      ///< the attack itself begins
    virtual void PlayAnimationCochon() {}  ///< the mascot, while the symbols pulse
    virtual Task<> PlayAnimation(int nombre) { co_await WaitForNextFrame(); }  ///< so many balls or shields

    void InitAnimationGainBonus(Ref<AnimationGainBonus> animationGainBonus) { _animationGainBonus = std::move(animationGainBonus); }

protected:
    Ref<AnimationGainBonus> _animationGainBonus;  ///< the show that it is part of; its symbols can be moved and hidden
    float tpsFade = 0.4f;
};
