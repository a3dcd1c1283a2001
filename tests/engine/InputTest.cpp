/*
 * Pushes made-up mouse, key and touch events and checks what Input shows in the frames after.
 * Events wait until Frame::Step takes them, and a step stops short of an event that would hide an
 * earlier one, such as the release of a key pressed in the same frame. Therefore the tests count
 * frames closely. Input can also be diverted to a function, which then gets the events in place of
 * the game.
 */
#include "engine/input/Input.h"

#include <gtest/gtest.h>

#include "engine/app/Frame.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "tests/engine/EngineTest.h"

using Kind = InputEvent::Kind;
using Phase = Finger::Phase;

namespace {

struct InputTest : EngineTest {
    static void Touch(Kind kind, int finger, float x, float y) { Input::Push({kind, {x, y}, finger}); }
};

TEST_F(InputTest, AQuickTapIsSeenDownAndThenUp) {
    Input::Click(30, 40);
    Input::Type(Key::A);
    Frame::Step();
    EXPECT_TRUE(Input::WentDown(Key::MouseLeft) && Input::IsHeld(Key::MouseLeft));
    EXPECT_FALSE(Input::WentUp(Key::MouseLeft));
    EXPECT_EQ(Input::Pointer(), Vec2(30, 40));
    // The click needs two frames. The A typed after it goes down together with the button's
    // release and comes up a frame later.
    Frame::Step();
    EXPECT_TRUE(Input::WentUp(Key::MouseLeft) && !Input::IsHeld(Key::MouseLeft));
    EXPECT_TRUE(Input::WentDown(Key::A)) << "what came later waited too";
    Frame::Step();
    EXPECT_TRUE(Input::WentUp(Key::A));
    Frame::Step();
    EXPECT_FALSE(Input::AnythingHeld() || Input::WentUp(Key::A));
}

TEST_F(InputTest, ASlowFrameKeepsWhereAPressBeganAndEnded) {
    Input::Press(30, 40);
    Input::Move(50, 40);
    Input::Release();
    Input::Click(90, 40);
    // Press and release are held apart, while the move to 50 shares a frame with the release, so
    // four frames show x at 30, 50, 90 and 90.
    for (const auto& [x, down] : {std::pair(30.f, true), {50, false}, {90, true}, {90, false}}) {
        Frame::Step();
        EXPECT_EQ(Input::Mouse(), Vec2(x, 40));
        EXPECT_EQ(Input::WentDown(Key::MouseLeft), down);
    }
    Touch(Kind::FingerDown, 7, 30, 40);
    Touch(Kind::FingerMove, 7, 50, 40);
    for (float x : {30.f, 50.f}) {
        Frame::Step();
        EXPECT_EQ(Input::Pointer(), Vec2(x, 40));
    }
    Touch(Kind::FingerUp, 7, 50, 40);
    Frame::Step();
}

TEST_F(InputTest, FingersHavePhasesAndAMean) {
    Touch(Kind::FingerDown, 7, 10, 10);
    Frame::Step();
    Touch(Kind::FingerDown, 8, 30, 50);
    Touch(Kind::FingerMove, 7, 20, 10);
    Frame::Step();
    ASSERT_EQ(Input::Fingers().size(), 2u);
    EXPECT_EQ(Input::Fingers()[0].phase, Phase::Moved);
    EXPECT_EQ(Input::Fingers()[1].phase, Phase::Began);
    // The mean of (20, 10) and (30, 50).
    EXPECT_EQ(Input::Pointer(), Vec2(25, 30));
    Touch(Kind::FingerUp, 7, 20, 10);
    Frame::Step();
    EXPECT_EQ(Input::Fingers()[0].phase, Phase::Ended);
    EXPECT_FALSE(Input::WentUp(Key::Finger)) << "the other is still down";
    // A cancelled finger counts as lifted, and as it is the last one, Key::Finger goes up.
    Touch(Kind::FingerCancel, 8, 30, 50);
    Frame::Step();
    EXPECT_TRUE(Input::WentUp(Key::Finger));
    Touch(Kind::FingerDown, 7, 32, 50);
    Frame::Step();
    // Finger 8 left at (30, 50). This touch, 2 units beside it, is a second tap although its id is
    // 7.
    EXPECT_EQ(Input::Fingers()[0].taps, 2);
    Touch(Kind::FingerUp, 7, 32, 50);
    Frame::Step();
}

}  // namespace

class EdgeCounter : public Component {
    COMPONENT(EdgeCounter)
public:
    int downs = 0, steps = 0;
    void FixedStep() override { ++steps, downs += Input::WentDown(Key::Space); }
};
DESCRIBE(EdgeCounter, Component) {}

TEST_F(InputTest, AFixedStepSeesEveryPressOnce) {
    Describe_EdgeCounter();
    Ref<EdgeCounter> counter = Scene::Create("counter").Add<EdgeCounter>();
    // A press that falls between two steps must not be lost, and one that lasts over several steps
    // must not count twice.
    for (float step : {0.05f, 0.005f}) {  // several frames a step, several steps a frame
        Time::SetFixedStep(step);
        counter->downs = 0;
        for (int i = 0; i < 5; ++i) {
            Input::Type(Key::Space);
            for (int frame = 0; frame < 8; ++frame) Frame::Step();
        }
        EXPECT_EQ(counter->downs, 5) << step;
    }
}

TEST_F(InputTest, DivertedInputLetsTheGameGo) {
    static int taken;
    // A static keeps its value, so it is set back in case the test is repeated.
    taken = 0;
    Input::Press(5, 5);
    Frame::Step();
    Input::Divert([](const InputEvent&) { ++taken; });
    // The held button is let go at once, without a frame.
    EXPECT_FALSE(Input::AnythingHeld());
    Input::Release();
    Input::Click(9, 9);
    Frame::Step();
    // The release and the click make four events in all. None reaches the pointer, which stays
    // where the press was.
    EXPECT_EQ(taken, 4);
    EXPECT_EQ(Input::Pointer(), Vec2(5, 5));
    Input::Divert(nullptr);
    Input::Click(9, 9);
    Frame::Step();
    EXPECT_TRUE(Input::WentDown(Key::MouseLeft));
}
