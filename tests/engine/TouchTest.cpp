/*
 * Drives mouse and finger input through whole frames and checks which component is told what, and
 * in which order. Scene objects get a touch area and a listener that appends its calls to one
 * shared string; a test queues input, steps a frame and compares the string, which is emptied as
 * it is read. Other tests give Touch::Find a screen point and look at what it hits. Objects are
 * placed in units and screen points in pixels, so offsets from the middle of the screen are
 * multiplied by UNIT.
 */
#include "engine/input/Touch.h"

#include <gtest/gtest.h>

#include "engine/app/Frame.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "tests/engine/EngineTest.h"

namespace {
std::string told;
constexpr float X = 270, Y = 480, UNIT = 960 / 11.547f;  // the middle of the screen, and pixels a unit at z = 0
}

class Touched : public Component {
    COMPONENT(Touched)
public:
    // Silent unless a test asks for it, as it would add a word in each frame. Turned on, it shows
    // that FrameStep runs before the pointer events of the same frame.
    void FrameStep() override {
        if (tellsSteps) told += "step ";
    }
    void PointerEntered(const PointerEvent&) override { Tell("enter"); }
    void PointerLeft(const PointerEvent&) override { Tell("leave"); }
    void PointerDown(const PointerEvent&) override { Tell("down"); }
    void PointerUp(const PointerEvent&) override { Tell("up"); }
    void PointerClicked(const PointerEvent& event) override {
        Tell("click");
        // Both positions are in pixels: a press at X released at X + 0.4 * UNIT gives about 33.3.
        moved = event.position - event.pressPosition;
    }
    void Tell(const char* what) { told += Object().name + ":" + what + " "; }
    Vec2 moved;
    bool tellsSteps = false;
};
DESCRIBE(Touched, Component) {}

/// Answers Disabled in place of its base.
class OwnArea : public TouchArea {
    COMPONENT(OwnArea)
public:
    void Disabled() override { told += "off "; }
};
DESCRIBE(OwnArea, TouchArea) {}

