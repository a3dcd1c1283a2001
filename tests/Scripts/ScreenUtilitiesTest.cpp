#include <gtest/gtest.h>

#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/anim/Animator.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

namespace {

class ScreenUtilities : public testing::Test {
protected:
    void SetUp() override { Program::Load({&engineDeclarations, &gameDeclarations}); }
    void TearDown() override {
        Program::Unload();
        Screen::SetSize(540, 960);
    }
    static void Frames(int count) {
        while (count--) Frame::Step();
    }
    static Shared<AnimationClip> Clip(const char* text) { return AnimationClip::Read(Notation::Read(text, "test"), "test"); }
    static Ref<Text> NewText(std::string shown, Vec2 box = {4, 1}) {
        Ref<Text> text = Scene::Create("text").Add<Text>();
        text->text = std::move(shown);
        text->box = box;
        return text;
    }
};

TEST_F(ScreenUtilities, EasingTaskEndsAsItsCancellationAsks) {
    struct Told {
        std::vector<double> updates, ends;
    };
    auto start = [](Told& told) {
        return EasingTask(CustomEase::Linear, 0, 10, 0.2f, Unowned{[&told](double v) { told.updates.push_back(v); }},
                          Unowned{[&told](double v) { told.ends.push_back(v); }});
    };
    Told whole;
    start(whole);
    Frames(20);
    EXPECT_NEAR(whole.updates.size(), 12, 1);
    EXPECT_EQ(whole.updates[0], 0);
    EXPECT_EQ(whole.ends, std::vector{10.0});

    const struct {
        bool complete, call;
        int endsAfter;  // frames; 0: never
    } cases[] = {{false, false, 0}, {false, true, 1}, {true, true, 2}};
    for (const auto& c : cases) {
        Told told;
        EasingTask task = start(told);
        Frames(3);
        task.Cancel(c.complete, c.call);
        size_t updates = told.updates.size();
        for (int frame = 1; frame <= 4; ++frame) {
            Frames(1);
            EXPECT_EQ(told.ends.size(), c.endsAfter && frame >= c.endsAfter ? 1u : 0u) << c.complete << c.call << frame;
        }
        EXPECT_EQ(told.updates.size(), updates);
    }
}

TEST_F(ScreenUtilities, PlaysOfStatesAndClipsEndAsTheirCancellationAsks) {
    SceneObject& figure = Scene::Create("figure");
    figure.SetActive(false);
    Ref<Animator> animator = figure.Add<Animator>();
    animator->machine = StateMachine::Read(Notation::Read("x: 0 0, 0.5 1", "test"), "un");
    Ref<ClipPlayer> player = figure.Add<ClipPlayer>();
    figure.SetActive(true);
    int ended = 0;
    Action<> count(Unowned{[&ended] { ++ended; }});

    Task<> play = AnimatorExtensions::PlayAsync(animator, animator->CurrentState().name, count);
    figure.SetActive(false);  // a play that somebody waits for goes on
    Frames(29);
    EXPECT_EQ(ended, 0);
    Frames(4);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(play.IsRunning());

    AnimatorExtensions::PlayAsyncCancellable(animator, animator->CurrentState().name, 0, 0, count).Cancel();
    EXPECT_EQ(ended, 2) << "a cancelled state still calls onComplete";

    Shared<AnimationClip> once = Clip("x: 0 0, 0.5 1"), looping = Clip("loop\nx: 0 0, 0.5 1");
    AnimatorExtensions::PlayAsyncCancellable(player, once, count).Cancel();
    EXPECT_EQ(ended, 2);
    EXPECT_FALSE(player->IsPlaying());
    AnimatorExtensions::PlayAsyncCancellable(player, looping, count);
    Frames(60);
    EXPECT_EQ(ended, 2);
    AnimatorExtensions::PlayAsyncCancellable(player, looping, count, false, {}, {}, false);
    Frames(32);
    EXPECT_EQ(ended, 4) << "the first was taken over, the second has ended after one round";

    Task<> last = AnimatorExtensions::PlayAsync(animator, animator->CurrentState().name, count);
    Scene::Destroy(figure);
    Frames(3);
    EXPECT_EQ(last.Status(), TaskStatus::Done);
    EXPECT_EQ(ended, 4);
}

TEST_F(ScreenUtilities, ThePictureIsFittedToTheScreen) {
    int changes = 0;
    ResolutionUtils::OnResolutionChangeSimple.Add(Unowned{[&changes] { ++changes; }});
    Scene::Create("screen").Add<ResolutionUtils>();
    const struct {
        int width, height;
        Rect viewport;
        float viewRatio;
    } cases[] = {
        {1080, 1920, {0, 0, 1, 1}, 0.5625f},
        {1080, 2520, {0, 0, 1, 0.974f}, 0.44f},
        {1536, 2048, {0, 0, 1, 1}, 0.75f},
        {1600, 2000, {0.01875f, 0, 0.9625f, 1}, 0.77f},
    };
    for (const auto& c : cases) {
        Screen::SetSize(c.width, c.height);
        Frames(12);
        const Rect& viewport = Camera::Main().viewport;
        EXPECT_NEAR(viewport.x, c.viewport.x, 1e-3);
        EXPECT_EQ(viewport.y, 0);
        EXPECT_NEAR(viewport.width, c.viewport.width, 1e-3);
        EXPECT_NEAR(viewport.height, c.viewport.height, 1e-3);
        EXPECT_FLOAT_EQ(ResolutionUtils::ViewRatio(), c.viewRatio);
    }
    EXPECT_EQ(changes, 4);
    Screen::SetSize(1080, 1920);
    EXPECT_EQ(ResolutionUtils::SafeZoneTop(), 0);
    Screen::SimulateInsets(0, 100);
    EXPECT_NEAR(ResolutionUtils::SafeZoneTop(), 73.33, 0.01);
}

TEST_F(ScreenUtilities, TitlesShrinkTheirSecondLine) {
    Ref<Text> one = NewText("Un", {6, 2}), two = NewText("Bonjour<br>Le petit cochon qui en veut encore", {6, 2});
    one->minSize = two->minSize = 0.1f;
    Texte::FitTextsSizeAndAdjust2Lines({one, two});
    EXPECT_EQ(one->size, two->size);
    EXPECT_EQ(one->text, "<nobr>Un");
    EXPECT_TRUE(two->text.starts_with("<nobr>Bonjour<br><size=")) << two->text;
    two->LayOut();
    EXPECT_LE(two->Layout().lines[1].width, two->Layout().lines[0].width);

    std::string once = two->text;
    Texte::Adjust2LineText(two);
    EXPECT_EQ(two->text, once);
    EXPECT_EQ(Texte::RemoveScaleAfterLineBreak("a\r\n<size=50%>b\nc"), "<nobr>a<br>b\nc");

    Ref<Text> short2 = NewText("Bonjour<br>toi");
    Texte::Adjust2LineText(short2);
    EXPECT_EQ(short2->text, "<nobr>Bonjour<br><size=60%>toi");
    Ref<Text> lines = NewText("<b>grand</b> mot\nmot", {9, 3});
    Texte::AdjustSizeLineByLine(lines);
    lines->LayOut();
    EXPECT_TRUE(lines->text.ends_with("\n<size=100%>mot")) << lines->text;
    EXPECT_NEAR(lines->Layout().lines[0].width, lines->Layout().lines[1].width, 0.05);
}

}  // namespace
