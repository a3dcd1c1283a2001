/*
 * Decodes the packed record of one ball: counters and value ranges, then a code for each frame,
 * then, on request, the rotations. The fields have no marks of their own, so they must be read in
 * exactly the order in which they lie. Positions are followed as whole packed numbers and spread
 * over their range only when a frame is stored, so steps add up without rounding.
 */
#include "Scripts/PhysicsAnimation/RecordingDataBille.h"

#include <fmt/format.h>

#include <limits>

#include "Scripts/Utilities/BinaryReader.h"
#include "engine/core/Failure.h"

std::string RecordedFrame::ToString() const { return fmt::format("({}, {})", Position.x, Position.y); }

std::string RecordingDataBille::ToString() const {
    return fmt::format("FinalPos: {}, NbBouncerCount: {}, NbActivationMur: {}, NbActivationPoussoir: {}, RecordedAnimation: {}",
                       FinalPos, NbBouncerCount, NbActivationMur, NbActivationPoussoir, RecordedAnimation.size());
}

Etendue Etendue::Lire(BinaryReader& reader) {
    float min = reader.ReadSingle();
    return {min, reader.ReadSingle()};
}

std::pair<int, int> RecordingDataBille::ReadDeltaPosition(int prevPosX, int prevPosY, BinaryReader& reader) {
    // One size in bits serves both distances. From (100, 100), signs 1 with distances 5 and 2 give
    // (95, 98); signs 2 lower y only, signs 3 lower x only, and 0 lowers neither.
    const int signes = reader.ReadUInt2(), taille = reader.ReadUInt3();
    const int x = reader.ReadUIntCustomLength(taille), y = reader.ReadUIntCustomLength(taille);
    const bool gauche = signes == 1 || signes == 3, bas = signes == 1 || signes == 2;
    return {prevPosX + (gauche ? -x : x), prevPosY + (bas ? -y : y)};
}

float RecordingDataBille::ReadRotation(BinaryReader& reader) { return reader.ReadUInt7(); }

RecordingDataBille RecordingDataBille::ReadFromBinary(BinaryReader& reader, bool useRotation) {
    RecordingDataBille lu;
    lu.FinalPos = reader.ReadUInt3();
    lu.NbBouncerCount = reader.ReadUInt6();
    lu.NbActivationMur = reader.ReadUInt3();
    const Etendue x = Etendue::Lire(reader), y = Etendue::Lire(reader);
    reader.ReadSingle();  // says nothing
    const Etendue rotations = useRotation ? Etendue::Lire(reader) : Etendue();
    const int nombre = reader.ReadUInt12();

    constexpr float NULLE_PART = -std::numeric_limits<float>::infinity();
    // Stays in force until a frame gives a position, so a ball that begins with types 1 or 2 is
    // nowhere at first.
    RecordedFrame image{{NULLE_PART, NULLE_PART}};
    std::pair<int, int> point;
    std::string types;
    for (int i = 0; i < nombre; ++i) {
        const int type = reader.ReadUInt3();
        types += (types.empty() ? "" : "|") + std::to_string(type);
        if (type < 1 || type > 6) throw Failure(fmt::format("TYPE DE POSITION INCONUE {} {}", type, types));
        // Types pair up: 1 and 2 keep the position, 3 and 4 move it by a step, 5 and 6 give it
        // anew. The even one of each pair also names the element that was hit.
        image.ActivableID = type % 2 == 0 ? reader.ReadUInt5() : -1;
        if (type >= 5) {
            point.first = reader.ReadUInt8();
            point.second = reader.ReadUInt8();
        } else if (type >= 3) {
            point = ReadDeltaPosition(point.first, point.second, reader);
        }
        if (type >= 3) image.Position = {x.At(point.first, MaxValX), y.At(point.second, MaxValY)};
        lu.RecordedAnimation.push_back(image);
    }
    if (!useRotation) return lu;
    float rotation = 0;
    for (RecordedFrame& frame : lu.RecordedAnimation) {
        // Rotations lie behind all the positions, hence the second pass. A 0 bit keeps the last
        // angle, which is 0 until one is given.
        if (reader.ReadBoolean()) rotation = rotations.At(reader.ReadUInt7(), MaxValR);
        frame.Rotation = rotation;
    }
    return lu;
}
