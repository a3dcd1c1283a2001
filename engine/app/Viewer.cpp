#include "engine/app/Viewer.h"

#include "engine/core/Log.h"
#include "engine/data/Templates.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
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

void Viewer::Open(const std::string& name) {
    constexpr std::string_view ATLASES = "atlases/";
    std::string atlas = name.starts_with(ATLASES) ? name.substr(ATLASES.size()) : "";
    if (Atlas::Exists(atlas)) return ShowSprites(Atlas::Sprites(atlas));
    if (Templates::Instantiate(name)) return;
    Log::Error("There is nothing called '" + name + "' to show");
}

void Viewer::List() {
    std::vector<Shared<Sprite>> all;
    for (const std::string& name : Atlas::Names())
        for (auto& sprite : Atlas::Sprites(name)) all.push_back(sprite);
    ShowSprites(all);
}

void Viewer::ShowTouchAreas() {}
