/*
 * Changes views behind the falling coins and checks what is left afterwards: one view, overlays
 * that came and went in pairs, and pop-ups that may show rewards again. The fixture builds a small
 * scene from templates of its own and records what listeners are told about overlays. Several
 * tests break off a change after different numbers of frames, since it has to give back what it
 * took wherever it stops.
 */
#include <gtest/gtest.h>

#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/Chargement/CoinFall.h"
#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Mains/VueLogin.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupsInterActions.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/data/Templates.h"
#include "engine/draw/ScreenImage.h"
#include "engine/input/Input.h"

// Weak, so the program links without a sanitizer too; the address is then null and has to be
// tested before a call.
extern "C" __attribute__((weak)) size_t __sanitizer_get_current_allocated_bytes();

/// Changes of view, without a login.
class Vues : public testing::Test {
protected:
    void SetUp() override {
        Program::Load({&engineDeclarations, &gameDeclarations});
        // The settings become a bare view, the one that ChangeToHome leads to in these tests. Both
        // definitions have to stand before "Test" is instantiated.
        Templates::Define("Vues/Reglages", "Abs_vue");
        Templates::Define("Test", "- Navigation = Cadre/Navigation\n- Rideau = Cadre/Pieces\n- Chargement = Cadre/Chargement\n- Login = Vues/Login");
        Templates::Instantiate("Test");
        AtlasLoader::Init();
        // Set by hand, since no login takes place here.
        GameController::TchouTchouOK = GameController::FirstSceneAfterLogin = true;
        StaticManager::AddOnOverlayShowHideAction(Unowned{[this](bool shown) { overlays.push_back(shown); }});
    }
    void TearDown() override { Program::Unload(); }

    static void Play(float seconds) {
        // A part of a frame counts as a whole one, because the loop runs while the count is below
        // the product.
        for (int frame = 0; frame < seconds * 60; ++frame) Frame::StepSteadily();
    }
    std::vector<bool> overlays;  // what listeners were told
    // Two views at once would both be named, so comparing with one name also proves that the old
    // one is gone. A view that is merely hidden is not named.
    static std::string Views() {
        std::string names;
        for (const Ref<Abs_vue>& vue : Scene::FindAll<Abs_vue>()) names += vue->Object().name + " ";
        return names;
    }
};

TEST_F(Vues, ChangeBehindTheCurtain) {
    Navigation::ChangeToLogin();
    Play(1);
    EXPECT_TRUE(GameController::IsLoginOK);
    EXPECT_TRUE(GameController::FirstSceneAfterLogin) << "the login view is not yet the game";
    EXPECT_EQ(overlays, (std::vector{true, false}));
    Ref<SceneObject> pieces = Scene::FindFirst<CoinFall>()->Object().FindChild("Pieces");
    EXPECT_FALSE(pieces->IsActive()) << "the first view needs no curtain";

    Navigation::ChangeToCoinPusher();
    // The curtain is there within the call, before a frame is played.
    EXPECT_TRUE(pieces->IsActive());
    EXPECT_FALSE(PopupsInterActions::CanShowRewards());
    Play(0.5);
    EXPECT_EQ(Views(), "Login ") << "it stays until the coins cover it";
    Play(3);
    // True while the change is still under way: the coins are out or rewards are held back.
    auto arrives = [&] { return pieces->IsActive() || !PopupsInterActions::CanShowRewards(); };
    // Waits up to ten more seconds in steps of 0.1, and stops as soon as the change is over.
    for (int i = 0; i < 100 && arrives(); ++i) Play(0.1);  // pictures take their time on a busy machine
    EXPECT_EQ(Views(), "CoinPusher ");
    EXPECT_TRUE(VueLogin::GetVueLoading()) << "it only hides: the next login needs it";
    EXPECT_FALSE(GameController::FirstSceneAfterLogin);
    EXPECT_TRUE(PopupsInterActions::CanShowRewards());
    // Each of the two changes showed and hid the overlay exactly once.
    EXPECT_EQ(overlays, (std::vector{true, false, true, false}));
    EXPECT_FALSE(pieces->IsActive());

    Navigation::ChangeToLogin();
    Play(4);
    EXPECT_EQ(Views(), "Login ");
    EXPECT_TRUE(VueLogin::Instance->Object().IsActive()) << "it comes out again";
}

TEST_F(Vues, ANewerChangeEndsTheOneUnderWay) {
    Navigation::ChangeToCoinPusher();
    // At 60 frames a second this breaks off the change between its first instant and 1.5 seconds.
    // The first round also interrupts the change started above, which has played no frame yet.
    for (int frames : {0, 1, 5, 30, 60, 70, 90}) {
        Navigation::ChangeToHome();
        for (int i = 0; i < frames; ++i) Frame::Step();
        Navigation::ChangeToCoinPusher();
        Play(4);
        EXPECT_EQ(Views(), "CoinPusher ") << frames;
        EXPECT_TRUE(PopupsInterActions::CanShowRewards()) << frames;
    }
}

TEST_F(Vues, ALogoutEndsAChangeAndGivesBackWhatItTook) {
    for (int frames : {0, 1, 5, 30, 60, 70, 90}) {
        Navigation::ChangeToCoinPusher();
        for (int i = 0; i < frames; ++i) Frame::Step();
        // The logout comes in the middle of the change, which then must not bring its view in,
        // keep the overlay or go on holding back rewards.
        GameController::DoDeco(true);
        ScreenLoader::ShowLoadingMain(true);
        Play(12);
        EXPECT_EQ(Views(), "Login ") << frames;
        EXPECT_FALSE(overlays.back()) << frames;
        EXPECT_TRUE(PopupsInterActions::CanShowRewards()) << frames;
        // The next round starts from the state that SetUp made, so these steps are repeated after
        // the logout.
        AtlasLoader::Init();
        GameController::TchouTchouOK = true;
    }
}

