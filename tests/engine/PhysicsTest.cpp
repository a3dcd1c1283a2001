/*
 * Steps small flat scenes by hand and checks overlaps, collisions, casts, forces and joints. The
 * Bumped component writes its callbacks into the shared string told, with + for began, = for
 * stayed, - for ended and ! for collided, so that their order can be compared as one text.
 * PhysicsTest::Step returns and empties that text, while BallTest::Steps lets it grow. SetUp
 * clears it, since it outlives a test.
 */
#include "engine/physics/Physics.h"

#include <gtest/gtest.h>

#include "engine/app/Frame.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/physics/Body.h"
#include "engine/scene/Scene.h"
#include "tests/engine/EngineTest.h"

namespace {
std::string told;
}

class Bumped : public Component {
    COMPONENT(Bumped)
public:
    void OverlapBegan(const Contact& contact) override {
        Tell("+", contact);
        // Switches the other collider off in the midst of the step that reports it.
        if (switchesOff) contact.other.SetEnabled(false);
    }
    void OverlapStayed(const Contact& contact) override {
        if (tellsStays) Tell("=", contact);
    }
    void OverlapEnded(const Contact& contact) override { Tell("-", contact); }
    void Collided(const Contact& contact) override {
        Tell("!", contact);
        point = contact.point;
    }
    // The name is this object's and the tag is the other's, so the claw meeting the gold gives
    // "claw+gold ".
    void Tell(const char* what, const Contact& contact) { told += Object().name + what + contact.Tag() + " "; }
    bool switchesOff = false, tellsStays = false;
    Vec2 point;
};
DESCRIBE(Bumped, Component) {}

namespace {

struct PhysicsTest : EngineTest {
    void SetUp() override {
        Describe_Bumped();
        told.clear();
    }

