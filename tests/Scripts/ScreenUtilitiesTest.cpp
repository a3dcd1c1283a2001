/*
 * Tests the helpers for animation, text, input and layout by building small scenes, stepping the
 * engine a known number of frames and comparing what the objects then hold. The fixture loads the
 * program before each test and unloads it afterwards. Expected moments are counted in frames at 60
 * a second, mostly with a few frames to spare on either side. The screen size, the input and the
 * device description are shared by the whole process, so a test that changes them affects what
 * runs after it unless they are put back. The BinaryReader test needs no program and does without
 * the fixture.
 */
#include <gtest/gtest.h>

#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/AnimTextContour.h"
#include "Scripts/Utilities/AnimTexteAppartition.h"
#include "Scripts/Utilities/BinaryReader.h"
#include "Scripts/Utilities/BoutonApparition.h"
#include "Scripts/Utilities/Chenillard.h"
#include "Scripts/Utilities/CommunBouton.h"
#include "Scripts/Utilities/CustomSpriteRenderer.h"
#include "Scripts/Utilities/Declencheurs.h"
#include "Scripts/Utilities/FPSCount.h"
#include "Scripts/Utilities/GameSettings.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/SpriteRendererColorHelper.h"
#include "Scripts/Utilities/SpriteUtils.h"
#include "Scripts/Utilities/SpriteZoomController.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/SwipeDetector.h"
#include "Scripts/Utilities/Texte.h"
#include "Scripts/Utilities/TimeoutHandler.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/anim/Animator.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/app/Window.h"
#include "engine/core/Declarations.h"
#include "engine/core/Guard.h"
#include "engine/data/Templates.h"
#include "engine/device/Hardware.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

namespace {

class ScreenUtilities : public testing::Test {
protected:
    void SetUp() override { Program::Load({&engineDeclarations, &gameDeclarations}); }
    void TearDown() override {
        Program::Unload();
        // Some tests change the size, and others rely on positions in a screen of 540 by 960.
        Screen::SetSize(540, 960);
    }
    // count must not be negative, because the loop stops only when it meets zero.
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
    // The callbacks write through a reference, so told has to live until its task has ended or
    // been cancelled.
    auto start = [](Told& told) {
        return EasingTask(CustomEase::Linear, 0, 10, 0.2f, Unowned{[&told](double v) { told.updates.push_back(v); }},
                          Unowned{[&told](double v) { told.ends.push_back(v); }});
    };
    Told whole;
    start(whole);
    Frames(20);
    // 0.2 s at 60 frames a second is 12 updates, with one more or less allowed for rounding of the
    // time. The first update already reports the start value.
    EXPECT_NEAR(whole.updates.size(), 12, 1);
    EXPECT_EQ(whole.updates[0], 0);
    EXPECT_EQ(whole.ends, std::vector{10.0});

    // A cancelled task may stay silent, report its end on the next frame, or first complete and
    // report one frame later.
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
        // Looks at every frame, so an end that comes too early, too late or twice is noticed.
        for (int frame = 1; frame <= 4; ++frame) {
            Frames(1);
            EXPECT_EQ(told.ends.size(), c.endsAfter && frame >= c.endsAfter ? 1u : 0u) << c.complete << c.call << frame;
        }
        // Cancelling stops the updates at once in all three cases.
        EXPECT_EQ(told.updates.size(), updates);
    }
}

