#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// A picture in memory: red, green, blue and straight alpha, 8 bits each, rows from the top.
struct Picture {
    int width = 0, height = 0;
    std::vector<std::uint8_t> rgba;

    static constexpr int LARGEST = 16384;  ///< pixels, each way: what a texture can hold

    /// PNG, JPEG, WebP, or the first picture of a GIF; none when the bytes are no picture, or one of more than 4096 x 4096
    /// pixels.
    static std::optional<Picture> Decode(std::string_view bytes);
    static std::optional<Picture> Load(const std::string& file);
    std::string Png() const;
};