namespace {

struct TouchTest : EngineTest {
    void SetUp() override {
        Describe_Touched();
        Describe_OwnArea();
        told.clear();
    }
    static SceneObject& Button(const char* name, Vec3 at) {
        SceneObject& object = Scene::Create(name);
        object.SetPosition(at);
        object.Add<TouchArea>();
        object.Add<Touched>();
        return object;
    }
    // Hands over what was told since the last call and leaves the string empty, so a comparison
    // also covers what happened just before the frame, such as a Destroy.
    static std::string Step() {
        Frame::Step();
        return std::exchange(told, {});
    }
};

TEST_F(TouchTest, AnAreaOfASubclassLeavesTheScreenToo) {
    SceneObject& object = Scene::Create("own");
    object.Add<OwnArea>();
    EXPECT_TRUE(Touch::Find(Vec2{X, Y}));
    Scene::Destroy(object);
    EXPECT_EQ(Step(), "off ");
    EXPECT_FALSE(Touch::Find(Vec2{X, Y}));
}

TEST_F(TouchTest, TheNearestBoxGetsTheEventsInOrder) {
    Button("far", {0, 0, 2});
    SceneObject& near = Button("near", {0, 0, 0});
    near.Get<Touched>()->tellsSteps = true;
    Input::Press(X, Y);
    EXPECT_EQ(Step(), "step near:enter near:down ");
    Input::Move(X + 0.4f * UNIT, Y);
    // The box reaches 0.5 units to each side, so at 0.4 the pointer is still on it and the release
    // counts as a click.
    Input::Release();
    EXPECT_EQ(Step(), "step near:up near:click ");
    EXPECT_NEAR(near.Get<Touched>()->moved.x, 0.4f * UNIT, 0.01f);
    near.SetX(1);  // moved away in the same frame
    EXPECT_EQ(Step(), "step near:leave far:enter ");
    Input::Press(X, Y);
    Step();
    // The near box now covers 0.5 to 1.5, so the pointer ends on it. Entering follows the pointer,
    // but the release still goes to the box that took the press.
    Input::Move(X + UNIT, Y);
    Input::Release();
    EXPECT_EQ(Step(), "step far:leave near:enter far:up ") << "released beside it: no click";
}

TEST_F(TouchTest, BoxesFollowScaleAndTurns) {
    SceneObject& parent = Scene::Create("parent");
    parent.SetLocalScale({-2, 1, 1});
    SceneObject& child = Button("child", {});
    child.SetParent(parent, false);
    child.SetLocalPosition({1, 0, 0});
    child.Get<TouchArea>()->center = {1, 0, 0};
    child.Get<TouchArea>()->size = {1, 1, 0};
    // Takes units from the middle of the screen. In x the box is centred at (1 + 1) * -2 = -4 and
    // is 2 wide, so it covers -5 to -3; the mirroring parent must not spoil its width.
    auto hits = [](float x, float y) { return bool(Touch::Find(Vec2(X + x * UNIT, Y + y * UNIT))); };
    EXPECT_TRUE(hits(-4, 0) && hits(-4.9f, 0.4f) && hits(-3.1f, 0));
    EXPECT_FALSE(hits(-2.9f, 0) || hits(4, 0));
    // The centre offset (1, 0) turns to (0, 1), which is (1, 1) in the parent and (-2, 1) in the
    // world.
    child.SetLocalAngle(90);  // its centre is now above its place
    EXPECT_TRUE(hits(-2, 1));
    EXPECT_FALSE(hits(-4, 0));
    child.SetLocalScale({0, 0, 1});
    EXPECT_FALSE(hits(-2, 1) || hits(-2, 0)) << "scaled away";
}

TEST_F(TouchTest, RaysSeeLayersAndPassCovers) {
    struct Curtain : TouchCover {
        bool Covers(Vec2) const override { return true; }
    };
    SceneObject& a = Button("a", {});
    a.layer = 8;
    SceneObject& b = Button("b", {0, 0, 5});
    // It is handed to nothing: existing is enough to hold back the press below. Find still sees
    // through it.
    Curtain curtain;
    EXPECT_EQ(&Touch::Find(Vec2(X, Y)).Object(), &a);
    // The mask has one bit for each layer. Without bit 8 the ray passes a; the mask 1 below leaves
    // layer 0, where b is hit on its front face at 5 - 0.5 = 4.5.
    EXPECT_EQ(&Touch::Find(Vec2(X, Y), ~(1u << 8)).Object(), &b);
    EXPECT_NEAR(Touch::Find(Vec2(X, Y), 1).point.z, 4.5f, 1e-4);
    EXPECT_FALSE(Touch::Find(Vec2(X, Y), 1, 14));  // from the camera's near end on
    Input::Press(X, Y);
    EXPECT_EQ(Step(), "");
    Input::Release();
    Step();
    Scene::Destroy(a);
    // Asked before another frame runs, so a destroyed area must drop out of the search at once.
    EXPECT_EQ(&Touch::Find(Vec2(X, Y)).Object(), &b);
}

TEST_F(TouchTest, OfEquallyNearBoxesTheOneDrawnLastCounts) {
    for (const char* name : {"first", "second", "third"}) Button(name, {}).Add<SpriteRenderer>();
    Scene::Find("third")->Get<TouchArea>()->SetEnabled(false);
    EXPECT_EQ(Touch::Find(Vec2(X, Y)).Object().name, "second");
    // Among equal orders the one created later wins, which is second while third is off. A higher
    // order outweighs that.
    Scene::Find("first")->Get<SpriteRenderer>()->order = 1;
    Frame::Step();
    EXPECT_EQ(Touch::Find(Vec2(X, Y)).Object().name, "first");
}

TEST_F(TouchTest, AFingerLeavesWhenItIsLiftedAndTwoWorkApart) {
    Button("left", {-1, 0, 0});
    Button("right", {1, 0, 0});
    auto finger = [](InputEvent::Kind kind, int id, float x) { Input::Push({kind, {X + x * UNIT, Y}, id}); };
    finger(InputEvent::Kind::FingerDown, 1, -1);
    finger(InputEvent::Kind::FingerDown, 2, 1);
    EXPECT_EQ(Step(), "left:enter left:down right:enter right:down ");
    finger(InputEvent::Kind::FingerUp, 2, 1);
    EXPECT_EQ(Step(), "right:up right:click right:leave ");
    Input::Divert([](const InputEvent&) {});
    EXPECT_EQ(Step(), "left:up left:leave ") << "something that covers the game takes the finger away: no click";
    // The diversion is static state and would reach into the next test.
    Input::Divert(nullptr);
}

}  // namespace
