#include <cfloat>
#include <cmath>

#include "Scripts/UI/TextEffect.h"
#include "engine/data/Describe.h"
#include "engine/math/Matrix.h"
#include "engine/text/Text.h"

/// Sets a text on a curve: each letter stands where its place in the line falls on the curve, and turns with it.
class TextProOnACurve : public TextEffect {
    COMPONENT(TextProOnACurve)
protected:
    void Shape(TextLayout& layout) override;

    virtual bool HasCurve() const = 0;  ///< its settings make one; otherwise the text stays as it is
    /// Where a letter goes. MID: the middle of its baseline; SHARE: its place in the text from 0 to 1; WIDTH: the text's.
    virtual Affine Place(Vec2 mid, float share, const TextCharacter& c, const TextLayout& layout, float width) const = 0;

    static Affine Turned(const Vec3& position, const Vec3& degrees) { return Affine::Of(position, Quat::Euler(degrees), {1, 1, 1}); }
};

DESCRIBE(TextProOnACurve, TextEffect) {}

void TextProOnACurve::Shape(TextLayout& layout) {
    float left = FLT_MAX, right = -FLT_MAX;
    ForEachGlyph(layout, [&](const TextCharacter&, Vec3* corners) {
        left = std::min(left, corners[1].x);
        right = std::max(right, corners[3].x);
    });
    if (right - left < 0.001f || !HasCurve()) return;
    ForEachGlyph(layout, [&](const TextCharacter& c, Vec3* corners) {
        const Vec2 mid{(corners[0].x + corners[2].x) / 2, c.baseline};
        const Affine place = Place(mid, (mid.x - left) / (right - left), c, layout, right - left);
        for (int i = 0; i < 4; ++i) corners[i] = place.Point(corners[i] - Vec3(mid));
    });
}

/// Around an upright cylinder.
class TextProOnACylinder : public TextProOnACurve {
    COMPONENT(TextProOnACylinder)
protected:
    Settings Parameters() const override { return {m_radius, m_angularOffset}; }
    bool HasCurve() const override { return m_radius != 0; }
    Affine Place(Vec2 mid, float share, const TextCharacter&, const TextLayout&, float width) const override {
        const float angle = m_angularOffset * DEG - (share - 0.5f) * width / m_radius;
        return Turned({m_radius * std::cos(angle), mid.y, -m_radius * std::sin(angle)}, {0, angle / DEG - 90, 0});
    }

private:
    float m_radius = 10;
    float m_angularOffset = -90;  ///< degrees at the text's middle
};

DESCRIBE(TextProOnACylinder, TextProOnACurve) {
    FIELD(m_radius);
    FIELD(m_angularOffset);
}

enum class VerticalAlign { top, middle, bottom, none };

/// On a circle, to be read from outside or from inside.
class TextProOnACircle : public TextProOnACurve {
    COMPONENT(TextProOnACircle)
public:
    void SetAngularOffset(float newValue) { m_angularOffset = newValue; }

protected:
    Settings Parameters() const override { return {m_radius, m_angularOffset, float(m_align), float(m_textAlign), float(m_outside)}; }
    bool HasCurve() const override { return m_radius != 0; }
    Affine Place(Vec2 mid, float share, const TextCharacter& c, const TextLayout& layout, float width) const override;

private:
    float m_radius = 10;
    float m_angularOffset = -90;  ///< degrees at the text's middle
    VerticalAlign m_align = VerticalAlign::top;        ///< which point of the circle is the object's place
    VerticalAlign m_textAlign = VerticalAlign::bottom;  ///< how lines are stacked on the radius
    bool m_outside = true;
};

DESCRIBE(TextProOnACircle, TextProOnACurve) {
    FIELD(m_radius);
    FIELD(m_angularOffset);
    FIELD(m_align);
    FIELD(m_textAlign);
    FIELD(m_outside);
    METHOD(SetAngularOffset);
}

Affine TextProOnACircle::Place(Vec2, float share, const TextCharacter& c, const TextLayout& layout, float width) const {
    const float sens = m_outside ? -1.f : 1.f;
    const float angle = m_angularOffset * DEG + width / m_radius * (share - 0.5f) * sens;
    const float line = layout.lines[0].height, n = float(c.line), count = float(layout.lines.size());
    const float stacked = m_textAlign == VerticalAlign::top ? -n : m_textAlign == VerticalAlign::middle ? count / 2 - n : count - n;
    const float radius = m_radius - line + (c.baseline - c.descender) / 2 + line * stacked;
    const float centre = m_align == VerticalAlign::top ? -m_radius : m_align == VerticalAlign::bottom ? m_radius : 0;
    return Turned({radius * std::sin(angle), centre - radius * std::cos(angle), 0},
                  {0, 0, sens * 90 - std::atan2(std::cos(angle), std::sin(angle)) / DEG});
}

/// On a curve that rises ever faster.
class TextProOnAExp : public TextProOnACurve {
    COMPONENT(TextProOnAExp)
protected:
    Settings Parameters() const override { return {m_expBase}; }
    bool HasCurve() const override { return m_expBase > 0; }
    Affine Place(Vec2 mid, float, const TextCharacter& c, const TextLayout& layout, float) const override {
        const float y = std::pow(m_expBase, mid.x);
        return Turned({mid.x, y - layout.lines[0].high.y * float(c.line), 0}, {0, 0, std::atan(std::log(m_expBase) * y) / DEG});
    }

private:
    float m_expBase = 1.3f;
};

DESCRIBE(TextProOnAExp, TextProOnACurve) { FIELD(m_expBase); }
