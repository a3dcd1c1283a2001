#pragma once
#include <cstdint>
#include <optional>
#include <string_view>

/// Straight (not premultiplied) colour, each channel from 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    constexpr Color operator+(const Color& o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    constexpr Color operator-(const Color& o) const { return {r - o.r, g - o.g, b - o.b, a - o.a}; }
    constexpr Color operator*(float k) const { return {r * k, g * k, b * k, a * k}; }
    constexpr Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr bool operator==(const Color&) const = default;
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    /// 0xRRGGBB, opaque.
    static constexpr Color Hex(std::uint32_t rgb) {
        return {((rgb >> 16) & 255) / 255.f, ((rgb >> 8) & 255) / 255.f, (rgb & 255) / 255.f, 1};
    }
    /// "#RRGGBB", "#RRGGBBAA", the same with one digit for each, or a name such as "red".
    static std::optional<Color> Parse(std::string_view text);
};

constexpr Color WHITE{1, 1, 1, 1};
constexpr Color BLACK{0, 0, 0, 1};
constexpr Color CLEAR{0, 0, 0, 0};