TEST_F(ScreenUtilities, PlaysOfStatesAndClipsEndAsTheirCancellationAsks) {
    SceneObject& figure = Scene::Create("figure");
    // Kept inactive while it is put together, so that the animator has its machine when it is
    // switched on.
    figure.SetActive(false);
    Ref<Animator> animator = figure.Add<Animator>();
    animator->machine = StateMachine::Read(Notation::Read("x: 0 0, 0.5 1", "test"), "un");
    Ref<ClipPlayer> player = figure.Add<ClipPlayer>();
    figure.SetActive(true);
    int ended = 0;
    Action<> count(Unowned{[&ended] { ++ended; }});

    Task<> play = AnimatorExtensions::PlayAsync(animator, animator->CurrentState().name, count);
    figure.SetActive(false);  // a play that somebody waits for goes on
    // The state lasts 0.5 s, which is 30 frames: 29 are too few, and 33 are enough.
    Frames(29);
    EXPECT_EQ(ended, 0);
    Frames(4);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(play.IsRunning());

    AnimatorExtensions::PlayAsyncCancellable(animator, animator->CurrentState().name, 0, 0, count).Cancel();
    EXPECT_EQ(ended, 2) << "a cancelled state still calls onComplete";

    // Clips differ from states here: a cancelled clip stops playing and does not call onComplete.
    Shared<AnimationClip> once = Clip("x: 0 0, 0.5 1"), looping = Clip("loop\nx: 0 0, 0.5 1");
    AnimatorExtensions::PlayAsyncCancellable(player, once, count).Cancel();
    EXPECT_EQ(ended, 2);
    EXPECT_FALSE(player->IsPlaying());
    // 60 frames are two rounds of the looping clip, and it has not ended.
    AnimatorExtensions::PlayAsyncCancellable(player, looping, count);
    Frames(60);
    EXPECT_EQ(ended, 2);
    // Starting on the same player ends the play before it, which calls count once. With the last
    // argument false, the looping clip stops after one round of 30 frames and calls it again.
    AnimatorExtensions::PlayAsyncCancellable(player, looping, count, false, {}, {}, false);
    Frames(32);
    EXPECT_EQ(ended, 4) << "the first was taken over, the second has ended after one round";

    // Covers waiting on an object that is never activated. Destroying both objects must finish the
    // two tasks as Done, so that nobody waits forever, and must not call count.
    SceneObject& unseen = Scene::Create("never seen");
    unseen.SetActive(false);
    const Task<> last[] = {AnimatorExtensions::PlayAsync(animator, animator->CurrentState().name, count),
                           AnimatorExtensions::PlayAsyncAwaitable(unseen.Add<ClipPlayer>(), looping, {}, true)};
    Scene::Destroy(figure);
    Scene::Destroy(unseen);
    Frames(3);
    for (const Task<>& play : last) EXPECT_EQ(play.Status(), TaskStatus::Done);
    EXPECT_EQ(ended, 4);
}

TEST_F(ScreenUtilities, ThePictureIsFittedToTheScreen) {
    int changes = 0;
    ResolutionUtils::OnResolutionChangeSimple.Add(Unowned{[&changes] { ++changes; }});
    Scene::Create("screen").Add<ResolutionUtils>();
    // The picture keeps a ratio from 0.44 to 0.77. 1080 / 2520 is 0.4286, too narrow, so the
    // height shrinks to 0.4286 / 0.44 = 0.974. 1600 / 2000 is 0.8, too wide, so the width shrinks
    // to 0.77 / 0.8 = 0.9625 and the rest is split into two margins of 0.01875.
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
        // A picture that is too low for the screen sits at the bottom edge instead of being
        // centred.
        EXPECT_EQ(viewport.y, 0);
        EXPECT_NEAR(viewport.width, c.viewport.width, 1e-3);
        EXPECT_NEAR(viewport.height, c.viewport.height, 1e-3);
        EXPECT_FLOAT_EQ(ResolutionUtils::ViewRatio(), c.viewRatio);
    }
    EXPECT_EQ(changes, 4);
    Screen::SetSize(1080, 1920);
    EXPECT_EQ(ResolutionUtils::SafeZoneTop(), 0);
    // No frame is stepped before the check, so the safe zone has to follow the insets at once.
    Screen::SimulateInsets(0, 100);
    EXPECT_NEAR(ResolutionUtils::SafeZoneTop(), 73.33, 0.01);
}

TEST_F(ScreenUtilities, TitlesShrinkTheirSecondLine) {
    Ref<Text> one = NewText("Un", {6, 2}), two = NewText("Bonjour<br>Le petit cochon qui en veut encore", {6, 2});
    // A small minimum leaves room for the long text to shrink; the short one must then take over
    // the same size.
    one->minSize = two->minSize = 0.1f;
    Texte::FitTextsSizeAndAdjust2Lines({one, two});
    EXPECT_EQ(one->size, two->size);
    EXPECT_EQ(one->text, "<nobr>Un");
    EXPECT_TRUE(two->text.starts_with("<nobr>Bonjour<br><size=")) << two->text;
    // The text was changed, so it is laid out again before its line widths are read.
    two->LayOut();
    EXPECT_LE(two->Layout().lines[1].width, two->Layout().lines[0].width);

    std::string once = two->text;
    // A second pass must replace the size tag, not nest another one inside it.
    Texte::Adjust2LineText(two);
    EXPECT_EQ(two->text, once);
    // Only the break that is followed by a size tag is rewritten, and that tag is removed; the
    // plain line break stays.
    EXPECT_EQ(Texte::RemoveScaleAfterLineBreak("a\r\n<size=50%>b\nc"), "<nobr>a<br>b\nc");

    Ref<Text> short2 = NewText("Bonjour<br>toi");
    Texte::Adjust2LineText(short2);
    // Even a second line that is far shorter than the first is set to 60 %.
    EXPECT_EQ(short2->text, "<nobr>Bonjour<br><size=60%>toi");
    Ref<Text> lines = NewText("<b>grand</b> mot\nmot", {9, 3});
    Texte::AdjustSizeLineByLine(lines);
    lines->LayOut();
    // Each line gets its own size, so the short last line stays at 100 % and the longer first one
    // is brought to the same width.
    EXPECT_TRUE(lines->text.ends_with("\n<size=100%>mot")) << lines->text;
    EXPECT_NEAR(lines->Layout().lines[0].width, lines->Layout().lines[1].width, 0.05);
}

