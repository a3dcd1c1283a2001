#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Shared.h"

class Animator;
class Sprite;
class SpriteRenderer;
class SRMovieClip;

/// How a multiplier looks. It sets the pace: the machine waits for both of its moves.
class AnimationMultiplicateur : public AsyncBehaviour {
    COMPONENT(AnimationMultiplicateur)
public:
    virtual Task<> AnimationEntree();                ///< a ball has come in
    virtual Task<> AnimationLancement(bool reset);   ///< a ball is about to leave; RESET: the last one
    virtual void StopAnimation() {}                  ///< all have arrived
};

/// A cannon that turns up to shoot.
class AnimationMultiplicateurCanon : public AnimationMultiplicateur {
    COMPONENT(AnimationMultiplicateurCanon)
public:
    Task<> AnimationEntree() override;
    Task<> AnimationLancement(bool reset) override;
    void Created() override;

private:
    Ref<SceneObject> canon;
    float rotationEntree = 0, rotationSortie = 0;  ///< degrees: at rest, and shooting
};

/// A pop-corn machine with a turnstile.
class AnimationMultiplicateurPopCorn : public AnimationMultiplicateur {
    COMPONENT(AnimationMultiplicateurPopCorn)
public:
    Task<> AnimationEntree() override;
    void StopAnimation() override { isAnimTourniquet = false; }
    void FrameStep() override;

private:
    Ref<Animator> animator;
    Ref<SpriteRenderer> rendererTourniquet;
    std::vector<Shared<Sprite>> imgsTourniquet;
    float tpsChangeSpriteTourniquet = 0.1f, tpsAnimationEntreeBille = 1;
    bool hasTourniquet = true;

    bool isAnimTourniquet = false;
    float cntTpsAnimTourniquet = 0;
    size_t indexAnimTourniquet = 0;
};

/// A sign that glows.
class AnimationMultiplicateurX2 : public AnimationMultiplicateur {
    COMPONENT(AnimationMultiplicateurX2)
public:
    Task<> AnimationEntree() override;
    void StopAnimation() override;

protected:
    Ref<SRMovieClip> glowAnim;
};

/// A sign that glows, with lightning.
class AnimationMultiplicateurX3 : public AnimationMultiplicateurX2 {
    COMPONENT(AnimationMultiplicateurX3)
public:
    Task<> AnimationEntree() override;
    void StopAnimation() override;

private:
    Ref<SpriteRenderer> eclairs;
};
