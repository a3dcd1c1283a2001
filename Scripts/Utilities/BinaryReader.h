#pragma once
#include <cstdint>
#include <string>

/// Reads packed data in which values follow each other bit by bit, lowest bit first; whole bytes are little-endian.
/// Reading past the end throws a Failure.
class BinaryReader {
public:
    explicit BinaryReader(std::string data) : data_(std::move(data)) {}

    bool ReadBoolean() { return Read(1); }
    std::uint8_t ReadByte() { return std::uint8_t(Read(8)); }
    std::int16_t ReadInt16() { return std::int16_t(Read(16)); }  ///< not used yet
    std::uint16_t ReadUInt16() { return std::uint16_t(Read(16)); }
    std::int32_t ReadInt32() { return std::int32_t(Read(32)); }
    std::uint32_t ReadUInt32() { return std::uint32_t(Read(32)); }
    std::int64_t ReadInt64() { return std::int64_t(Read(64)); }  ///< not used yet
    std::uint64_t ReadUInt64() { return Read(64); }              ///< not used yet
    float ReadSingle();
    std::string ReadBytes(int count);  ///< not used yet

    std::uint16_t ReadUIntCustomLength(int size) { return std::uint16_t(Read(size)); }  ///< 0 to 16 bits
    std::uint16_t ReadUInt2() { return ReadUIntCustomLength(2); }
    std::uint16_t ReadUInt3() { return ReadUIntCustomLength(3); }
    std::uint16_t ReadUInt5() { return ReadUIntCustomLength(5); }
    std::uint16_t ReadUInt6() { return ReadUIntCustomLength(6); }
    std::uint16_t ReadUInt7() { return ReadUIntCustomLength(7); }
    std::uint16_t ReadUInt8() { return ReadUIntCustomLength(8); }
    std::uint16_t ReadUInt10() { return ReadUIntCustomLength(10); }
    std::uint16_t ReadUInt11() { return ReadUIntCustomLength(11); }
    std::uint16_t ReadUInt12() { return ReadUIntCustomLength(12); }
    std::uint16_t ReadUInt15() { return ReadUIntCustomLength(15); }
    std::int16_t ReadInt10() { return std::int16_t(ReadUInt10() - 512); }  ///< -512 to 511

    /// Where a record starts. Tables of these stand on whole bytes.
    struct Index {
        std::int32_t nbBytes;
        std::uint8_t curBitIndex;
    };
    Index ReadIndex();
    void Seek(std::int32_t nbBytes, int curBitIndex);
    void Seek(const Index& index) { Seek(index.nbBytes, index.curBitIndex); }

private:
    std::uint64_t Read(int bits);

    std::string data_;
    size_t bit_ = 0;  ///< the next one
};
