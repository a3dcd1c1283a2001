#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

// What templates put beside a sprite to give its shader values of its own. Sprites that share a material go on sharing it.

/// Gives them anew whenever another sprite is shown or an animation changes them, and as soon as there is a sprite.
class SpriteShaderValues : public Component {
    COMPONENT(SpriteShaderValues)
public:
    void Enabled() override;
    void FrameStep() override {
        if (InitWaiting) InitParams();
    }
    void FieldsAnimated() override { InitParams(); }
    void Destroyed() override;

protected:
    virtual void Apply(SpriteRenderer& renderer, Sprite& sprite) = 0;
    virtual bool ClearsAll() const { return true; }  ///< values of the renderer's own, when this one goes

private:
    void InitParams();
    Ref<SpriteRenderer> spriteRenderer;
    bool InitWaiting = true;
};

DESCRIBE(SpriteShaderValues, Component) {}

void SpriteShaderValues::Enabled() {
    if (!spriteRenderer) spriteRenderer = Get<SpriteRenderer>();
    if (spriteRenderer) spriteRenderer->spriteChanged.AddOnce({this, &SpriteShaderValues::InitParams});
    InitParams();
}

void SpriteShaderValues::Destroyed() {
    if (!spriteRenderer) return;
    spriteRenderer->spriteChanged.Remove({this, &SpriteShaderValues::InitParams});
    if (ClearsAll()) spriteRenderer->ClearOwnProperties();
}

void SpriteShaderValues::InitParams() {
    InitWaiting = !spriteRenderer || !spriteRenderer->ShownSprite();
    if (!InitWaiting) Apply(*spriteRenderer, *spriteRenderer->ShownSprite());
}

/// A colour over the sprite's own, for the shader SpriteTint.
class SpriteTint : public SpriteShaderValues {
    COMPONENT(SpriteTint)
protected:
    void Apply(SpriteRenderer& renderer, Sprite&) override {
        static const PropertyName TintPowerProperty("_TintPower"), TintColorProperty("_TintColor");
        renderer.OwnProperties().Set(TintColorProperty, TintColor);
        renderer.OwnProperties().Set(TintPowerProperty, TintPower);
    }
    bool ClearsAll() const override { return false; }

private:
    float TintPower = 0;
    Color TintColor{0, 0, 0, 0};
};

DESCRIBE(SpriteTint, SpriteShaderValues) {
    FIELD(TintPower);
    FIELD(TintColor);
}

/// Where the sprite lies in its texture, as "_U" and "_V".
class SpriteUVPropertyBlock : public SpriteShaderValues {
    COMPONENT(SpriteUVPropertyBlock)
protected:
    void Apply(SpriteRenderer& renderer, Sprite& sprite) override {
        static const PropertyName UProperty("_U"), VProperty("_V");
        const Rect uv = sprite.Uv();
        renderer.OwnProperties().Set(UProperty, Vec2{uv.x, uv.Right()});
        renderer.OwnProperties().Set(VProperty, Vec2{uv.y, uv.Top()});
    }
};

DESCRIBE(SpriteUVPropertyBlock, SpriteShaderValues) {}

/// The same in the corners of the sprite itself, for all who show it: each corner's place in the sprite, then its reach in u
/// and in v.
class SpriteUVTexCoord : public SpriteShaderValues {
    COMPONENT(SpriteUVTexCoord)
protected:
    void Apply(SpriteRenderer&, Sprite& sprite) override {
        const Rect uv = sprite.Uv();
        const float right = uv.width > 0 ? 1 : 0, top = uv.height > 0 ? 1 : 0;
        // Texture coordinates run downwards: the lower corners have the greater v.
        sprite.uv1 = {Vec2{0, top}, Vec2{0, 0}, Vec2{right, 0}, Vec2{right, top}};
        sprite.uv2.fill({uv.x, uv.Right()});
        sprite.uv3.fill({uv.y, uv.Top()});
    }
};

DESCRIBE(SpriteUVTexCoord, SpriteShaderValues) {}

/// Gives the sprite's shader a picture of its slopes, as "_NormalMap".
class SpriteWithNormalMap : public Component {
    COMPONENT(SpriteWithNormalMap)
public:
    void Created() override {
        static const PropertyName NormalMapProperty("_NormalMap");
        if (auto mRenderer = Get<SpriteRenderer>()) mRenderer->OwnProperties().Set(NormalMapProperty, NormalMap);
    }

private:
    Shared<Texture> NormalMap;
};

DESCRIBE(SpriteWithNormalMap, Component) { REQUIRED(NormalMap); }