TEST_F(Vues, AHundredChangesLeaveMemoryLevel) {
    if (!__sanitizer_get_current_allocated_bytes) GTEST_SKIP() << "only sanitizers count what is held";
    size_t before = 0;
    for (int change = 0; change < 100; ++change) {
        // The first 20 changes may fill caches. The count is taken in the coin pusher, after
        // change 19, and again there after change 99, so the same view is held both times.
        if (change == 20) before = __sanitizer_get_current_allocated_bytes();
        change % 2 ? Navigation::ChangeToCoinPusher() : Navigation::ChangeToHome();
        Play(3.5f);
        ASSERT_EQ(Views(), change % 2 ? "CoinPusher " : "Reglages ");
    }
    // Over 80 changes this leaves 25 bytes for each, so even a small object kept per change goes
    // beyond it.
    EXPECT_LT(__sanitizer_get_current_allocated_bytes(), before + 2000);
}

TEST_F(Vues, HideWhileAnyNameHoldsThem) {
    Navigation::ChangeToCoinPusher();
    Play(3);
    SceneObject& vue = GameController::CurVue()->Object();
    GameController::HideCurrentView("a", true);
    GameController::HideCurrentView("b", false);
    // Names are held, not counted: "b" hides twice and a single show releases it.
    GameController::HideCurrentView("b", false);
    // The navigation goes and comes back together with the view.
    EXPECT_FALSE(vue.IsActive() || Navigation::instance->Object().IsActive());
    GameController::ShowCurrentView("a");
    EXPECT_FALSE(vue.IsActive());
    GameController::ShowCurrentView("b");
    EXPECT_TRUE(vue.IsActive() && Navigation::instance->Object().IsActive());

    // This hold is never released. It belongs to the view of that moment, so the next view can
    // still be hidden and shown.
    GameController::HideCurrentView("a", true);
    Navigation::ChangeToHome();
    Play(4);
    GameController::HideVue();
    GameController::ShowVue();
    EXPECT_TRUE(GameController::CurVue()->Object().IsActiveInScene()) << "the next one is not held";
    EXPECT_TRUE(Navigation::instance->Object().IsActive());
}

TEST_F(Vues, WhatArrivesWaitsForAFingerThatKeepsTapping) {
    // Two holds at once show one overlay, and the longer wait decides when it goes.
    RetenirDoigtHatif(0.3f);
    RetenirDoigtHatif(0.6f);
    for (int tap = 0; tap < 10; ++tap) {
        // A tap every 0.3 seconds starts the wait of 0.6 anew, so the overlay stays for all ten.
        Input::Click(100, 100);
        Play(0.3f);
        ASSERT_EQ(overlays, std::vector{true}) << tap;
    }
    // Together with the last round of the loop this makes 0.6 seconds without a tap.
    Play(0.3f);
    EXPECT_EQ(overlays, (std::vector{true, false}));
}

TEST_F(Vues, OverlaysStayWhileAnyKeyHoldsThem) {
    ScreenLoader::ShowOverlay("a", 0.3f);
    ScreenLoader::ShowOverlay("b", 0.3f);
    ScreenLoader::ShowOverlay("b", 0.3f);
    ScreenLoader::HideOverlay("a");
    // Listeners hear of the first key and of the last release, not of the keys in between.
    EXPECT_EQ(overlays, std::vector{true});
    ScreenLoader::ShowOverlayReseau();
    ScreenLoader::HideOverlay("b");
    EXPECT_EQ(overlays, std::vector{true}) << "the slow network still shows";
    ScreenLoader::HideOverlayReseau();
    EXPECT_EQ(overlays, (std::vector{true, false}));

    overlays.clear();
    // The overlay shows at once and has to go by itself, as nothing here hides it.
    Abs_vue::AfficheRankingIfConnected(true);
    EXPECT_EQ(overlays, std::vector{true});
    Play(1.5);
    EXPECT_EQ(overlays, (std::vector{true, false})) << "no view answers";
}

TEST_F(Vues, ARequestOverAnotherOverlayIsDarkForItsOwnTimeOnly) {
    const Ref<ScreenImage> overlay = Scene::FindFirst<ScreenLoader>()->Object().FindChild("Overlay")->Get<ScreenImage>();
    // This overlay holds the screen but stays clear; the request below is what darkens it.
    ScreenLoader::ShowOverlay(true, "pearls fly");
    Play(1);
    ScreenLoader::ShowOverlay("request", 0.3f);
    Play(0.2f);
    EXPECT_EQ(overlay->color.a, 0) << "most are answered by then";
    // By now 0.6 seconds have passed since the request, and its darkness of 0.3 has come. Another
    // clear overlay on top must not take it away.
    Play(0.4f);
    ScreenLoader::ShowOverlay(true, "gold flies");
    EXPECT_FLOAT_EQ(overlay->color.a, 0.3f);
    ScreenLoader::HideOverlay("request");
    Play(0.5f);
    EXPECT_NEAR(overlay->color.a, 0, 1e-3);
    // The two clear overlays are still held, so the image runs on without colour.
    EXPECT_TRUE(overlay->IsRunning());
}
