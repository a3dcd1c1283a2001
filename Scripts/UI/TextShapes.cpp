#include <cfloat>

#include "Scripts/UI/TextEffect.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"

// Effects that templates put on texts

/// Moves the corners of the text's box, and every letter with them.
class TextDistortion : public TextEffect {
    COMPONENT(TextDistortion)
protected:
    Settings Parameters() const override {
        return {topLeft.x, topLeft.y, topRight.x, topRight.y, bottomLeft.x, bottomLeft.y, bottomRight.x, bottomRight.y};
    }
    void Shape(TextLayout& layout) override;

private:
    Vec2 topLeft, topRight, bottomLeft, bottomRight;  ///< by how much each corner moves
};

DESCRIBE(TextDistortion, TextEffect) {
    FIELD(topLeft);
    FIELD(topRight);
    FIELD(bottomLeft);
    FIELD(bottomRight);
}

void TextDistortion::Shape(TextLayout& layout) {
    const Rect box = m_TextComponent->Area();
    auto share = [](float way, float whole) { return whole == 0 ? 0 : Clamp01(way / whole); };
    ForEachGlyph(layout, [&](const TextCharacter&, Vec3* corners) {
        for (int i = 0; i < 4; ++i) {
            const float u = share(corners[i].x - box.x, box.width), v = share(corners[i].y - box.y, box.height);
            const Vec2 bottom = Lerp(bottomLeft, bottomRight, u), top = Lerp(topLeft, topRight, u);
            corners[i] += Vec3(Lerp(bottom, top, v));
        }
    });
}

/// Slants the letters about their baseline.
class TextSkew : public TextEffect {
    COMPONENT(TextSkew)
protected:
    Settings Parameters() const override { return {Skew}; }
    void Shape(TextLayout& layout) override;

private:
    float Skew = 1;  ///< hundredths of a unit to the right for each unit of height
};

DESCRIBE(TextSkew, TextEffect) { FIELD(Skew); }

void TextSkew::Shape(TextLayout& layout) {
    ForEachGlyph(layout, [&](const TextCharacter& c, Vec3* corners) {
        const float slant = Skew * 0.01f, bottom = slant * (c.baseline - c.bottomRight.y), top = slant * (c.topRight.y - c.baseline);
        corners[0].x -= bottom, corners[3].x -= bottom;
        corners[1].x += top, corners[2].x += top;
    });
}

/// Puts the middle of the letters' ink on the middle of the text's box, whatever the font says of its lines.
class TextProVerticalCentered : public TextEffect {
    COMPONENT(TextProVerticalCentered)
protected:
    Settings Parameters() const override { return {float(ApplyCentering), OffsetBottom, OffsetTop}; }
    void Shape(TextLayout& layout) override;

private:
    bool ApplyCentering = true;
    // From the baseline down and from the highest letters up, in pixels of the font's glyphs
    float OffsetBottom = 4.06f, OffsetTop = -4.54f;
};

DESCRIBE(TextProVerticalCentered, TextEffect) {
    FIELD(ApplyCentering);
    FIELD(OffsetBottom);
    FIELD(OffsetTop);
}

void TextProVerticalCentered::Shape(TextLayout& layout) {
    if (!ApplyCentering) return;
    float miny = FLT_MAX, maxy = -FLT_MAX;
    ForEachGlyph(layout, [&](const TextCharacter& c, Vec3*) {
        miny = std::min(miny, c.baseline - c.scale * OffsetBottom);
        maxy = std::max(maxy, c.ascender + c.scale * OffsetTop);
    });
    const Rect box = m_TextComponent->Area();
    const float decalagey = box.y + box.height / 2 - (miny + maxy) / 2;
    ForEachGlyph(layout, [&](const TextCharacter&, Vec3* corners) {
        for (int i = 0; i < 4; ++i) corners[i].y += decalagey;
    });
}
