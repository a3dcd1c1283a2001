/*
 * Checks the life of scene objects and their components: the order of callbacks, destruction,
 * changes of the hierarchy during loops, and placement. A Teller component appends each callback
 * it gets to one shared string, and the tests compare that string with the exact expected text.
 * Frame() plays a frame by hand, in a fixed order of phases, so that a test can say in which frame
 * something must happen. Reading the record through Told() also empties it, so each comparison
 * covers just what came since the last reading.
 */
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "tests/engine/EngineTest.h"

namespace {
// Shared by all Tellers, so the order between different objects shows as well. SetUp empties it
// before each test.
std::string told;
}

// Records its callbacks as lines of object name and event. The two hooks run after their line is
// recorded, which lets a test act from inside a creation or a destruction.
class Teller : public Component {
    COMPONENT(Teller)
public:
    std::function<void(Teller&)> onCreated;
    std::function<void()> onDestroyed;
    void Created() override {
        Tell("created");
        if (onCreated) onCreated(*this);
    }
    void Enabled() override { Tell("enabled"); }
    void Started() override { Tell("started"); }
    void FrameStep() override { Tell("frame"); }
    void Disabled() override { Tell("disabled"); }
    void Destroyed() override {
        Tell("destroyed");
        if (onDestroyed) onDestroyed();
    }
    void ChildrenChanged() override { Tell("has " + std::to_string(Object().ChildCount())); }
    void Tell(const std::string& what) { told += Object().name + " " + what + "\n"; }
};
DESCRIBE(Teller, Component) {}

// Inherits from a component without repeating COMPONENT, and must therefore not count as a named
// one; the assertion below checks this while compiling.
class Unnamed : public Teller {};
static_assert(NamedComponent<Teller> && !NamedComponent<Unnamed>);

