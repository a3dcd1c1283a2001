/*
 * Two helpers for scenery. PlayAnimationRandom counts down a random delay and then wakes one
 * animator that isn't already playing; ParticuleSystem starts or stops its whole list in one call.
 */
#include "Scripts/Effets/AnimationsAuHasard.h"

#include "Scripts/Effets/Cadence.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/ExtensionsMethods.h"
#include "engine/anim/Animator.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/Particles.h"
#include "engine/scene/Scene.h"

// One at a time

DESCRIBE(PlayAnimationRandom, Component) {
    REQUIRED(_animators);
    FIELD(nameAnimation);
    FIELD(minDelay);
    FIELD(maxDelay);
    METHOD(PlayAnimation);
}

void PlayAnimationRandom::Created() {
    PeutDurer(*this, "maxDelay", maxDelay);
    delayPlayAnimation = Random::Range(minDelay, maxDelay);
    for (const auto& animator : _animators) animator->Object().SetActive(false);
}

void PlayAnimationRandom::FrameStep() {
    delayPlayAnimation -= Time::Delta();
    // A maxDelay of zero or less turns the timer off, but PlayAnimation can still be called
    // directly.
    if (delayPlayAnimation > 0 || maxDelay <= 0) return;
    delayPlayAnimation = Random::Range(minDelay, maxDelay);
    PlayAnimation();
}

void PlayAnimationRandom::PlayAnimation() {
    const NameId state(nameAnimation);
    std::vector<Ref<Animator>> resting;
    for (const auto& animator : _animators)
        if (!AnimatorExtensions::isPlaying(*animator, state)) resting.push_back(animator);
    // Everything is playing: this turn is skipped, and the next one comes after the delay already
    // drawn in FrameStep.
    if (resting.empty()) return;
    lastIndex = ExtensionsMethods::NonConsecRandom(0, int(resting.size()), lastIndex);
    // Created hid it, so it has to be activated before it can be seen playing.
    resting[lastIndex]->Object().SetActive(true);
    resting[lastIndex]->Play(state);
}

// Together

DESCRIBE(ParticuleSystem, Component) {
    REQUIRED(_particleSystem);
    METHOD(PlayParticules);
    METHOD(StopParticules);
}

// Durations of 1.5 and 3 return 3; an empty list returns 0.
float ParticuleSystem::PlayParticules() {
    float longest = 0;
    for (const auto& particles : _particleSystem) {
        longest = std::max(longest, particles->duration);
        particles->Play();
    }
    return longest;
}

void ParticuleSystem::StopParticules() {
    for (const auto& particles : _particleSystem) particles->Stop();
}
