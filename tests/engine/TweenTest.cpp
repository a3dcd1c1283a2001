/*
 * Checks easing curves and tweens against values worked out by hand, mostly by stepping frames and
 * reading the object's place, scale or angles. A frame counts as 1/60 s, so 6 frames are 0.1 s and
 * 60 are one second. A watcher notes the start, end and kill callbacks as well as the moment a
 * coroutine awaiting a tween goes on; its text is emptied as it is read. Frame counts within a
 * test add up, so a check depends on all the frames stepped before it.
 */
#include <gtest/gtest.h>

#include "engine/app/Frame.h"
#include "engine/core/Time.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"
#include "tests/engine/EngineTest.h"

namespace {

struct Watcher : Tracked {
    std::string told;
    void Started() { told += "start "; }
    void Ended() { told += "end "; }
    void Killed() { told += "kill "; }
    Tween Watch(Tween tween) {
        return tween.OnStart({this, &Watcher::Started}).OnEnd({this, &Watcher::Ended}).OnKill({this, &Watcher::Killed});
    }
    // Goes on once the tween is over, whether it ended, was killed or lost its target; the tests
    // tell these apart by the callbacks noted before "resumed".
    Task<> Await(Tween tween) {
        co_await tween;
        told += "resumed ";
    }
    std::string Told() { return std::exchange(told, {}); }
};

class TweenTest : public EngineTest {
protected:
    // Created while the fixture is constructed, which is before SetUp runs, so the scene must be
    // usable by then.
    SceneObject& object = Scene::Create("object");
    Watcher watcher;
    static void Frames(int count) {
        while (count--) Frame::Step();
    }
};

TEST(Easing, EveryCurveRunsFromZeroToOne) {
    // Relies on InOutFlash being the last of the enum: a curve added after it would go untested.
    for (int i = 0; i <= int(Easing::InOutFlash); ++i) {
        EXPECT_NEAR(Ease(Easing(i), 0), 0, 1e-3) << i;
        EXPECT_NEAR(Ease(Easing(i), 1), 1, 1e-6) << i;
    }
    struct Case {
        Easing easing;
        float t, value;
    };
    // Points that can be worked out by hand: OutCubic at 0.5 is 1 - 0.5^3 = 0.875, InOutQuart at
    // 0.25 is 8 * 0.25^4 = 0.03125, and OutSine at a third is the sine of 30 degrees. InBack and
    // OutBack mirror each other, so their values at 0.5 add up to 1.
    for (const Case& c : {Case{Easing::InQuad, 0.5f, 0.25f}, {Easing::OutCubic, 0.5f, 0.875f}, {Easing::InOutQuart, 0.25f, 0.03125f},
                          {Easing::OutBack, 0.5f, 1.0877f}, {Easing::InBack, 0.5f, -0.0877f}, {Easing::InOutBack, 0.25f, -0.0997f},
                          {Easing::OutBounce, 0.5f, 0.765625f}, {Easing::OutSine, 1 / 3.f, 0.5f}})
        EXPECT_NEAR(Ease(c.easing, c.t), c.value, 1e-4) << int(c.easing);
}

TEST_F(TweenTest, RunsItsTimeAfterItsDelayFromTheValueFoundThen) {
    Tween tween = watcher.Watch(Tweens::MoveLocalX(object, 10, 0.3f).Ease(Easing::Linear).Delay(0.1f));
    Frames(5);
    object.SetLocalPosition({4, 7, 0});
    EXPECT_EQ(watcher.Told(), "");
    // One frame finishes the delay of 6, then 9 of the 18 moving frames pass. The start value is
    // taken after the delay, so half way from 4 to 10 is 7; taken at creation it would have missed
    // the 4.
    Frames(1 + 9);
    EXPECT_NEAR(object.LocalPosition().x, 7, 1e-3);
    EXPECT_EQ(object.LocalPosition().y, 7) << "the other axes are free";
    Frames(8);
    EXPECT_TRUE(tween.IsActive());
    Frames(1);
    EXPECT_FALSE(tween.IsActive());
    EXPECT_EQ(object.LocalPosition().x, 10);
    EXPECT_EQ(watcher.Told(), "start end kill ");
}

TEST_F(TweenTest, AllTweensOfATargetStopInPlaceOrAtTheirEnds) {
    Task<> waits = watcher.Await(watcher.Watch(Tweens::MoveLocalX(object, 10, 1)));
    Frames(30);
    float x = object.LocalPosition().x;
    Tweens::Kill(object);
    EXPECT_EQ(watcher.Told(), "start kill ");
    // The kill callback came at once, but the waiting coroutine needs another frame to go on.
    Frames(1);
    EXPECT_EQ(object.LocalPosition().x, x);
    EXPECT_EQ(watcher.Told(), "resumed ");

    // Completed while still in its delay, the tween must nevertheless jump to its end value and
    // give all three callbacks.
    watcher.Watch(Tweens::Scale(object, 3, 1).Delay(5));
    Tweens::Complete(object);
    EXPECT_EQ(object.LocalScale().y, 3);
    EXPECT_EQ(watcher.Told(), "start end kill ");
}

TEST_F(TweenTest, CallbacksMayStartAndKillTweensOfTheSameTarget) {
    Tweens::MoveLocalX(object, 1, 0.1f).OnEnd({&watcher, [this] {
        // Kills its own target's tweens from within a tween's callback, then adds a hundred, so
        // the list of tweens changes while it is being stepped.
        Tweens::Kill(object);
        for (int i = 0; i < 100; ++i) Tweens::MoveLocalX(object, float(i), 0.1f);
    }});
    watcher.Watch(Tweens::MoveLocalY(object, 1, 1));
    Frames(6);
    EXPECT_EQ(watcher.Told(), "start kill ");
    // Both the finished tween and the killed one are gone; what is left are the hundred new ones.
    EXPECT_EQ(Tweens::Count(), 100);
    Frames(6);
    EXPECT_EQ(object.LocalPosition().x, 99) << "the newest shows";
}

TEST_F(TweenTest, ADestroyedTargetEndsItsTweensWithoutCallbacks) {
    SceneObject& other = Scene::Create("other");
    // The returned task is dropped, yet the coroutine runs on and is resumed when the target goes.
    watcher.Await(watcher.Watch(Tweens::MoveLocalX(other, 1, 1)));
    other.SetActive(false);
    Frames(2);
    EXPECT_GT(other.LocalPosition().x, 0) << "inactive targets move on";
    Scene::Destroy(other);
    Frames(2);
    EXPECT_EQ(watcher.Told(), "start resumed ");
    EXPECT_EQ(Tweens::Count(), 0);
}

TEST_F(TweenTest, TurnsTheShortestWayOrEveryTurn) {
    struct Case {
        float from, to, after;  // a tenth of the way
        bool spin;
    };
    // RotateLocal takes the shorter way: 350 to 10 is +20, so a tenth gives 352. A half turn keeps
    // its sign, so -180 gives -18, read as 342. SpinLocal goes the full distance: -1080 gives
    // -108, read as 252, and 90 to 360 gives 90 + 27 = 117.
    for (const Case& c : {Case{350, 10, 352, false}, {10, 350, 8, false}, {0, -180, 342, false}, {0, 180, 18, false},
                          {0, -1080, 252, true}, {90, 360, 117, true}}) {
        object.SetLocalAngles({0, c.from, 0});
        (c.spin ? Tweens::SpinLocal : Tweens::RotateLocal)(object, {0, c.to, 0}, 1).Ease(Easing::Linear);
        Frames(6);
        EXPECT_NEAR(object.LocalAngles().y, c.after, 0.01) << c.from << " to " << c.to;
        Tweens::Kill(object);
    }
}

TEST_F(TweenTest, LoopsJumpsAndShakes) {
    // Four legs of 6 frames make 24. Frame 9 is in the middle of the second leg, on the way back,
    // and an even number of legs ends where it began.
    Tween there = Tweens::MoveLocalX(object, 1, 0.1f).Ease(Easing::Linear).BackAndForth(4);
    Frames(9);
    EXPECT_NEAR(object.LocalPosition().x, 0.5, 1e-3);
    Frames(14);
    EXPECT_TRUE(there.IsActive());
    Frames(1);
    EXPECT_FALSE(there.IsActive());
    EXPECT_NEAR(object.LocalPosition().x, 0, 1e-6);

    Tweens::JumpLocal(object, {2, 1, 0}, 3, 1, 1).Ease(Easing::Linear);
    Frames(30);
    // Half of the way up to 1, plus the full jump height of 3.
    EXPECT_NEAR(object.LocalPosition().y, 3.5, 1e-3);
    Frames(30);
    EXPECT_EQ(object.LocalPosition(), Vec3(2, 1, 0));

    // Lasts 36 frames: 35 are sampled and the last must restore the place exactly. The upper bound
    // holds for the length of the offset, although x and y each have a strength of 0.5.
    Tweens::ShakePlace(object, 0.6f, {.strength = {0.5f, 0.5f, 0}});
    float farthest = 0;
    for (int i = 0; i < 35; ++i) {
        Frames(1);
        farthest = std::max(farthest, (object.LocalPosition() - Vec3(2, 1, 0)).Length());
    }
    EXPECT_GT(farthest, 0.3);
    EXPECT_LE(farthest, 0.5001);
    Frames(1);
    EXPECT_EQ(object.LocalPosition(), Vec3(2, 1, 0));
}

TEST_F(TweenTest, ASequenceRunsUnderOneEasing) {
    Tween first = Tweens::MoveLocalX(object, 10, 0.5f).Ease(Easing::Linear);
    Tween second = Tweens::MoveLocalY(object, 10, 0.5f).Ease(Easing::Linear);
    // The easing bends the time of the whole second. After 30 frames 0.5 * 0.5 = 0.25 s have
    // played, half of the first tween; after 48 it is 0.8 * 0.8 = 0.64 s, so the second is 0.14 /
    // 0.5 = 28 % done.
    Tween both = Tweens::Sequence({watcher.Watch(first), second}).Ease([](float t) { return t * t; });
    Frames(30);
    EXPECT_NEAR(object.LocalPosition().x, 5, 1e-3);
    EXPECT_EQ(object.LocalPosition().y, 0);
    Frames(18);
    EXPECT_EQ(object.LocalPosition().x, 10);
    EXPECT_NEAR(object.LocalPosition().y, 2.8, 1e-3);
    // No "kill" yet: a finished part stays with its sequence while that is running.
    EXPECT_EQ(watcher.Told(), "start end ");
    Frames(12);
    EXPECT_EQ(object.LocalPosition(), Vec3(10, 10, 0));
    EXPECT_FALSE(both.IsActive() || first.IsActive() || second.IsActive());
    EXPECT_EQ(Tweens::Count(), 0);
}

}  // namespace
