/*
 * Lays a tagged text out in stages: characters become glyphs measured in ems, glyphs become lines
 * for a given size, and lines become quads sorted into meshes by font, page and look. Make runs
 * these in order. A search for a size or a width repeats just the line breaking, since the glyphs
 * do not depend on either. BreakLines overwrites spans_, so the last call before Place must be for
 * the size that is shown. glyphs_, given_, breaks_ and characters share one index, the character's
 * number in the text without tags.
 */
#include "engine/text/TextLayout.h"

#include "engine/core/Utf.h"
#include "engine/draw/Sprite.h"
#include "engine/locale/Letters.h"
#include "engine/text/Font.h"
#include "engine/text/FontFile.h"

// Shapes of simulated styles, in ems where they are lengths.
static constexpr float SMALL_CAPITAL = 0.8f, RAISED = 0.6f, SLANT = 0.2f;
static constexpr float SPRITE_HEIGHT = 1.1f, SPRITE_GAP = 0.1f;
/// Air above the capitals that counts as part of a character.
static constexpr float ABOVE_CAPITALS = 0.13f;
static constexpr char32_t SPRITE = 0xFFFC, NO_BREAK_SPACE = 0xA0;

/// The box without its margins.
static Rect RoomOf(const TextSettings& settings) {
    const Rect box = settings.Area();
    return {box.x + settings.marginLeft, box.y + settings.marginBottom, box.width - settings.marginLeft - settings.marginRight,
            box.height - settings.marginTop - settings.marginBottom};
}

void TextLayout::Make(TextSettings& settings, bool parses) {
    Read(settings, parses);
    const Rect room = RoomOf(settings);
    if (settings.autoSize) FindSize(settings, room.Size());
    // Needed after FindSize too, whose last trial may have left the lines of a size that did not
    // fit.
    const bool whole = BreakLines(settings.size, room.width, settings.wraps);
    if (whole && settings.wraps && settings.align == TextAlign::Center) Balance(settings.size, room.width);
    Place(settings, room);
}

float TextLayout::SizeThatFits(TextSettings& settings) {
    Read(settings, false);
    FindSize(settings, RoomOf(settings).Size());
    return settings.size;
}

float TextLayout::PreferredWidth(const TextSettings& settings) {
    Read(settings, false);
    BreakLines(settings.size, 0, false);
    float widest = 0;
    for (Span line : spans_) widest = std::max(widest, ExtentOf(line, settings.size).width);
    return widest;
}

// From the text to glyphs. None of this depends on the size.

