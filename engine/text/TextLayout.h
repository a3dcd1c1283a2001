#pragma once
#include <climits>
#include <string>
#include <vector>

#include "engine/math/Color32.h"
#include "engine/text/Fonts.h"
#include "engine/text/TaggedText.h"
#include "engine/text/Writing.h"

enum class TextAlign { Left, Center, Right };
enum class TextAnchor { Top, Middle, Bottom };

/// All that a text's layout depends on.
struct TextSettings {
    std::string text;
    bool readsTags = true;   ///< see TaggedText.h; off for what a player types
    Shared<Font> font;       ///< none: the default font

    // Size, in tenths of a unit of the text's space for an em. With autoSize the layout finds the largest that fits the
    // box and writes it here.

    float size = 4;
    bool autoSize = false;
    float minSize = 1, maxSize = 10;

    // The box that holds the text. What does not fit reaches beyond it.

    Vec2 box{4, 1};
    Vec2 pivot{0.5f, 0.5f};  ///< the object's place in the box, from its lower left corner
    float marginLeft = 0, marginTop = 0, marginRight = 0, marginBottom = 0;
    bool wraps = true;
    TextAlign align = TextAlign::Center;
    TextAnchor anchor = TextAnchor::Middle;
    float lineSpacing = 1;    ///< from line to line, as a share of the usual distance
    float letterSpacing = 0;  ///< more room after each character, in ems

    // Colours

    Color color;
    bool gradientOn = false;
    TextGradient gradient;  ///< multiplies the colour

    int visibleCharacters = INT_MAX;  ///< those behind take their room but are not drawn

    Rect Area() const { return {-pivot.x * box.x, -pivot.y * box.y, box.x, box.y}; }
    bool operator==(const TextSettings&) const = default;
};

/// A laid-out character. Places are in the text's own space.
struct TextCharacter {
    char32_t character = 0;
    bool isSprite = false;
    bool visible = false;   ///< it has ink
    int mesh = 0;           ///< which of the meshes holds it
    int vertex = 0;         ///< its first of four there; 0 for an invisible one
    int line = 0;
    int source = 0;         ///< where it stands in the tagged text, in characters
    float origin = 0, advance = 0;  ///< where its room starts and ends, from the left
    float baseline = 0, ascender = 0, descender = 0;  ///< heights
    float scale = 0;        ///< of a pixel of its font's glyphs
    Vec2 bottomLeft, topLeft, topRight, bottomRight;  ///< around its ink, or around its room
};

struct TextLine {
    int first = 0, last = -1;  ///< characters; last is before first in an empty one
    float baseline = 0;
    float height = 0;
    float width = 0;           ///< without the blanks at its end
    Vec2 low, high;            ///< its extents
};

/// Glyphs with the same look from the same texture. Positions and colours may be changed between layouts: four for each
/// visible character, lower left, upper left, upper right, lower right, around its ink. The first four belong to none.
struct TextMesh {
    struct Glyph {
        Rect uv;
        Vec2 margin;          ///< how much further it is drawn, as a share of its width and height
        float bottom = 0, top = 0;  ///< heights from the baseline (0) to the top of capitals (1)
        Shared<Sprite> sprite;
    };

    std::vector<Vec3> positions;
    std::vector<Color32> colors;

    std::vector<Glyph> glyphs;
    Shared<Font> font;      ///< none for sprites
    int page = 0;           ///< of the font
    int generation = 0;     ///< the font's, when the glyphs were placed
    Shared<Material> look;  ///< none: the text's own
};

/// Where the characters of a text stand. It needs no display.
class TextLayout {
public:
    std::vector<TextCharacter> characters;
    std::vector<TextLine> lines;
    std::vector<TaggedText::Link> links;
    std::vector<TextMesh> meshes;  ///< the first is the text's own font and look
    float width = 0, height = 0;   ///< of all lines, blanks at their ends left out

    /// Lays the text out anew. PARSES: reads the text again even if it is the same string.
    void Make(TextSettings& settings, bool parses = false);
    /// The largest size that fits, as autoSize finds it, without a place for each glyph.
    float SizeThatFits(TextSettings& settings);
    /// The width on one line (or on those that the text itself breaks), at the text's size.
    float PreferredWidth(const TextSettings& settings);

    /// From the lowest baseline to the highest letters' top, around the ink of visible characters; empty without any.
    Rect InkBounds() const;
    int FirstSprite() const;  ///< the first character that is a picture, or -1
    /// The characters of a link, without tags.
    std::string TextOf(const TaggedText::Link& link) const;
    /// The character whose room holds a place of the text's space, or -1.
    int CharacterAt(Vec2 place) const;
    int LinkAt(Vec2 place) const;  ///< or -1

    bool IsStale() const;  ///< a font gave back the glyphs that it uses

private:
    struct Glyph {
        Font* font = nullptr;
        std::uint32_t id = 0;
        float advance = 0, x = 0, y = 0;  ///< in ems
        float size = 1, fixed = 0;        ///< share of the text's size, or a size of its own
        float raise = 0;
        bool drawn = false;               ///< it has a glyph; not so where two characters join into one
        bool blank = false, hidden = false, mark = false;
    };
    /// A second glyph of one character.
    struct Extra {
        int character;
        std::uint32_t id;
        float x, y;
    };
    struct Span {
        int first, end;
    };
    /// How far a line reaches from its baseline, and how wide it is without the blanks at its end.
    struct Extent {
        float top = 0, bottom = 0, gap = 0, width = 0;
    };

    // From the text to glyphs: nothing here depends on the size.

    void Read(const TextSettings& settings, bool anew);
    void ShapeRun(std::u32string_view shown, int first, int end);
    int DirectionOf(int character) const { return directions_.empty() ? 0 : directions_[character]; }
    Vec2 SpriteSize(int character) const;  ///< in ems

    // Lines

    float Em(const Glyph& glyph, float size) const { return (glyph.fixed > 0 ? glyph.fixed : size) * glyph.size * UNIT; }
    /// Fills SPANS. False when a word is wider than the room.
    bool BreakLines(float size, float room, bool wraps);
    /// As many lines, but about equally long: no short word is left alone on the last one.
    void Balance(float size, float room);
    Extent ExtentOf(Span line, float size) const;
    float HeightOf(float size, float lineSpacing, float& widest) const;
    bool Fits(const TextSettings& settings, float size, Vec2 room);
    void FindSize(TextSettings& settings, Vec2 room);

    // Places

    void Place(const TextSettings& settings, const Rect& room);
    void PlaceLine(const TextSettings& settings, int line, float x);
    void PlaceGlyph(const TextSettings& settings, int character, std::uint32_t id, Vec2 origin);
    void PlaceSprite(const TextSettings& settings, int character);
    void AddQuad(const TextSettings& settings, int character, int mesh, const TextMesh::Glyph& glyph, const Rect& ink);
    static void StartMesh(TextMesh& mesh);
    int MeshFor(Font* font, int page, const Shared<Material>& look);

    static constexpr float UNIT = 0.1f;

    // What was read last

    std::string text_;
    Shared<Font> font_;
    bool readsTags_ = true;
    float letterSpacing_ = 0;
    std::vector<TaggedText::Character> given_;
    std::vector<TextStyle> styles_;
    std::vector<Glyph> glyphs_;                ///< one for each character
    std::vector<Extra> extras_;
    std::vector<Writing::Break> breaks_;       ///< before each character
    std::vector<std::uint8_t> directions_;     ///< empty when all runs from left to right
    std::vector<Span> spans_;                  ///< the lines
};
