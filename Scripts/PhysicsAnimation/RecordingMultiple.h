#pragma once
#include <optional>
#include <vector>

#include "engine/math/Vector.h"

class BinaryReader;

/// One physics step of a run of many balls. Positions are local ones.
struct RecordingMultipleFrame {
    std::vector<Vec2> BillesPos;   ///< of ball k at k
    std::vector<Vec2> ObjectsPos;  ///< of other things
    std::vector<float> ObjectsRot; ///< degrees

    /// What the frame does not say is as in PREVIOUSFRAME; null for the first.
    static RecordingMultipleFrame ReadFromBinary(BinaryReader& reader, const RecordingMultipleFrame* previousFrame);
    static Vec2 ReadVector2(BinaryReader& reader);
};

/// A recorded run of many balls, with the things that turned meanwhile.
struct RecordingMultiple {
    int MaxCount = 0;  ///< runs in its set
    std::vector<RecordingMultipleFrame> RecordingDatas;
    std::optional<std::vector<int>> FrameVidageComplete;  ///< for ball k: the frame at which it has left

    /// None when the record is of a kind that is not known.
    static std::optional<RecordingMultiple> ReadFromBinary(BinaryReader& reader);
};

/// The other form in which a run is kept: ball by ball, with one thing that turns.
struct RecordMultipleBillesUniqueRotation {
    int NbFrames = 0;
    std::vector<std::vector<Vec2>> PositionsBilles;  ///< at least as many for each ball as there are frames
    std::vector<float> RotationsObjet;
    std::optional<std::vector<int>> FrameVidageComplete;

    static RecordMultipleBillesUniqueRotation ReadFromBinary(BinaryReader& reader);
    RecordingMultiple ToRecordingMultiple() const;

    enum Code { Repos, Pas, Point, Ligne };  ///< how a ball goes on
};
