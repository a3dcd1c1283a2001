/*
 * Draws a font's glyphs as distance fields into texture pages when they are first asked for, and
 * finds for each character the font that can draw it. A glyph goes from the font file to a free
 * place on the last page, and its measures are kept under its id and weight. Lending a character
 * or clearing the glyphs raises the generation, which marks earlier layouts as out of date.
 */
#include "engine/text/Font.h"

#include "engine/core/Utf.h"
#include "engine/text/FontFile.h"
#include "engine/text/Fonts.h"
#include "engine/text/Writing.h"

static constexpr int PAGE = 1024;

Font::Font(std::string name, std::shared_ptr<const FontFile> file, int pixelsPerEm)
    : name(std::move(name)), lineTop(file->lineTop), lineBottom(file->lineBottom), lineGap(file->lineGap), capHeight(file->capHeight),
      lowerHeight(file->lowerHeight), file_(file), shaper_(file), pixelsPerEm_(pixelsPerEm), spread_(int(float(pixelsPerEm) * REACH)) {}

void Font::SetLineHeight(float height) {
    lineTop = (capHeight + height) / 2;
    lineBottom = lineTop - height;
    lineGap = 0;
}

bool Font::Has(char32_t character) const { return file_->GlyphOf(Shown(character)) != 0; }

char32_t Font::Shown(char32_t character) const {
    const auto lent = lent_.find(character);
    return lent == lent_.end() ? character : lent->second;
}

void Font::Lend(char32_t character, char32_t like) {
    lent_[character] = like;
    // The answer kept so far may be a fallback, chosen before this font could show the character.
    chosen_.erase(character);
    ++generation_;
}

Font& Font::For(char32_t character) {
    // The font itself is entered before the search, so a character that no font has is looked for
    // once and then answered from the map.
    auto [found, isNew] = chosen_.emplace(character, this);
    if (!isNew || Has(character) || !Writing::HasInk(character)) return *found->second;
    for (const std::vector<Shared<Font>>* fonts : {&std::as_const(fallbacks), &Fonts::Fallbacks()})
        for (const Shared<Font>& font : *fonts)
            if (font->Has(character)) return *(found->second = font.Get());
    return *this;
}

bool Font::HasAll(std::string_view text, bool withFallbacks) {
    if (!withFallbacks) return file_->HasAll(text);
    std::u32string characters = Utf::ToCharacters(text);
    return std::all_of(characters.begin(), characters.end(), [&](char32_t c) { return !Writing::HasInk(c) || For(c).Has(c); });
}

const Font::Glyph& Font::GlyphOf(std::uint32_t id, bool bold) {
    // Regular and bold share the map: glyph 36 has the keys 72 and 73. The entry stays at page -1
    // when nothing is stored, so empty or oversized glyphs are not tried again.
    auto [found, isNew] = glyphs_.emplace(id * 2 + bold, Glyph{});
    Glyph& glyph = found->second;
    if (!isNew) return glyph;
    FontFile::Field field = file_->Draw(id, pixelsPerEm_, spread_, bold);
    if (!field.width || field.width > PAGE || field.height > PAGE) return glyph;

    Rect place = Place(field.width, field.height);
    glyph.page = int(pages_.size()) - 1;
    pages_.back()->Write(int(place.x), int(place.y), field.width, field.height, field.pixels.data());
    float border = float(spread_), em = 1 / float(pixelsPerEm_);
    float width = place.width - 2 * border, height = place.height - 2 * border;
    // The border is taken off again: with a spread of 11, a field 70 high whose top is at 57 holds
    // ink 48 high that starts 2 pixels below the baseline.
    glyph.ink = {(float(field.left) + border) * em, (float(field.top) - border - height) * em, width * em, height * em};
    glyph.uv = {(place.x + border) / PAGE, (place.y + border) / PAGE, width / PAGE, height / PAGE};
    glyph.margin = {border / width, border / height};
    return glyph;
}

Rect Font::Place(int width, int height) {
    if (x_ + width > PAGE) x_ = 0, y_ += rowHeight_, rowHeight_ = 0;
    if (pages_.empty() || y_ + height > PAGE) {
        pages_.push_back(Texture::Empty(PAGE, PAGE, Texture::Format::Intensity));
        x_ = y_ = rowHeight_ = 0;
    }
    Rect place{float(x_), float(y_), float(width), float(height)};
    x_ += width;
    rowHeight_ = std::max(rowHeight_, height);
    return place;
}

void Font::ClearGlyphs() {
    glyphs_.clear();
    pages_.clear();
    x_ = y_ = rowHeight_ = 0;
    ++generation_;
}
