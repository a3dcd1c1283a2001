/*
 * Moves balls and other objects along recorded frames. PlayRecording replaces the callbacks and
 * the running sequence, then PlayAnimation blends two neighbouring frames in each game frame
 * through Show; SetFrame uses Show too, for a still picture. Values belong to objects by their
 * place in the lists, so the order of AddBille calls decides which track a ball follows.
 */
#include "Scripts/PhysicsAnimation/BillesRecorder.h"

#include <algorithm>

#include "Scripts/PhysicsAnimation/Lecture.h"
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

// Works on its own copy of the frames, which has to last until the playback ends.
Task<> BillesRecorder::PlayAnimation(Frames recordingDataList) {
    constexpr float PAS_FIN = 0.01f;
    DisablePhysics();
    Physics::SetAutomatic(true);
    // OnFramePlayback hears of each recorded frame, even when several pass in one game frame, so a
    // listener waiting for a certain number doesn't miss it.
    for (Lecture lecture(int(recordingDataList.size()), PAS_FIN); lecture.Dure(); lecture.Avancer()) {
        while (lecture.Atteint()) OnFramePlayback(lecture.image);
        Show(lecture, recordingDataList[lecture.image], recordingDataList[lecture.Suivante()]);
        co_await NextFrame();
    }
    Complete();
}

void BillesRecorder::SetFrame(const RecordingMultipleFrame& frameInfo, bool) {
    // A recording of a single frame: Atteint brings image to 0 and the blend is 0, so frameInfo is
    // shown as it is.
    Lecture repos(1, 1);
    repos.Atteint();
    Show(repos, frameInfo, frameInfo);
}

/// What a frame doesn't name stays where it is.
void BillesRecorder::Show(const Lecture& lecture, const RecordingMultipleFrame& frame, const RecordingMultipleFrame& next) {
    auto all = [](const std::vector<Ref<SceneObject>>& objects, const auto& from, const auto& to, auto set) {
        // The shortest list decides: with 10 balls and 8 positions, the last 2 stay put.
        for (size_t k = 0; k < std::min({objects.size(), from.size(), to.size()}); ++k) set(*objects[k], from[k], to[k]);
    };
    auto place = [&](SceneObject& object, Vec2 from, Vec2 to) { object.SetLocalPosition(lecture.Entre(from, to)); };
    all(SavePosObjects, frame.ObjectsPos, next.ObjectsPos, place);
    all(PlayPosBilles, frame.BillesPos, next.BillesPos, place);
    all(SaveRotObjects, frame.ObjectsRot, next.ObjectsRot, [&](SceneObject& object, float from, float to) { object.SetLocalAngle(lecture.Angle(from, to)); });
}