void TextLayout::Read(const TextSettings& settings, bool anew) {
    const Shared<Font>& font = settings.font ? settings.font : Fonts::Default();
    // Size, box and colours are not compared, since nothing read here depends on them. A change of
    // those costs no new shaping.
    if (!anew && font == font_ && settings.text == text_ && settings.readsTags == readsTags_ && settings.letterSpacing == letterSpacing_)
        return;
    font_ = font, text_ = settings.text, readsTags_ = settings.readsTags, letterSpacing_ = settings.letterSpacing;
    TaggedText tagged(settings.text, settings.readsTags);
    given_ = std::move(tagged.characters);
    styles_ = std::move(tagged.styles);
    links = std::move(tagged.links);
    for (TextStyle& style : styles_)
        if (!style.font) style.font = font;

    int count = int(given_.size());
    std::u32string shown(count, 0), breaking(count, 0);
    glyphs_.assign(count, {});
    for (int i = 0; i < count; ++i) {
        const TextStyle& style = styles_[given_[i].style];
        char32_t c = given_[i].character;
        Glyph& glyph = glyphs_[i];
        glyph.size = style.sizeShare, glyph.fixed = style.fixedSize;
        if (style.smallCapitals && Writing::Capital(c) != c) c = Writing::Capital(c), glyph.size *= SMALL_CAPITAL;
        // Counted in ems that are already shrunk. With capitals of 0.7 and an em going from 10 to
        // 6, the raise is 0.467 * 6 = 2.8 and a capital is 4.2 high, so its top meets that of a
        // full one at 7.
        if (style.raised) glyph.size *= RAISED, glyph.raise = style.font->capHeight * (1 / RAISED - 1);
        // A no-break space does not count as blank: it can make a line overflow and keeps its room
        // at the end.
        glyph.blank = Letters::IsBlank(c) && c != NO_BREAK_SPACE;
        glyph.hidden = Writing::IsHidden(c);
        glyph.mark = Writing::IsMark(c);
        // A mark takes the font of the character before it, so that both can be shaped in one run.
        glyph.font = glyph.mark && i ? glyphs_[i - 1].font : &style.font->For(c);
        shown[i] = glyph.font->Shown(c);
        breaking[i] = c == SPRITE ? 'x' : c;  // a picture keeps to its number
    }
    breaks_ = Writing::LineBreaks(breaking);
    // Takes back a break only with unbroken text on both sides; forced ones stay. In an unbroken
    // "10 km" followed by a plain " away", the break before "km" goes and the one before "away"
    // stays.
    for (int i = 1; i < count; ++i)
        if (breaks_[i] == Writing::Break::Allowed && styles_[given_[i].style].unbroken && styles_[given_[i - 1].style].unbroken)
            breaks_[i] = Writing::Break::No;
    directions_.clear();
    if (!Writing::IsLeftToRight(shown)) directions_ = Writing::Directions(shown);

    extras_.clear();
    // Cuts the text into runs that are shaped as one: the same font, weight, size and direction,
    // each picture by itself. Colour and slant do not end a run, so letters on both sides of such
    // a tag are still shaped together.
    for (int first = 0, i = 0; i < count; first = i) {
        const Glyph& start = glyphs_[first];
        bool bold = styles_[given_[first].style].bold;
        auto belongs = [&](int at) {
            return glyphs_[at].font == start.font && styles_[given_[at].style].bold == bold && glyphs_[at].size == start.size &&
                   glyphs_[at].fixed == start.fixed && DirectionOf(at) == DirectionOf(first) && shown[at] != SPRITE;
        };
        for (++i; i < count && shown[first] != SPRITE && belongs(i);) ++i;
        if (shown[first] == SPRITE) glyphs_[first].advance = SpriteSize(first).x + SPRITE_GAP;
        else ShapeRun(shown, first, i);
    }
    // Has to follow shaping, which adds up the advances. Marks get no spacing, or a letter with a
    // mark would be spaced twice.
    for (int i = 0; i < count; ++i)
        if (glyphs_[i].hidden) glyphs_[i].advance = 0;
        else if (!glyphs_[i].mark) glyphs_[i].advance += settings.letterSpacing;
}

void TextLayout::ShapeRun(std::u32string_view shown, int first, int end) {
    static std::vector<Shaper::Glyph> shaped;
    shaped.clear();
    float extra = styles_[given_[first].style].bold ? BOLD_EXTRA : 0;
    glyphs_[first].font->Shaping().Shape(shown, first, end, DirectionOf(first) & 1, shaped);
    for (const Shaper::Glyph& one : shaped) {
        Glyph& glyph = glyphs_[one.character];
        // A character may yield several glyphs. The first goes into its own entry; others become
        // extras, set off by the advance so far: after a first glyph of 0.5, one with x 0.1 lies
        // at 0.6. A character that yields none, as within a ligature, stays undrawn.
        if (!std::exchange(glyph.drawn, true)) glyph.id = one.id, glyph.x = one.x, glyph.y = one.y;
        else extras_.push_back({one.character, one.id, glyph.advance + one.x, one.y});
        glyph.advance += one.advance;
        if (one.advance > 0) glyph.advance += extra;
    }
}

Vec2 TextLayout::SpriteSize(int character) const {
    const Shared<Sprite>& sprite = given_[character].sprite;
    // A missing picture holds a square. One of 200 by 100 becomes 2.2 by 1.1 ems.
    Vec2 size = sprite ? sprite->Size() : Vec2{1, 1};
    return size * (SPRITE_HEIGHT / size.y);
}

// Lines

