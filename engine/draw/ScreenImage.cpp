/*
 * Draws a sprite or a plain colour onto the screen as three quads side by side. Pixels works out
 * the rectangle from the screen's present size, and both Draw and Covers ask it, so picture and
 * touch area follow the window together.
 */
#include "engine/draw/ScreenImage.h"

#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Scene.h"

DESCRIBE(ScreenImage, Drawable) {
    FIELD(share);
    FIELD(units);
    FIELD(sprite);
    FIELD(color);
    FIELD(fill);
    FIELD(catchesTouches);
}

Rect ScreenImage::Pixels() const {
    Vec2 size = Screen::Size();
    float unit = size.y / 1024;
    Rect rect{share.x * size.x + units.x * unit, share.y * size.y + units.y * unit,
              share.width * size.x + units.width * unit, share.height * size.y + units.height * unit};
    Vec3 scale = Object().LocalScale();
    // Scaled about the middle: 200 x 100 around (300, 200) at scale 2 becomes 400 x 200 with its
    // corner at (100, 100).
    Vec2 scaled{rect.width * scale.x, rect.height * scale.y}, corner = rect.Center() - scaled / 2;
    return {corner.x, corner.y, scaled.x, scaled.y};
}

// In the way of every camera; it is drawn for the main one.
Box ScreenImage::WorldBounds() const {
    Box all;
    all.low = {-1e6f, -1e6f, -1e6f}, all.high = {1e6f, 1e6f, 1e6f};
    return all;
}

void ScreenImage::Draw(Canvas& canvas) {
    if (color.a <= 0 || fill <= 0 || &canvas.Viewer() != &Camera::Main()) return;
    const Shared<Texture>& texture = sprite ? sprite->TextureNow() : Texture::White();
    if (!texture) return;
    // The ends of a bar keep their form however long it is; the fill cuts it off.
    Rect rect = Pixels(), uv = sprite ? sprite->Uv() : Rect{0, 0, 1, 1}, own = sprite ? sprite->Pixels() : rect;
    Sprite::Border border = sprite ? sprite->border : Sprite::Border();
    // Borders grow with the height: a sprite 50 high shown 100 high doubles them. Without a sprite
    // they are 0 and the outer quads have no width.
    float grown = rect.height / own.height, u = uv.width / own.width, end = rect.x + rect.width * Clamp01(fill);
    const Vec2 cuts[] = {{rect.x, uv.x},
                         {rect.x + border.left * grown, uv.x + border.left * u},
                         {rect.Right() - border.right * grown, uv.Right() - border.right * u},
                         {rect.Right(), uv.Right()}};
    std::uint32_t packed = Packed(color);
    Vertex* v = canvas.ScreenQuads(3, texture, material ? material : Material::Sprite());
    for (int i = 0; i < 3; ++i) {
        Vec2 from = cuts[i], to = cuts[i + 1];
        // Three quads were asked for, so one beyond the end shrinks to nothing instead of being
        // left out. One that crosses it is cut in place and texture alike: from 20 to 80 with the
        // end at 50, it stops halfway through its part of the picture.
        if (from.x > end) from = to = {end, from.y};
        else if (to.x > end) to = Lerp(from, to, (end - from.x) / (to.x - from.x));
        *v++ = {{from.x, rect.y}, {from.y, uv.Top()}, packed};
        *v++ = {{from.x, rect.Top()}, {from.y, uv.y}, packed};
        *v++ = {{to.x, rect.Top()}, {to.y, uv.y}, packed};
        *v++ = {{to.x, rect.y}, {to.y, uv.Top()}, packed};
    }
}

bool ScreenImage::Covers(Vec2 pixel) const { return catchesTouches && IsRunning() && Pixels().Contains(pixel); }
