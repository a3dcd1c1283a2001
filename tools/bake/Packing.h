#pragma once
#include "tools/bake/Bits.h"

/// The values of a track, which its file keeps as whole numbers.
struct Range {
    float low = 1e9f, high = -1e9f;

    void Include(float value) { low = std::min(low, value), high = std::max(high, value); }
    int Packed(float value, int largest) const {
        return high > low ? int(std::lround((value - low) / (high - low) * float(largest))) : 0;
    }
    void Put(Bits& bits) const { bits.Put(low).Put(high); }
};

/// How wide the larger of both is.
inline int StepWidth(int dx, int dy) { return std::bit_width(unsigned(std::max(std::abs(dx), std::abs(dy)))); }

/// From one place to the next one.
inline void PutStep(Bits& bits, int dx, int dy) {
    const int width = StepWidth(dx, dy);
    bits.Put(dx < 0 ? (dy < 0 ? 1 : 3) : (dy < 0 ? 2 : 0), 2);
    bits.Put(unsigned(width), 3);
    bits.Put(unsigned(std::abs(dx)), width);
    bits.Put(unsigned(std::abs(dy)), width);
}