TEST_F(ScreenUtilities, TextsAppearGlyphByGlyph) {
    Ref<Text> text = NewText("<color=red>a</color> bc");
    ApparitionTexte manner{.decalageCouleur = 0};
    Task<> reveal = Texte::ShowTextCharByCharScaledFromTop(*text, manner);
    // Goes from the character to its mesh and vertex, as the colours are stored per vertex. Tags
    // are not characters: a is 0, the blank 1, b 2 and c 3.
    auto alpha = [&](int character) {
        const TextCharacter& c = text->Layout().characters[character];
        return int(text->Layout().meshes[c.mesh].colors[c.vertex].a);
    };
    // At 0.3 s a has been complete for 0.1 s, b started at 0.2 s and is half visible, and c is
    // only about to start. The last glyph ends at 0.5 s, which is frame 30 of the 34.
    Frames(18);  // 0.1 s from glyph to glyph, 0.2 s each: the blank counts too
    EXPECT_EQ(alpha(0), 255);
    EXPECT_NEAR(alpha(2), 128, 12);
    EXPECT_EQ(alpha(3), 0);
    Frames(16);
    EXPECT_FALSE(reveal.IsRunning());
    EXPECT_EQ(alpha(3), 255);
    const TextMesh& mesh = text->Layout().meshes[0];
    // The reveal may change the alpha only; the red from the tag has to survive.
    EXPECT_EQ(mesh.colors[text->Layout().characters[0].vertex], Color32(255, 0, 0));
    reveal = Texte::ShowTextCharByCharAlphaScaled(*text);
    // Destroying the text in the middle of a reveal must cancel the task, not leave it working on
    // a dead object.
    Scene::Destroy(text->Object());
    Frames(2);
    EXPECT_EQ(reveal.Status(), TaskStatus::Cancelled);
}

TEST_F(ScreenUtilities, ANewerTintTakesOverAndBringsTheOriginalMaterialBack) {
    Ref<SpriteRenderer> sprite = Scene::Create("sprite").Add<SpriteRenderer>();
    Shared<Material> original = sprite->material = Material::Of("Sprite");
    Task<> first = SpriteUtils::AnimeTint(sprite, Color(1, 0, 0), 1);
    // Half of the 1 s tint, hence a power of about 0.5.
    Frames(30);
    EXPECT_NEAR(sprite->OwnProperties().GetFloat("_TintPower"), 0.5, 0.05);
    // Started while the first tint still has its own material on the sprite. The second has to
    // bring back the material from before both, not the one it found.
    Task<> second = SpriteUtils::AnimeTint(sprite, WHITE, 0.2f, 1, 0, 0, Easing::Linear, true);
    EXPECT_FALSE(first.IsRunning());
    EXPECT_NE(sprite->material, original);
    Frames(14);
    EXPECT_FALSE(second.IsRunning());
    EXPECT_EQ(sprite->material, original);

    Task<> waiting = SpriteUtils::AnimeTint(sprite, Color(1, 0, 0), 1, 0, 1, 1);
    // Setting a tint directly also ends a running animation, which would otherwise overwrite the
    // 0.3 later.
    SpriteUtils::SetTint(*sprite, Color(1, 0, 0), 0.3f);
    EXPECT_FALSE(waiting.IsRunning());
    EXPECT_FLOAT_EQ(sprite->OwnProperties().GetFloat("_TintPower"), 0.3f);
}

