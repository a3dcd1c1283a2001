#include "engine/text/FontFile.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "engine/core/Guard.h"
#include "engine/files/Files.h"
#include "engine/math/Vector.h"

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
    file->bytes_ = std::move(*bytes);
    FT_Face face = nullptr;
    auto* start = reinterpret_cast<const FT_Byte*>(file->bytes_.data());
    if (FT_New_Memory_Face(Library(), start, FT_Long(file->bytes_.size()), 0, &face)) return nullptr;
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

/// Distances of a grid of pixels to an outline, which comes in as short straight pieces.
class DistanceGrid {
public:
    DistanceGrid(const FT_Bitmap& ink, int left, int top, int spread)
        : ink_(ink), spread_(spread), left_(left - spread), top_(top + spread), width_(int(ink.width) + 2 * spread),
          height_(int(ink.rows) + 2 * spread), squares_(width_ * height_, float(spread * spread)) {}

    void Take(FT_Outline& outline) {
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
        parts.cubic_to = [](const FT_Vector* by, const FT_Vector* and_, const FT_Vector* to, void* grid) {
            Vec2 a = Grid(grid).pen_, b = Point(by), c = Point(and_), d = Point(to);
            return Grid(grid).Along((b - a).Length() + (c - b).Length() + (d - c).Length(), [=](float t) {
                Vec2 ab = Lerp(a, b, t), bc = Lerp(b, c, t), cd = Lerp(c, d, t);
                return Lerp(Lerp(ab, bc, t), Lerp(bc, cd, t), t);
            });
        };
        FT_Outline_Decompose(&outline, &parts, this);
    }

    FontFile::Field Result() const {
        FontFile::Field field{width_, height_, left_, top_, {}};
        field.pixels.resize(squares_.size());
        for (int y = 0, i = 0; y < height_; ++y)
            for (int x = 0; x < width_; ++x, ++i) {
                float distance = std::sqrt(squares_[i]) * (Covered(x, y) >= 0.5f ? 1 : -1);
                field.pixels[i] = std::uint8_t(Clamp(128.5f + distance * 127 / float(spread_), 0, 255));
            }
        return field;
    }

private:
    static DistanceGrid& Grid(void* grid) { return *static_cast<DistanceGrid*>(grid); }
    static Vec2 Point(const FT_Vector* p) { return {float(p->x) / 64, float(p->y) / 64}; }

    float Covered(int x, int y) const {
        x -= spread_, y -= spread_;
        return x < 0 || y < 0 || x >= int(ink_.width) || y >= int(ink_.rows) ? 0 : ink_.buffer[y * ink_.pitch + x] / 255.f;
    }
    float CoveredAt(Vec2 p) const { return Covered(int(std::floor(p.x)) - left_, top_ - 1 - int(std::floor(p.y))); }

    template <class Curve>
    int Along(float length, Curve curve) {
        constexpr float PIECE = 2;
        int count = std::max(1, int(std::ceil(length / PIECE)));
        for (int i = 1; i <= count; ++i) {
            Vec2 to = curve(float(i) / float(count));
            Piece(pen_, to);
            pen_ = to;
        }
        return 0;
    }

    void Piece(Vec2 a, Vec2 b) {
        Vec2 along = b - a, middle = (a + b) / 2;
        float length = along.Length();
        if (length < 1e-4f) return;
        // Where shapes lie over each other, a piece inside the ink is no edge.
        Vec2 aside = Vec2{-along.y, along.x} * (1.5f / length);
        if (CoveredAt(middle + aside) >= 1 && CoveredAt(middle - aside) >= 1) return;

        float reach = float(spread_);
        int x0 = std::max(0, int(std::min(a.x, b.x) - reach) - left_), x1 = std::min(width_ - 1, int(std::max(a.x, b.x) + reach) - left_);
        int y0 = std::max(0, top_ - 1 - int(std::max(a.y, b.y) + reach)), y1 = std::min(height_ - 1, top_ - int(std::min(a.y, b.y) - reach));
        for (int y = y0; y <= y1; ++y)
            for (int x = x0; x <= x1; ++x) {
                Vec2 p = Vec2{float(x + left_) + 0.5f, float(top_ - y) - 0.5f} - a;
                Vec2 off = p - along * Clamp01(Dot(p, along) / (length * length));
                float& square = squares_[y * width_ + x];
                square = std::min(square, Dot(off, off));
            }
    }

    const FT_Bitmap& ink_;
    int spread_, left_, top_, width_, height_;
    std::vector<float> squares_;
    Vec2 pen_;
};

}  // namespace

FontFile::Field FontFile::Draw(std::uint32_t glyph, int pixelsPerEm, int spread, bool bold) const {
    FT_Face face = Face(face_);
    FT_Set_Pixel_Sizes(face, 0, pixelsPerEm);
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return {};
    FT_GlyphSlot slot = face->glyph;
    if (slot->format != FT_GLYPH_FORMAT_OUTLINE || !slot->outline.n_points) return {};
    if (bold) {
        FT_Pos extra = FT_Pos(BOLD_EXTRA * pixelsPerEm * 64);
        FT_Outline_Embolden(&slot->outline, extra);
        FT_Outline_Translate(&slot->outline, 0, -extra / 2);
    }
    FT_Outline outline;  // the slot's own turns into pixels below
    if (FT_Outline_New(Library(), FT_UInt(slot->outline.n_points), slot->outline.n_contours, &outline)) return {};
    AtExit done([&] { FT_Outline_Done(Library(), &outline); });
    FT_Outline_Copy(&slot->outline, &outline);
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL)) return {};
    DistanceGrid grid(slot->bitmap, slot->bitmap_left, slot->bitmap_top, spread);
    grid.Take(outline);
    return grid.Result();
}
