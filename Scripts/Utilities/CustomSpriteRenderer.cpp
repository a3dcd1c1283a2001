/*
 * Replaces a sprite's drawing by a child object that samples a shared texture array. Couche finds
 * or fills the layer for the sprite's texture; Started then builds the child and disables the
 * original renderer. The array and the list of its layers are shared by all instances, and a
 * texture's place in that list is its layer number.
 */
#include "Scripts/Utilities/CustomSpriteRenderer.h"

#include <algorithm>

#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

DESCRIBE(CustomSpriteRenderer, Component) { FIELD(isLightProbeEnabled); }

static constexpr int LARGEUR = 512, COUCHES = 128;

static Shared<Texture> tableau = AtLoad(tableau);
static std::vector<Shared<Texture>> couches = AtLoad(couches);  // the texture of each layer

// The layer that holds the texture, from now on; -1 when it does not fit.
static int Couche(const Shared<Texture>& texture) {
    if (texture->Width() != LARGEUR) return -1;
    const auto connue = std::ranges::find(couches, texture);
    if (connue != couches.end()) return int(connue - couches.begin());
    // The first texture accepted sets the height for good. If it is 512 x 1024, it gets layer 0, a
    // later one of 512 x 256 gets -1, and the next of 512 x 1024 gets layer 1.
    if (!tableau) tableau = Texture::Layers(LARGEUR, texture->Height(), COUCHES);
    if (texture->Height() != tableau->Height() || couches.size() == COUCHES) return -1;
    tableau->SetLayer(int(couches.size()), texture);
    couches.push_back(texture);
    return int(couches.size()) - 1;
}

void CustomSpriteRenderer::Started() {
    static const PropertyName TEXTURES("_Textures"), INDEX("_TextureIndex"), UV("_NewUV");
    const Ref<SpriteRenderer> image = Get<SpriteRenderer>();
    if (!image || !image->ShownSprite() || !image->ShownSprite()->TextureNow()) return;
    const Sprite& sprite = *image->ShownSprite();
    const int couche = Couche(sprite.TextureNow());
    const Shared<Material> material = Material::Named(isLightProbeEnabled ? "InstancedSpriteLightProbe" : "InstancedSprite");
    // Leaves before anything is created, so the original renderer goes on drawing.
    if (couche < 0 || !material) return;
    // The array is set on the shared material; what differs between sprites, layer and texture
    // area, goes into the quad's own properties below.
    material->properties.Set(TEXTURES, tableau);

    SceneObject& object = Scene::Create(Object().name + "_mesh", Object());
    object.layer = Object().layer;
    const Ref<SpriteRenderer> quad = object.Add<SpriteRenderer>();
    // The white sprite only supplies a quad with the right pivot; its size is set from the real
    // sprite next.
    quad->SetSprite(Sprite::Of(Texture::White(), sprite.pivot));
    quad->SetSize(sprite.Size());
    quad->flipX = image->flipX, quad->flipY = image->flipY;
    quad->color = image->color;
    quad->sortingLayer = image->sortingLayer, quad->order = image->order;
    quad->material = material;
    const Rect uv = sprite.Uv();
    quad->OwnProperties().Set(INDEX, float(couche));
    // Size first, then offset.
    quad->OwnProperties().Set(UV, uv.width, uv.height, uv.x, uv.y);
    image->SetEnabled(false);
}
