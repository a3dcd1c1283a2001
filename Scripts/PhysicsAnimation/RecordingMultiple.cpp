/*
 * Reads a run of many balls from either of two binary forms and hands both on as the same list of
 * frames. Version 0 lies frame by frame, and each frame gives only what changed since the one
 * before. Version 1 lies ball by ball, and ToRecordingMultiple turns it round into frames. Another
 * version gives no run, and its remaining bits stay unread.
 */
#include "Scripts/PhysicsAnimation/RecordingMultiple.h"

#include <limits>

#include "Scripts/PhysicsAnimation/RecordingDataBille.h"
#include "Scripts/Utilities/BinaryReader.h"
#include "engine/core/Failure.h"

std::optional<RecordingMultiple> RecordingMultiple::ReadFromBinary(BinaryReader& reader) {
    const int version = reader.ReadUInt3();
    if (version == 1) return RecordMultipleBillesUniqueRotation::ReadFromBinary(reader).ToRecordingMultiple();
    if (version != 0) return {};
    RecordingMultiple lu;
    // The list has its full size before the loop, so avant can point into it: growing it meanwhile
    // could move the frames and leave the pointer dangling.
    lu.RecordingDatas.resize(reader.ReadUInt11());
    const RecordingMultipleFrame* avant = nullptr;
    for (RecordingMultipleFrame& frame : lu.RecordingDatas) {
        frame = RecordingMultipleFrame::ReadFromBinary(reader, avant);
        avant = &frame;
    }
    return lu;
}

// Frame by frame

Vec2 RecordingMultipleFrame::ReadVector2(BinaryReader& reader) {
    // Coordinates are kept in hundredths: 250 reads as 2.5. x has its own statement because it
    // must be read first.
    const float x = float(reader.ReadInt10()) / 100;
    return {x, float(reader.ReadInt10()) / 100};
}

/// Each value follows a bit that tells whether it changed.
template <class V, class Lire>
static std::vector<V> Changes(BinaryReader& reader, int nombre, const std::vector<V>* avant, Lire lire) {
    std::vector<V> valeurs;
    for (int k = 0; k < nombre; ++k) {
        const bool change = reader.ReadBoolean();
        // An unchanged value needs one at the same index in the previous frame. So the first frame
        // must give them all, and when 3 balls become 4, the fourth must be given.
        if (!change && (!avant || k >= int(avant->size()))) throw Failure("a recorded run goes on from a place that it never gave");
        valeurs.push_back(change ? lire(reader) : (*avant)[k]);
    }
    return valeurs;
}

RecordingMultipleFrame RecordingMultipleFrame::ReadFromBinary(BinaryReader& reader, const RecordingMultipleFrame* previousFrame) {
    RecordingMultipleFrame frame;
    const int billes = reader.ReadUInt8();
    frame.BillesPos = Changes(reader, billes, previousFrame ? &previousFrame->BillesPos : nullptr, ReadVector2);
    // Without objects the list stays empty, so the next frame that has some must give each of
    // their angles anew.
    if (!reader.ReadBoolean()) return frame;
    const int objets = reader.ReadUInt3();
    // Angles are kept in tenths of a degree: 905 reads as 90.5.
    frame.ObjectsRot = Changes(reader, objets, previousFrame ? &previousFrame->ObjectsRot : nullptr,
                               [](BinaryReader& r) { return float(r.ReadUInt12()) / 10; });
    return frame;
}

// Ball by ball

RecordMultipleBillesUniqueRotation RecordMultipleBillesUniqueRotation::ReadFromBinary(BinaryReader& reader) {
    using Bille = RecordingDataBille;
    const Etendue x = Etendue::Lire(reader), y = Etendue::Lire(reader), rotations = Etendue::Lire(reader);
    const float pasMax = reader.ReadSingle();
    RecordMultipleBillesUniqueRotation lu;
    lu.NbFrames = reader.ReadUInt12();
    lu.PositionsBilles.resize(reader.ReadUInt8());

    for (std::vector<Vec2>& trajet : lu.PositionsBilles) {
        constexpr float NULLE_PART = -std::numeric_limits<float>::infinity();
        Vec2 position{NULLE_PART, NULLE_PART};
        std::pair<int, int> point;
        // A code adds one position, and Ligne adds up to 31 more behind its starting point. The
        // last line may therefore run past NbFrames; ToRecordingMultiple leaves out the surplus.
        while (int(trajet.size()) < lu.NbFrames) {
            const int code = reader.ReadUInt2();
            if (code == Pas) point = Bille::ReadDeltaPosition(point.first, point.second, reader);
            if (code == Point || code == Ligne) {
                point.first = reader.ReadUInt8();
                point.second = reader.ReadUInt8();
            }
            if (code != Repos) position = {x.At(point.first, Bille::MaxValX), y.At(point.second, Bille::MaxValY)};
            trajet.push_back(position);
            if (code != Ligne) continue;
            constexpr Etendue UNITE{-1, 1};
            const int nombre = reader.ReadUInt5();
            // The direction bytes cover -1 to 1, so 127 means 0 and 254 means 1. Each step then
            // scales that direction by its own share of pasMax: 63 is all of it, 21 a third.
            const float dx = UNITE.At(reader.ReadUInt8(), Bille::MaxValX), dy = UNITE.At(reader.ReadUInt8(), Bille::MaxValY);
            for (int i = 0; i < nombre; ++i)
                trajet.push_back(position += Vec2{dx, dy} * (float(reader.ReadUInt6()) / Bille::MaxDist * pasMax));
        }
    }

    // Marks frames that come before the first recorded angle.
    float rotation = std::numeric_limits<float>::lowest();
    for (int i = 0; i < lu.NbFrames; ++i) {
        if (reader.ReadBoolean()) rotation = rotations.At(reader.ReadUInt7(), Bille::MaxValR);
        lu.RotationsObjet.push_back(rotation);
    }
    // The closing list is optional; when its bit is set, it holds one frame number for each ball,
    // in the order of the balls.
    if (reader.ReadBoolean())
        for (std::vector<int>& fins = lu.FrameVidageComplete.emplace(); fins.size() < lu.PositionsBilles.size();)
            fins.push_back(reader.ReadUInt12());
    return lu;
}

RecordingMultiple RecordMultipleBillesUniqueRotation::ToRecordingMultiple() const {
    RecordingMultiple tout;
    tout.FrameVidageComplete = FrameVidageComplete;
    tout.RecordingDatas.resize(NbFrames);
    // Frame i gathers entry i of every ball, so each path needs at least NbFrames entries.
    for (int i = 0; i < NbFrames; ++i) {
        RecordingMultipleFrame& frame = tout.RecordingDatas[i];
        for (const std::vector<Vec2>& trajet : PositionsBilles) frame.BillesPos.push_back(trajet[i]);
        frame.ObjectsRot = {RotationsObjet[i]};
    }
    return tout;
}
