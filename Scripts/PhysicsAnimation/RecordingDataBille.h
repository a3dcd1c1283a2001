#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/math/Vector.h"

class BinaryReader;

/// One physics step of a recording.
struct RecordedFrame {
    Vec2 Position;
    float Rotation = 0;     ///< degrees
    int ActivableID = -1;   ///< the element that the ball hit, in the recorder's list

    std::string ToString() const;  ///< only tests use it yet
};

/// The way of one ball through a scene, with what it hit and where it ended.
struct RecordingDataBille {
    static constexpr int MaxValX = 254, MaxValY = 254, MaxValR = 127;  ///< the largest packed values
    static constexpr int MaxDist = 63;                                 ///< of a step, each way

    int FinalPos = 0;  ///< the end slot that it reached; -1 for none
    int NbBouncerCount = 0, NbActivationMur = 0;
    int NbActivationPoussoir = 0;  ///< not kept in files
    std::vector<RecordedFrame> RecordedAnimation;

    std::string ToString() const;  ///< only tests use it yet

    /// USEROTATION: whether the file's records have any.
    static RecordingDataBille ReadFromBinary(BinaryReader& reader, bool useRotation);
    static std::pair<int, int> ReadDeltaPosition(int prevPosX, int prevPosY, BinaryReader& reader);
    static float ReadRotation(BinaryReader& reader);  ///< not used yet
};

/// The range that packed values cover, from 0 to their largest.
struct Etendue {
    float min = 0, max = 0;

    static Etendue Lire(BinaryReader& reader);
    float At(int packed, int largest) const { return min + float(packed) / float(largest) * (max - min); }
};
