/*
 * Opens font files with FreeType and turns glyph outlines into distance fields. Drawing loads an
 * outline at the wanted size, makes it bolder if asked, and hands it to a grid that cuts it into
 * short straight pieces, finds the pixels inside, and then measures the pixels near each piece.
 * The order matters, because the measuring skips pieces that the count of the inside shows to be
 * buried in ink. The faces share one library, and each reads the bytes that its font file holds.
 */
#include "engine/text/FontFile.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "engine/core/Utf.h"
#include "engine/files/Files.h"
#include "engine/math/Vector.h"
#include "engine/text/Writing.h"

static FT_Library Library() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

static FT_Face Face(void* face) { return static_cast<FT_Face>(face); }

std::shared_ptr<FontFile> FontFile::Open(const std::string& path) {
    auto bytes = Files::Read(path);
    if (!bytes) return nullptr;
    std::shared_ptr<FontFile> file(new FontFile);
    file->path_ = path;
    // FreeType does not copy the memory it opens a face from, so the bytes must be in their final
    // place before that and stay unchanged as long as the face lives.
    file->bytes_ = std::move(*bytes);
    FT_Face face = nullptr;
    auto* start = reinterpret_cast<const FT_Byte*>(file->bytes_.data());
    if (FT_New_Memory_Face(Library(), start, FT_Long(file->bytes_.size()), 0, &face)) return nullptr;
    // Stored before the next checks, so that the destructor releases the face when one of them
    // gives up.
    file->face_ = face;
    if (!FT_IS_SCALABLE(face) || FT_Select_Charmap(face, FT_ENCODING_UNICODE)) return nullptr;
    file->Measure();
    return file;
}

FontFile::~FontFile() {
    if (face_) FT_Done_Face(Face(face_));
}

void FontFile::Measure() {
    FT_Face face = Face(face_);
    float em = face->units_per_EM;
    auto heightOf = [&](char32_t character, float otherwise) {
        FT_UInt glyph = FT_Get_Char_Index(face, character);
        // Unscaled metrics come in font units: 1434 of 2048 units give 0.7 em. A font that lacks
        // the letter, or fails to load it, gets the value passed in.
        if (!glyph || FT_Load_Glyph(face, glyph, FT_LOAD_NO_SCALE)) return otherwise;
        return face->glyph->metrics.horiBearingY / em;
    };
    capHeight = heightOf('H', 0.7f);
    lowerHeight = heightOf('x', capHeight * 0.72f);
    // A line is as high as the font says, but centred on its capitals, so that labels stand in the middle of buttons.
    float height = (face->ascender - face->descender) / em;
    lineTop = (capHeight + height) / 2;
    lineBottom = lineTop - height;
    lineGap = std::max(0.f, face->height / em - height);
}

std::uint32_t FontFile::GlyphOf(char32_t character) const { return FT_Get_Char_Index(Face(face_), character); }

namespace {

/// Distances of a grid of pixels to an outline. Nothing of FreeType does it in a time in which a text can appear.
class DistanceGrid {
public:
    DistanceGrid(FT_Outline& outline, int spread) : spread_(spread) {
        FT_BBox box;
        FT_Outline_Get_CBox(&outline, &box);
        left_ = int(std::floor(float(box.xMin) / 64)) - spread, top_ = int(std::ceil(float(box.yMax) / 64)) + spread;
        width_ = int(std::ceil(float(box.xMax) / 64)) + spread - left_;
        height_ = top_ - int(std::floor(float(box.yMin) / 64)) + spread;
        CutUp(outline);
        FindInside();
        // No distance beyond the spread is kept, so pixels farther than that from the outline end
        // at one value inside and one outside.
        squares_.assign(inside_.size(), float(spread * spread));
        for (const Piece& piece : pieces_)
            if (!LiesInside(piece)) Measure(piece);
    }

