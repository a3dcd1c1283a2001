#pragma once
#include "Scripts/PhysicsAnimation/PhysicsRecorder.h"
#include "Scripts/PhysicsAnimation/RecordingDataBille.h"

/// Plays recorded ways of one ball: it hits the elements again that it hit when it was recorded, and ends in the same
/// slot. It can record them too.
class BilleRecorder : public PhysicsRecorder {
    COMPONENT(BilleRecorder)
public:
    int MaxRecordingFrameLength = 2047;
    Ref<Body> bille;
    std::vector<Ref<PhysicsActivable>> ListeActivable;  ///< recordings name them by their place in it
    bool DisableReccording = false;  ///< a simulation runs live instead
    RecordingDataBille RecordingData;  ///< the last recording
    int LastFinalPos = -1;

    // Elements look whether the contacts that they feel count

    static bool IsSimulating;         ///< they do, for the step in which they come
    static bool IsPlayingSimulation;  ///< they do not: the recording tells what is hit

    void ResetElements();
    void StartSimulation(const Action<>& onComplete);
    void StartRecording(const Action<>& onComplete);
    void PlayRecording(const Action<>& OnComplete) { PlayRecording(RecordingData, OnComplete); }
    void PlayRecording(const RecordingDataBille& recordingData, const Action<>& OnComplete);
    Task<> PlayAnimation(RecordingDataBille recordingData);

protected:
    std::vector<Ref<Body>> Bodies() const override { return {bille}; }

private:
    void Record(RecordedFrame& frame);
};
