#pragma once
#include <bit>
#include <cstdint>
#include <string>

/// Writes packed data as BinaryReader reads it: bit by bit, lowest first.
class Bits {
public:
    Bits& Put(std::uint64_t value, int width) {
        for (int i = 0; i < width; ++i, ++count) {
            if (count % 8 == 0) bytes += '\0';
            bytes.back() = char(bytes.back() | (value >> i & 1) << count % 8);
        }
        return *this;
    }
    Bits& Put(float value) { return Put(std::bit_cast<std::uint32_t>(value), 32); }

    std::string bytes;
    size_t count = 0;
};
