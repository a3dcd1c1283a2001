/*
 * Copies the texture bounds of the sprite shown at creation to the shader: _U gets left and right,
 * _V bottom and top. A sprite shown later is not followed.
 */
#include "Scripts/UI/SpriteAtlasUVFromSprite.h"

#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

DESCRIBE(SpriteAtlasUVFromSprite, Component) {}

void SpriteAtlasUVFromSprite::Created() {
    static const PropertyName U("_U"), V("_V");
    Ref<SpriteRenderer> renderer = Get<SpriteRenderer>();
    if (!renderer || !renderer->ShownSprite()) return;
    Rect uv = renderer->ShownSprite()->Uv();
    renderer->OwnProperties().Set(U, Vec2{uv.x, uv.Right()});
    renderer->OwnProperties().Set(V, Vec2{uv.y, uv.Top()});
}
