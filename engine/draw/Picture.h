#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Vector.h"

/// A picture in memory: red, green, blue and straight alpha, 8 bits each, rows from the top.
struct Picture {
    int width = 0, height = 0;
    std::vector<std::uint8_t> rgba;

    static constexpr int LARGEST = 16384;  ///< pixels, each way: what a texture can hold

    /// PNG, JPEG, WebP, or the first picture of a GIF; none when the bytes are no picture, or one of more than 4096 x 4096
    /// pixels.
    static std::optional<Picture> Decode(std::string_view bytes);
    static std::optional<Picture> Load(const std::string& file);
    /// A photo that the player chose: of any size that a texture can hold, then scaled down to LONGEST_PHOTO, and upright
    /// however the camera was held.
    static std::optional<Picture> LoadPhoto(const std::string& file);
    static constexpr int LONGEST_PHOTO = 4096;
    std::string Png() const;
    /// Quality from 1 to 100. What is transparent becomes white.
    std::string Jpeg(int quality) const;

    /// A part of it, in pixels from the upper left corner, scaled to this size: a face cut out of a photo.
    Picture Part(const Rect& part, int toWidth, int toHeight) const;
};
