#pragma once
#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

class FontFile;

/// Turns characters into the glyphs of one font: joined letters, marks, kerning.
class Shaper {
public:
    struct Glyph {
        std::uint32_t id = 0;
        int character = 0;            ///< in the text it was shaped from
        float advance = 0, x = 0, y = 0;  ///< in ems; x and y move the glyph alone
    };

    explicit Shaper(std::shared_ptr<const FontFile> file);
    ~Shaper();
    /// Adds the glyphs of the characters from FIRST up to END to GLYPHS, from left to right.
    void Shape(std::u32string_view text, int first, int end, bool rightToLeft, std::vector<Glyph>& glyphs) const;

private:
    struct Font;
    std::shared_ptr<const FontFile> file_;
    std::unique_ptr<Font> font_;
};
