/*
 * Records a motion by stepping the physics by script, or lets the physics run by itself until all
 * is at rest. Simulate does its work inside one call, while RunLive spreads the wait over fixed
 * steps. Play keeps the listener and the running task; Complete lets go of the task and calls the
 * listener.
 */
#include "Scripts/PhysicsAnimation/PhysicsRecorder.h"

#include "engine/core/Guard.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"

DESCRIBE(PhysicsRecordable, AsyncBehaviour) {}
DESCRIBE(PhysicsActivable, PhysicsRecordable) {}
DESCRIBE(PhysicsRecorder, AsyncBehaviour) { FIELD(ObjectsWithPhysicsStep); }

bool PhysicsRecorder::CheckObjectHasStopped(const Body& rb, float threshold) {
    const float speed = rb.velocity.Length();
    // A threshold of 0.005 or less is not used as a limit: the test below then wants next to no
    // speed and no spin whatever.
    if (threshold > 0.005f) return speed < threshold && rb.angularVelocity < threshold;
    return speed < 1e-5f && rb.angularVelocity == 0;
}

void PhysicsRecorder::SetKinematic(bool kinematic) {
    for (const Ref<Body>& body : Bodies()) {
        body->kinematic = kinematic;
        if (kinematic) body->velocity = {}, body->angularVelocity = 0;  // it would drift on with them
    }
}

bool PhysicsRecorder::HaveStopped(float threshold) const {
    for (const Ref<Body>& body : Bodies())
        if (!CheckObjectHasStopped(*body, threshold)) return false;
    return true;
}

void PhysicsRecorder::Simulate(int longest, const std::function<bool()>& frame) {
    constexpr int STILL = 5;
    Physics::SetAutomatic(false);
    AtExit automatic([] { Physics::SetAutomatic(true); });
    RecordedFrameLength = 0;
    for (int still = 0; RecordedFrameLength < longest && still < STILL; ++RecordedFrameLength) {
        // A single frame in motion starts the count again. If only frames 10 to 14 are at rest,
        // the length ends at 15. Recording comes before the step, so frame 0 holds the starting
        // state.
        still = frame() ? still + 1 : 0;
        for (const Ref<PhysicsRecordable>& object : ObjectsWithPhysicsStep) object->RecordPhysicsStep();
        Physics::Step(Time::FixedStep());
    }
}

Task<> PhysicsRecorder::RunLive(float threshold) {
    EnablePhysics();
    Physics::SetAutomatic(true);
    for (bool stopped = false; !stopped;) {
        // Tested before the wait, so one fixed step is awaited even when nothing moves.
        stopped = HaveStopped(threshold);
        co_await NextFixedStep();
    }
}

void PhysicsRecorder::Play(const Action<>& onComplete, bool there, const std::function<Task<>()>& start) {
    OnCompletePlayback = onComplete;
    if (Playback.IsRunning() || !there) return OnCompletePlayback();
    Playback = start();
}

void PhysicsRecorder::Complete() {
    Playback = {};  // what is told may start the next one
    OnCompletePlayback();
}
