/*
 * Reveals a text character by character and checks how long it takes, how it can be stopped and
 * what a new start or a destroyed object does to it. The fixture builds one object with the text
 * and its animation, and counts completions in a callback. Tests start the animation, step frames
 * by hand, then read the opacity of single characters from the laid out mesh.
 */
#include <gtest/gtest.h>

#include "Scripts/UI/TextAnimeCharByCharAdvanced.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

namespace {

struct ApparitionTest : testing::Test {
    void SetUp() override {
        Program::Load({&engineDeclarations, &gameDeclarations});
        SceneObject& object = Scene::Create("texte");
        text = object.Add<Text>();
        // Switched on so that a test can see it is still on once the animation has ended.
        text->autoSize = true;
        text->box = {20, 1};
        text->SetText("Oh, bonjour");
        anime = object.Add<TextAnimeCharByCharAdvanced>();
        anime->alpha = true;
    }
    void TearDown() override { Program::Unload(); }
    void Start() {
        // Counts instead of setting a flag, so a completion told twice, or told for an interrupted
        // run, shows up.
        anime->StartAnimation(Unowned{[this] { ++completed; }});
    }
    /// Seconds until its completion is told, at most 5.
    float Seconds() {
        int frames = 0;
        // Waits for the count to change, and returns 5 after 300 frames if it does not.
        for (int before = completed; completed == before && frames < 300; ++frames) Frame::Step();
        return float(frames) / 60;
    }
    int Alpha(int character) const {
        // The index counts spaces too: in "Oh, bonjour" character 8 is the second o of the second
        // word. The opacity runs from 0 to 255 and is taken from one vertex of the character.
        const TextCharacter& c = text->Layout().characters[character];
        return text->Layout().meshes[c.mesh].colors[c.vertex].a;
    }
    Ref<Text> text;
    Ref<TextAnimeCharByCharAdvanced> anime;
    int completed = 0;
};

TEST_F(ApparitionTest, TakesItsTime) {
    anime->OnCharAppear = Unowned{[&, next = 0](int turn, Vec3, float left) mutable {
        // Turns must come in order without gaps, each with 0.1 seconds less to go: 1.2 at turn 0,
        // 0.9 at turn 3.
        EXPECT_EQ(turn, next++);
        EXPECT_NEAR(left, 1.2f - 0.1f * float(turn), 0.02f);
    }};
    EXPECT_FLOAT_EQ(anime->GetDuration(), 1.2f);
    Start();
    EXPECT_NEAR(Seconds(), 1.2f, 0.04f);
    // Removed because its expected times hold for the first settings only.
    anime->OnCharAppear = {};
    anime->delaiMots = 0.3f, anime->delaiDepart = 0.5f, anime->delaiFin = 0.5f;
    // The one gap between the two words adds 0.3 to 1.2. The delays before and after are left out
    // here but do postpone the completion: 0.5 + 1.5 + 0.5 = 2.5.
    EXPECT_FLOAT_EQ(anime->GetDuration(), 1.5f);
    Start();
    EXPECT_NEAR(Seconds(), 2.5f, 0.04f);
    text->SetText("");
    Start();
    // Completed within Start itself, without a frame.
    EXPECT_EQ(completed, 3) << "nothing to reveal";
}

TEST_F(ApparitionTest, EndsInThreeWays) {
    struct { bool tell, jump, clear; const char* text; } ways[] = {
        {false, true, false, "Oh, bonjour"}, {true, false, false, "Oh, bonjour"}, {true, false, true, ""}};
    for (auto [tell, jump, clear, shown] : ways) {
        for (bool caret : {false, true}) {
            text->SetText("Oh, bonjour");
            anime->addCaret = caret;
            completed = 0;
            Start();
            // A third of a second: the first letter is fully there, while the turn of character 8
            // has not come.
            for (int i = 0; i < 20; ++i) Frame::Step();
            EXPECT_GT(Alpha(0), 250);
            EXPECT_EQ(Alpha(8), 0);
            // The caret is really part of the text while the animation runs, so each way of
            // stopping has to take it off again.
            EXPECT_EQ(text->text, caret ? "Oh, bonjour_" : "Oh, bonjour");
            anime->StopAnimation(tell, jump, clear);
            Frame::Step();
            if (jump) {
                EXPECT_EQ(Alpha(8), 255);
            }
            Frame::Step();
            // The flag compares as 0 or 1: jumping to the end alone does not report a completion.
            EXPECT_EQ(completed, tell);
            EXPECT_EQ(text->text, shown);
            EXPECT_TRUE(text->autoSize);
        }
    }
}

TEST_F(ApparitionTest, ANewTextTakesOver) {
    anime->addCaret = true;
    Start();
    for (int i = 0; i < 20; ++i) Frame::Step();
    text->SetText("Non");
    Start();
    // A new layout rebuilds the vertex colours, which would show the hidden letters for a frame
    // unless they are hidden again.
    text->color = {1, 0, 0, 1};  // has it laid out anew
    Frame::Step();
    EXPECT_EQ(Alpha(2), 0) << "it does not flash up";
    Seconds();
    EXPECT_EQ(completed, 1) << "nobody is told of the first";
    EXPECT_EQ(text->text, "Non");
    Start();
    // Destroyed in the middle of a run: the frames that follow must neither fail nor report a
    // completion.
    Scene::Destroy(text->Object());
    Frame::Step();
    Frame::Step();
    EXPECT_EQ(completed, 1);
}

}  // namespace
