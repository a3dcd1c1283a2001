#include "engine/app/Viewer.h"

#include "engine/core/Log.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"

namespace {

// All sprites in rows, as large as fits.
void ShowSprites(const std::vector<Shared<Sprite>>& sprites) {
    SceneObject& gallery = Scene::Create("Sprites");
    Vec2 seen = Camera::Main().SeenAt(10);
    int columns = 1;
    while (columns * int(columns * seen.y / seen.x) < int(sprites.size())) ++columns;
    float cell = seen.x / columns;
    for (int i = 0; i < int(sprites.size()); ++i) {
        SceneObject& object = Scene::Create(sprites[i]->name, gallery);
        auto renderer = object.Add<SpriteRenderer>();
        renderer->SetSprite(sprites[i]);
        Vec2 size = sprites[i]->Size();
        float scale = std::min(1.f, cell * 0.9f / std::max(size.x, size.y));
        object.SetLocalScale(scale);
        Vec2 center = renderer->LocalBounds().Center() * scale;
        object.SetLocalPosition(Vec2{(i % columns + 0.5f) * cell - seen.x / 2, seen.y / 2 - (i / columns + 0.5f) * cell} - center);
    }
}

}  // namespace

/// The edges of everything that can be touched.
class TouchFrames : public Drawable {
    COMPONENT(TouchFrames)
public:
    TouchFrames() { sortingLayer = SortingLayer::Screen; }
    Box WorldBounds() const override { return Box::Of({-1000, -1000, 2000, 2000}, {}); }
    void Draw(Canvas& canvas) override {
        for (const auto& area : Scene::FindAll<TouchArea>())
            if (area->IsRunning()) Frame(canvas, *area);
    }

private:
    static void Frame(Canvas& canvas, const TouchArea& area) {
        constexpr float WIDTH = 0.03f;
        const Affine& place = area.Object().World();
        Vec3 middle = place.Point(area.center - Vec3{0, 0, area.size.z / 2});
        Vec3 right = place.x * (area.size.x / 2), up = place.y * (area.size.y / 2);
        Vec3 corners[] = {middle - right - up, middle - right + up, middle + right + up, middle + right - up};
        std::uint32_t color = Packed(Color::Hex(0x00FF66));
        for (int i = 0; i < 4; ++i) {
            const Vec3 &from = corners[i], &to = corners[(i + 1) % 4];
            Vec3 inwards = (middle - from).Unit() * WIDTH, back = (middle - to).Unit() * WIDTH;
            Vertex* v = canvas.Quads(1, Texture::White(), Material::Sprite());
            v[0] = {from, {0, 1}, color};
            v[1] = {from + inwards, {0, 0}, color};
            v[2] = {to + back, {1, 0}, color};
            v[3] = {to, {1, 1}, color};
        }
    }
};
DESCRIBE(TouchFrames, Drawable) {}

void Viewer::Open(const std::string& name) {
    constexpr std::string_view ATLASES = "atlases/";
    std::string atlas = name.starts_with(ATLASES) ? name.substr(ATLASES.size()) : "";
    if (Atlas::Exists(atlas)) return ShowSprites(Atlas::Sprites(atlas));
    Camera::Main();
    if (Templates::Instantiate(name)) return;
    Log::Error("There is nothing called '" + name + "' to show");
}

void Viewer::List() {
    std::vector<Shared<Sprite>> all;
    for (const std::string& name : Atlas::Names())
        for (auto& sprite : Atlas::Sprites(name)) all.push_back(sprite);
    ShowSprites(all);
}

void Viewer::ShowTouchAreas() { Scene::Create("TouchFrames").Add<TouchFrames>(); }