TEST_F(ScreenUtilities, TagsSpareSpritesFromFades) {
    SceneObject& top = Scene::Create("top");
    std::vector<Ref<SpriteRenderer>> sprites;
    for (const char* tag : {"", "noFade", "noFadeIn", "noFadeOut"}) {
        SceneObject& child = Scene::Create(tag, top);
        child.tag = tag;
        sprites.push_back(child.Add<SpriteRenderer>());
        sprites.back()->SetAlpha(0.5f);
    }
    Ref<SpriteRendererColorHelper> helper = top.Add<SpriteRendererColorHelper>();
    auto alphas = [&] { return std::vector{sprites[0]->color.a, sprites[1]->color.a, sprites[2]->color.a, sprites[3]->color.a}; };
    // 0.1 s is 6 frames. This is a fade out, so noFade and noFadeOut keep their 0.5, while the
    // untagged sprite and noFadeIn go to 0.
    helper->DoFade(0, 0.1f);
    Frames(8);
    EXPECT_EQ(alphas(), (std::vector{0.f, 0.5f, 0.f, 0.5f}));
    // Now a fade in: noFadeIn stays at the 0 it had reached, and noFadeOut is free to go to 1.
    helper->SetFade(1);
    EXPECT_EQ(alphas(), (std::vector{1.f, 0.5f, 0.f, 1.f}));
}

TEST_F(ScreenUtilities, TimeoutHandlerCallsOnce) {
    int calls = 0;
    Action<> count(Unowned{[&calls] { ++calls; }});
    // One handler is called by hand before its time is up, the other is left to run out. The limit
    // of 0.1 s is 6 frames.
    auto asked = std::make_shared<TimeoutHandler>(count, 0.1f), late = std::make_shared<TimeoutHandler>(count, 0.1f);
    asked->ExecuteWithTimeout();
    late->ExecuteWithTimeout();
    asked->InvokeCallback();
    EXPECT_EQ(calls, 1);
    // The total of 2 is one call from each: the time limit of the first must no longer count.
    Frames(10);
    EXPECT_EQ(calls, 2);
    // After the time limit has called back, a call by hand does nothing.
    late->InvokeCallback();
    EXPECT_EQ(calls, 2);
}

TEST_F(ScreenUtilities, PathsTellPlacesByShareAndByDistance) {
    SceneObject& object = Scene::Create("path");
    object.SetLocalPosition({0, 10});
    object.SetLocalScale(2);
    Ref<Waypoints> path = object.Add<Waypoints>();
    // The local length is 1 + 3 = 4, which the scale of 2 makes 8 in the world. Results are world
    // positions, so the corner (1, 0) lies at (2, 10).
    path->smoothPoints = {{0, 0}, {1, 0}, {1, 3}};
    EXPECT_EQ(path->GetLength(), 8);
    // Shares are divided evenly among the segments, not by length: 0.5 is the corner, although the
    // second segment is three times as long. 0.75 is the middle of that segment, and 2 is held at
    // the end.
    EXPECT_EQ(path->EvaluatePosition(0.5f), Vec3(2, 10));
    EXPECT_EQ(path->EvaluatePosition(0.75f), Vec3(2, 13));
    EXPECT_EQ(path->EvaluatePosition(2), Vec3(2, 16));
    // The distance is made a share of the length first: 4 / 8 = 0.5, so this is the corner again.
    EXPECT_EQ(path->EvaluateDistance(4), Vec3(2, 10));

    Waypoints::Place behind = path->GetPositionAtDistanceRelative(0.75f, 1, true, 0.01f, true);
    EXPECT_NEAR((path->EvaluatePosition(0.75f) - behind.position).Length(), 1, 1e-3);
    // The second segment is 6 units long and spans half of the range, so one unit is 0.5 / 6 =
    // 1/12.
    EXPECT_NEAR(behind.t, 0.75 - 1 / 12.0, 1e-3);
    // Where the path is too short for the distance, the search stops at its end or, going
    // backwards, at its start.
    EXPECT_EQ(path->GetPositionAtDistanceRelative(0.9f, 5, true, 0.2f).t, 1);
    EXPECT_EQ(path->GetPositionAtDistanceRelative(0.05f, 5, true, 0.1f, true).t, 0);
    // Without measuring, the distance is simply added as a share: 0.25 + 2 / 8 = 0.5.
    EXPECT_FLOAT_EQ(path->GetPositionAtDistanceRelative(0.25f, 2, false).t, 0.5f);
}

