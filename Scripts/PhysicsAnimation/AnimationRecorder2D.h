#pragma once
#include "Scripts/PhysicsAnimation/PhysicsRecorder.h"
#include "Scripts/PhysicsAnimation/RecordingDataBille.h"

struct RecordingObject {
    Ref<Body> rb;
    std::vector<RecordedFrame> RecordedAnimation;
};

struct RecordingData {
    int FrameCount = 0;
    std::vector<RecordingObject> RecordedObjects;
};

/// Records any bodies of a scene, and plays that back: a tool for whoever builds one.
class AnimationRecorder2D : public PhysicsRecorder {
    COMPONENT(AnimationRecorder2D)
public:
    int RecordingFrameLength = 250;  ///< the longest recording
    std::vector<Ref<Body>> ObjectsToRecord;
    bool DisableReccording = false;  ///< a simulation runs live instead
    std::vector<RecordingObject> RecordingDataList;  ///< the last recording
    static bool IsSimulating;

    void StartSimulation(const Action<>& onComplete);
    void StartRecording(const Action<>& onComplete);
    RecordingData GetRecordingData() const { return {RecordedFrameLength, RecordingDataList}; }  ///< not used yet

    void PlayRecording(const Action<>& OnComplete);
    /// Not used yet.
    void PlayRecording(const std::vector<RecordingObject>& recordingDataList, int frameCount, const Action<>& OnComplete);
    void PlayRecording(const RecordingData& recordingData, const Action<>& OnComplete);  ///< not used yet
    Task<> PlayAnimation(std::vector<RecordingObject> recordingDataList, int frameCount);

    bool CheckAllObjectsHasStopped() const { return HaveStopped(0.01f); }

protected:
    std::vector<Ref<Body>> Bodies() const override { return ObjectsToRecord; }
};
