/*
 * Draws a sprite as one quad, or as a grid of quads when it is sliced or tiled. Size and
 * LocalBounds settle the rectangle around the pivot, and Draw and WorldBounds both build on it.
 * For a grid, Draw has Cut divide each axis into spans and makes a quad for each pair of them.
 */
#include "engine/draw/SpriteRenderer.h"

#include "engine/data/Describe.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Scene.h"

DESCRIBE(SpriteRenderer, Drawable) {
    FIELD(sprite);
    FIELD(color);
    FIELD(mode);
    FIELD(size);
    FIELD(flipX);
    FIELD(flipY);
}

namespace {

/// A stretch of one axis: from and to, in the object's space and in the texture.
struct Span {
    float from, to, uvFrom, uvTo;
};

constexpr int MOST_SPANS = 258;

struct Spans {
    Span all[MOST_SPANS];
    int count = 0;
    // Leaves out stretches without length, so a sprite without borders costs no empty quads.
    void Add(float from, float to, float uvFrom, float uvTo) {
        if (to > from && count < MOST_SPANS) all[count++] = {from, to, uvFrom, uvTo};
    }
    const Span* begin() const { return all; }
    const Span* end() const { return all + count; }
};

// Cuts one axis of LENGTH into the low border, the middle (once, or repeated) and the high border. BORDERS and the
// sprite's own LENGTH are in the world; texture coordinates run from UV0 over the sprite's length.
void Cut(Spans& spans, float start, float length, float own, float low, float high, float uv0, float uv1, bool tiled) {
    // Borders that do not fit are shortened together: 2 and 2 in a length of 3 become 1.5 each.
    // Flipped, uv0 is the greater one, and the negative scale makes the coordinates run backwards.
    float scale = (uv1 - uv0) / own, squeeze = low + high > length ? length / (low + high) : 1;
    // Taken before the borders are squeezed: a shortened border still shows its whole part of the
    // texture.
    float uvLow = uv0 + low * scale, uvHigh = uv1 - high * scale, middle = own - low - high;
    low *= squeeze, high *= squeeze;
    float at = start + low, end = start + length - high;
    spans.Add(start, at, uv0, uvLow);
    if (!tiled || middle <= 0) {
        // Squeezed to a few rows it would be read from the picture's smaller copies, where its neighbours show through:
        // then only its centre is shown, as large as the borders.
        float left = end - at < middle ? (1 - (end - at) / middle) / 2 * (uvHigh - uvLow) : 0;
        // A middle 4 long with room for 1 leaves out 0.375 at each side and shows the central
        // quarter.
        spans.Add(at, end, uvLow + left, uvHigh - left);
    } else {
        // The middle gets 256 pieces at most. Where it would need more they become longer: 512
        // repeats of length 1 turn into 256 of length 2.
        float step = std::max(middle, (end - at) / (MOST_SPANS - 2));
        // The small margin keeps rounding from adding a last sliver.
        for (; at < end - 1e-5f; at += step) {
            // The last piece is cut together with its texture: room for 2.5 repeats gives 1, 1 and
            // a half.
            float part = std::min(1.f, (end - at) / step);
            spans.Add(at, at + part * step, uvLow, uvLow + part * (uvHigh - uvLow));
        }
    }
    spans.Add(end, start + length, uvHigh, uv1);
}

}  // namespace

void SpriteRenderer::SetSprite(Shared<Sprite> shown) {
    if (sprite == shown) return;
    sprite = std::move(shown);
    FieldsAnimated();
}

// The sprite last told of is remembered, so a change is told once, whether it came through
// SetSprite or straight into the field. It is set before the event, so a listener that calls back
// here does not start it again.
void SpriteRenderer::FieldsAnimated() {
    if (told_ == sprite) return;
    told_ = sprite;
    spriteChanged();
}

Vec2 SpriteRenderer::Size() const {
    if (mode != Mode::Simple || size != Vec2()) return size;
    return sprite ? sprite->Size() : Vec2();
}