TEST_F(ScreenUtilities, SwipesAreJudgedByLengthAndDirection) {
    Ref<SwipeDetector> swipe = Scene::Create("swipe").Add<SwipeDetector>();
    std::string told;
    auto tell = [&told](const char* way) { return Action<>(Unowned{[&told, way] { told += way; }}); };
    swipe->SwipeLeft.Add(tell("left"));
    swipe->SwipeRight.Add(tell("right"));
    swipe->SwipeUp.Add(tell("up"));
    swipe->SwipeDown.Add(tell("down"));
    // The lengths are in inches, so the cases hold for any pixel density.
    const float inch = Screen::Dpi();
    // 0.4 inch is too short and 0.6 is enough. A slant of 0.2 on 0.6 still counts as right, but
    // 0.6 on 1 is too slanted to be any direction. Up is positive y.
    const struct {
        Vec2 way;  // inches
        const char* told;
    } cases[] = {{{0.4f, 0}, ""}, {{0.6f, 0.2f}, "right"}, {{-0.6f, 0}, "left"}, {{1, 0.6f}, ""}, {{0.1f, 1}, "up"}, {{0, -0.6f}, "down"}};
    for (const auto& c : cases) {
        told.clear();
        Vec2 from{270, 480}, to = from + c.way * inch;
        Input::Press(from.x, from.y);
        // Frames are stepped after each event so that press, move and release are seen one by one.
        Frames(2);
        Input::Move(to.x, to.y);
        Frames(2);
        Input::Release();
        Frames(2);
        EXPECT_EQ(told, c.told) << c.way.x << " " << c.way.y;
    }
    Input::Press(100, 100);
    Frames(2);
    // Pausing drops the press in progress. told still holds the down of the last case, so any
    // swipe judged now would be added to it.
    swipe->DisableSwipe();
    swipe->EnableSwipe();
    Input::Move(500, 100);
    Input::Release();
    Frames(3);
    EXPECT_EQ(told, "down") << "a press that began before the pause was judged";
}

TEST_F(ScreenUtilities, TheWheelZoomsAboutThePointer) {
    SceneObject& sheet = Scene::Create("sheet");
    sheet.Add<TouchArea>()->size = {10, 10, 0.1f};
    Ref<SpriteZoomController> zoom = Scene::Create("zoom").Add<SpriteZoomController>();
    zoom->ZoomTransform = sheet;
    Vec3 corner = sheet.ToWorld({1, 1, 0});
    Vec2 pixel = Camera::Main().ToScreen(corner).xy();
    // The pointer rests on the point (1, 1) of the sheet, the one that must not move while
    // zooming.
    Input::Move(pixel.x, pixel.y);
    Frames(2);
    // Each notch multiplies by 1.2 up to a limit: the third would give 1.728 and is held at 1.5.
    for (float expected : {1.2f, 1.44f, 1.5f}) {
        Input::Push({InputEvent::Kind::Wheel, {0, 1}});
        Frames(2);
        EXPECT_FLOAT_EQ(sheet.LocalScale().x, expected);
    }
    EXPECT_LT((sheet.ToWorld({1, 1, 0}) - corner).Length(), 0.05f);
    // From the largest scale, the quick zoom goes all the way down to 0.5.
    zoom->QuickZoomAtPos(pixel);
    Frames(20);
    EXPECT_FLOAT_EQ(sheet.LocalScale().x, 0.5f);
}

TEST_F(ScreenUtilities, LampsAreLitInTurn) {
    SceneObject& chain = Scene::Create("chain");
    Ref<Chenillard> lights = chain.Add<Chenillard>();
    for (int i = 0; i < 6; ++i) lights->LightsOn.push_back(Scene::Create("lamp", chain));
    auto lit = [&] {
        std::string lamps;
        for (const auto& lamp : lights->LightsOn) lamps += lamp->IsActive() ? '*' : '.';
        return lamps;
    };
    lights->Divisor = 3;
    // A step takes one and a half frames, so no state falls between two frames, and 12 frames hold
    // 8 steps after the first state.
    lights->Speed = 1.5f / 60;
    lights->EnableCycle = lights->YoyoCycle = true;
    lights->Cycle = {3, 1};
    std::string all;
    for (int frame = 0; frame < 12; ++frame) {
        Frames(1);
        // A state is noted only when it differs from the last one noted, so the number of frames
        // it stayed does not matter.
        if (std::string now = lit(); !all.ends_with(now + " ")) all += now + " ";
    }
    // With divisor 3 the lamps three places apart are lit together, such as 1 and 4; with divisor
    // 1 all six are.
    EXPECT_EQ(all, "****** .*..*. ..*..* ****** ...... *..*.. .*..*. ..*..* ****** ") << "after each pass the next divisor";
}

