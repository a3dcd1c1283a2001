/*
 * Makes sprites from textures at run time and finds the texture a sprite shows now, its atlas's
 * before its own.
 */
#include "engine/draw/Sprite.h"

#include "engine/draw/Atlas.h"

Shared<Sprite> Sprite::Of(Shared<Texture> texture, Vec2 pivot, float pixelsPerUnit) {
    Rect all{0, 0, float(texture->Width()), float(texture->Height())};
    return Of(std::move(texture), all, pivot, pixelsPerUnit);
}

Shared<Sprite> Sprite::Of(Shared<Texture> texture, const Rect& part, Vec2 pivot, float pixelsPerUnit) {
    auto sprite = Shared<Sprite>::Make();
    sprite->pivot = pivot;
    sprite->pixelsPerUnit = pixelsPerUnit;
    // Has to come before the texture is moved away below.
    sprite->SetPixels(part, texture->Size());
    sprite->texture_ = std::move(texture);
    return sprite;
}

void Sprite::SetPixels(const Rect& pixels, Vec2 whole) {
    pixels_ = pixels;
    // A part 64 wide at x 128 of a texture 256 wide gets x 0.5 and width 0.25.
    uv_ = {pixels.x / whole.x, pixels.y / whole.y, pixels.width / whole.x, pixels.height / whole.y};
}

const Shared<Texture>& Sprite::TextureNow() const { return atlas_ ? atlas_->TextureNow() : texture_; }