bool TextLayout::BreakLines(float size, float room, bool wraps) {
    spans_.clear();
    bool whole = true;
    // first is where the current line starts, chance the last place where it may break. Both being
    // equal means there is none yet.
    int first = 0, chance = 0, count = int(glyphs_.size());
    float x = 0;
    auto end = [&](int at) {
        spans_.push_back({first, at});
        first = chance = at;
        x = 0;
    };
    for (int i = 0; i < count; ++i) {
        const Glyph& glyph = glyphs_[i];
        if (breaks_[i] == Writing::Break::Must && i > first) end(i);
        else if (breaks_[i] == Writing::Break::Allowed) chance = i;
        float advance = glyph.advance * Em(glyph, size);
        // Blanks may hang over the edge, and a line takes at least one character, so the loop
        // moves on however narrow the room. The small factor forgives rounding where a box is just
        // as wide as its text.
        if (wraps && !glyph.blank && x + advance > room * 1.0001f && i > first) {
            if (chance > first) {
                // Goes back to the chance and measures on from there. With advances of 1 and a
                // room of 4, "ab cd" overflows at d; the line ends before c, and c and d are
                // counted anew.
                i = chance;
                end(i);
                advance = glyphs_[i].advance * Em(glyphs_[i], size);
            } else {
                // No chance in this line, so it breaks inside the word, and the result tells Fits
                // and Balance. A mark or unbroken text runs over the edge instead.
                whole = false;
                if (!glyph.mark && !styles_[given_[i].style].unbroken) end(i);
            }
        }
        x += advance;
    }
    if (count > first) spans_.push_back({first, count});
    return whole;
}

void TextLayout::Balance(float size, float room) {
    constexpr int STEPS = 8;
    const size_t lines = spans_.size();
    if (lines < 2) return;
    // Looks for the narrowest room that needs no more lines and breaks no word, to within 1/256 of
    // the room. With letters and blanks of 1 and a room of 11, "aaa bbb ccc ddd" goes from three
    // words and one to two and two, at about 7.
    float low = 0, high = room;
    for (int i = 0; i < STEPS; ++i) {
        const float middle = (low + high) / 2;
        (BreakLines(size, middle, true) && spans_.size() <= lines ? high : low) = middle;
    }
    // The last trial may have been too narrow, so the lines are broken once more at the width that
    // passed.
    BreakLines(size, high, true);
}

TextLayout::Extent TextLayout::ExtentOf(Span line, float size) const {
    Extent extent;
    float x = 0;
    for (int i = line.first; i < line.end; ++i) {
        const Glyph& glyph = glyphs_[i];
        // The style's font, not the fallback that may have the glyph, so a letter from elsewhere
        // does not change the line's height.
        const Font& font = *styles_[given_[i].style].font;
        float em = Em(glyph, size);
        extent.top = std::max(extent.top, font.lineTop * em);
        extent.bottom = std::min(extent.bottom, font.lineBottom * em);
        extent.gap = std::max(extent.gap, font.lineGap * em);
        x += glyph.advance * em;
        // Stays at the last ink, so trailing blanks do not count for alignment or fitting.
        if (!glyph.blank && !glyph.hidden) extent.width = x;
    }
    return extent;
}

/// The height of all lines: from the top of the first to the bottom of the last.
float TextLayout::HeightOf(float size, float lineSpacing, float& widest) const {
    float height = 0;
    widest = 0;
    for (size_t i = 0; i < spans_.size(); ++i) {
        Extent extent = ExtentOf(spans_[i], size);
        float own = extent.top - extent.bottom;
        // The spacing acts from the second line on. Three lines of 12 with a gap of 2 and a
        // spacing of 1.5 make 12 + 21 + 21 = 54.
        height += i ? (own + extent.gap) * lineSpacing : own;
        widest = std::max(widest, extent.width);
    }
    return height;
}

bool TextLayout::Fits(const TextSettings& settings, float size, Vec2 room) {
    if (!BreakLines(size, room.x, settings.wraps)) return false;
    float widest, height = HeightOf(size, settings.lineSpacing, widest);
    return widest <= room.x * 1.0001f && height <= room.y * 1.0001f;
}

