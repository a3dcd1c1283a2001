/*
 * Opens a template, an atlas or a special view by name, or lists the names to click on. A click on
 * a ViewerEntry removes the list and calls Viewer::Open, which sees to it that a ViewerKeys exists
 * before it fills the scene. From then on ViewerKeys acts once a frame: it makes hidden things
 * appear, handles the keys and restarts the program when the templates on disk change. The name
 * opened last and the function for special views are shared by the whole file.
 */
#include "engine/app/Viewer.h"

#include <cstdio>
#include <filesystem>

#include "engine/app/Program.h"
#include "engine/app/SceneTree.h"
#include "engine/core/Declarations.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Resources.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

namespace {

constexpr std::string_view ATLASES = "atlases/";

// All sprites in rows, as large as fits.
void ShowSprites(const std::vector<Shared<Sprite>>& sprites) {
    SceneObject& gallery = Scene::Create("Sprites");
    Vec2 seen = Camera::Main().SeenAt(10);
    // Looks for the fewest columns whose square cells hold all sprites. With a view of 16 by 9 and
    // 10 sprites, 4 columns give int(2.25) = 2 rows and 8 cells, too few; 5 give int(2.81) = 2
    // rows and 10 cells, which is enough.
    int columns = 1;
    while (columns * int(columns * seen.y / seen.x) < int(sprites.size())) ++columns;
    float cell = seen.x / columns;
    for (int i = 0; i < int(sprites.size()); ++i) {
        SceneObject& object = Scene::Create(sprites[i]->name, gallery);
        auto renderer = object.Add<SpriteRenderer>();
        renderer->SetSprite(sprites[i]);
        Vec2 size = sprites[i]->Size();
        // Large sprites shrink to nine tenths of a cell, which leaves a gap between neighbours.
        // Small ones keep their size, as the scale stops at 1.
        float scale = std::min(1.f, cell * 0.9f / std::max(size.x, size.y));
        object.SetLocalScale(scale);
        // A sprite need not be centred on its object's origin. Taking off the scaled centre of its
        // bounds puts the picture, not the origin, in the middle of the cell.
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
    // A fixed box of 2000 by 2000 around the origin stands in for the real extent, which would
    // change with every area that moves.
    Box WorldBounds() const override { return Box::Of({-1000, -1000, 2000, 2000}, {}); }
    void Draw(Canvas& canvas) override {
        for (const auto& area : Scene::FindAll<TouchArea>())
            if (area->IsRunning()) Frame(canvas, *area);
    }

private:
    static void Frame(Canvas& canvas, const TouchArea& area) {
        constexpr float WIDTH = 0.03f;
        const Affine& place = area.Object().World();
        // The frame lies on the face of the area towards lower z, half its depth from the centre.
        // It goes through the object's world transform, so it turns and scales with the object.
        Vec3 middle = place.Point(area.center - Vec3{0, 0, area.size.z / 2});
        Vec3 right = place.x * (area.size.x / 2), up = place.y * (area.size.y / 2);
        Vec3 corners[] = {middle - right - up, middle - right + up, middle + right + up, middle + right - up};
        std::uint32_t color = Packed(Color::Hex(0x00FF66));
        // Unit vectors make the border equally wide on all sides, however large or stretched the
        // area is.
        Vec3 side = right.Unit() * WIDTH, top = up.Unit() * WIDTH;
        // One diagonal for each corner, in the same order as the corners: the first corner is left
        // and below, so its way inwards is right and up. Changing one order without the other
        // turns the border inside out.
        Vec3 inner[] = {side + top, side - top, -side - top, top - side};
        for (int i = 0; i < 4; ++i) {
            // The remainder joins the last corner to the first. Each side is a quad with slanted
            // ends, so neighbours meet at the corners without overlapping.
            const Vec3 &from = corners[i], &to = corners[(i + 1) % 4], &inwards = inner[i], &back = inner[(i + 1) % 4];
            Vertex* v = canvas.Quads(1, Texture::White(), Material::Sprite());
            v[0] = {from, {0, 1}, color};
            v[1] = {from + inwards, {0, 0}, color};
            v[2] = {to + back, {1, 0}, color};
            v[3] = {to, {1, 1}, color};
        }
    }
};
DESCRIBE(TouchFrames, Drawable) {}

namespace {

std::string shown;

// Changes with every template that is saved, comes or goes.
std::size_t StateOfTemplates() {
    std::size_t state = 0;
    std::error_code gone;  // while it is written
    for (const std::string& name : Resources::Names("templates", ".template")) {
        // The error code keeps a file that vanishes between listing and asking from throwing. The
        // factor 31 makes the order count: times 5 and 7 give 5 * 31 + 7 = 162, while 7 and 5 give
        // 222.
        auto saved = std::filesystem::last_write_time(Resources::Path("templates/" + name, {".template"}), gone);
        state = state * 31 + std::size_t(saved.time_since_epoch().count());
    }
    return state;
}

/// What stands by, even beside the screen, until the game's code fills it and lets it come in, or switches it on.
void Reveal(SceneObject& object, bool switchOn) {
    if (switchOn) object.SetActive(true);
    const float seen = Camera::Main().SeenAt(10).x;
    // Only x is looked at and set to 0; height and depth stay. The limit is the full width of the
    // view, not half, so what stands just past the edge is left where it is.
    if (const Vec3 at = object.LocalPosition(); std::abs(at.x) > seen) object.SetLocalPosition({0, at.y, at.z});
    if (object.LocalScale() == Vec3()) object.SetLocalScale(1);
    if (auto picture = object.Get<SpriteRenderer>(); picture && picture->LocalBounds().Size().x < seen) picture->color.a = 1;  // no veils
    if (auto text = object.Get<Text>()) {
        text->color.a = 1;
        if (text->text.empty()) text->text = object.name;
    }
    // The children are copied first, so the walk does not depend on the list staying as it is
    // while they are changed and switched on.
    const auto children = object.Children();
    for (SceneObject* child : std::vector<SceneObject*>(children.begin(), children.end())) Reveal(*child, switchOn);
}

}  // namespace

PROGRAM_LOAD(Viewer) { shown.clear(); }

/// What can be done while something is shown.
class ViewerKeys : public Component {
    COMPONENT(ViewerKeys)
public:
    void FrameStep() override {
        constexpr int TO_APPEAR = 5;  // frames
        // At frame 5 things are moved and made opaque, but stay switched off if they were. If
        // still nothing shows at frame 10, a second pass switches them on too. Game code thus has
        // a few frames to show things itself. With asItIs set the counter does not even advance.
        if (!asItIs && (++frames_ == TO_APPEAR || frames_ == 2 * TO_APPEAR))
            if (!ShowsSomething())
                for (SceneObject* root : std::vector(Scene::Roots())) Reveal(*root, frames_ > TO_APPEAR);
        if (Input::WentDown(Key::F1)) std::fputs(SceneTree().c_str(), stdout), std::fflush(stdout);
        if (Input::WentDown(Key::Escape)) {
            // The roots are copied, as destroying them changes the list. This component's own
            // object is among them, so the method returns right after the list is built.
            for (SceneObject* root : std::vector(Scene::Roots())) Scene::Destroy(*root);
            return Viewer::List();
        }
        // The files are looked at about every 0.3 seconds rather than each frame, by the clock
        // that scaled game time does not slow down. They are compared with their state when this
        // component was made.
        if (Time::UnscaledNow() < nextLook_) return;
        nextLook_ = Time::UnscaledNow() + 0.3;
        if (StateOfTemplates() != templates_) Program::Restart();
    }

    bool asItIs = false;  ///< nothing is made to appear

private:
    int frames_ = 0;
    std::size_t templates_ = StateOfTemplates();
    double nextLook_ = 0;
};
DESCRIBE(ViewerKeys, Component) {}

std::string Viewer::Shown() { return shown; }

static bool (*openSpecially)(const std::string& name) = [](const std::string&) { return false; };
// The function must not be null, as Open calls it unchecked. Until one is set, the default above
// answers false to every name.
void Viewer::OpenWith(bool (*open)(const std::string& name)) { openSpecially = open; }

bool Viewer::Open(const std::string& name) {
    shown = name;
    // Has to come first: the branch for special views below uses the component it finds without a
    // check.
    if (!Scene::FindFirst<ViewerKeys>()) Scene::Create("[viewer]").Add<ViewerKeys>();
    std::string atlas = name.starts_with(ATLASES) ? name.substr(ATLASES.size()) : "";
    if (Atlas::Exists(atlas)) return ShowSprites(Atlas::Sprites(atlas)), true;
    // The assignment also gives the return value true. It tells ViewerKeys to leave the scene
    // alone, since a special view decides for itself what shows.
    if (openSpecially(name)) return Scene::FindFirst<ViewerKeys>()->asItIs = true;
    Camera::Main();
    if (Templates::Instantiate(name)) return true;
    Log::Error("There is nothing called '" + name + "' to show");
    List();
    return false;
}

/// Opens what its object is named after, in place of the list.
class ViewerEntry : public Component {
    COMPONENT(ViewerEntry)
public:
    void PointerClicked(const PointerEvent&) override {
        // The parent is the whole list, so all entries go, not just the one that was clicked.
        Scene::Destroy(Object().Parent());
        Viewer::Open(Object().name);
    }
};
DESCRIBE(ViewerEntry, Component) {}

void Viewer::List() {
    constexpr int ROWS = 40;
    constexpr float MARGIN = 0.2f;
    std::vector<std::string> names = Resources::Names("templates", ".template");
    for (const std::string& atlas : Atlas::Names()) names.push_back(std::string(ATLASES) + atlas);
    SceneObject& list = Scene::Create("List");
    Vec2 seen = Camera::Main().SeenAt(10);
    // Rounds up, with two columns at least: 81 names give 120 / 40 = 3, while 30 names would give
    // 1 and get 2.
    int columns = std::max(2, (int(names.size()) + ROWS - 1) / ROWS);
    Vec2 cell{(seen.x - 2 * MARGIN) / float(columns), (seen.y - 2 * MARGIN) / ROWS};
    for (int i = 0; i < int(names.size()); ++i) {
        // The object's name is what ViewerEntry passes to Open, so it must stay the full name,
        // with the prefix of an atlas.
        SceneObject& object = Scene::Create(names[i], list);
        // Names run down a column before the next one starts: number 41 is in column 1, row 1,
        // both counted from 0.
        object.SetLocalPosition({(float(i / ROWS) + 0.5f) * cell.x - seen.x / 2 + MARGIN,
                                 seen.y / 2 - MARGIN - (float(i % ROWS) + 0.5f) * cell.y});
        auto text = object.Add<Text>();
        text->text = names[i];
        text->box = cell;
        text->align = TextAlign::Left;
        text->autoSize = true;
        text->maxSize = 2;
        // As large as the cell, so a click beside a short name still opens it.
        object.Add<TouchArea>()->size = {cell.x, cell.y, 0.1f};
        object.Add<ViewerEntry>();
    }
}

void Viewer::ShowTouchAreas() { Scene::Create("TouchFrames").Add<TouchFrames>(); }
