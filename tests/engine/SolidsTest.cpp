/*
 * Throws dice as solid boxes into a walled tray and checks that they come to rest flat, inside,
 * and within a bounded number of steps. The fixture builds the tray from fixed boxes. The first
 * test switches automatic stepping off and drives Solids::Step itself, so that it can look at the
 * dice after each step.
 */
#include "engine/physics/Solids.h"

#include <gtest/gtest.h>

#include <random>

#include "engine/app/Frame.h"
#include "engine/scene/Scene.h"
#include "tests/engine/EngineTest.h"

namespace {

struct DiceTest : EngineTest {
    void SetUp() override {
        // Centred at -1 and 2 high, the floor has its top at height 0. The walls stand at 11 and
        // are 2 thick, so their inner faces are at -10 and 10.
        Wall({0, -1, 0}, {40, 2, 40});
        for (float side : {-11.f, 11.f}) Wall({side, 20, 0}, {2, 40, 40}), Wall({0, 20, side}, {40, 40, 2});
    }
    static void Wall(Vec3 at, Vec3 size) {
        SceneObject& wall = Scene::Create("wall");
        wall.SetPosition(at);
        wall.Add<SolidBox>()->size = size;
    }
    // A cube with sides of 2: lying flat on the floor, its centre is at height 1.
    static Ref<SolidBox> Die(Vec3 at) {
        SceneObject& object = Scene::Create("die");
        object.SetPosition(at);
        Ref<SolidBox> die = object.Add<SolidBox>();
        die->size = {2, 2, 2};
        die->kinematic = false;
        die->maxAngularSpeed = 1000;
        die->gravityScale = 4;
        return die;
    }
};

TEST_F(DiceTest, ThrownDiceComeToRestFlatInsideTheTray) {
    // A fixed seed throws the same dice in each run, so a failing roll can be repeated.
    std::mt19937 random(7);
    std::uniform_real_distribution<float> any(-1, 1);
    Ref<SolidBox> dice[] = {Die({-3, 8, 0}), Die({3, 8, 0})};
    for (int roll = 0; roll < 20; ++roll) {
        Solids::SetAutomatic(false);
        bool hitFloor = false;
        for (int i = 0; i < 2; ++i) {
            dice[i]->Object().SetPosition({i ? 3.f : -3.f, 8, 0});
            dice[i]->Object().SetAngles({180 * any(random), 180 * any(random), 180 * any(random)});
            dice[i]->velocity = {20 * any(random), -10, 20 * any(random)};
            dice[i]->angularVelocity = {60 * any(random), 60 * any(random), 60 * any(random)};
        }
        int still = 0, steps = 0;
        // Rest means four slow steps in a row, since a die may be slow for a moment at the top of
        // a bounce or on an edge. 250 steps of 0.02 are 5 seconds.
        for (; steps < 250 && still < 4; ++steps) {
            Solids::Step(0.02f);
            bool rests = true;
            for (const Ref<SolidBox>& die : dice)
                rests &= die->velocity.Length() < 0.1f && die->angularVelocity.Length() < 0.1f, hitFloor |= die->touchedFixed;
            still = rests ? still + 1 : 0;
        }
        Solids::SetAutomatic(true);
        EXPECT_LT(steps, 250) << "roll " << roll;
        EXPECT_TRUE(hitFloor);
        for (const Ref<SolidBox>& die : dice) {
            const Affine& place = die->Object().World();
            // Takes the height part of the three axes of the die. One of them is near 1 when a
            // face lies flat; 0.99 allows about 8 degrees of tilt.
            float up = std::max({std::abs(place.x.y), std::abs(place.y.y), std::abs(place.z.y)});
            EXPECT_GT(up, 0.99f) << "roll " << roll;
            EXPECT_LT(std::abs(place.origin.x), 10);
            // A flat die has its centre at 1; lower than 0.9 means that it sank into the floor.
            EXPECT_GT(place.origin.y, 0.9f);
        }
    }
}

TEST_F(DiceTest, ASpinIsKeptUpToItsLimitAndAKinematicDieStays) {
    // High above the tray, so that no contact can slow the spin.
    Ref<SolidBox> die = Die({0, 1000, 0});
    // Below the die's limit of 1000, so one step must keep nearly all of it.
    die->angularVelocity = {0, 900, 0};
    Solids::Step(0.02f);
    EXPECT_GT(die->angularVelocity.Length(), 800);
    die->kinematic = true;
    die->Object().SetPosition({1, 2, 3});
    Frame::Step();
    Frame::Step();
    EXPECT_EQ(die->Object().Position(), Vec3(1, 2, 3));
}

}  // namespace
