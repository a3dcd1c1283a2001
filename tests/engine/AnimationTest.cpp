/*
 * Plays clips and state machines written as short texts in the tests and compares the scene at
 * known frames. A figure with one arm is the target: tracks write its transforms and the described
 * fields of one component, and events call that component's methods, which append to a string.
 * Reading the string empties it, so each expectation covers what was called since the last one.
 * The arithmetic rests on 60 frames a second where no step is given.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/anim/Animator.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/app/Frame.h"
#include "engine/data/Describe.h"
#include "engine/math/Color.h"
#include "engine/scene/Scene.h"
#include "tests/engine/EngineTest.h"

// Takes the place of a game component: told keeps the order of the events, and playNext lets
// Release start another state while events are still being sent.
class Acted : public Component {
    COMPONENT(Acted)
public:
    std::string told, face = "calm";
    Color color;
    float height = 2;
    int changes = 0;
    void Say(std::string text) { told += text + " "; }
    void Release() {
        told += "release ";
        if (Ref<Animator> animator = Get<Animator>(); animator && playNext) animator->Play(playNext);
    }
    void FieldsAnimated() override { ++changes; }
    const char* playNext = nullptr;
};
// Tracks and events reach these members by the names given here.
DESCRIBE(Acted, Component) {
    FIELD(face);
    FIELD(color);
    FIELD(height);
    METHOD(Say);
    METHOD(Release);
}

namespace {

class AnimationTest : public EngineTest {
protected:
    void SetUp() override {
        // The descriptions have to be there before a clip or an event names a member.
        Describe_Acted();
        figure = Scene::Create("figure");
        arm = Scene::Create("arm", figure);
        acted = figure->Add<Acted>();
    }

    static Shared<AnimationClip> Clip(const char* text) { return AnimationClip::Read(Notation::Read(text, "test"), "test"); }
    Ref<Animator> Animate(const char* text) {
        // Inactive while the animator is added, so that it has its machine before it starts.
        figure->SetActive(false);
        Ref<Animator> animator = figure->Add<Animator>();
        animator->machine = StateMachine::Read(Notation::Read(text, "test"), "test");
        figure->SetActive(true);
        return animator;
    }
    static void Frames(int count) {
        while (count--) Frame::Step();
    }
    std::string Told() { return std::exchange(acted->told, {}); }

    Ref<SceneObject> figure, arm;
    Ref<Acted> acted;
};

TEST_F(AnimationTest, TracksWriteEveryKindOfValue) {
    // The height of 1 is the rest that "+y" adds to; x and z have no track and must stay.
    figure->SetLocalPosition({5, 1, 3});
    Ref<ClipPlayer> player = figure->Add<ClipPlayer>();
    player->Play(Clip(R"(
arm.angle linear: 0 0, 1 90
+y: 0 0, 0.5 2, 1 0 OutBounce
*scale: 0 1, 1 2
alpha: 0 1, 0.5 0 linear
:Acted.height: 0 3, 1 3
face: 0 calm, 0.25 angry
arm.active: 0 yes, 0.75 no
lacking.angle: 0 1
)"));
    Frames(1);
    EXPECT_EQ(acted->height, 3);
    // One call follows the writes of a frame, although height, colour and face were all written.
    EXPECT_EQ(acted->changes, 1);
    Frames(14);
    // Fifteen frames are 0.25 seconds: a quarter of 90 degrees, y halfway to its peak of 2 and so
    // 1 above rest, alpha halfway from 1 to 0.
    EXPECT_NEAR(arm->LocalAngle(), 22.5, 0.01);
    EXPECT_NEAR(figure->LocalPosition().y, 2, 0.01);
    EXPECT_EQ(figure->LocalPosition().x, 5);
    EXPECT_NEAR(acted->color.a, 0.5, 0.01);
    EXPECT_EQ(acted->face, "angry");
    EXPECT_TRUE(arm->IsActive());
    Frames(45);
    EXPECT_FALSE(arm->IsActive());
    EXPECT_EQ(figure->LocalScale(), Vec3(2, 2, 2));
    EXPECT_NEAR(figure->LocalPosition().y, 1, 1e-5);

    // What the next clip leaves alone goes back to rest, but not what the game has changed meanwhile.
    arm->SetLocalAngle(33);
    // The arm's angle was changed after the clip wrote it, so it is not put back to its rest.
    player->Play(Clip(":Acted.height: 0 3, 1 4"));
    Frames(1);
    EXPECT_EQ(figure->LocalScale(), Vec3(1, 1, 1));
    EXPECT_TRUE(arm->IsActive());
    EXPECT_EQ(acted->face, "calm");
    EXPECT_NEAR(arm->LocalAngle(), 33, 1e-3);
    // The track for "lacking", a child that does not exist, counts as no error.
    EXPECT_EQ(Notation::ErrorCount(), 0);
}

TEST_F(AnimationTest, TracksRepeatEachOther) {
    figure->Add<ClipPlayer>()->Play(Clip(R"(
loop
arm.angle: 0 0, 0.25 20, 0.75 -20, 1 0
angle as arm.angle later 0.5
:Acted.height as arm.angle mirrored
face every 0.3: left, right
)"));
    // 75 frames are 1.25 seconds, which is 0.25 in the second loop, where the arm stands at 20.
    // Half a loop away the curve is at -20, and the angle reads back as 340.
    Frames(60 + 15);
    EXPECT_NEAR(arm->LocalAngle(), 20, 0.1);
    EXPECT_NEAR(figure->LocalAngle(), 340, 0.1);
    EXPECT_NEAR(acted->height, -20, 0.1);
    // Now 0.417 seconds into the loop, past 0.3 and so on the second face. Counted from the start
    // of play, 1.417 seconds would give the first: the pattern begins anew with each loop.
    Frames(10);
    EXPECT_EQ(acted->face, "right");
}

TEST_F(AnimationTest, EveryEventComesOnceHoweverLongTheFrames) {
    struct Case {
        double frame;
        int frames;
    };
    // Each case plays one second or just over it. With steps of 0.1, the events at 0.32 and 0.33
    // fall into the same frame and must still come in order.
    for (Case c : {Case{1 / 60., 61}, Case{0.1, 10}, Case{1 / 144., 145}}) {
        Animate("state jeu: then repos\n  length 1\n  at 0 Say start\n  at 0.32 Say a\n  at 0.33 Say b\n  at end Say end\n"
                "state repos: loop\n  length 0.05\n  at 0 Say tick");
        for (int i = 0; i < c.frames; ++i) Frame::Step(c.frame);
        EXPECT_EQ(Told(), "start a b end tick ") << c.frame;
        // Each step of 0.1 covers two loops of 0.05, so two steps tick four times.
        for (int i = 0; i < 2; ++i) Frame::Step(0.1);
        EXPECT_EQ(Told(), "tick tick tick tick ");
        // A new figure for each round, as the old one already carries an animator.
        Scene::Destroy(figure);
        figure = Scene::Create("figure");
        acted = figure->Add<Acted>();
    }
}

TEST_F(AnimationTest, StatesFollowCommandsEndsAndParameters) {
    Ref<Animator> animator = Animate(R"(
state iddle: loop, when isTalking parle
    +y: 0 0, 0.5 1, 1 0
state parle: loop, unless isTalking iddle
    length 0.5
state lance: then iddle, speed 2
    length 1
    at 0.5 Release
layer Yeux
    state ouvert: length 1
    state ferme: length 1
)");
    EXPECT_TRUE(animator->CurrentState().Is("iddle"));
    // The last key makes the state one second long, so 90 frames are 1.5 of its length.
    Frames(90);
    EXPECT_NEAR(animator->CurrentState().normalizedTime, 1.5, 0.01) << "it grows on while it loops";
    animator->SetBool("isTalking", true);
    Frames(1);
    EXPECT_TRUE(animator->CurrentState().Is("Base.parle"));
    animator->SetBool("isTalking", false);
    // Starts at a quarter of the state. "ferme" below is found in the second layer and leaves this
    // state running.
    EXPECT_TRUE(animator->Play("lance", 0.25f));
    EXPECT_TRUE(animator->Play("ferme"));
    EXPECT_FALSE(animator->Play("saute"));
    // The length of 1 is halved by the state's speed of 2.
    EXPECT_EQ(animator->CurrentState().length, 0.5f);
    EXPECT_TRUE(animator->HasState("ferme", 1) && !animator->HasState("ferme"));
    animator->speed = 0;
    Frames(60);
    EXPECT_NEAR(animator->CurrentState().normalizedTime, 0.25, 1e-5);
    animator->speed = 1;
    // Twenty-two frames at double speed add 0.733 to 0.25: past the event at 0.5 but short of the
    // end. One more frame makes 1.017 and leads on to "iddle".
    Frames(22);
    EXPECT_EQ(Told(), "release ");
    EXPECT_TRUE(animator->CurrentState().Is("lance"));
    Frames(1);
    EXPECT_TRUE(animator->CurrentState().Is("iddle"));
    EXPECT_TRUE(animator->CurrentState(1).Is("ferme"));
    Frames(10);
    // Switching to the state that is already playing leaves its time alone; a restart would put it
    // back to 0.
    animator->Switch("iddle");
    EXPECT_GT(animator->CurrentState().normalizedTime, 0.1);
}

TEST_F(AnimationTest, AnEventMayPlayAnotherStateWithoutLosingTheRest) {
    Ref<Animator> animator = Animate("state a: then b\n  length 0.1\n  at end Release\n  at end Say last\nstate b: length 1\nstate c: length 1");
    // The first of the two end events starts "c". The second must still be told, and the state's
    // own "then b" must not replace "c".
    acted->playNext = "c";
    Frames(7);
    EXPECT_EQ(Told(), "release last ");
    EXPECT_TRUE(animator->CurrentState().Is("c"));
}

TEST_F(AnimationTest, AnAwaitedPlayGoesOnWhileItsObjectIsInactive) {
    Ref<Animator> animator = Animate("state a:\n  length 1\n  at 0.9 Say told");
    Frames(10);
    figure->SetActive(false);
    Frames(60);
    EXPECT_LT(animator->CurrentState().normalizedTime, 0.2);
    {
        // While this object lives, the animator advances although its figure is inactive: 10 and
        // 60 frames pass the event at 0.9. Its end at the brace stops the time again.
        AnimationPlayer::Awake awake(*animator);
        Frames(60);
    }
    EXPECT_EQ(Told(), "told ");
    float time = animator->CurrentState().normalizedTime;
    Frames(10);
    EXPECT_EQ(animator->CurrentState().normalizedTime, time);
}

TEST_F(AnimationTest, AClipHoldsItsEndUntilItIsDiscarded) {
    Ref<ClipPlayer> player = figure->Add<ClipPlayer>();
    Shared<AnimationClip> rise = Clip("y: 0 0, 0.5 1"), wait = Clip("loop\nlength 0.5");
    Shared<ClipPlay> play = player->Play(rise);
    Frames(60);
    EXPECT_TRUE(play->IsPlaying() && player->IsPlaying(rise));
    // One second over a length of 0.5: the time grows on while the value stays at the last key,
    // and the play still counts as playing.
    EXPECT_NEAR(play->NormalizedTime(), 2, 0.01);
    EXPECT_EQ(figure->LocalPosition().y, 1);
    play->SetTime(0.25f);
    Frames(1);
    EXPECT_LT(figure->LocalPosition().y, 0.7);

    Shared<ClipPlay> next = player->Play(wait);
    EXPECT_FALSE(play->IsPlaying());
    // The play has already been replaced, so discarding it must not stop the one that followed.
    player->Discard(play);
    EXPECT_TRUE(player->IsPlaying(wait));
    player->Discard(next);
    EXPECT_FALSE(player->IsPlaying());
}

TEST_F(AnimationTest, EveryClipReadsWithoutFault) {
    // A relative path, so the test has to run from the folder that holds assets.
    std::filesystem::path folder = "assets/clips";
    // The count is shared with the other tests, so only its growth matters.
    int errors = Notation::ErrorCount();
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        if (file.path().extension() != ".clip") continue;
        // A machine's name is its path below the folder, without the extension.
        EXPECT_TRUE(StateMachine::Named(file.path().lexically_relative(folder).replace_extension().string())) << file.path();
    }
    EXPECT_EQ(Notation::ErrorCount(), errors);
}

}  // namespace
