/*
 * Drags a list with a simulated finger and checks where its content comes to rest and which events
 * are told on the way. DefilementTest builds a touch zone, its content and the scroll controller;
 * each step of the pointer runs one frame of 0.02 s, so positions can be worked out by hand. The
 * first tests deal with the controller alone, the later ones put page controllers on top of it,
 * which bring the content to a page after a release. Events gather in told, and Told empties it,
 * so a check sees only what came since the last.
 */
#include <gtest/gtest.h>

#include "Scripts/UI/SpriteSnapScrollController.h"
#include "Scripts/UI/SpriteSnapScrollControllerSteps.h"
#include "Scripts/UI/SpriteSnapScrollControllerVariableSteps.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"

namespace {

constexpr float UNIT = 960 / 11.547f;  // pixels a unit at z = 0

struct DefilementTest : testing::Test {
    void SetUp() override {
        Program::Load({&engineDeclarations, &gameDeclarations});
        // Created inactive, so that a test can still set axes and limits before Activer starts it.
        SceneObject& zone = Scene::Create("zone", {}, false);
        zone.layer = 8;
        zone.Add<TouchArea>()->size = {9, 12, 0};
        contenu = Scene::Create("contenu", zone);
        liste = zone.Add<SpriteScrollController>();
        liste->ToScroll = contenu;
        liste->ScrollableY = true;
        liste->SetContentOverflowY(-5, 5);
        auto dire = [this](const char* what) { return Action<>(Unowned{[this, what] { told += std::string(what) + " "; }}); };
        liste->OnPress.Add(dire("press"));
        liste->OnRelease.Add(dire("release"));
        liste->StartScroll.Add(dire("start"));
        liste->StopScroll.Add(dire("stop"));
        liste->StartStopScroll.Add(dire("letgo"));
        liste->OnHitLimite = Unowned{[this](bool debut) { told += debut ? "min " : "max "; }};
    }
    void TearDown() override { Program::Unload(); }

    void Activer() {
        liste->Object().SetActive(true);
        Frames(1);
    }
    static void Frames(int count) {
        while (count-- > 0) Frame::Step(0.02);
    }
    // The pointer, in units from the middle of the screen; a frame each.
    static void Press(float x, float y) {
        // The middle of the screen is (270, 480), so y = -3 is 480 - 3 * 83.14, about pixel 231.
        Input::Press(270 + x * UNIT, 480 + y * UNIT);
        Frames(1);
    }
    static void Move(float x, float y) {
        Input::Move(270 + x * UNIT, 480 + y * UNIT);
        Frames(1);
    }
    static void Release() {
        Input::Release();
        Frames(1);
    }
    float Y() const { return contenu->LocalPosition().y; }
    std::string Told() { return std::exchange(told, {}); }

