#pragma once
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/Shared.h"
#include "engine/draw/Texture.h"
#include "engine/text/Shaper.h"

class FontFile;

/// A font as texts use it: its file, its glyphs in textures that fill as they are needed, and the fonts that help out
/// where it lacks a character.
class Font : public std::enable_shared_from_this<Font> {
public:
    /// One of those listed in assets/fonts/names.txt. Logs an error and gives the default font when there is none.
    static Shared<Font> Named(std::string_view name);

    std::string name;
    std::vector<Shared<Font>> fallbacks;  ///< asked before those of all fonts, see Fonts

    // What it can draw

    bool Has(char32_t character) const;  ///< this font alone
    /// Every character of a text.
    bool HasAll(std::string_view text, bool withFallbacks = false);
    /// The font that draws a character: itself, a fallback, or itself when none of them can.
    Font& For(char32_t character);
    /// From now on it draws a character that its file lacks as another one.
    void Lend(char32_t character, char32_t like);
    char32_t Shown(char32_t character) const;  ///< what it draws for it

    // Measures, in ems

    float lineTop, lineBottom;  ///< of a line above and (negative) below the baseline, as far from the capitals' middle
    float lineGap;
    float capHeight, lowerHeight;
    void SetLineHeight(float height);

    // Glyphs

    /// Fields reach this far from the outline, in ems: the most that outline and shadow may take together.
    static constexpr float REACH = 1 / 6.f;

    struct Glyph {
        int page = -1;  ///< of PAGES; -1 without ink
        Rect ink;       ///< around the ink, from the glyph's origin, in ems
        Rect uv;        ///< of the ink in its page, from the upper left corner
        Vec2 margin;    ///< how much further the field reaches, as a share of the ink's width and height
    };
    const Glyph& GlyphOf(std::uint32_t id, bool bold);
    const Shared<Texture>& Page(int index) const { return pages_[index]; }
    int Spread() const { return spread_; }  ///< REACH in pixels of a page

    /// Gives the textures back; glyphs come again when a text needs them.
    void ClearGlyphs();
    /// Grows when glyphs were cleared: texts laid out before must be laid out again.
    int Generation() const { return generation_; }

    const Shaper& Shaping() const { return shaper_; }
    const FontFile& File() const { return *file_; }
    float PixelsPerEm() const { return float(pixelsPerEm_); }

    Font(std::string name, std::shared_ptr<const FontFile> file, int pixelsPerEm = 66);

private:
    Rect Place(int width, int height);

    std::shared_ptr<const FontFile> file_;
    Shaper shaper_;
    int pixelsPerEm_, spread_, generation_ = 0;
    std::unordered_map<std::uint32_t, Glyph> glyphs_;
    std::unordered_map<char32_t, Font*> chosen_;
    std::unordered_map<char32_t, char32_t> lent_;
    std::vector<Shared<Texture>> pages_;
    int x_ = 0, y_ = 0, rowHeight_ = 0;  ///< where the last page is filled up to
};
