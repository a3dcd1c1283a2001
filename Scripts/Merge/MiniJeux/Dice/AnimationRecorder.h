#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/math/Matrix.h"

class DiceUI;

/// Rolls dice to their end in one go and writes down their way; then it shows them on it, step by step.
class AnimationRecorder : public AsyncBehaviour {
    COMPONENT(AnimationRecorder)
public:
    struct RecordedFrame {
        Vec3 Position;
        Quat Rotation;
        float ContactWithArena = 0, ContactWithDice = 0;  ///< how hard they have just met, from 0 to 1
        bool IsNotMoving = false;
    };

    void StartSimulation(const std::vector<Ref<DiceUI>>& targets);  ///< they lie at the end of their way afterwards
    void ResetToInitialState();                                     ///< back at its start, and no longer falling
    Task<> PlayRecording();

    int RecordingFrameLength = 250;  ///< the longest roll
    int RecordedFrameLength = 0;

private:
    struct RecordingData {
        Ref<DiceUI> die;
        std::vector<RecordedFrame> RecordedAnimation;
    };
    std::vector<RecordingData> RecordingDataList;
};
