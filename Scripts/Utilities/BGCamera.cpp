#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

// What fills a window that is wider or taller than the game's picture: the picture itself, blurred

/// Keeps the background as large as the screen, as a camera that sees 10 units in height needs it.
class BGCamera : public Component {
    COMPONENT(BGCamera)
public:
    void Created() override {
        ResolutionUtils::OnResolutionChange.AddOnce({this, &BGCamera::HandleResize});
        HandleResize(Screen::Size());
    }
    void Destroyed() override { ResolutionUtils::OnResolutionChange.Remove({this, &BGCamera::HandleResize}); }

private:
    void HandleResize(Vec2 size) {
        if (size.x <= 0 || size.y <= 0) return;
        const float s = 10 * std::max(size.x / size.y, ResolutionUtils::GetRatioMin());
        bgObject->SetLocalScale({s, size.x < size.y ? 10 : s, 1});
    }
    Ref<SceneObject> bgObject;
};

DESCRIBE(BGCamera, Component) { REQUIRED(bgObject); }

/// Copies each frame what the main camera has drawn, and gives it to a sprite.
class BGCameraRenderFeature : public Component {
    COMPONENT(BGCameraRenderFeature)
public:
    void Enabled() override { Camera::Main().drawn.AddOnce({this, &BGCameraRenderFeature::Copier}); }
    void Disabled() override { Camera::Main().drawn.Remove({this, &BGCameraRenderFeature::Copier}); }

private:
    void Copier();
    void Flouter(const Shared<Texture>& de, const Shared<Texture>& vers, Vec2 pas) {
        material->properties.Set("_Step", pas);
        vers->Take(de, *material);
    }

    Ref<SpriteRenderer> image;
    Shared<Material> material;  ///< blurs one way
    bool isBlur = true;
    float finesse = 0.125f;     ///< of the copy, as a share of the screen's
    Shared<Texture> renderTexture, enTravers;
};

DESCRIBE(BGCameraRenderFeature, Component) {
    REQUIRED(image);
    REQUIRED(material);
    FIELD(isBlur);
    FIELD(finesse);
}

void BGCameraRenderFeature::Copier() {
    const int width = int(Screen::Width() * finesse), height = int(Screen::Height() * finesse);
    if (width < 1 || height < 1) return;
    if (!renderTexture || renderTexture->Width() != width || renderTexture->Height() != height) {
        renderTexture = Texture::Target(width, height);
        enTravers = Texture::Target(width, height);
        // Only the game's own part, or the bands would show themselves.
        const Rect vue = Camera::Main().viewport;
        image->SetSprite(Sprite::Of(renderTexture, Rect{vue.x * float(width), (1 - vue.Top()) * float(height), vue.width * float(width), vue.height * float(height)}));
    }
    renderTexture->TakeScreen();
    if (!isBlur) return;
    Flouter(renderTexture, enTravers, {0, 1.f / float(height)});
    Flouter(enTravers, renderTexture, {1.f / float(width), 0});
}
