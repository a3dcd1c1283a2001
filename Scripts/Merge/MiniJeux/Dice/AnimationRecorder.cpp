/*
 * Computes a whole roll of dice before any of it is seen, then replays it at normal speed.
 * StartSimulation steps the physics by hand and keeps one frame per die and step; PlayRecording
 * puts the dice back at the start and moves them along those frames, with sounds and results. All
 * dice share one frame index, so their lists have the same length, RecordedFrameLength.
 */
#include "Scripts/Merge/MiniJeux/Dice/AnimationRecorder.h"

#include "Scripts/Merge/MiniJeux/Dice/Dice.h"
#include "Scripts/PhysicsAnimation/Lecture.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/physics/Solids.h"
#include "engine/scene/Scene.h"

DESCRIBE(AnimationRecorder, AsyncBehaviour) { FIELD(RecordingFrameLength); }

namespace {

constexpr float STILL = 0.1f;       // units and radians a second
constexpr int STILL_FRAMES = 4;     // in a row: a die on its edge may rest for a moment
constexpr float HARDEST_HIT = 15;   // units a second

// Automatic physics comes back on however the simulation is left.
struct SteppedByHand {
    SteppedByHand() { Solids::SetAutomatic(false); }
    ~SteppedByHand() { Solids::SetAutomatic(true); }
};

}  // namespace

// The dice need their speed beforehand: four still frames in a row end the recording, even at the
// start. With no dice it ends after those four.
void AnimationRecorder::StartSimulation(const std::vector<Ref<DiceUI>>& targets) {
    RecordingDataList.clear();
    for (const Ref<DiceUI>& die : targets) RecordingDataList.push_back({die, {}});

    SteppedByHand stepping;
    struct Touch { bool arena, dice; };
    std::vector<Touch> before(targets.size());
    int still = 0;
    for (RecordedFrameLength = 0; RecordedFrameLength < RecordingFrameLength && still < STILL_FRAMES; ++RecordedFrameLength) {
        bool allStill = true;
        for (size_t i = 0; i < targets.size(); ++i) {
            // The pose is noted before the step, so frame 0 is the starting position.
            const SolidBox& body = *targets[i]->rb;
            float force = Clamp01(body.velocity.Length() / HARDEST_HIT);
            bool isStill = body.velocity.Length() < STILL && body.angularVelocity.Length() < STILL;
            Touch touch{body.touchedFixed, body.touchedDynamic};
            // Only the frame in which a contact begins carries a force: at a speed of 6 it is 6 /
            // 15 = 0.4, from 15 upwards it is 1.
            RecordingDataList[i].RecordedAnimation.push_back({body.Object().Position(), body.Object().Rotation(),
                                                              touch.arena && !before[i].arena ? force : 0,
                                                              touch.dice && !before[i].dice ? force : 0, isStill});
            before[i] = touch;
            allStill &= isStill;
        }
        Solids::Step(Time::FixedStep());
        still = allStill ? still + 1 : 0;
    }
}

void AnimationRecorder::ResetToInitialState() {
    for (const auto& [die, frames] : RecordingDataList) {
        if (!die || frames.empty()) continue;
        // Physics runs by itself again by now and would pull at the dice during the playback.
        die->rb->kinematic = true;
        die->Object().SetPosition(frames.front().Position);
        die->Object().SetRotation(frames.front().Rotation);
    }
}

Task<> AnimationRecorder::PlayRecording() {
    ResetToInitialState();
    for (Lecture lecture(RecordedFrameLength, Time::FixedStep()); lecture.Dure(); lecture.Avancer()) {
        // A slow display may pass several recorded frames at once; each is handled, so that no
        // sound is lost.
        while (lecture.Atteint())
            for (const auto& [die, frames] : RecordingDataList) {
                if (!die) continue;
                const RecordedFrame& frame = frames[lecture.image];
                if (frame.ContactWithArena > 0) die->PlaySoundRollLow(frame.ContactWithArena);
                if (frame.ContactWithDice > 0) die->PlaySoundRollHigh(frame.ContactWithDice);
                // Runs for every still frame and again at the end, so ShowDiceResult must bear
                // repeated calls.
                if (frame.IsNotMoving) die->ShowDiceResult();
            }
        for (const auto& [die, frames] : RecordingDataList) {
            if (!die) continue;
            const RecordedFrame &frame = frames[lecture.image], &next = frames[lecture.Suivante()];
            die->Object().SetPosition(lecture.Entre(frame.Position, next.Position));
            die->Object().SetRotation(lecture.Entre(frame.Rotation, next.Rotation));
        }
        co_await NextFrame();
    }
    for (const auto& [die, frames] : RecordingDataList)
        if (die) die->ShowDiceResult();  // also of one that never came to rest
}
