/*
 * Turns a colour written as text into a Color: first the exact lower-case names, then hexadecimal
 * digits after a #. Anything else gives an empty optional.
 */
#include "engine/math/Color.h"

#include <charconv>

static constexpr struct { std::string_view name; std::uint32_t rgb; } names[] = {
    {"white", 0xFFFFFF}, {"black", 0x000000}, {"grey", 0x808080}, {"gray", 0x808080}, {"red", 0xFF0000},
    {"green", 0x008000}, {"lime", 0x00FF00}, {"blue", 0x0000FF}, {"lightblue", 0xADD8E6}, {"yellow", 0xFFFF00},
    {"orange", 0xFFA500}, {"purple", 0x800080}, {"magenta", 0xFF00FF}, {"cyan", 0x00FFFF}, {"brown", 0xA52A2A},
    {"pink", 0xFFC0CB}, {"gold", 0xFFD700}, {"silver", 0xC0C0C0},
};

std::optional<Color> Color::Parse(std::string_view text) {
    if (text == "clear") return CLEAR;
    for (const auto& [name, rgb] : names)
        if (text == name) return Hex(rgb);
    if (!text.starts_with('#')) return {};
    text.remove_prefix(1);
    std::uint32_t digits = 0;
    auto [stop, error] = std::from_chars(text.data(), text.data() + text.size(), digits, 16);
    // Turns away a lone #, stray characters and numbers beyond 32 bits.
    if (error != std::errc() || stop != text.data() + text.size()) return {};
    if (text.size() == 3 || text.size() == 4) {
        std::uint32_t doubled = 0;
        // Times 17 doubles a digit, from the highest down: #f80 gives 15, 8 and 0, thus 255, 136
        // and 0, or 0xFF8800.
        for (int i = int(text.size()) - 1; i >= 0; --i) doubled = doubled << 8 | ((digits >> (4 * i)) & 15) * 17;
        digits = doubled;
    } else if (text.size() != 6 && text.size() != 8) {
        return {};
    }
    // Four or eight digits carry alpha in the lowest byte; text.size() is still the length as
    // written.
    bool alpha = text.size() % 4 == 0;
    return alpha ? Hex(digits >> 8).WithAlpha((digits & 255) / 255.f) : Hex(digits);
}
