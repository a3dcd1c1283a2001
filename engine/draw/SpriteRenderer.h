#pragma once
#include "engine/data/Event.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"
#include "engine/math/Color.h"

/// Shows a sprite.
class SpriteRenderer : public Drawable {
    COMPONENT(SpriteRenderer)
public:
    enum class Mode {
        Simple,     ///< as large as the sprite, unless a template gives a SIZE
        Stretched,  ///< as large as SIZE
        Sliced,     ///< as large as SIZE; the sprite's border keeps its width
        Tiled,      ///< as large as SIZE, filled with repeated sprites; the border stands once
    };

    const Shared<Sprite>& ShownSprite() const { return sprite; }
    void SetSprite(Shared<Sprite> shown);
    /// Told when another sprite is shown, also by an animation.
    Event<> spriteChanged;

    Color color;
    void SetAlpha(float alpha) { color.a = alpha; }
    Mode mode = Mode::Simple;
    bool flipX = false, flipY = false;

    Vec2 Size() const;  ///< as drawn, before the object's scale
    void SetSize(Vec2 drawn);  ///< one that was simple is stretched from now on
    void SetWidth(float width) { SetSize({width, Size().y}); }
    void SetHeight(float height) { SetSize({Size().x, height}); }
    Rect LocalBounds() const;

    SpriteRenderer() { material = Material::Sprite(); }

    Box WorldBounds() const override;
    void Draw(Canvas& canvas) override;
    void FieldsAnimated() override;

private:
    Shared<Sprite> sprite, told_;
    Vec2 size;
};
