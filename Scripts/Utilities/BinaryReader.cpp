/*
 * Takes values of varying bit lengths out of a byte string by moving one cursor, bit_, which Seek
 * can set anew.
 */
#include "Scripts/Utilities/BinaryReader.h"

#include <bit>

#include "engine/core/Failure.h"

// For 0 to 64 bits, gathered byte by byte. Five bits from bit 6 on are the top two of one byte,
// then the lowest three of the next, shifted up by 2.
std::uint64_t BinaryReader::Read(int bits) {
    if (bit_ + size_t(bits) > data_.size() * 8) throw Failure("packed data ends too early");
    std::uint64_t value = 0;
    for (int done = 0; done < bits;) {
        int from = int(bit_ % 8), taken = std::min(8 - from, bits - done);
        std::uint64_t part = (std::uint8_t(data_[bit_ / 8]) >> from) & ((1u << taken) - 1);
        value |= part << done;
        done += taken;
        bit_ += size_t(taken);
    }
    return value;
}

float BinaryReader::ReadSingle() { return std::bit_cast<float>(ReadUInt32()); }

std::string BinaryReader::ReadBytes(int count) {
    if (count < 0 || bit_ + size_t(count) * 8 > data_.size() * 8) throw Failure("packed data ends too early");
    std::string bytes;
    while (count-- > 0) bytes += char(ReadByte());
    return bytes;
}

BinaryReader::Index BinaryReader::ReadIndex() {
    // Rounds up to a whole byte: 13 becomes 16, and 16 stays.
    bit_ = (bit_ + 7) / 8 * 8;
    std::int32_t nbBytes = ReadInt32();
    return {nbBytes, ReadByte()};
}

void BinaryReader::Seek(std::int32_t nbBytes, int curBitIndex) {
    // The very end is accepted as a position; only reading from there fails.
    if (nbBytes < 0 || curBitIndex < 0 || size_t(nbBytes) > data_.size()) throw Failure("packed data ends too early");
    bit_ = size_t(nbBytes) * 8 + size_t(curBitIndex);
}
