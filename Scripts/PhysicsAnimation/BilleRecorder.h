#pragma once

/// Plays the recorded ways of balls.
class BilleRecorder {
public:
    static bool IsPlayingSimulation;
};
