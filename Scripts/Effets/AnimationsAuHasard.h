#pragma once
#include <string>
#include <vector>

#include "engine/scene/Component.h"

class Animator;
class ParticleSystem;

/// Brings hidden animated things to life, one at a time, never the same one twice in a row.
class PlayAnimationRandom : public Component {
    COMPONENT(PlayAnimationRandom)
public:
    void PlayAnimation();  ///< one that rests

    void Created() override;
    void FrameStep() override;

private:
    std::vector<Ref<Animator>> _animators;
    std::string nameAnimation;            ///< the state that they play
    float minDelay = 0, maxDelay = 0;     ///< seconds from one to the next
    float delayPlayAnimation = 0;
    int lastIndex = 0;
};

/// Particle systems that start and stop together.
class ParticuleSystem : public Component {
    COMPONENT(ParticuleSystem)
public:
    float PlayParticules();  ///< returns the seconds of the longest
    void StopParticules();

private:
    std::vector<Ref<ParticleSystem>> _particleSystem;
};