void SpriteRenderer::SetSize(Vec2 drawn) {
    size = drawn;
    // In simple mode a size of zero would mean the sprite's own size; after the change of mode
    // zero means zero.
    if (mode == Mode::Simple) mode = Mode::Stretched;
}

Rect SpriteRenderer::LocalBounds() const {
    if (!sprite) return {};
    Vec2 drawn = Size(), pivot = sprite->pivot;
    // Flipping mirrors the picture about its pivot: 4 wide with pivot 0.25 it starts at -1,
    // flipped at -3.
    if (flipX) pivot.x = 1 - pivot.x;
    if (flipY) pivot.y = 1 - pivot.y;
    return {-pivot.x * drawn.x, -pivot.y * drawn.y, drawn.x, drawn.y};
}

Box SpriteRenderer::WorldBounds() const { return sprite ? Box::Of(LocalBounds(), Object().World()) : Box(); }

void SpriteRenderer::Draw(Canvas& canvas) {
    if (!sprite || color.a <= 0) return;
    const Shared<Texture>& texture = sprite->TextureNow();
    if (!texture || texture->IsDestroyed()) return;
    const Shared<Material>& look = material ? material : Material::Sprite();
    const Affine& place = Object().World();
    Rect rect = LocalBounds(), uv = sprite->Uv();
    std::uint32_t packed = Packed(color);
    // Texture coordinates run downwards.
    float u0 = uv.x, u1 = uv.Right(), v0 = uv.Top(), v1 = uv.y;
    if (flipX) std::swap(u0, u1);
    if (flipY) std::swap(v0, v1);

    if (mode == Mode::Simple || mode == Mode::Stretched) {
        Vertex* v = canvas.Quads(1, texture, look);
        // The corners are sums of the object's axes in the world, so turning and scaling are
        // included.
        Vec3 corner = place.Point({rect.x, rect.y}), up = place.y * rect.height, right = place.x * rect.width;
        const auto &uv1 = sprite->uv1, &uv2 = sprite->uv2, &uv3 = sprite->uv3;
        v[0] = {corner, {u0, v0}, packed, uv1[0], uv2[0], uv3[0]};
        v[1] = {corner + up, {u0, v1}, packed, uv1[1], uv2[1], uv3[1]};
        v[2] = {corner + up + right, {u1, v1}, packed, uv1[2], uv2[2], uv3[2]};
        v[3] = {corner + right, {u1, v0}, packed, uv1[3], uv2[3], uv3[3]};
        return;
    }

    Spans across, upwards;
    Vec2 own = sprite->Size();
    Sprite::Border border = sprite->border;
    float unit = 1 / sprite->pixelsPerUnit;
    // Cut takes the borders in the order in which they stand on the object. Flipped, the sprite's
    // right border stands on the left, where u0 now begins.
    if (flipX) std::swap(border.left, border.right);
    if (flipY) std::swap(border.bottom, border.top);
    bool tiled = mode == Mode::Tiled;
    Cut(across, rect.x, rect.width, own.x, border.left * unit, border.right * unit, u0, u1, tiled);
    Cut(upwards, rect.y, rect.height, own.y, border.bottom * unit, border.top * unit, v0, v1, tiled);
    // All quads are asked for at once, so the loops below must write just four vertices for each
    // pair of spans.
    Vertex* v = canvas.Quads(across.count * upwards.count, texture, look);
    for (const Span& y : upwards)
        for (const Span& x : across) {
            *v++ = {place.Point({x.from, y.from}), {x.uvFrom, y.uvFrom}, packed};
            *v++ = {place.Point({x.from, y.to}), {x.uvFrom, y.uvTo}, packed};
            *v++ = {place.Point({x.to, y.to}), {x.uvTo, y.uvTo}, packed};
            *v++ = {place.Point({x.to, y.from}), {x.uvTo, y.uvFrom}, packed};
        }
}
