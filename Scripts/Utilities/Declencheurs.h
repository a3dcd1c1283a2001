#pragma once
#include <string>
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/anim/AnimationClip.h"
#include "engine/data/Event.h"

class Animator;
class ParticleSystem;

// Small behaviours that start something, stop it, or switch objects on and off. Templates carry them; clips and authored
// listeners call their methods.

/// Lets clips raise events, by their place in the list.
class EventAnimation : public AsyncBehaviour {
    COMPONENT(EventAnimation)
public:
    std::vector<Event<>> actionEvent;
    void LancerAction(int index);  ///< nothing outside the list
};

/// Tells when a body enters its object's shape.
class OnTriggerAction : public AsyncBehaviour {
    COMPONENT(OnTriggerAction)
public:
    Event<> eventAction;
    Event<Vec2> eventActionCollisionPoint;  ///< the other's nearest point
    bool triggerOnce = false;               ///< for the first event; the second always comes
    void OverlapBegan(const Contact& contact) override;

private:
    bool raconte_ = false;
};

/// The same for balls alone, and not while their recorded ways are played: the player of these does it then.
class OnTriggerActionPhysics : public OnTriggerAction {
    COMPONENT(OnTriggerActionPhysics)
public:
    void OverlapBegan(const Contact& contact) override;
};

// No template uses what follows yet.

/// Brings objects to where something hits it, or to a given place when something enters its shape.
class AddForce : public AsyncBehaviour {
    COMPONENT(AddForce)
public:
    std::vector<Ref<SceneObject>> tr;
    Ref<SceneObject> pos;
    void Collided(const Contact& contact) override;
    void OverlapBegan(const Contact& contact) override;

private:
    void Placer(const Vec3& place);
};

/// Plays the state named like its clip, some seconds after it starts.
class CustomAnimator : public AsyncBehaviour {
    COMPONENT(CustomAnimator)
public:
    Ref<Animator> _animator;
    Shared<AnimationClip> clip;
    float delaySecond = 1;
    void Started() override { Jouer(); }

private:
    Task<> Jouer();
};

/// Sets an animator's switches and plays particles.
class PlayMe : public AsyncBehaviour {
    COMPONENT(PlayMe)
public:
    Ref<Animator> _animator;
    Ref<ParticleSystem> particules;
    void _PlayMe(std::string parameter);
    void StopMe(std::string parameter);
    void PlayParticles();
    void StopParticles();
};

/// Particles that are played once; then its object goes.
class ParticlesSystem : public AsyncBehaviour {
    COMPONENT(ParticlesSystem)
public:
    void PlayParticules();
    void FrameStep() override;

private:
    bool joue_ = false;
};

class DisableMe : public AsyncBehaviour {
    COMPONENT(DisableMe)
public:
    void desactiveObjet();
};

/// Its object is active again one frame after it was switched off.
class NeverDisabled : public AsyncBehaviour {
    COMPONENT(NeverDisabled)
public:
    void Created() override { Activer(); }
    void Started() override { Activer(); }
    void Disabled() override { Reactiver(); }

private:
    void Activer();
    Task<> Reactiver();
};

/// Switches an object off while this one is outside a stretch of the world.
class HideIfNotRendered : public AsyncBehaviour {
    COMPONENT(HideIfNotRendered)
public:
    Ref<SceneObject> parentDesactivable;
    float PosXMin = -6, PosXMax = 6;
    void FrameStep() override;

private:
    bool visible_ = true;
};

/// For what only helps while a scene is made: its object goes as soon as the game plays it.
class DeleteOnPlay : public AsyncBehaviour {
    COMPONENT(DeleteOnPlay)
public:
    void Created() override;
};

class SendDebugToServer : public DeleteOnPlay {
    COMPONENT(SendDebugToServer)
};

/// For a scene that is played alone, without the application's controller: gets its pictures.
class SceneHorsProjet : public AsyncBehaviour {
    COMPONENT(SceneHorsProjet)
public:
    void Created() override;
};
