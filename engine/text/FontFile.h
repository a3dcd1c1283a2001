#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

/// One font file: which characters it can draw, its measures, and its glyphs as distance fields.
/// Lengths are in ems: multiples of the font size.
class FontFile {
public:
    /// None when there is no such file or it is no font that can be scaled.
    static std::shared_ptr<FontFile> Open(const std::string& path);

    std::uint32_t GlyphOf(char32_t character) const;  ///< 0 when the font lacks it
    /// Every character of a text; blanks and hidden marks need no glyph.
    bool HasAll(std::string_view text) const;

    float lineTop = 0, lineBottom = 0;  ///< of a line above and (negative) below the baseline
    float lineGap = 0;
    float capHeight = 0, lowerHeight = 0;

    /// How far each pixel lies from the outline: 128 on it, more inside, 0 and 255 SPREAD pixels away.
    struct Field {
        int width = 0, height = 0;  ///< 0 for a glyph without ink
        int left = 0, top = 0;      ///< of its upper left corner, from the glyph's origin, in pixels upwards
        std::vector<std::uint8_t> pixels;
    };
    Field Draw(std::uint32_t glyph, int pixelsPerEm, int spread, bool bold) const;

    const std::string& Bytes() const { return bytes_; }
    const std::string& Path() const { return path_; }

    ~FontFile();
    FontFile(const FontFile&) = delete;

private:
    FontFile() = default;
    void Measure();
    std::string path_, bytes_;
    void* face_ = nullptr;
};

/// How much wider simulated bold type is.
constexpr float BOLD_EXTRA = 0.04f;
