#pragma once
#include "engine/core/Ref.h"
#include "engine/core/Task.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/math/Easing.h"

/// Sprites of pictures that were made or downloaded, and a colour laid over any sprite.
class SpriteUtils {
public:
    static Shared<Sprite> Create(Shared<Texture> texture) { return texture ? Sprite::Of(std::move(texture)) : nullptr; }
    /// A profile photo: three units wide, whatever its resolution.
    static Shared<Sprite> CreateFBImg(Shared<Texture> texture);

    /// TINT: from 0, the sprite's own colours, to 1. Ends a running animation of that sprite.
    static void SetTint(SpriteRenderer& sprite, const Color& teinte, float tint = 1);
    /// Moves the tint from one power to another. A newer one of the same sprite stops it where it is. RESTOREMATERIAL: at
    /// the end it looks as before its first tint. SHARED: it shows the colour and power of all sprites tinted so.
    static Task<> AnimeTint(Ref<SpriteRenderer> sprite, Color teinte, float duration = 0.2f, float tintFrom = 0,
                            float tintTo = 1, float delai = 0, Easing ease = Easing::Linear,
                            bool restoreMaterial = false, bool shared = false);
};