    FontFile::Field Result() const {
        FontFile::Field field{width_, height_, left_, top_, {}};
        field.pixels.resize(squares_.size());
        for (size_t i = 0; i < squares_.size(); ++i) {
            // The sign comes from the winding count. With a spread of 11, a pixel 5.5 outside
            // gives 128.5 - 63.5 = 65, and for one 11 inside the clamp cuts 255.5 down to 255.
            float distance = std::sqrt(squares_[i]) * (inside_[i] ? 1.f : -1.f);
            field.pixels[i] = std::uint8_t(Clamp(128.5f + distance * 127 / float(spread_), 0, 255));
        }
        return field;
    }

private:
    struct Piece {
        Vec2 from, to;
    };
    static DistanceGrid& Grid(void* grid) { return *static_cast<DistanceGrid*>(grid); }
    static Vec2 Point(const FT_Vector* p) { return {float(p->x) / 64, float(p->y) / 64}; }
    Vec2 Center(int x, int y) const { return {float(x + left_) + 0.5f, float(top_ - y) - 0.5f}; }

    /// Into short straight pieces.
    void CutUp(FT_Outline& outline) {
        FT_Outline_Funcs parts{};
        parts.move_to = [](const FT_Vector* to, void* grid) { return Grid(grid).pen_ = Point(to), 0; };
        parts.line_to = [](const FT_Vector* to, void* grid) {
            Vec2 a = Grid(grid).pen_, b = Point(to);
            return Grid(grid).Along((b - a).Length(), [=](float t) { return Lerp(a, b, t); });
        };
        parts.conic_to = [](const FT_Vector* by, const FT_Vector* to, void* grid) {
            Vec2 a = Grid(grid).pen_, b = Point(by), c = Point(to);
            return Grid(grid).Along((b - a).Length() + (c - b).Length(),
                                    [=](float t) { return Lerp(Lerp(a, b, t), Lerp(b, c, t), t); });
        };
        parts.cubic_to = [](const FT_Vector* by, const FT_Vector* by2, const FT_Vector* to, void* grid) {
            Vec2 a = Grid(grid).pen_, b = Point(by), c = Point(by2), d = Point(to);
            return Grid(grid).Along((b - a).Length() + (c - b).Length() + (d - c).Length(), [=](float t) {
                Vec2 ab = Lerp(a, b, t), bc = Lerp(b, c, t), cd = Lerp(c, d, t);
                return Lerp(Lerp(ab, bc, t), Lerp(bc, cd, t), t);
            });
        };
        FT_Outline_Decompose(&outline, &parts, this);
    }
    template <class Curve>
    int Along(float length, Curve curve) {
        constexpr float PIECE = 2;
        // A length of 5 gives three pieces. For curves the length is that of the lines through the
        // control points, which is never shorter than the curve itself.
        int count = std::max(1, int(std::ceil(length / PIECE)));
        for (int i = 1; i <= count; ++i) {
            Vec2 to = curve(float(i) / float(count));
            // Pieces without length are left out, because measuring divides by the squared length.
            if (to != pen_) pieces_.push_back({pen_, to});
            pen_ = to;
        }
        return 0;
    }

    /// How often the outline runs around each pixel's centre.
    void FindInside() {
        // Each piece marks, in the rows it crosses, the first pixel to its right with +1 or -1.
        // Summing each row from left to right then gives the winding count, which is not zero
        // inside.
        inside_.assign(size_t(width_) * height_, 0);
        for (const Piece& piece : pieces_) {
            bool up = piece.to.y > piece.from.y;
            const Vec2 &low = up ? piece.from : piece.to, &high = up ? piece.to : piece.from;
            for (int y = std::max(0, int(float(top_) - high.y) - 1); y < height_; ++y) {
                float height = Center(0, y).y;
                if (height < low.y) break;
                // The lower end counts and the upper one does not, so an outline that climbs
                // through the corner of two pieces is crossed once. Level pieces never get past
                // this test, which keeps the next step from dividing by zero.
                if (height >= high.y) continue;
                // Pixel centres lie at halves: a crossing 3.2 from the left edge gives 2.7, so
                // pixel 3 with its centre at 3.5 is the first one to the right.
                float x = low.x + (high.x - low.x) * (height - low.y) / (high.y - low.y) - float(left_) - 0.5f;
                int first = std::max(0, int(std::ceil(x)));
                if (first < width_) inside_[y * width_ + first] += up ? 1 : -1;
            }
        }
        for (int y = 0; y < height_; ++y)
            for (int x = 1; x < width_; ++x) inside_[y * width_ + x] += inside_[y * width_ + x - 1];
    }