    template <class Shape>
    static SceneObject& Thing(const char* name, Vec3 at, Ref<SceneObject> parent = {}) {
        SceneObject& object = Scene::Create(name, parent);
        object.tag = name;
        object.SetLocalPosition(at);
        object.Add<Shape>();
        return object;
    }
    static SceneObject& Claw(Vec3 at) {
        SceneObject& claw = Thing<CircleCollider>("claw", at);
        // One side of a pair needs a body for overlaps to be told, and a kinematic one stays where
        // the test puts it.
        claw.Add<Body>()->kinematic = true;
        claw.Add<Bumped>();
        return claw;
    }
    static std::string Step() {
        Physics::Step(0.02f);
        return std::exchange(told, {});
    }
};

TEST_F(PhysicsTest, OverlapsBeginStayAndEndWhereTheObjectsAre) {
    SceneObject& claw = Claw({-5, 0, 0});
    SceneObject& mirror = Scene::Create("mirror");
    mirror.SetLocalScale({-2, 1, 1});
    SceneObject& gold = Thing<BoxCollider>("gold", {1, 0, 0}, mirror);  // from -3 to -1
    Thing<BoxCollider>("wall", {1, 0, 0}, mirror);                      // two without a body tell nothing
    gold.Add<Bumped>();
    claw.Get<Bumped>()->tellsStays = true;
    EXPECT_EQ(Step(), "");
    // With a radius of 0.5 the circle now reaches -2.9 and enters both boxes, which begin at -3.
    claw.SetX(-3.4f);
    EXPECT_EQ(Step(), "claw+gold gold+claw claw+wall ");
    // Callbacks show the tag as it is now, not as it was when the overlap began.
    gold.tag = "found";
    EXPECT_EQ(Step(), "claw=found claw=wall ");
    // -3.4 + 0.3 is -3.1, just short of the boxes.
    claw.Get<CircleCollider>()->radius = 0.3f;
    EXPECT_EQ(Step(), "claw-found gold-claw claw-wall ");
    EXPECT_EQ(Step(), "");
}

TEST_F(PhysicsTest, WhatIsSwitchedOffOrDestroyedEndsItsOverlapsAtOnce) {
    SceneObject& claw = Claw({});
    SceneObject& zone = Thing<BoxCollider>("zone", {});
    SceneObject& item = Thing<BoxCollider>("item", {});
    EXPECT_EQ(Step(), "claw+zone claw+item ");
    // The end is told at once, without a physics step. For a destroyed object it is told by the
    // time the frame has run.
    zone.SetActive(false);
    EXPECT_EQ(std::exchange(told, {}), "claw-zone ");
    Scene::Destroy(item);
    Frame::Step();
    EXPECT_EQ(std::exchange(told, {}), "claw-item ");
    Thing<BoxCollider>("first", {});
    Thing<BoxCollider>("second", {});
    claw.Get<Bumped>()->switchesOff = true;
    // Each box is switched off within its own + callback, so its end is told before the next box
    // begins.
    EXPECT_EQ(Step(), "claw+first claw-first claw+second claw-second ");
    EXPECT_EQ(Step(), "");
}

TEST_F(PhysicsTest, AnyOutlineMeetsAndIsCast) {
    SceneObject& hook = Thing<PolygonCollider>("hook", {});  // an L with its notch at the upper right
    hook.Get<PolygonCollider>()->points = {{0, 0}, {0, 3}, {1, 3}, {1, 1}, {3, 1}, {3, 0}};
    hook.layer = 5;
    // Both arms of the L are 1 away from (2, 2). A radius of 0.9 misses them, though it would
    // touch a convex hull of the points. Scaled by 1.2 it is 1.08 and meets them.
    SceneObject& claw = Claw({2, 2, 0});
    claw.Get<CircleCollider>()->radius = 0.9f;
    EXPECT_EQ(Step(), "");
    claw.SetLocalScale(1.2f);
    EXPECT_EQ(Step(), "claw+hook ");

    // The length of the direction does not count: from 10 down to 1, less the radius of 0.5, is
    // 8.5.
    Physics::Hit hit = Physics::CastCircle({2, 10}, 0.5f, {0, -3}, 1u << 5);
    ASSERT_TRUE(hit);
    EXPECT_NEAR(hit.distance, 8.5f, 1e-4);
    EXPECT_NEAR((hit.point - Vec2{2, 1}).Length(), 0, 1e-4);
    hit = Physics::CastCircle({1.3f, 10}, 0.5f, {0, -1}, 1u << 5);  // grazes the corner at (1, 3)
    // 0.3 beside the corner, a circle of radius 0.5 touches it from 0.4 above, so the centre stops
    // at y = 3.4.
    EXPECT_NEAR(hit.distance, 7 - 0.4f, 1e-4);
    // The circle's right side runs down x = -0.1, just past the hook.
    EXPECT_FALSE(Physics::CastCircle({-0.6f, 10}, 0.5f, {0, -1}, 1u << 5));
    EXPECT_FALSE(Physics::CastCircle({2, 10}, 0.5f, {0, -1}, 1u << 6));
    EXPECT_NEAR((hook.Get<Collider>()->ClosestPoint({1.5f, 5}) - Vec2{1, 3}).Length(), 0, 1e-4);
    // A point inside is its own closest point.
    EXPECT_EQ(hook.Get<Collider>()->ClosestPoint({0.5f, 0.5f}), (Vec2{0.5f, 0.5f}));
}

struct BallTest : PhysicsTest {
    SceneObject* floor = nullptr;
    SceneObject* ball = nullptr;
    Ref<Body> body;
    void SetUp() override {
        PhysicsTest::SetUp();
        // Its top lies at y = 0. The ball's z of 7 does not keep the two from meeting, and it must
        // survive the steps.
        floor = &Thing<BoxCollider>("floor", {0, -0.5f, 0});
        floor->Get<BoxCollider>()->size = {100, 1};
        ball = &Thing<CircleCollider>("ball", {0, 3, 7});
        ball->Add<Bumped>();
        body = ball->Add<Body>();
    }
    static void Steps(int count) {
        for (int i = 0; i < count; ++i) Physics::Step(0.02f);
    }
};

TEST_F(BallTest, FallsHitsOnceAndRests) {
    Steps(1);
    EXPECT_NEAR(body->velocity.y, -9.81f * 0.02f, 1e-3);
    // Six seconds, enough to land and come to rest. The lasting contact is told once.
    Steps(300);
    EXPECT_EQ(told, "ball!floor ");
    EXPECT_NEAR(ball->Get<Bumped>()->point.y, 0, 0.02);
    EXPECT_NEAR(ball->Position().y, 0.5f, 0.02);
    EXPECT_EQ(ball->Position().z, 7);
    EXPECT_LT(body->velocity.Length(), 0.1f);
    floor->SetY(-5);  // it wakes and falls on
    Steps(20);
    EXPECT_LT(ball->Position().y, 0.4f);
    body->kinematic = true;
    body->velocity = {};
    ball->SetPosition({4, 4, 0});
    Steps(5);
    EXPECT_EQ(ball->Position(), Vec3(4, 4, 0));
}

TEST_F(BallTest, StopsAtASensorWithItsShapesOff) {
    SceneObject& stop = Thing<BoxCollider>("STOPBILLE", {0, 1, 0});
    stop.Get<Collider>()->sensor = true;
    // Goes step by step so as to stop as soon as the sensor is told, within 200 steps.
    for (int i = 0; i < 200 && told.empty(); ++i) Steps(1);
    EXPECT_EQ(std::exchange(told, {}), "ball+STOPBILLE ");
    body->kinematic = true;
    body->velocity = {};
    for (const Ref<Collider>& collider : body->Colliders()) collider->SetEnabled(false);
    // Drops what switching the shapes off may have told, so that the check below covers just the
    // steps after it.
    told.clear();
    float y = ball->Position().y;
    Steps(50);
    EXPECT_EQ(ball->Position().y, y);
    EXPECT_EQ(told, "");
}

TEST_F(BallTest, ConveyorsForcesHingesAndSpringsMoveIt) {
    Steps(200);
    Ref<SurfaceEffector> belt = floor->Add<SurfaceEffector>();
    belt->speed = 2;
    body->fixedRotation = true;  // else it rolls, and slower
    Steps(200);
    EXPECT_NEAR(body->velocity.x, 2, 0.2);

    belt->SetEnabled(false);
    body->velocity = {};
    ball->SetPosition({0, 1, 0});
    body->gravityScale = 0;
    body->mass = 2;
    body->AddForce({100, 0});
    Steps(1);
    // 100 / 2 * 0.02 = 1.
    EXPECT_NEAR(body->velocity.x, 1, 0.01) << "a force acts for one step";

    SceneObject& bat = Thing<BoxCollider>("bat", {0, 20, 0});
    bat.Add<Body>()->gravityScale = 0;
    Ref<Hinge> hinge = bat.Add<Hinge>();
    hinge->anchor = {-0.5f, 0};
    hinge->motor = hinge->limits = true;
    hinge->motorSpeed = 360;
    hinge->highest = 45;
    // One second, in which the motor reaches the limit of 45 and is held there. The anchor on the
    // left edge must not move meanwhile.
    Steps(50);
    EXPECT_NEAR(bat.LocalAngle(), 45, 3);
    EXPECT_NEAR(bat.ToWorld({-0.5f, 0, 0}).x, -0.5f, 0.02);

    SceneObject& plate = Thing<BoxCollider>("plate", {0, 40, 0});
    plate.Add<Body>();
    Ref<Spring> spring = plate.Add<Spring>();
    spring->connectedAnchor = {0, 42};
    spring->length = 1;
    spring->frequency = 5;
    spring->dampingRatio = 1;
    Steps(200);
    // 42 less the length of 1. The tolerance leaves room for the plate's weight.
    EXPECT_NEAR(plate.Position().y, 41, 0.1);
}

TEST_F(BallTest, AScriptTakesOverTheStepsAndGivesThemBack) {
    Physics::SetAutomatic(false);
    // With automatic steps off, frames leave the ball alone, while Physics::Step still moves it.
    Frame::Step();
    Frame::Step();
    EXPECT_EQ(ball->Position().y, 3);
    Steps(5000);
    EXPECT_NEAR(ball->Position().y, 0.5f, 0.02);
    Physics::SetAutomatic(true);
    ball->SetY(3);
    Time::SetFixedStep(0.01f);
    for (int i = 0; i < 6; ++i) Frame::Step();
    // Six frames make about 0.1 s of falling. The tolerance covers one step of 0.01 s more or
    // less, which is 0.098.
    EXPECT_NEAR(body->velocity.y, -9.81f * 0.1f, 0.11f);
}

}  // namespace
