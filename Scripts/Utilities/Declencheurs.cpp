/*
 * Small independent behaviours that turn a contact, a clip's call or a passing frame into an
 * event, an animation, particles or an object switched on or off. Most act at once on the call
 * they get. CustomAnimator and NeverDisabled wait in a task, while ParticlesSystem and
 * HideIfNotRendered keep a flag and check it each frame.
 */
#include "Scripts/Utilities/Declencheurs.h"

#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/PhysicsAnimation/BilleRecorder.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/draw/Particles.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"

// Events

DESCRIBE(EventAnimation, AsyncBehaviour) {
    FIELD(actionEvent);
    METHOD(LancerAction);
}

void EventAnimation::LancerAction(int index) {
    if (index >= 0 && index < int(actionEvent.size())) actionEvent[index]();
}

DESCRIBE(OnTriggerAction, AsyncBehaviour) {
    FIELD(eventAction);
    FIELD(eventActionCollisionPoint);
    FIELD(triggerOnce);
}

void OnTriggerAction::OverlapBegan(const Contact& contact) {
    // The flag takes the value of triggerOnce, so it stays false and the event repeats unless
    // triggerOnce is set. It is written before the event is raised. If triggerOnce is cleared
    // after the event was raised, one more contact passes in silence, then the event comes again.
    if (!std::exchange(raconte_, triggerOnce)) eventAction();
    eventActionCollisionPoint(contact.other.ClosestPoint(Object().Position().xy()));
}

DESCRIBE(OnTriggerActionPhysics, OnTriggerAction) {}

void OnTriggerActionPhysics::OverlapBegan(const Contact& contact) {
    // The base method raises both events, so a contact refused here raises neither.
    if (contact.Tag() == "Player" && !BilleRecorder::IsPlayingSimulation) OnTriggerAction::OverlapBegan(contact);
}

DESCRIBE(AddForce, AsyncBehaviour) {
    REQUIRED(tr);
    FIELD(pos);
}

// Applies no force: each object is put at the same place.
void AddForce::Placer(const Vec3& place) {
    for (const auto& object : tr) object->SetPosition(place);
}
void AddForce::Collided(const Contact& contact) { Placer(contact.point); }
// The position is read at the moment of entry, so pos may move in between.
void AddForce::OverlapBegan(const Contact&) { Placer(pos->Position()); }

// Plays

DESCRIBE(CustomAnimator, AsyncBehaviour) {
    REQUIRED(_animator);
    REQUIRED(clip);
    FIELD(delaySecond);
}

Task<> CustomAnimator::Jouer() {
    // Started does not wait for this task; the delay holds back nothing but the animation.
    co_await AsyncDelay(delaySecond);
    _animator->Play(clip->name);
}

DESCRIBE(PlayMe, AsyncBehaviour) {
    FIELD(_animator);
    FIELD(particules);
    METHOD(_PlayMe);
    METHOD(StopMe);
    METHOD(PlayParticles);
    METHOD(StopParticles);
}

void PlayMe::_PlayMe(std::string parameter) { _animator->SetBool(parameter, true); }
void PlayMe::StopMe(std::string parameter) { _animator->SetBool(parameter, false); }
void PlayMe::PlayParticles() { particules->Play(); }
void PlayMe::StopParticles() { particules->Stop(); }

DESCRIBE(ParticlesSystem, AsyncBehaviour) {
    METHOD(PlayParticules);
}

void ParticlesSystem::PlayParticules() {
    Get<ParticleSystem>()->Play();
    joue_ = true;
}

void ParticlesSystem::FrameStep() {
    // Without the flag, a system that has not been played yet and so is not alive would take its
    // object with it on the first frame.
    if (joue_ && !Get<ParticleSystem>()->IsAlive()) Scene::Destroy(Object());
}

// Objects on and off

DESCRIBE(DisableMe, AsyncBehaviour) {
    METHOD(desactiveObjet);
}

void DisableMe::desactiveObjet() { Object().SetActive(false); }

DESCRIBE(NeverDisabled, AsyncBehaviour) {}

void NeverDisabled::Activer() { Object().SetActive(true); }

Task<> NeverDisabled::Reactiver() {
    // Disabled starts this task; the object comes back on the next frame, not from inside that
    // callback.
    co_await WaitForNextFrame();
    Activer();
}

DESCRIBE(HideIfNotRendered, AsyncBehaviour) {
    REQUIRED(parentDesactivable);
    FIELD(PosXMin);
    FIELD(PosXMax);
}

void HideIfNotRendered::FrameStep() {
    float x = Object().Position().x;
    // Both limits are outside: with -6 and 6, an x of exactly 6 counts as hidden.
    bool visible = PosXMin < x && x < PosXMax;
    // SetActive is called only on a change. As visible_ starts as true, an object that begins
    // inside the stretch leaves the other one as it is.
    if (visible != std::exchange(visible_, visible)) parentDesactivable->SetActive(visible);
}

DESCRIBE(DeleteOnPlay, AsyncBehaviour) {}

void DeleteOnPlay::Created() { Scene::Destroy(Object()); }

DESCRIBE(SendDebugToServer, DeleteOnPlay) {}

DESCRIBE(SceneHorsProjet, AsyncBehaviour) {}

void SceneHorsProjet::Created() { AtlasLoader::Init(); }
