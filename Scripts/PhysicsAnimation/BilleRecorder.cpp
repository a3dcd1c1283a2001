/*
 * Simulates one ball to record its way, and plays such ways back together with the hits. While
 * recording, Record writes the place of the touched element in ListeActivable into the frame, and
 * an end slot sets LastFinalPos, which finishes the run. Playback turns physics off and activates
 * elements by that place, so reordering the list changes what older recordings hit. The two static
 * flags are shared by all recorders.
 */
#include "Scripts/PhysicsAnimation/BilleRecorder.h"

#include "Scripts/PhysicsAnimation/Lecture.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/physics/Body.h"

DESCRIBE(BilleRecorder, PhysicsRecorder) {
    FIELD(MaxRecordingFrameLength);
    FIELD(bille);
    FIELD(ListeActivable);
    FIELD(DisableReccording);
}

bool BilleRecorder::IsSimulating = AtLoad(IsSimulating, false);
bool BilleRecorder::IsPlayingSimulation = AtLoad(IsPlayingSimulation, false);

constexpr float AT_REST = 0.1f;

void BilleRecorder::ResetElements() {
    for (const Ref<PhysicsActivable>& element : ListeActivable) element->ResetElement();
}

// Recording

void BilleRecorder::StartSimulation(const Action<>& onComplete) {
    std::exchange(Playback, {}).Stop();
    RecordingData = {};
    ResetElements();
    EnablePhysics();
    if (DisableReccording) PlayAnimation(RecordingData);
    else StartRecording(onComplete);
}

void BilleRecorder::StartRecording(const Action<>& onComplete) {
    // A slot left over from the previous run would end this one at its first step.
    LastFinalPos = -1;
    {
        IsSimulating = true;
        AtExit over([] { IsSimulating = false; });
        Simulate(MaxRecordingFrameLength, [this] {
            RecordedFrame frame{bille->Object().LocalPosition().xy(), bille->Object().LocalAngle()};
            const bool still = !bille->kinematic && CheckObjectHasStopped(*bille, AT_REST);  // a hole may hold it
            // Comes before push_back, which copies the frame along with the ActivableID set here.
            Record(frame);
            RecordingData.RecordedAnimation.push_back(frame);
            return still || LastFinalPos >= 0;
        });
        RecordingData.FinalPos = LastFinalPos;
    }
    onComplete();
}

/// Only the first element that was hit counts.
void BilleRecorder::Record(RecordedFrame& frame) {
    auto hit = std::find_if(ListeActivable.begin(), ListeActivable.end(), [](const auto& element) { return element->IsActivatedThisFrame(); });
    if (hit == ListeActivable.end()) return;
    PhysicsActivable& element = **hit;
    frame.ActivableID = int(hit - ListeActivable.begin());
    if (element.IsElementFin() >= 0) LastFinalPos = element.IsElementFin();
    // Each answer adds 0 or 1, so one hit can raise several counts.
    RecordingData.NbBouncerCount += element.IsScorableElement();
    RecordingData.NbActivationMur += element.IsElementMur();
    RecordingData.NbActivationPoussoir += element.IsElementPoussoir();
}

// Playing

static int playing = AtLoad(playing);

void BilleRecorder::PlayRecording(const RecordingDataBille& recordingData, const Action<>& OnComplete) {
    Play(OnComplete, !recordingData.RecordedAnimation.empty(), [&] { return PlayAnimation(recordingData); });
}

Task<> BilleRecorder::PlayAnimation(RecordingDataBille recordingData) {
    if (DisableReccording) {
        co_await RunLive(AT_REST);
        co_return;
    }
    ++playing;
    IsPlayingSimulation = true;
    // Counted, since several recorders can play at once: when the first of two ends, playing is 1
    // and the flag stays true. It also runs if the coroutine is destroyed halfway.
    AtExit over([] { IsPlayingSimulation = --playing > 0; });
    ResetElements();
    DisablePhysics();

    // The end slot answers once, when the ball has come to its end.
    bool slotShown = false;
    const std::vector<RecordedFrame>& frames = recordingData.RecordedAnimation;
    for (Lecture lecture(int(frames.size()), PAS); lecture.Dure(); lecture.Avancer()) {
        // A slow game frame can pass several recorded ones; each is handled, so no hit is skipped.
        while (lecture.Atteint()) {
            const RecordedFrame& frame = frames[lecture.image];
            // Puts the ball where it was recorded before the element answers, not at a blend
            // between frames.
            bille->Object().SetLocalPosition(frame.Position);
            if (frame.ActivableID < 0) continue;
            if (frame.ActivableID >= int(ListeActivable.size())) continue;  // of a damaged file
            PhysicsActivable& element = *ListeActivable[frame.ActivableID];
            const bool final = element.IsElementFin() == recordingData.FinalPos;
            // Elements that are no end slot answer each recorded hit. A slot answers only on the
            // last frame and if its number is FinalPos: of 300 frames, a touch of slot 2 in frame
            // 299 counts when FinalPos is 2, one in frame 298 doesn't.
            if (element.IsElementFin() < 0 || (final && &frame == &frames.back())) {
                slotShown = final;
                element.Activate();
            }
        }
        const RecordedFrame &frame = frames[lecture.image], &next = frames[lecture.Suivante()];
        bille->Object().SetLocalPosition(lecture.Entre(frame.Position, next.Position));
        bille->Object().SetLocalAngle(lecture.Angle(frame.Rotation, next.Rotation));
        co_await NextFrame();
    }
    // When the last frame named no matching slot, the first element with the number FinalPos
    // answers now.
    if (!slotShown)
        for (const Ref<PhysicsActivable>& element : ListeActivable)
            if (element->IsElementFin() == recordingData.FinalPos) {
                element->Activate();
                break;
            }
    Complete();
}
