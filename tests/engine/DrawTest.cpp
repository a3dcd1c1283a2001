/*
 * Checks the order in which sprites are drawn, when they count as seen, and how the camera,
 * particles and atlases behave. Witness sprites append their object's name to one shared string,
 * so the drawing order of a frame can be compared as text. Draw empties that string, steps one
 * frame and returns it. The test of stretched sprites instead opens a window and reads the pixels
 * back.
 */
#include <gtest/gtest.h>

#include "engine/app/Frame.h"
#include "engine/app/Window.h"
#include "engine/data/Describe.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "tests/engine/EngineTest.h"

namespace {
std::string drawn;
}

/// A sprite that tells when it is drawn.
class Witness : public SpriteRenderer {
    COMPONENT(Witness)
public:
    void Draw(Canvas& canvas) override { drawn += Object().name; }
    void SeenChanged(bool seen) override { told += seen ? "+" : "-"; }
    std::string told;
};
DESCRIBE(Witness, SpriteRenderer) {}

namespace {

class DrawTest : public EngineTest {
protected:
    // EngineTest loads the engine's declarations only, so the test's own component is described
    // here before each test.
    void SetUp() override { Describe_Witness(); }
    static Witness& Add(const std::string& name, int order = 0, float z = 0, Ref<SceneObject> parent = {}) {
        SceneObject& object = Scene::Create(name, parent);
        object.SetLocalPosition({0, 0, z});
        auto witness = object.Add<Witness>();
        witness->SetSprite(Sprite::Of(Texture::White()));
        witness->order = order;
        return *witness;
    }
    static std::string Draw() {
        drawn.clear();
        Frame::Step();
        return drawn;
    }
};

TEST_F(DrawTest, OrderIsLayerThenOrderThenDepthThenAge) {
    // Layer Fond puts e first and Popup puts f last, despite its order of -3. Between them order 0
    // comes before a's 5, and the greater z, which is farther away, is drawn first: d, b, c.
    Add("a", 5), Add("b"), Add("c", 0, -1), Add("d", 0, 1), Add("e").sortingLayer = SortingLayer::Fond;
    Witness& f = Add("f", -3);
    f.sortingLayer = SortingLayer::Popup;
    EXPECT_EQ(Draw(), "edbcaf");
    // In the same layer as the others, its order of -3 now puts f before d.
    f.sortingLayer = SortingLayer::Default;
    EXPECT_EQ(Draw(), "efdbca");
}

TEST_F(DrawTest, AGroupSortsAsOneWhileItIsOn) {
    SceneObject& machine = Scene::Create("machine");
    SceneObject& inner = Scene::Create("inner", machine);
    // Without groups the orders count across the whole scene: a 1, c 5, e 6, d 7, b 9.
    Add("a", 1), Add("b", 9, 0, machine), Add("c", 5, 0, inner), Add("d", 7, 0, inner), Add("e", 6);
    EXPECT_EQ(Draw(), "acedb");
    // The machine now sorts as one thing of order 0, before a with 1. Inside it c, d and b keep
    // their orders 5, 7 and 9.
    auto group = machine.Add<SortingGroup>();
    EXPECT_EQ(Draw(), "cdbae") << "order 0, and inside it as before";
    auto nested = inner.Add<SortingGroup>();
    // Within the outer group the inner one counts as 10, so c and d move together behind b with 9.
    nested->order = 10;
    EXPECT_EQ(Draw(), "bcdae");
    group->sortingLayer = SortingLayer::FX;
    EXPECT_EQ(Draw(), "aebcd");
    // Out of the machine, the inner group competes with a and e by its order of 10, while b stays
    // in the later layer FX.
    inner.SetParent({});
    EXPECT_EQ(Draw(), "aecdb");
    group->SetEnabled(false);
    nested->SetEnabled(false);
    EXPECT_EQ(Draw(), "acedb");
    // Only b goes with the machine, since inner was taken out of it before.
    Scene::Destroy(machine);
    EXPECT_EQ(Draw(), "aced");
}

TEST_F(DrawTest, AStretchedSpriteShowsNoSeams) {
    Window window("test", 540, 960, true);
    constexpr int SIDE = 100;
    Picture stripes{SIDE, SIDE, {}};
    for (int i = 0; i < SIDE * SIDE; ++i) {
        // Each five rows hold two white and three black ones. The stripes run sideways, so
        // stretching in width must leave a row in one shade.
        std::uint8_t grey = i / SIDE % 5 < 2 ? 255 : 0;
        stripes.rgba.insert(stripes.rgba.end(), {grey, grey, grey, 255});
    }
    for (float pixelsPerUnit : {100.f, 150.f, 200.f}) {
        Shared<Sprite> sprite = Sprite::Of(Texture::Of(stripes), {0.5f, 0.5f}, pixelsPerUnit);
        // Leaves a middle of 40 by 40 pixels, the part that is stretched.
        sprite->border = {30, 30, 30, 30};
        SceneObject& object = Scene::Create("Stripes");
        auto renderer = object.Add<SpriteRenderer>();
        renderer->SetSprite(sprite);
        renderer->mode = SpriteRenderer::Mode::Sliced;
        // The height is the picture's own, so only the width is stretched. At about 83 screen
        // pixels a unit the sprite reaches from x 62 to 478, which puts 68 in the left border and
        // 270 in the middle.
        renderer->SetSize({5, SIDE / pixelsPerUnit});
        Frame::Step();
        Picture screen = Gpu::ReadScreen();
        for (int y = 465; y < 495; ++y) {
            auto grey = [&](int x) { return int(screen.rgba[size_t(y * screen.width + x) * 4]); };
            EXPECT_NEAR(grey(68), grey(270), 3) << "row " << y << " at " << pixelsPerUnit;
        }
        // Gone at once, or the next round would be drawn together with this one.
        Scene::DestroyNow(object);
    }
}

TEST_F(DrawTest, ObjectsAreToldWhenTheyComeIntoSight) {
    Witness& w = Add("w");
    Draw();
    // Half the view is about 3.2 units wide here, so 20 is outside. The second frame after it must
    // not tell the same again.
    w.Object().SetX(20);
    Draw();
    Draw();
    w.Object().SetPosition({6, 0, 20});  // farther away more is seen
    Draw();
    // A clip that leaves out the sprite counts as out of sight, though the camera would see it.
    w.clip = Rect{-3, -3, 2, 2};
    Draw();
    w.clip.reset();
    Draw();
    w.Object().SetActive(false);
    Draw();
    EXPECT_EQ(w.told, "+-+-+-");
}

TEST_F(DrawTest, TheCameraSeesElevenAndAHalfUnits) {
    Camera& camera = Camera::Main();
    // This is 2 x 10 x tan 30°, a view 60 degrees high at distance 10.
    EXPECT_NEAR(camera.SeenAt(10).y, 11.547f, 1e-3);
    Vec3 corner = camera.ToScreen({camera.SeenAt(10).x / 2, camera.SeenAt(10).y / 2, 0});
    EXPECT_NEAR(corner.x, 540, 0.01);
    EXPECT_NEAR(corner.y, 960, 0.01);
    // The top middle of the screen. At z 10 the distance is 20, so half the height seen is what
    // the whole was at 10.
    Vec3 hit = camera.RayThrough({270, 960}).AtZ(10);
    EXPECT_NEAR(hit.y, 11.547f, 1e-3);
    EXPECT_NEAR((camera.ToWorld(camera.ToScreen({1, 2, 3})) - Vec3(1, 2, 3)).Length(), 0, 1e-4);
}

TEST_F(DrawTest, ParticlesComeAndGoAndCanBeSteered) {
    auto system = Scene::Create("sparks").Add<ParticleSystem>();
    system->duration = 0.5f;
    // Three particles at once and three more 0.1 later. The frame counts below fit sixtieths of a
    // second: 7 frames pass 0.1, 26 pass the last death at 0.4, and 34 pass the duration of 0.5.
    system->bursts = {{0, 3, 2, 0.1f}};
    system->life = {0.3f, 0.3f};
    system->speed = {0, 0};
    Draw();
    EXPECT_FALSE(system->IsAlive());
    system->Play();
    EXPECT_EQ(system->Live().size(), 3u);
    for (int i = 0; i < 7; ++i) Draw();
    EXPECT_EQ(system->Live().size(), 6u) << "the second cycle";
    // Live gives access to the particles themselves; one whose life is used up is removed in the
    // next frame.
    system->Live()[0].life = -0.1f;
    Draw();
    EXPECT_EQ(system->Live().size(), 5u);
    for (int i = 0; i < 18; ++i) Draw();
    EXPECT_TRUE(system->Live().empty());
    EXPECT_TRUE(system->IsAlive()) << "it could still send some";
    for (int i = 0; i < 8; ++i) Draw();
    EXPECT_FALSE(system->IsAlive());
}

TEST_F(DrawTest, AtlasesAreAskedForWhenASpriteIsDrawnAndMayComeLate) {
    static std::vector<std::pair<std::string, Atlas::Answer>> asked;
    // Only notes the request, so that the test decides when the picture arrives.
    Atlas::SetAsker({[](std::string name, Atlas::Answer answer) { asked.emplace_back(name, answer); }});
    Shared<Sprite> sprite = Sprite::Named("bouton/Vert");
    if (!sprite) GTEST_SKIP() << "the atlases are not baked";
    EXPECT_GT(sprite->Size().x, 0.5f) << "known before its picture is there";
    auto renderer = Scene::Create("button").Add<SpriteRenderer>();
    renderer->SetSprite(sprite);
    renderer->Object().SetX(50);
    Draw();
    EXPECT_TRUE(asked.empty()) << "out of sight";
    renderer->Object().SetX(0);
    Draw();
    // A second frame without the picture must not ask again.
    Draw();
    ASSERT_EQ(asked.size(), 1u);
    EXPECT_EQ(asked[0].first, "Commun");
    EXPECT_FALSE(sprite->TextureNow());
    asked[0].second(Texture::White());
    // Far more frames than the limit of 1 allows without use, but here the sprite is drawn in each
    // of them.
    for (int i = 0; i < 120; ++i) Draw();
    Atlas::ReleaseUnused(1);
    EXPECT_TRUE(sprite->TextureNow()) << "still drawn";
    renderer->Object().SetActive(false);
    {
        // While this object lives, atlases that are not drawn are kept. The time under it does not
        // count as unused afterwards either, as the call behind the block shows.
        const PicturesKept covered;
        for (int i = 0; i < 120; ++i) Draw();
        Atlas::ReleaseUnused(1);
    }
    Atlas::ReleaseUnused(1);
    EXPECT_TRUE(sprite->TextureNow()) << "it was only covered";
    for (int i = 0; i < 120; ++i) Draw();
    Atlas::ReleaseUnused(1);
    EXPECT_FALSE(sprite->TextureNow());
    // The object is switched off, so the second request came from the TextureNow call just above.
    EXPECT_EQ(asked.size(), 2u) << "and asked for again";
    // The list is static and would otherwise hold the answers beyond this test.
    asked.clear();
}

}  // namespace