void TextLayout::FindSize(TextSettings& settings, Vec2 room) {
    // Twelve halvings settle a range from 10 to 50 to about 0.01. low is the last size that
    // fitted, or the smallest one when no trial did, even if the text is then too large for its
    // room.
    float low = std::min(settings.minSize, settings.maxSize), high = settings.maxSize;
    settings.size = high;
    if (glyphs_.empty() || Fits(settings, high, room)) return;
    constexpr int STEPS = 12;
    for (int i = 0; i < STEPS; ++i) {
        float middle = (low + high) / 2;
        (Fits(settings, middle, room) ? low : high) = middle;
    }
    settings.size = low;
}

// Places

void TextLayout::Place(const TextSettings& settings, const Rect& room) {
    characters.assign(glyphs_.size(), {});
    lines.assign(spans_.size(), {});
    for (TextMesh& mesh : meshes) mesh.positions.clear(), mesh.colors.clear(), mesh.glyphs.clear();
    meshes.resize(1);
    // Mesh 0 is there even when nothing is drawn; Text::FindParts counts on it being the text's
    // own.
    meshes[0].font = font_;
    // Noted before glyphs are asked for, so that a generation which moves on meanwhile shows in
    // IsStale.
    meshes[0].generation = meshes[0].font->Generation();
    StartMesh(meshes[0]);

    height = HeightOf(settings.size, settings.lineSpacing, width);
    float y = settings.anchor == TextAnchor::Top      ? room.Top()
              : settings.anchor == TextAnchor::Bottom ? room.y + height
                                                      : room.Center().y + height / 2;
    for (size_t i = 0; i < spans_.size(); ++i) {
        Extent extent = ExtentOf(spans_[i], settings.size);
        float own = extent.top - extent.bottom;
        // Keeps in step with HeightOf: with a line of 12, a gap of 2 and a spacing of 1.5, y drops
        // by 9 here and by 12 after the line, 21 in all.
        if (i) y -= (own + extent.gap) * settings.lineSpacing - own;
        float x = settings.align == TextAlign::Left    ? room.x
                  : settings.align == TextAlign::Right ? room.Right() - extent.width
                                                       : room.Center().x - extent.width / 2;
        TextLine& line = lines[i];
        line.first = spans_[i].first, line.last = spans_[i].end - 1;
        line.baseline = y - extent.top;
        line.height = own + extent.gap;
        line.width = extent.width;
        line.low = {x, y - own}, line.high = {x + extent.width, y};
        PlaceLine(settings, int(i), x);
        y -= own;
    }
}

void TextLayout::PlaceLine(const TextSettings& settings, int index, float x) {
    const TextLine& line = lines[index];
    int count = line.last + 1 - line.first;
    std::vector<int> order;
    if (!directions_.empty()) order = Writing::LeftToRight({directions_.data() + line.first, size_t(count)});
    // Blanks where the text wrapped take no room, or the next line's start would seem to stand behind them.
    int inkEnd = line.last + 1;
    bool wrapped = index + 1 < int(lines.size()) && breaks_[line.last + 1] != Writing::Break::Must;
    while (wrapped && inkEnd > line.first && glyphs_[inkEnd - 1].blank) --inkEnd;

    for (int place = 0; place < count; ++place) {
        int i = line.first + (order.empty() ? place : order[place]);
        const Glyph& glyph = glyphs_[i];
        const Font& font = *styles_[given_[i].style].font;
        float em = Em(glyph, settings.size), advance = i < inkEnd ? glyph.advance * em : 0;
        TextCharacter& character = characters[i];
        character.character = given_[i].character;
        character.isSprite = character.character == SPRITE;
        character.line = index;
        character.source = given_[i].source;
        // advance is the x where the character ends, not a width; CharacterAt compares with it.
        character.origin = x, character.advance = x + advance;
        character.baseline = line.baseline + glyph.raise * em;
        character.ascender = character.baseline + (font.capHeight + ABOVE_CAPITALS) * em;
        character.descender = character.baseline + font.lineBottom * em;
        character.scale = em / font.PixelsPerEm();
        // The corners of the advance, for characters without ink. AddQuad replaces them with those
        // of the quad.
        character.bottomLeft = {x, character.baseline}, character.topLeft = {x, character.ascender};
        character.bottomRight = {x + advance, character.baseline}, character.topRight = {x + advance, character.ascender};
        if (character.isSprite) PlaceSprite(settings, i);
        else if (glyph.drawn && !glyph.hidden && !glyph.blank && i < settings.visibleCharacters)
            PlaceGlyph(settings, i, glyph.id, {x + glyph.x * em, character.baseline + glyph.y * em});
        // Characters past visibleCharacters take their room too, so the lines hold still while a
        // text is revealed.
        x += advance;
    }
    for (const Extra& extra : extras_) {
        // Waits for the loop above: an extra needs its character's origin, and is drawn just where
        // the character's first glyph was.
        if (extra.character < line.first || extra.character > line.last || !characters[extra.character].visible) continue;
        const TextCharacter& character = characters[extra.character];
        float em = Em(glyphs_[extra.character], settings.size);
        PlaceGlyph(settings, extra.character, extra.id, {character.origin + extra.x * em, character.baseline + extra.y * em});
    }
}

