#pragma once
#include "Scripts/PhysicsAnimation/PhysicsRecorder.h"
#include "Scripts/PhysicsAnimation/RecordingMultiple.h"

class Lecture;

/// Plays recorded runs of many balls, with what else moved.
class BillesRecorder : public PhysicsRecorder {
    COMPONENT(BillesRecorder)
public:
    using Frames = std::vector<RecordingMultipleFrame>;

    // What a frame sets, by its place in the list

    std::vector<Ref<SceneObject>> SavePosObjects, SaveRotObjects;
    std::vector<Ref<SceneObject>> PlayPosBilles;

    int RecordingFrameLength = 20000;
    std::vector<Ref<Body>> SavePosBilles;
    Frames RecordingDatas;
    Action<int> OnFramePlayback;  ///< the frame that is shown now

    void AddBille(const Ref<SceneObject>& bille) { PlayPosBilles.push_back(bille); }
    /// In place of what it plays.
    void PlayRecording(const Frames& recordingDataList, const Action<>& OnComplete, const Action<int>& OnFrame = {});
    Task<> PlayAnimation(Frames recordingDataList);
    void SetFrame(const RecordingMultipleFrame& frameInfo, bool DisablePhysics = false);
    int GetCurrentFrame() const { return RecordedFrameLength; }  ///< not used yet
    bool CheckAllObjectsHasStopped() const { return HaveStopped(0.1f); }

protected:
    std::vector<Ref<Body>> Bodies() const override { return SavePosBilles; }

private:
    void Show(const Lecture& lecture, const RecordingMultipleFrame& frame, const RecordingMultipleFrame& next);
};