    /// Where the shapes of a letter lie over each other, the outline of one runs through the ink of another.
    bool LiesInside(const Piece& piece) const {
        Vec2 along = piece.to - piece.from, middle = (piece.from + piece.to) / 2;
        Vec2 aside = Vec2{-along.y, along.x}.Unit() * 1.5f;
        auto inside = [&](Vec2 p) {
            int x = int(std::floor(p.x)) - left_, y = top_ - 1 - int(std::floor(p.y));
            return x >= 0 && y >= 0 && x < width_ && y < height_ && inside_[y * width_ + x];
        };
        return inside(middle + aside) && inside(middle - aside);
    }

    void Measure(const Piece& piece) {
        Vec2 a = piece.from, b = piece.to, along = b - a;
        float reach = float(spread_), scale = 1 / Dot(along, along);
        int x0 = std::max(0, int(std::min(a.x, b.x) - reach) - left_), x1 = std::min(width_ - 1, int(std::max(a.x, b.x) + reach) - left_);
        int y0 = std::max(0, top_ - 1 - int(std::max(a.y, b.y) + reach)), y1 = std::min(height_ - 1, top_ - int(std::min(a.y, b.y) - reach));
        for (int y = y0; y <= y1; ++y)
            for (int x = x0; x <= x1; ++x) {
                // The nearest point of the piece is found by projecting onto it and clamping to
                // its ends. Squares are compared here, so the root is taken just once per pixel,
                // in the result.
                Vec2 p = Center(x, y) - a, off = p - along * Clamp01(Dot(p, along) * scale);
                float& square = squares_[y * width_ + x];
                square = std::min(square, Dot(off, off));
            }
    }

    int spread_, left_, top_, width_, height_;
    std::vector<Piece> pieces_;
    std::vector<int> inside_;
    std::vector<float> squares_;  ///< of the distances
    Vec2 pen_;
};

}  // namespace

bool FontFile::HasAll(std::string_view text) const {
    std::u32string characters = Utf::ToCharacters(text);
    return std::all_of(characters.begin(), characters.end(), [&](char32_t c) { return !Writing::HasInk(c) || GlyphOf(c); });
}

FontFile::Field FontFile::Draw(std::uint32_t glyph, int pixelsPerEm, int spread, bool bold) const {
    FT_Face face = Face(face_);
    FT_Set_Pixel_Sizes(face, 0, pixelsPerEm);
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return {};
    // The outline belongs to the face and lasts until the next glyph is loaded, so the field is
    // finished before this returns.
    FT_GlyphSlot slot = face->glyph;
    if (slot->format != FT_GLYPH_FORMAT_OUTLINE || !slot->outline.n_points) return {};
    if (bold) {
        FT_Pos extra = FT_Pos(BOLD_EXTRA * pixelsPerEm * 64);
        FT_Outline_Embolden(&slot->outline, extra);
        // At 66 pixels per em the extra is 168 units, about 2.6 pixels. The outline grows upwards
        // from its lower edge, so moving it down by half spreads the growth above and below.
        FT_Outline_Translate(&slot->outline, 0, -extra / 2);
    }
    return DistanceGrid(slot->outline, spread).Result();
}
