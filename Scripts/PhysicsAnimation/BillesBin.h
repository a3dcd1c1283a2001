#pragma once
#include "Scripts/PhysicsAnimation/RecordingDataBille.h"
#include "Scripts/PhysicsAnimation/RecordingMultiple.h"
#include "engine/files/DataFile.h"

/// A file of ways of one ball, behind an index.
struct TrajetsBillesBin {
    /// None when the file or the record is not there.
    static std::optional<RecordingDataBille> ReadFromFile(const DataFile* textAsset, int index);
};

/// A file of runs of many balls. They come in sets; run n of a set brings ball n + 1, and its last one empties all.
struct BillesAccuBinIndex {
    /// A set or a run beyond the last one is the last one, and a run below 0 too. None for a set that is not there.
    static std::optional<RecordingMultiple> ReadFromFile(const DataFile& textAsset, int indexAnim, int indexBille);
};
