/*
 * Stores a colour in four bytes and converts from and to the float Color without a cast at either
 * end.
 */
#pragma once
#include <bit>

#include "engine/math/Color.h"
#include "engine/math/Vector.h"

/// Straight colour with 8 bits a channel, as vertices hold it.
struct Color32 {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    constexpr Color32() = default;
    constexpr Color32(std::uint8_t r, std::uint8_t g, std::uint8_t b, std::uint8_t a = 255) : r(r), g(g), b(b), a(a) {}
    constexpr Color32(const Color& c) : r(Byte(c.r)), g(Byte(c.g)), b(Byte(c.b)), a(Byte(c.a)) {}
    constexpr operator Color() const { return {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255}; }
    constexpr bool operator==(const Color32&) const = default;
    constexpr std::uint32_t Packed() const { return std::bit_cast<std::uint32_t>(*this); }

private:
    // The clamp keeps 1.2 from overflowing the byte, and adding 0.5 rounds: 0.5 gives 127.5 + 0.5
    // = 128.
    static constexpr std::uint8_t Byte(float v) { return std::uint8_t(Clamp01(v) * 255 + 0.5f); }
};