TEST_F(ScreenUtilities, ATextAppearsAndLeavesEachTimeItIsActivated) {
    // Created inactive, because activation starts the play and the parts must be set by then.
    SceneObject& praise = Scene::Create("praise", {}, false);
    Ref<AnimTexteAppartitionEtRepartEnBas> play = praise.Add<AnimTexteAppartitionEtRepartEnBas>();
    for (Ref<SceneObject>* part : {&play->Texte, &play->TextePersistance1, &play->TextePersistance2}) *part = Scene::Create("text", praise);
    // The second round shows that the first one left the scale, the position and the parts ready
    // to be played again.
    for (int time = 0; time < 2; ++time) {
        praise.SetActive(true);
        Frames(40);
        EXPECT_NEAR(play->Texte->LocalScale().x, 0.9, 1e-3);
        EXPECT_FALSE(play->TextePersistance1->IsActive());
        Frames(35);
        EXPECT_LT(play->Texte->LocalPosition().y, 2);
        EXPECT_TRUE(play->TextePersistance1->IsActive());
        Frames(20);
        // The object switches itself off at the end, somewhere between 75 and 95 frames after it
        // was activated.
        EXPECT_FALSE(praise.IsActive());
        EXPECT_EQ(play->Texte->LocalPosition().y, 0);
    }
    praise.SetActive(true);
    Frames(10);
    // Switched off and on within one frame. The interrupted run must not go on beside the new one,
    // whose 75 and 95 frames are counted from here.
    praise.SetActive(false);
    praise.SetActive(true);  // from the start again
    Frames(75);
    EXPECT_TRUE(praise.IsActive());
    Frames(20);
    EXPECT_FALSE(praise.IsActive());
}

TEST_F(ScreenUtilities, AButtonHiddenAndShownAgainStays) {
    SceneObject& object = Scene::Create("button");
    Ref<BoutonApparition> button = object.Add<BoutonApparition>();
    button->renderers = {object.Add<SpriteRenderer>()};
    // Shown again while the hiding is still under way: the hiding must not finish later and switch
    // the button off, and the scale has to come back to exactly 1.
    button->Hide();
    Frames(6);
    button->Show();
    Frames(30);
    EXPECT_TRUE(object.IsActive());
    EXPECT_FLOAT_EQ(object.LocalScale().x, 1);
    button->Hide();
    Frames(20);
    EXPECT_FALSE(object.IsActive());
}

