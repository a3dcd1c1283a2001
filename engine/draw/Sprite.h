#pragma once
#include <array>
#include <string>

#include "engine/draw/Texture.h"

class Atlas;

/// A picture that renderers show: a part of a texture, with its pivot and its size in the world.
class Sprite {
public:
    struct Border {
        float left = 0, bottom = 0, right = 0, top = 0;
        bool operator==(const Border&) const = default;
    };

    /// A sprite of an atlas: "bouton/vert". None, and a warning, when no atlas has it.
    static Shared<Sprite> Named(std::string_view name);
    /// Made at run time from a whole texture, or a part of it (pixels from its upper left corner).
    static Shared<Sprite> Of(Shared<Texture> texture, Vec2 pivot = {0.5f, 0.5f}, float pixelsPerUnit = 100);
    static Shared<Sprite> Of(Shared<Texture> texture, const Rect& part, Vec2 pivot = {0.5f, 0.5f}, float pixelsPerUnit = 100);

    std::string name;
    Vec2 pivot{0.5f, 0.5f};  ///< from the lower left corner, 0 to 1
    Border border;           ///< in pixels: what keeps its size in a nine-slice
    float pixelsPerUnit = 100;

    Vec2 Size() const { return pixels_.Size() / pixelsPerUnit; }  ///< in the world
    const Rect& Pixels() const { return pixels_; }                ///< from the upper left corner of its texture
    /// Its place in its texture. Known also while the atlas is absent.
    Rect Uv() const { return uv_; }

    /// None while its atlas has not arrived or was released. Asks for the atlas.
    const Shared<Texture>& TextureNow() const;

    /// Three more texture coordinates for each corner (lower left, upper left, upper right, lower right), for shaders.
    std::array<Vec2, 4> uv1{}, uv2{}, uv3{};

private:
    friend class Atlas;
    void SetPixels(const Rect& pixels, Vec2 whole);
    Rect pixels_, uv_;
    Shared<Texture> texture_;
    std::shared_ptr<Atlas> atlas_;
};