    Ref<SceneObject> contenu;
    Ref<SpriteScrollController> liste;
    std::string told;
};

TEST_F(DefilementTest, FollowsTheFingerAndGlidesOn) {
    Activer();
    Press(0, -3);
    EXPECT_EQ(Told(), "press ");
    Move(0, -2.9f);  // this move begins the drag and is not applied
    EXPECT_EQ(Told(), "start ");
    EXPECT_EQ(Y(), 0);
    Move(0, -2.7f);
    EXPECT_NEAR(Y(), 0.2f, 1e-3);
    EXPECT_NEAR(liste->ScrollVelocityY(), 0.2f / 1.02f * 0.96f, 1e-3);
    float before = Y();
    Release();
    EXPECT_EQ(Told(), "release letgo ");
    EXPECT_NEAR(Y() - before, 0.2f / 1.02f * 0.96f * 0.88f, 1e-3) << "it does not stand still for a frame";
    Frames(60);
    // Each frame keeps 0.88 of the speed, so the glide adds up to 0.188 * 0.88 / (1 - 0.88) =
    // 1.38, and 60 frames are enough for it.
    EXPECT_NEAR(Y(), 0.2f + 0.188f * 0.88f / 0.12f, 0.02f);
    EXPECT_EQ(Told(), "stop ");
}

TEST_F(DefilementTest, StretchesAndSpringsBack) {
    liste->SetContentOverflowY(0, 1);
    Activer();
    Told();
    Press(0, 3);
    Move(0, 2.9f);
    Move(0, 1.9f);
    // Beyond the limit the content follows at half the finger's way: 1 down gives -0.5.
    EXPECT_NEAR(Y(), -0.5f, 1e-3);
    Frames(1);
    Told();
    Release();
    EXPECT_EQ(Told(), "release stop letgo ");
    Frames(12);
    EXPECT_NEAR(Y(), 0, 1e-4);

    liste->IsElastic = false;
    Press(0, 3);
    Move(0, 2.9f);
    Move(0, 1.9f);
    EXPECT_EQ(Y(), 0);
    // The part cut off at the limit is forgotten, so the finger need not make it good first.
    Move(0, 2.1f);
    EXPECT_NEAR(Y(), 0.2f, 1e-3) << "moves back at once";
}

TEST_F(DefilementTest, ADragChoosesItsAxis) {
    liste->ScrollableX = true;
    liste->SetContentOverflowX(-5, 5);
    Activer();
    Press(0, 0);
    Move(0.5f, 0.4f);
    // 0.4 against 0.5 fits neither axis, so nothing scrolls yet. The next move, 1.2 against 0.5,
    // does, and that axis then holds until the release.
    EXPECT_FALSE(liste->isScrolling()) << "too slanting";
    Move(0.5f, 1.2f);
    Move(3, 1.2f);
    EXPECT_EQ(contenu->LocalPosition().x, 0) << "once upright, always upright";
    Release();
    // Lets the glide die away, or y would still change during the next drag.
    Frames(60);
    float y = Y();
    Press(0, 0);
    Move(0.5f, 0.1f);
    Move(1, 3);
    EXPECT_NEAR(contenu->LocalPosition().x, 0.5f, 1e-3);
    EXPECT_EQ(Y(), y);
}

TEST_F(DefilementTest, ANotchOfTheWheelMovesTwiceAndGlides) {
    Activer();
    Move(0, 0);
    Input::Push({InputEvent::Kind::Wheel, {0, 1}});
    Frames(1);
    // The notch is taken up a frame late, then moves 0.2 in each of two frames before the glide
    // begins.
    EXPECT_EQ(Y(), 0);
    Frames(1);
    EXPECT_NEAR(Y(), -0.2f, 1e-4);
    Frames(1);
    EXPECT_NEAR(Y(), -0.4f, 1e-4);
    Frames(1);
    EXPECT_LT(Y(), -0.5f);
}

TEST_F(DefilementTest, AMoveByTheProgramCompletesOrIsCancelled) {
    auto dire = [this](const char* what) { return Action<>(Unowned{[this, what] { told += std::string(what) + " "; }}); };
    Activer();
    liste->SetScrollPositionYUnit(9, 0.25f, Easing::OutQuart, dire("first"));
    Frames(3);
    liste->SetScrollPositionYUnit(2, 0.25f, Easing::OutQuart, dire("second"), dire("cancelled"));
    EXPECT_EQ(Told(), "first ") << "interrupted by another one, it completes";
    // Without killTweenOnScroll the press neither breaks off the move nor is told; only "second"
    // follows.
    Press(0, 0);
    Frames(3);
    EXPECT_EQ(Told(), "") << "a press waits";
    Release();
    Frames(20);
    EXPECT_EQ(Told(), "second ");
    EXPECT_NEAR(Y(), 2, 1e-4);

    // From here a press breaks the move off, and the cancel callback comes before the press is
    // told.
    liste->killTweenOnScroll = true;
    liste->SetScrollPositionYUnit(-5, 0.25f, Easing::OutQuart, dire("third"), dire("cancelled"));
    Frames(2);
    Press(0, 0);
    EXPECT_EQ(Told(), "cancelled press ");
    Release();
    liste->SetScrollPositionYUnit(-5, 0.1f, Easing::OutQuart, dire("done"));
    Frames(8);
    EXPECT_EQ(Told(), "release done min ");
    // The two scales run opposite ways: reading gives 1 at the lower limit, while setting 1 goes
    // to the upper one.
    EXPECT_EQ(liste->GetScrollYPosition(), 1);
    liste->SetScrollPositionY(1);
    EXPECT_EQ(Y(), 5);

    // Who is told that a move is over may start the next one.
    liste->SetScrollPositionYUnit(0, 0.1f, Easing::Linear, Action<>(Unowned{[&] {
        liste->SetScrollPositionYUnit(1, 0.1f, Easing::Linear, dire("next"));
    }}));
    Told();
    // 0.3 s, enough for both moves of 0.1 s one after the other.
    Frames(15);
    EXPECT_EQ(Told(), "next ");
    EXPECT_NEAR(Y(), 1, 1e-4);

    // Also when the first one took no time.
    liste->SetScrollPositionYUnit(0, 0, Easing::Linear, Action<>(Unowned{[&] {
        liste->SetScrollPositionYUnit(1, 0.1f, Easing::Linear, dire("late"));
    }}));
    EXPECT_EQ(Told(), "");
    Frames(15);
    EXPECT_EQ(Told(), "late ");
}

TEST_F(DefilementTest, ADragOnBothAxesOrThroughAPauseJumpsNowhere) {
    liste->ScrollableX = liste->ScrollableAll = true;
    liste->SetContentOverflowX(-5, 5);
    Activer();
    Press(0, 0);
    for (float x = 0.2f; x < 1.1f; x += 0.2f) Move(x, 0);
    const float x = contenu->LocalPosition().x;
    EXPECT_GT(x, 0.7f);
    for (float y = 0.5f; y < 4; y += 0.5f) Move(1, y);
    EXPECT_GT(Y(), 0.7f) << "now it follows upwards too";
    EXPECT_NEAR(contenu->LocalPosition().x, x, 1e-3);

    // The finger stays down through the pause. Measured from where it was first pressed, the
    // content would jump by more than 3 units, so the drag has to begin anew.
    liste->Object().SetActive(false);
    contenu->SetLocalPosition({0, 0, 0});  // filled anew
    Activer();
    Move(1, 3.4f);
    Move(1, 3.3f);
    EXPECT_NEAR(Y(), 0, 0.3f);
    EXPECT_NEAR(contenu->LocalPosition().x, 0, 0.3f);
}

TEST_F(DefilementTest, PagesAtGivenPlacesComeToRest) {
    Templates::Define("Pages", R"(layer 8
TouchArea: size 9 12 0
SpriteScrollController: ToScroll Contenu, ScrollableY, contentOverflowYMin -5, contentOverflowYMax 5
SpriteSnapScrollController: _SnapDirection Y, _SnapPositions 0 2 4
- Contenu)");
    Ref<SpriteSnapScrollController> pages = Templates::Instantiate<SpriteSnapScrollController>("Pages");
    pages->OnSnap.Add(Unowned{[this](int page) { told += std::to_string(page) + " "; }});
    contenu = pages->Object().FindChild("Contenu");
    Frames(1);
    Press(0, 0);
    // Nine moves, the last at 2.25; without the first, which only begins the drag, the content
    // stands at 2, the place of page 1.
    for (float y = 0.25f; y < 2.3f; y += 0.25f) Move(0, y);
    Frames(6);
    Release();
    Frames(100);
    EXPECT_EQ(Told(), "1 ");
    EXPECT_NEAR(Y(), 2, 1e-4);
}

TEST_F(DefilementTest, PagesOfOneSize) {
    Ref<SpriteSnapScrollControllerSteps> pages = liste->Object().Add<SpriteSnapScrollControllerSteps>();
    pages->_SnapDirection = SpriteScrollController::Axe::Y;
    pages->_ForceNextVelocity = 9;
    pages->OnSnapEvent.Add(Unowned{[this](int page) { told += "page" + std::to_string(page) + " "; }});
    Activer();
    EXPECT_EQ(pages->GetPageActuRT(), 0) << "without pages nothing is divided by their size";
    std::vector<Ref<SceneObject>> items;
    for (int i = 0; i < 5; ++i) items.push_back(Scene::Create("page", contenu));
    pages->SetItems(items);
    pages->SetItemSpacing(3);
    // Five pages 3 apart put the last one at 12, so the content has to go down to -12 to show it.
    EXPECT_EQ(liste->GetContentOverflowY(), (Vec2{-12, 0}));
    EXPECT_EQ(items[4]->LocalPosition().y, 12);
    Told();

    Press(0, 5);
    Move(0, 4.9f);
    for (float y = 4; y > 0.6f; y -= 1) Move(0, y);
    Move(0, 0.5f);
    // 0.5 - 4.9 = -4.4, which is 1.47 pages, so the nearest is page 1 at -3.
    EXPECT_NEAR(Y(), -4.4f, 1e-3);
    Frames(6);
    Release();
    Frames(15);
    EXPECT_EQ(Told(), "press start release stop letgo page1 ");
    EXPECT_NEAR(Y(), -3, 1e-4);
    pages->SetPageActu(7);
    EXPECT_EQ(pages->GetPageActu(), 4);
    EXPECT_NEAR(Y(), -12, 1e-4);
}

struct PagesTest : DefilementTest {
    void SetUp() override {
        DefilementTest::SetUp();
        pages = liste->Object().Add<SpriteSnapScrollControllerVariableSteps>();
        pages->_SnapDirection = SpriteScrollController::Axe::Y;
        pages->scrollYHautVersLeBas = true;
        // Lets a press break off a page that is still turning.
        liste->killTweenOnScroll = true;
        // The pages begin at 0, 4 and 10, so the upper limit is 10. The last size counts as 5
        // despite its sign: the limit becomes 15 once that page is free.
        for (float size : {4.f, 6.f, -5.f}) pages->AddItem(Scene::Create("page", contenu), size);
        Activer();
    }
    void Tirer(float from, float to, int frames) {
        Press(0, from);
        // The first move only begins the drag, so a pull of 1 in ten moves shifts the content by
        // 0.9. With from and to alike it is a mere touch.
        for (int i = 1; i <= frames; ++i) Move(0, Lerp(from, to, float(i) / float(frames)));
        Release();
        Frames(100);
    }
    Ref<SpriteSnapScrollControllerVariableSteps> pages;
};

TEST_F(PagesTest, OfDifferentSizes) {
    EXPECT_EQ(liste->GetContentOverflowY(), (Vec2{0, 10}));
    EXPECT_EQ(contenu->Child(2)->LocalPosition().y, -10);
    contenu->SetLocalY(7);
    // Page 1 begins at 4 and is 6 long: 1 + (7 - 4) / 6 = 1.5.
    EXPECT_EQ(pages->GetPageActuRT(), 1.5f);
    contenu->SetLocalY(0);
    Tirer(0, 0, 5);
    EXPECT_EQ(pages->GetPageActu(), 0) << "a touch turns no page";
    Tirer(-2, -1, 10);
    // 0.9 of 4 is nearer to page 0, so the pull's direction counts here and not the nearest page.
    EXPECT_EQ(pages->GetPageActu(), 1) << "a short pull does";
    EXPECT_NEAR(Y(), 4, 1e-4);
    Tirer(0, 0, 5);
    EXPECT_EQ(pages->GetPageActu(), 1);
    Tirer(2, 1, 10);
    EXPECT_NEAR(Y(), 0, 1e-4);
    pages->SetPageActuValue(9);
    EXPECT_EQ(pages->GetPageActu(), 2);
}

TEST_F(PagesTest, StoppedOnTheirWayTheyGoOnLater) {
    int arrivals = 0;
    pages->OnSnapEvent.Add(Unowned{[&](int) { ++arrivals; }});
    Press(0, -2);
    for (float y : {-1.8f, -1.5f, -1.f}) Move(0, y);
    // Only the page controller stops; the list itself glides on, and no arrival is told until
    // Enable.
    pages->Disable();  // a pop-up comes while the finger drags
    Release();
    Frames(50);
    EXPECT_GT(Y(), 0.3f);
    EXPECT_EQ(arrivals, 0);
    pages->Enable();
    Frames(50);
    EXPECT_NEAR(Y(), 0, 1e-4);
    EXPECT_EQ(arrivals, 1);

    pages->SetPageActu(1, 0.5f);
    Frames(5);
    pages->Disable();
    contenu->SetLocalY(10);  // who moves them meanwhile knows why
    pages->Enable();
    Frames(50);
    // Enable does not resume the turn to page 1 at 4, because the content was moved in between.
    EXPECT_EQ(Y(), 10);
}

TEST_F(PagesTest, TheLastOneMayBeFree) {
    pages->SetLastItemNonSnapable(true);
    EXPECT_EQ(liste->GetContentOverflowY(), (Vec2{0, 15}));
    pages->SetPageActu(2);
    float furthest = 0;
    pages->OnScrollEvent.Add(Unowned{[&](float page) { furthest = std::max(furthest, page); }});
    Tirer(-2, 0, 10);
    // 10 + 2 less the first 0.2, then a glide; a page that snaps would have brought it back to 10.
    EXPECT_GT(Y(), 11.5f) << "it rests where it is let go, from the first time on";
    EXPECT_GT(furthest, 3) << "its listeners know how far it is";
    Tirer(-4, 0.3f, 10);
    float y = Y();
    EXPECT_GT(y, 13.5f);
    Tirer(0, -0.1f, 10);
    EXPECT_NEAR(Y(), y, 0.7f);
    Tirer(3, 0, 10);
    EXPECT_NEAR(Y(), 10, 1e-3) << "near its start a move back ends there";
    Tirer(2, 1, 10);
    EXPECT_NEAR(Y(), 4, 1e-3) << "and the next one turns the page";
    // The content already rests on the new upper limit, so it must not move.
    pages->LimitScrollArea(0, 4);
    Frames(20);
    EXPECT_NEAR(Y(), 4, 1e-3);
}

}  // namespace