TEST_F(ScreenUtilities, TheCommonButtonIsShownAndHiddenOnce) {
    Ref<SceneObject> made = Scene::Copy(Templates::Define("common", R"(
CommunBouton: bouton Bouton, sortingGroup Bouton, _soCouleurJeu CouleursBoutons
- Bouton = bouton/Vert: active no, SortingGroup
)"));
    if (!made) GTEST_SKIP() << "the assets are not baked";
    Ref<CommunBouton> common = made->Get<CommunBouton>();
    SceneObject& button = common->GetBouton()->Object();
    common->SetBonDisplayBoutonCommun(CouleurTextClignote::Rouge);
    common->SetTextBouton("Encore");
    common->DisplayBtn(false, false);
    // The button can be touched only once it has fully appeared, so a press during the animation
    // has no effect.
    common->DisplayBtn(true);
    EXPECT_FALSE(button.Get<TouchArea>()->IsEnabled());
    Frames(20);
    EXPECT_TRUE(button.Get<TouchArea>()->IsEnabled());
    // Asking for a button that is already shown must not disturb the hiding that follows. That one
    // is animated, so the object is still active right after the call.
    common->DisplayBtn(true, false);
    common->DisplayBtn(false);
    EXPECT_TRUE(button.IsActive());
    Frames(20);
    EXPECT_FALSE(button.IsActive());
    EXPECT_FALSE(button.Get<TouchArea>()->IsEnabled());
}

TEST_F(ScreenUtilities, AMessageRisesWhileTheEdgesLightUp) {
    // Inactive until the text and the four edges are set, as activation places the edges.
    SceneObject& screen = Scene::Create("screen", {}, false);
    Ref<AnimTextContour> edges = screen.Add<AnimTextContour>();
    SceneObject& line = Scene::Create("text", screen);
    edges->text = line.Add<Text>();
    for (int i = 0; i < 4; ++i) edges->contoursRenderer.push_back(Scene::Create("edge", screen).Add<SpriteRenderer>());
    screen.SetActive(true);
    auto alpha = [&] { return edges->contoursRenderer[0]->color.a; };
    // The edges stand 0.2 inside the visible width; the one at index 2 is on the left.
    const float side = ResolutionUtils::SpriteViewWidth() / 2 - 0.2f;
    EXPECT_FLOAT_EQ(edges->contoursRenderer[2]->Object().Position().x, -side);

    edges->ScaleFadeHaut("Bravo", Color(1, 0, 0), 1.55f, 3.7f, true, 0.5f);
    // At frame 27 the message rests at its first height in full size and the edges are fully lit.
    // By frame 50 it has risen to 3.7 and is switched off, and by frame 60 the edges have faded.
    Frames(27);
    EXPECT_FLOAT_EQ(line.Position().y, 1.55f);
    EXPECT_FLOAT_EQ(line.LocalScale().x, 1);
    EXPECT_FLOAT_EQ(alpha(), 1);
    Frames(23);
    EXPECT_FALSE(line.IsActive());
    EXPECT_FLOAT_EQ(line.Position().y, 3.7f);
    Frames(10);
    EXPECT_FLOAT_EQ(alpha(), 0);

    edges->ClignoteContours(0.1f);
    Frames(12);
    EXPECT_GT(alpha(), 0.9f);
    // Stopping may come in the middle of a blink, and the edges still have to fade to exactly 0.
    edges->StopClignoteContours();
    Frames(12);
    EXPECT_EQ(alpha(), 0);
}

TEST_F(ScreenUtilities, TemplatesNameTheEventsThatClipsRaise) {
    // The event is written as the child's name and the method to call on its component.
    Ref<SceneObject> made = Scene::Copy(Templates::Define("events", R"(
EventAnimation
  actionEvent
    Other.desactiveObjet
- Other: DisableMe
)"));
    ASSERT_TRUE(made);
    Ref<EventAnimation> events = made->Get<EventAnimation>();
    // Only index 0 exists. Indices below and above the list are ignored, so the child stays active
    // until the last call.
    events->LancerAction(-1);
    events->LancerAction(1);
    EXPECT_TRUE(made->Child(0)->IsActive());
    events->LancerAction(0);
    EXPECT_FALSE(made->Child(0)->IsActive());
}

TEST_F(ScreenUtilities, TheFrameRateFollowsTheDevice) {
    Hardware& machine = Hardware::Machine();
    // A copy taken before the shared description is overwritten, and put back after the loop. The
    // checks in between are EXPECTs, so a failing one does not skip that.
    const Hardware real = machine;
    // 1440 wide with 8000 of memory gets the best quality; with 2000 both quality and rate drop. A
    // 720 wide display or the PowerVR name brings the lowest of both, whereas FORCE_SD lowers the
    // quality alone.
    const struct {
        Hardware machine;
        bool sd;
        int quality, rate;
    } cases[] = {
        {{{1080, 2400}, 4000, "", true}, false, 1, 61},
        {{{1440, 3200}, 8000, "", true}, false, 2, 61},
        {{{1440, 3200}, 2000, "", true}, false, 1, 31},
        {{{720, 1600}, 8000, "", true}, false, 0, 31},
        {{{1440, 3200}, 8000, "PowerVR Rogue GE8320", true}, false, 0, 31},
        {{{1080, 2400}, 4000, "", true}, true, 0, 61},
    };
    for (const auto& c : cases) {
        machine = c.machine;
        GameSettings::FORCE_SD = c.sd;
        // Makes Init judge the device again for every case.
        FPSCount::IsInit = false;
        FPSCount::Init();
        EXPECT_EQ(FPSCount::QualitySettingsActu, c.quality) << c.machine.display.x << " " << c.machine.memory;
        EXPECT_EQ(FPSCount::TargetFrameRate, c.rate);
    }
    machine = real;
}

TEST(BinaryReader, ReadsAcrossBytes) {
    using namespace std::string_literals;
    // Bits are taken from the lowest up. B4 is 10110100, so the first three give 100 = 4 and the
    // next three 110 = 6. The third number joins the two top bits of B4 with the lowest of the
    // second byte, again 110 = 6.
    BinaryReader packed("\xB4\x01"s);
    EXPECT_EQ(packed.ReadUInt3(), 4);
    EXPECT_EQ(packed.ReadUInt3(), 6);
    EXPECT_EQ(packed.ReadUInt3(), 6);
    // Nine of the 16 bits are used, and the seven left are too few for a byte.
    EXPECT_THROW(packed.ReadByte(), Failure);

    // The s suffix keeps the zero bytes, at which a plain C string would end. The index read from
    // the front points to byte 6, bit 3, which is the one bit set in 08.
    BinaryReader table("\x06\0\0\0\x03\0\x08\xFF\xFF"s);
    BinaryReader::Index index = table.ReadIndex();
    EXPECT_EQ(index.nbBytes, 6);
    EXPECT_EQ(table.ReadUIntCustomLength(0), 0);
    table.Seek(index);
    EXPECT_TRUE(table.ReadBoolean());
    table.Seek(7, 0);
    // Ten set bits come out as 511, not as the -1 of two's complement.
    EXPECT_EQ(table.ReadInt10(), 511);
    EXPECT_THROW(table.Seek(-1, 0), Failure);
}

TEST_F(ScreenUtilities, SpritesOutOfTheSharedArrayLookAsBefore) {
    Window window("test", 540, 960, true);
    for (int i = 0; i < 2; ++i) {
        Picture picture{512, 512, std::vector<std::uint8_t>(512 * 512 * 4)};
        for (int at = 0; at < 512 * 512; ++at) {
            const int x = at % 512, y = at / 512;
            // Red and green follow the column and the row, and blue tells the two images apart, so
            // a wrong cut, a flip or a swapped image changes the pixels.
            const std::uint8_t pixel[] = {std::uint8_t(x / 2), std::uint8_t(y / 2), std::uint8_t(i * 255), 255};
            std::copy_n(pixel, 4, &picture.rgba[size_t(at) * 4]);
        }
        auto image = Scene::Create("image").Add<SpriteRenderer>();
        image->SetSprite(Sprite::Of(Texture::Of(picture), Rect{100, 40, 200, 300}, {0.2f, 0.7f}));
        image->flipX = i == 1;
        image->Object().SetPosition({float(i), float(i * 3 - 2), 0});
    }
    Frames(1);
    // Has to be read before the components are added, as they change how the same sprites are
    // drawn.
    const Picture before = Gpu::ReadScreen();
    for (const auto& image : Scene::FindAll<SpriteRenderer>()) image->Object().Add<CustomSpriteRenderer>();
    Frames(2);
    const Picture after = Gpu::ReadScreen();
    // Each CustomSpriteRenderer brings a second SpriteRenderer, hence four for the two images.
    EXPECT_EQ(Scene::FindAll<SpriteRenderer>().size(), 4u);
    int different = 0;
    // Compares channel by channel and lets a difference of up to 3 pass as rounding.
    for (size_t i = 0; i < before.rgba.size(); ++i) different += std::abs(before.rgba[i] - after.rgba[i]) > 3;
    EXPECT_EQ(different, 0);
}

// The number of Attendre tasks that have started and not yet ended.
int enCours = 0;
Task<> Attendre(const SessionDeJeu&, bool recommence) {
    ++enCours;
    // Counts down however the coroutine ends, also when it is stopped while waiting.
    const AtExit fin([] { --enCours; });
    if (recommence) StaticManager::ResetStatics();
    // Nothing raises this signal, so the task can only be ended from outside.
    co_await Until(Signal());
}

TEST_F(ScreenUtilities, AResetEndsWhatWaitsForTheSession) {
    // The returned task is thrown away and the coroutine still goes on, so only the reset ends it.
    Attendre(SessionDeJeu::Actuelle(), false);
    EXPECT_EQ(enCours, 1);
    StaticManager::ResetStatics();
    EXPECT_EQ(enCours, 0);
    // Here the reset comes from inside the coroutine, which is still running then and cannot be
    // stopped until it reaches its co_await.
    Attendre(SessionDeJeu::Actuelle(), true);
    EXPECT_EQ(enCours, 0) << "one that has asked for it itself ends where it waits next";
    Attendre(SessionDeJeu::Actuelle(), false);
    EXPECT_EQ(enCours, 1) << "the next session's goes on";
}

}  // namespace
