#pragma once
#include <functional>
#include <vector>

#include "Scripts/PhysicsAnimation/PhysicsRecordable.h"
#include "engine/core/Action.h"

class Body;

/// What the recorders of this folder share. To record, they run the physics by script inside one call; a recording is played
/// back on bodies that no force moves.
class PhysicsRecorder : public AsyncBehaviour {
    COMPONENT(PhysicsRecorder)
public:
    std::vector<Ref<PhysicsRecordable>> ObjectsWithPhysicsStep;
    int RecordedFrameLength = 0;
    Action<> OnCompletePlayback;
    Task<> Playback;  ///< runs while a recording is shown

    void EnablePhysics() { SetKinematic(false); }
    void DisablePhysics() { SetKinematic(true); }
    /// THRESHOLD is for both of its speeds; up to 0.005 it must lie quite still.
    static bool CheckObjectHasStopped(const Body& rb, float threshold);

protected:
    virtual std::vector<Ref<Body>> Bodies() const = 0;
    bool HaveStopped(float threshold) const;

    /// FRAME records and tells whether all is at rest; the recording ends when it has told so five times in a row.
    void Simulate(int longest, const std::function<bool()>& frame);
    /// In place of a recording: the physics runs as usual until all is at rest.
    Task<> RunLive(float threshold);
    /// Refuses when one is shown already, or none is THERE: then it is complete at once.
    void Play(const Action<>& onComplete, bool there, const std::function<Task<>()>& start);
    void Complete();

    static constexpr float PAS = 0.02f;  ///< how long a recorded frame lasts

private:
    void SetKinematic(bool kinematic);
};