void TextLayout::PlaceGlyph(const TextSettings& settings, int index, std::uint32_t id, Vec2 origin) {
    const TextStyle& style = styles_[given_[index].style];
    Font& font = *glyphs_[index].font;
    const Font::Glyph& glyph = font.GlyphOf(id, style.bold);
    if (glyph.page < 0) return;
    float em = Em(glyphs_[index], settings.size);
    TextMesh::Glyph drawn{glyph.uv, glyph.margin, glyph.ink.y / font.capHeight, glyph.ink.Top() / font.capHeight, {}};
    Rect ink{origin.x + glyph.ink.x * em, origin.y + glyph.ink.y * em, glyph.ink.width * em, glyph.ink.height * em};
    AddQuad(settings, index, MeshFor(&font, glyph.page, style.look), drawn, ink);
}

void TextLayout::PlaceSprite(const TextSettings& settings, int index) {
    const Shared<Sprite>& sprite = given_[index].sprite;
    TextCharacter& character = characters[index];
    float em = Em(glyphs_[index], settings.size);
    Vec2 size = SpriteSize(index) * em;
    const Font& font = *styles_[given_[index].style].font;
    Rect place = Rect::Around({(character.origin + character.advance) / 2, character.baseline + font.capHeight / 2 * em}, size);
    character.bottomLeft = {place.x, place.y}, character.topRight = {place.Right(), place.Top()};
    character.topLeft = {place.x, place.Top()}, character.bottomRight = {place.Right(), place.y};
    if (sprite && index < settings.visibleCharacters)
        AddQuad(settings, index, MeshFor(nullptr, 0, nullptr), {sprite->Uv(), {}, 0, 1, sprite}, place);
}

void TextLayout::AddQuad(const TextSettings& settings, int index, int meshIndex, const TextMesh::Glyph& glyph, const Rect& ink) {
    const TextStyle& style = styles_[given_[index].style];
    TextMesh& mesh = meshes[meshIndex];
    TextCharacter& character = characters[index];
    // Bottom left, top left, top right, bottom right: Text::Fill and the gradient below count on
    // this order.
    Vec2 corners[4] = {{ink.x, ink.y}, {ink.x, ink.Top()}, {ink.Right(), ink.Top()}, {ink.Right(), ink.y}};
    // Leans about the baseline: a corner 10 above it moves right by 2, one 5 below it left by 1.
    if (style.italic && !glyph.sprite)
        for (Vec2& corner : corners) corner.x += (corner.y - character.baseline) * SLANT;
    if (!character.visible) {
        character.visible = true;
        character.mesh = meshIndex;
        character.vertex = int(mesh.positions.size());
        character.bottomLeft = corners[0], character.topLeft = corners[1];
        character.topRight = corners[2], character.bottomRight = corners[3];
    }

    Color color = glyph.sprite ? WHITE.WithAlpha(settings.color.a) : settings.color;
    // A tag's colour replaces the text's, while alphas multiply: 0.5 each from the text, the
    // colour tag and the alpha tag leave 0.125.
    if (style.color && !glyph.sprite) color = style.color->WithAlpha(style.color->a * color.a);
    color.a *= style.alpha;
    const TextGradient* gradient = glyph.sprite ? nullptr : style.gradient ? style.gradient : settings.gradientOn ? &settings.gradient : nullptr;
    for (int i = 0; i < 4; ++i) {
        mesh.positions.push_back(corners[i]);
        if (!gradient) {
            mesh.colors.push_back(color);
            continue;
        }
        // Over the height of the capitals, so that high and low letters match.
        float height = Clamp01(i == 0 || i == 3 ? glyph.bottom : glyph.top);
        const Color &low = i < 2 ? gradient->bottomLeft : gradient->bottomRight, &high = i < 2 ? gradient->topLeft : gradient->topRight;
        mesh.colors.push_back(color * Lerp(low, high, height));
    }
    mesh.glyphs.push_back(glyph);
}

