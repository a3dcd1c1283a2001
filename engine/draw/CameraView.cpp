/*
 * Sizes another camera's target to the pixels it covers in the main camera's view, then draws that
 * target as a single quad. LateStep has to have made the target before Draw shows anything.
 */
#include "engine/draw/CameraView.h"

#include "engine/data/Describe.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Scene.h"

DESCRIBE(CameraView, Drawable) {
    REQUIRED(camera);
    FIELD(size);
    FIELD(color);
    FIELD(sharpness);
}

// The picture follows the size at which it is shown.
void CameraView::LateStep() {
    if (!camera) return;
    const Affine& place = Object().World();
    Camera& viewer = Camera::Main();
    // Pixels for one world unit at this depth: 1155 pixels over 11.55 units are 100, and sharpness
    // 2 makes 200, so a width of 5 gets 1000.
    float pixels = viewer.PixelArea().height / viewer.SeenAt(viewer.ViewPlace().Point(place.origin).z).y * float(sharpness);
    int width = std::clamp(int(place.x.Length() * size.x * pixels), 1, 4096);
    int height = std::clamp(int(place.y.Length() * size.y * pixels), 1, 4096);
    Shared<Texture>& target = camera->target;
    // Replaced only when the size changes, else every frame would make a new texture.
    if (!target || target->Width() != width || target->Height() != height) target = Texture::Target(width, height);
}

Box CameraView::WorldBounds() const { return Box::Of(Rect::Around({}, size), Object().World()); }

void CameraView::Draw(Canvas& canvas) {
    // The camera must not draw its own target into itself.
    if (!camera || !camera->target || &canvas.Viewer() == camera.Get()) return;
    const Vec2 half = size / 2;
    std::uint32_t packed = Packed(color);
    // The v coordinate runs downwards, so the lower corners have 1.
    const Vertex corners[] = {{{-half.x, -half.y}, {0, 1}, packed}, {{-half.x, half.y}, {0, 0}, packed},
                              {{half.x, half.y}, {1, 0}, packed}, {{half.x, -half.y}, {1, 1}, packed}};
    canvas.Add(corners, Object().World(), camera->target, material ? material : Material::Sprite());
}
