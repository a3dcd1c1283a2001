/*
 * Runs a counter and its text in a bare scene and checks how the value moves frame by frame: how
 * long a count takes, what a new call does to one under way, and how amounts near the limits are
 * stepped. Each test begins at 0 in a program loaded for it alone, and Compter plays a count to
 * its end.
 */
#include <gtest/gtest.h>

#include "Scripts/UI/TextPro_RotatingCounter2.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

namespace {

struct CompteurTest : testing::Test {
    void SetUp() override {
        Program::Load({&engineDeclarations, &gameDeclarations});
        SceneObject& object = Scene::Create("compteur");
        text = object.Add<Text>();
        compteur = object.Add<TextPro_RotatingCounter2>();
        compteur->SetValue(0);
    }
    void TearDown() override { Program::Unload(); }
    /// Frames until it stands still.
    int Compter() {
        int frames = 0;
        for (; compteur->AnimeEnCours() || compteur->AnimeEnCoursXY(); ++frames) Frame::Step();
        return frames;
    }
    Ref<Text> text;
    Ref<TextPro_RotatingCounter2> compteur;
};

TEST_F(CompteurTest, CountsAnyWayInAFewSeconds) {
    struct { int from, to, frames; } ways[] = {{8, 9, 11}, {999, 123'456, 190}, {0, 9'000'000, 230}, {INT_MIN, INT_MIN + 5000, 150}, {5, 5, 0}};
    for (auto [from, to, frames] : ways) {
        compteur->SetValue(from);
        compteur->SetValueAnimated(to);
        // A quarter is allowed either way, in whole numbers: 11 frames may be 9 to 13, but 5 to 5
        // must take none at all.
        EXPECT_NEAR(Compter(), frames, frames / 4) << from << " to " << to;
        EXPECT_EQ(compteur->CurrentValue(), to);
    }
}

TEST_F(CompteurTest, TurnsRoundOnItsWay) {
    Task<> first = compteur->SetValueAnimated(1000);
    for (int i = 0; i < 120; ++i) Frame::Step();
    int there = compteur->CurrentValue();
    EXPECT_GT(there, 12);
    // A second call hands over its target and returns a task that does not run; the first task
    // ends only once the new target is reached.
    EXPECT_FALSE(compteur->SetValueAnimated(3).IsRunning()) << "the first call counts on";
    EXPECT_TRUE(first.IsRunning());
    Frame::Step(0.1);
    Frame::Step(0.1);
    EXPECT_LT(compteur->CurrentValue(), there);
    Compter();
    EXPECT_EQ(text->text, "3");
    EXPECT_FALSE(first.IsRunning());

    compteur->SetValueAnimated(1000);
    Frame::Step();
    compteur->SetValue(7, {}, false);
    EXPECT_FALSE(compteur->AnimeEnCours());
    EXPECT_EQ(text->text, "7");
    compteur->SetValueXYAnimated(2, 10);
    Frame::Step();
    compteur->SetValueAnimated(8);
    EXPECT_FALSE(compteur->AnimeEnCoursXY()) << "one way at a time";
    Compter();
    EXPECT_EQ(text->text, "8");
}

TEST_F(CompteurTest, GoldAboveItsLimitCountsWithoutCents) {
    FormatCompteur gold{.isGold = true, .maxValueGold = 1000};
    compteur->SetValue(11500, gold);
    compteur->SetValueAnimated(900, gold, 0.01f);
    // No frame has passed yet, so the call itself takes the first step, and it lands on a whole
    // hundred.
    EXPECT_EQ(compteur->CurrentValue(), 10900);
    Compter();

    // Five below the largest int, a step of a hundred would overflow; the count has to end exactly
    // at its target.
    compteur->SetValue(INT_MAX - 5, gold);
    compteur->SetValueAnimated(INT_MAX, gold, 1e-9f);
    Compter();
    EXPECT_EQ(compteur->CurrentValue(), INT_MAX);
}

}  // namespace
