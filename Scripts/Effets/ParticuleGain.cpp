/*
 * Plays a particle effect at a given place and reports when it is over. StartFX sets position and
 * drawing order first, then lets the virtual Jouer start the particles, and Finir polls them once
 * a frame until none is alive. ParticuleTarget replaces only Jouer and adds a frame step that
 * pulls the sparks.
 */
#include "Scripts/Effets/ParticuleGain.h"

#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(ParticuleGain, Component) {
    REQUIRED(particule);
}

DESCRIBE(ParticuleTarget, ParticuleGain) {
    FIELD(speed);
}

void ParticuleGain::StartFX(int nb, Vec2 to, Action<> onComplete, int sortingOrder, SortingLayer sortingLayer,
                            Ref<SceneObject> target) {
    Object().SetPosition(to);
    particule->order = sortingOrder;
    particule->sortingLayer = sortingLayer;
    Jouer(nb, target);
    Finir(std::move(onComplete));
}

void ParticuleGain::Jouer(int nb, const Ref<SceneObject>&) {
    // Three gains give 3 cycles, 25 give 10. Without a burst the effect plays as configured.
    if (!particule->bursts.empty()) particule->bursts.front().cycles = std::min(nb, PLUSIEURS);
    particule->Play();
}

Task<> ParticuleGain::Finir(Action<> onComplete) {
    while (particule->IsAlive()) co_await NextFrame();
    Scene::Destroy(Object());
    onComplete();
}

void ParticuleTarget::Jouer(int nb, const Ref<SceneObject>& target) {
    _target = target;
    particule->rate = float(nb <= PLUSIEURS ? nb + 1 : PLUSIEURS);
    particule->Play();
}

void ParticuleTarget::FrameStep() {
    constexpr float LIBRES = 0.2f;  // seconds before they are drawn to it
    constexpr float ATTEINT = 0.2f;
    float delta = Time::Delta();
    if ((timer += delta) < LIBRES || !_target) return;
    Vec3 aim = _target->Position() - Object().Position();
    for (Particle& spark : particule->Live()) {
        Vec3 way = aim - spark.position;
        float length = way.Length();
        // The step grows as life runs out: a life of 0.9 divides by 1, one of 0.1 by 0.2. The cap
        // below keeps a spark from overshooting.
        float step = (particule->speedFactor / (spark.life + 0.1f) + spark.startLife) * delta * speed;
        if (length <= ATTEINT) spark.life = -0.1f;
        else spark.position += way * std::min(step / length, 1.f);
    }
}
