/*
 * Records the poses of the listed bodies during a simulation and moves the same bodies along them
 * again. StartSimulation makes an empty track for each body, and StartRecording fills the tracks
 * inside one call before it reports back. The PlayRecording overloads lead to PlayAnimation, which
 * spreads the playback over many game frames.
 */
#include "Scripts/PhysicsAnimation/AnimationRecorder2D.h"

#include "Scripts/PhysicsAnimation/Lecture.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/physics/Body.h"

DESCRIBE(AnimationRecorder2D, PhysicsRecorder) {
    FIELD(RecordingFrameLength);
    FIELD(ObjectsToRecord);
    FIELD(DisableReccording);
}

bool AnimationRecorder2D::IsSimulating = AtLoad(IsSimulating, false);

void AnimationRecorder2D::StartSimulation(const Action<>& onComplete) {
    // A playback that went on would move the bodies during the simulation.
    std::exchange(Playback, {}).Stop();
    RecordingDataList.clear();
    for (const Ref<Body>& body : ObjectsToRecord) RecordingDataList.push_back({body, {}});
    EnablePhysics();
    if (DisableReccording) PlayAnimation(RecordingDataList, RecordedFrameLength);
    else StartRecording(onComplete);
}

void AnimationRecorder2D::StartRecording(const Action<>& onComplete) {
    {
        IsSimulating = true;
        // The inner block closes before onComplete runs, so the callback already finds
        // IsSimulating false.
        AtExit over([] { IsSimulating = false; });
        // The pose is stored before the test for rest, so the tracks grow by one frame together
        // and include the resting pose.
        Simulate(RecordingFrameLength, [this] {
            for (RecordingObject& object : RecordingDataList)
                object.RecordedAnimation.push_back({object.rb->Object().Position().xy(), object.rb->Object().LocalAngle()});
            return HaveStopped(0.1f);
        });
    }
    onComplete();
}

void AnimationRecorder2D::PlayRecording(const Action<>& OnComplete) {
    Play(OnComplete, !RecordingDataList.empty(), [this] { return PlayAnimation(RecordingDataList, RecordedFrameLength); });
}
void AnimationRecorder2D::PlayRecording(const RecordingData& recordingData, const Action<>& OnComplete) {
    PlayRecording(recordingData.RecordedObjects, recordingData.FrameCount, OnComplete);
}
void AnimationRecorder2D::PlayRecording(const std::vector<RecordingObject>& recordingDataList, int frameCount, const Action<>& OnComplete) {
    Play(OnComplete, frameCount > 0, [&] { return PlayAnimation(recordingDataList, frameCount); });
}

// The list is taken by value: the coroutine goes on after its caller has returned, when a
// reference could be dangling.
Task<> AnimationRecorder2D::PlayAnimation(std::vector<RecordingObject> recordingDataList, int frameCount) {
    if (DisableReccording) {
        co_await RunLive(0.01f);
        co_return;
    }
    DisablePhysics();
    for (Lecture lecture(frameCount, PAS); lecture.Dure(); lecture.Avancer()) {
        // Nothing happens per recorded frame, but Atteint has to bring image from -1 to 0 before
        // it is used as an index.
        while (lecture.Atteint()) {}
        for (const RecordingObject& object : recordingDataList) {
            // A track shorter than frameCount makes at() throw.
            const RecordedFrame &frame = object.RecordedAnimation.at(lecture.image), &next = object.RecordedAnimation.at(lecture.Suivante());
            object.rb->Object().SetPosition(lecture.Entre(frame.Position, next.Position));
            object.rb->Object().SetLocalAngle(lecture.Angle(frame.Rotation, next.Rotation));
        }
        co_await NextFrame();
    }
    Complete();
}
