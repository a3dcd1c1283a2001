#pragma once
#include <vector>

#include "engine/core/Action.h"
#include "engine/draw/Particles.h"

/// One burst, repeated for each gain up to ten times. It destroys itself after its last spark.
class ParticuleGain : public Component {
    COMPONENT(ParticuleGain)
public:
    void StartFX(int nb, Vec2 to, Action<> onComplete, int sortingOrder, SortingLayer sortingLayer, Ref<SceneObject> target);

protected:
    static constexpr int PLUSIEURS = 10;  ///< more gains look the same

    virtual void Jouer(int nb, const Ref<SceneObject>& target);
    Ref<ParticleSystem> particule;

private:
    Task<> Finir(Action<> onComplete);
};

/// Sparks that come in a stream, and are drawn to a target in which they vanish.
class ParticuleTarget : public ParticuleGain {
    COMPONENT(ParticuleTarget)
public:
    void FrameStep() override;

protected:
    void Jouer(int nb, const Ref<SceneObject>& target) override;

private:
    float speed = 1;
    Ref<SceneObject> _target;
    float timer = 0;
};
