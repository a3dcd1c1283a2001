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
    Rect rect = Pixels(), uv = sprite ? sprite->Uv() : Rect{0, 0, 1, 1};
    float shown = Clamp01(fill), right = rect.x + rect.width * shown, u = uv.x + uv.width * shown;
    std::uint32_t packed = Packed(color);
    Vertex* v = canvas.ScreenQuads(1, texture, material ? material : Material::Sprite());
    v[0] = {{rect.x, rect.y}, {uv.x, uv.Top()}, packed};
    v[1] = {{rect.x, rect.Top()}, {uv.x, uv.y}, packed};
    v[2] = {{right, rect.Top()}, {u, uv.y}, packed};
    v[3] = {{right, rect.y}, {u, uv.Top()}, packed};
}

bool ScreenImage::Covers(Vec2 pixel) const { return catchesTouches && IsRunning() && Pixels().Contains(pixel); }