void TextLayout::StartMesh(TextMesh& mesh) {
    // Quad 0 is blank, so real vertices start at 4. Text::Fill and Text::Draw begin at quad 1 for
    // that reason.
    mesh.positions.assign(4, {});
    mesh.colors.assign(4, {});
    mesh.glyphs.assign(1, {});
}

int TextLayout::MeshFor(Font* font, int page, const Shared<Material>& look) {
    for (size_t i = 0; i < meshes.size(); ++i)
        if (meshes[i].font.Get() == font && meshes[i].page == page && meshes[i].look == look) return int(i);
    TextMesh& mesh = meshes.emplace_back();
    if (font) mesh.font = Shared<Font>(font->shared_from_this()), mesh.generation = font->Generation();
    mesh.page = page;
    mesh.look = look;
    StartMesh(mesh);
    // An index rather than a reference, since the next new mesh may move the vector's storage.
    return int(meshes.size()) - 1;
}

// Questions

std::string TextLayout::TextOf(const TaggedText::Link& link) const {
    std::string text;
    for (int i = link.first; i < link.first + link.length && i < int(characters.size()); ++i) Utf::Append(text, characters[i].character);
    return text;
}

Rect TextLayout::InkBounds() const {
    Vec2 low{1e30f, 1e30f}, high{-1e30f, -1e30f};
    for (const TextCharacter& c : characters) {
        if (!c.visible) continue;
        const Vec3* corner = &meshes[c.mesh].positions[c.vertex];
        // The sides come from the vertices, so letters that a listener moved count. The height
        // goes from baseline to ascender, whatever the letters' shapes.
        low = {std::min(low.x, corner[1].x), std::min(low.y, c.baseline)};
        high = {std::max(high.x, corner[3].x), std::max(high.y, c.ascender)};
    }
    return low.x > high.x ? Rect() : Rect{low.x, low.y, high.x - low.x, high.y - low.y};
}

int TextLayout::FirstSprite() const {
    auto found = std::find_if(characters.begin(), characters.end(), [](const TextCharacter& c) { return c.isSprite; });
    return found == characters.end() ? -1 : int(found - characters.begin());
}

int TextLayout::CharacterAt(Vec2 place) const {
    for (size_t i = 0; i < characters.size(); ++i) {
        const TextCharacter& c = characters[i];
        // Tests the advance, not the ink, so a place between two letters still hits one. On a
        // shared edge the earlier character wins.
        if (place.x >= c.origin && place.x <= c.advance && place.y >= c.descender && place.y <= c.ascender) return int(i);
    }
    return -1;
}

int TextLayout::LinkAt(Vec2 place) const {
    int character = CharacterAt(place);
    for (size_t i = 0; i < links.size(); ++i)
        if (character >= links[i].first && character < links[i].first + links[i].length) return int(i);
    return -1;
}

bool TextLayout::IsStale() const {
    // Pictures have no font, so their mesh does not make a layout stale.
    for (const TextMesh& mesh : meshes)
        if (mesh.font && mesh.generation != mesh.font->Generation()) return true;
    return false;
}
