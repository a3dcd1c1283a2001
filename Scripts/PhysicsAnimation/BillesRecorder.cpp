#include "Scripts/PhysicsAnimation/BillesRecorder.h"

#include "engine/core/Log.h"
#include "engine/data/Describe.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"

DESCRIBE(BillesRecorder, PhysicsRecorder) {
    FIELD(SavePosObjects);
    FIELD(SaveRotObjects);
    FIELD(PlayPosBilles);
    FIELD(RecordingFrameLength);
    FIELD(SavePosBilles);
}

void BillesRecorder::PlayRecording(const Frames& recordingDataList, const Action<>& OnComplete, const Action<int>& OnFrame) {
    OnCompletePlayback = OnComplete;
    OnFramePlayback = OnFrame;
    if (Playback.IsRunning()) {
        Log::Error("ATTENTION une autre sequence est en cours de lecture");
        std::exchange(Playback, {}).Stop();
    }
    if (!recordingDataList.empty()) {
        Playback = PlayAnimation(recordingDataList);
        return;
    }
    Log::Error("CETTE SEQUENCE EST VIDE");
    OnCompletePlayback();
}

Task<> BillesRecorder::PlayAnimation(Frames recordingDataList) {
    {
        StepLength length(0.01f);
        DisablePhysics();
        Physics::SetAutomatic(true);
        for (int i = 0; i < int(recordingDataList.size()); ++i) {
            SetFrame(recordingDataList[i]);
            OnFramePlayback(i);
            co_await NextFixedStep();
        }
    }
    Complete();
}

template <class Values, class Set>
static void ForBoth(const std::vector<Ref<SceneObject>>& objects, const Values& values, Set set) {
    for (size_t k = 0; k < std::min(objects.size(), values.size()); ++k) set(*objects[k], values[k]);
}

void BillesRecorder::SetFrame(const RecordingMultipleFrame& frameInfo, bool) {
    auto place = [](SceneObject& object, Vec2 position) { object.SetLocalPosition(position); };
    ForBoth(SavePosObjects, frameInfo.ObjectsPos, place);
    ForBoth(PlayPosBilles, frameInfo.BillesPos, place);
    ForBoth(SaveRotObjects, frameInfo.ObjectsRot, [](SceneObject& object, float angle) { object.SetLocalAngle(angle); });
}