namespace {

class SceneTest : public EngineTest {
protected:
    void SetUp() override {
        Describe_Teller();
        told.clear();
    }
    // Hands over the record and leaves it empty in one step.
    static std::string Told() { return std::exchange(told, {}); }
    // New components start before the frame steps, so a component gets both in its first frame.
    // Parents are told of their children before destructions are carried out, so they hear of a
    // destruction one frame later. The sweep comes last, after the destructions have filled Limbo.
    static void Frame() {
        Time::BeginFrame(1 / 60.);
        Scene::StartNew();
        Scene::FrameSteps();
        Waits::ResumeDue();
        Scene::TellParents();
        Scene::CarryOutDestructions();
        Limbo::Sweep();
    }
};

TEST_F(SceneTest, CallbacksComeInOrderAndOnlyWhileActive) {
    SceneObject& parent = Scene::Create("parent", {}, false);
    SceneObject& child = Scene::Create("child", parent);
    child.Add<Teller>();
    Frame();
    EXPECT_EQ(Told(), "") << "not created before its first activation";
    parent.SetActive(true);
    // No Frame() lies between the activation and this check: both callbacks must come before
    // SetActive returns.
    EXPECT_EQ(Told(), "child created\nchild enabled\n") << "inside the call that activates";
    Frame();
    EXPECT_EQ(Told(), "child started\nchild frame\n");
    parent.SetActive(false);
    Frame();
    EXPECT_EQ(Told(), "child disabled\n");
    parent.SetActive(true);
    Frame();
    // Switching on again repeats neither "created" nor "started".
    EXPECT_EQ(Told(), "child enabled\nchild frame\n");
    Ref<SceneObject> ref = child;
    Scene::Destroy(parent);
    // Asking twice must not bring the callbacks twice; the record below holds one "destroyed".
    Scene::Destroy(parent);
    // From the request on, the child can't be found by name, yet references to it hold until the
    // frame carries the destruction out.
    EXPECT_FALSE(Scene::Find("child"));
    EXPECT_TRUE(ref);
    Frame();
    EXPECT_EQ(Told(), "child disabled\nchild destroyed\n");
    EXPECT_FALSE(ref);
}

TEST_F(SceneTest, AChildTakenOutOfADestroyedParentGoesToo) {
    SceneObject& parent = Scene::Create("parent");
    Ref<SceneObject> child = Scene::Create("child", parent);
    Scene::Destroy(parent);
    // The request covers the children that the parent had when it was made, so leaving the parent
    // afterwards doesn't save the child.
    child->SetParent({});
    Frame();
    EXPECT_FALSE(child);
    EXPECT_TRUE(Scene::Roots().empty());
}

TEST_F(SceneTest, WhatEndsTogetherMayAskForEachOthersEnd) {
    SceneObject &first = Scene::Create("first"), &second = Scene::Create("second");
    // Ends the second object from inside the first one's end, while Clear is already ending both.
    // Each must still report its end once.
    first.Add<Teller>()->onDestroyed = [&second] { Scene::DestroyNow(second); };
    second.Add<Teller>();
    Scene::Clear();
    EXPECT_EQ(Told(), "first created\nfirst enabled\nsecond created\nsecond enabled\n"
                      "first disabled\nfirst destroyed\nsecond disabled\nsecond destroyed\n");
}

TEST_F(SceneTest, ACreationMaySwitchOffOrDestroyItsObject) {
    SceneObject& off = Scene::Create("off", {}, false);
    off.Add<Teller>()->onCreated = [](Teller& t) { t.Object().SetActive(false); };
    off.SetActive(true);
    Frame();
    // Switched off during its creation, the component is never enabled, so neither "enabled" nor
    // "disabled" nor "started" is told.
    EXPECT_EQ(Told(), "off created\n");

    SceneObject& gone = Scene::Create("gone", {}, false);
    gone.Add<Teller>()->onCreated = [](Teller& t) { Scene::Destroy(t.Object()); };
    gone.SetActive(true);
    Frame();
    // "destroyed" comes without "disabled" because the object had not been enabled yet.
    EXPECT_EQ(Told(), "gone created\ngone destroyed\n");
}

TEST_F(SceneTest, LoopsStandChangesOfWhatTheyGoOver) {
    SceneObject& parent = Scene::Create("parent");
    for (const char* name : {"a", "b", "c", "d"}) Scene::Create(name, parent);
    std::string passed;
    // The body both destroys a sibling further on and takes the current child out. The loop must
    // neither visit "c", which is gone when its turn comes, nor skip "d" because the list got
    // shorter.
    for (SceneObject* child : parent.Children()) {
        passed += child->name;
        if (child->name == "b") Scene::DestroyNow(parent.FindChild("c"));
        child->SetParent({});
    }
    EXPECT_EQ(passed, "abd");
    EXPECT_EQ(parent.ChildCount(), 0);
}

TEST_F(SceneTest, ParentsHearOfChildrenMadeAndDestroyed) {
    SceneObject& parent = Scene::Create("parent");
    parent.Add<Teller>();
    Frame();
    // Throws away the lines of the parent's own creation and first frame.
    Told();
    Ref<SceneObject> child = Scene::Create("a", parent);
    Scene::Create("b", parent);
    Frame();
    // Two children made in one frame are told once, with the final count.
    EXPECT_EQ(Told(), "parent frame\nparent has 2\n");
    Scene::Destroy(child);
    // The child ends late in this frame, after the parents were told, so "has 1" comes in the
    // second frame.
    Frame();
    Frame();
    EXPECT_EQ(Told(), "parent frame\nparent frame\nparent has 1\n");
}

TEST_F(SceneTest, PlacesThatAreNoNumbersAreRefused) {
    SceneObject& object = Scene::Create("sprite");
    object.SetPosition({1, 2, 3});
    object.SetX(std::nanf(""));
    // A float division by zero gives infinity, which must be refused just like the NaN values; the
    // scale stays at 1.
    object.SetLocalScale(1 / 0.f);
    object.SetAngles({0, 0, std::nanf("")});
    EXPECT_EQ(object.Position(), Vec3(1, 2, 3));
    EXPECT_EQ(object.LocalScale(), Vec3(1, 1, 1));
    EXPECT_EQ(object.LocalRotation(), Quat());
}

TEST_F(SceneTest, AFailingCallbackIsLoggedAndTheFrameGoesOn) {
    int before = Log::UnhandledCount();
    SceneObject& bad = Scene::Create("bad", {}, false);
    // The empty reference throws inside Created. The failure adds one to the unhandled count, and
    // the object still goes on to be enabled, started and stepped.
    bad.Add<Teller>()->onCreated = [](Teller&) { Ref<SceneObject>()->SetX(1); };
    bad.SetActive(true);
    Frame();
    EXPECT_EQ(Log::UnhandledCount(), before + 1);
    EXPECT_EQ(Told(), "bad created\nbad enabled\nbad started\nbad frame\n");
}

TEST_F(SceneTest, PlacesSurviveReparentingAndMirrors) {
    SceneObject& mirror = Scene::Create("mirror");
    mirror.SetLocalPosition({1, 2, 0});
    mirror.SetLocalScale({-2, 2, 1});
    SceneObject& child = Scene::Create("child", mirror);
    child.SetLocalPosition({1, 0, 0});
    child.SetLocalAngle(30);
    // 1 + (-2) * 1 = -1: the mirrored parent turns the child's offset round. The mirror also turns
    // the angle of 30 into -30, which reads as 330.
    EXPECT_NEAR(child.Position().x, -1, 1e-5);
    EXPECT_NEAR(child.Angles().z, 330, 1e-3);
    EXPECT_NEAR(child.WorldScale().x, -2, 1e-4);

    // Leaving the parent keeps the place in the world, so the world values from above become the
    // local ones. Going back under the mirror must restore the first local values.
    child.SetParent({});
    EXPECT_NEAR(child.Position().x, -1, 1e-5);
    EXPECT_NEAR(child.LocalAngle(), 330, 1e-3);
    EXPECT_NEAR(child.LocalScale().x, -2, 1e-4);
    child.SetParent(mirror);
    EXPECT_NEAR(child.LocalPosition().x, 1, 1e-5);
    EXPECT_NEAR(child.LocalAngle(), 30, 1e-3);
}

}  // namespace
