#include <gtest/gtest.h>

#include "Scripts/Effets/SRMovieClip.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/core/Time.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

namespace {

struct EffetsTest : testing::Test {
    void SetUp() override { Program::Load({&engineDeclarations, &gameDeclarations}); }
    void TearDown() override { Program::Unload(); }
};

/// A flip-book of ten steps a second; each frame of the program lasts as long as one.
struct FlipBookTest : EffetsTest {
    SRMovieClip& Make(int sprites) {
        SceneObject& object = Scene::Create("clip", {}, false);
        image = object.Add<SpriteRenderer>();
        Ref<SRMovieClip> clip = object.Add<SRMovieClip>();
        for (int i = 0; i < sprites; ++i) {
            clip->Sprites.push_back(std::make_shared<Sprite>());
            clip->Sprites.back()->name = std::to_string(i);
        }
        clip->FrameRate = 10;
        clip->OnComplete.Add(Unowned{[this] { told += "c"; }});
        clip->OnYoyoComplete.Add(Unowned{[this] { told += "y"; }});
        clip->OnStepComplete.Add(Unowned{[this] { told += "s"; }});
        return *clip;
    }
    /// The shown sprite after each frame, with the events that came before it.
    std::string Run(int frames, double seconds = 0.1001) {
        told.clear();
        while (frames-- > 0) {
            Frame::Step(seconds);
            told += image->ShownSprite()->name;
        }
        return told;
    }
    Ref<SpriteRenderer> image;
    std::string told;
};

TEST_F(FlipBookTest, RunsLoopsAndTurns) {
    struct {
        const char* what;
        int sprites;
        SRMovieClip::Options options;
        const char* told;
    } cases[] = {
        {"once", 3, {.frame = 0}, "12cs222"},
        {"once, backwards", 3, {.frame = 2, .reverse = true}, "10cs000"},
        {"in a loop", 3, {.frame = 0, .loop = true}, "12s012"},
        {"there and back", 5, {.frame = 0, .yoyo = true}, "1234s43210cys00"},
        {"there and back for ever", 2, {.frame = 0, .loop = true, .yoyo = true}, "1s10ys01s10ys01"},
        {"one sprite", 1, {.frame = 0}, "cs000"},
        {"a part", 6, {.frame = 0, .loop = true, .plage = SRMovieClip::Plage{-4, -1}}, "34s234"},
    };
    for (auto& c : cases) {
        SRMovieClip& clip = Make(c.sprites);
        clip.Object().SetActive(true);
        clip.PlayWithOptions(c.options);
        int frames = 0;
        for (const char* letter = c.told; *letter; ++letter) frames += std::isdigit(*letter) != 0;
        EXPECT_EQ(Run(frames), c.told) << c.what;
        Scene::Destroy(clip.Object());
    }
}

TEST_F(FlipBookTest, ALateFramePassesAllItsStepsAndAFloorHoldsThemBack) {
    SRMovieClip& clip = Make(100);
    clip.Object().SetActive(true);
    clip.FrameRate = 40;
    Action<> event = Unowned{[this] { told += "e"; }};
    for (int frame : {1, 2, 2, 3, 9}) clip.AddFrameEvent(frame, event);
    clip.RemoveFrameEvent(2, event);
    clip.Play(0);
    EXPECT_EQ(Run(1, 0.0751), "eee3");
    clip.FrameRate = 1000;
    clip.Play(10);
    EXPECT_EQ(Run(1, 0.0501), "20");
    clip.Pause();
    EXPECT_EQ(Run(1), "20");
    clip.Stop(1000);
    EXPECT_EQ(clip.getFrame(), 99);
}

TEST_F(FlipBookTest, PlaysAgainFromItsOwnEndAndOnTheClockItIsGiven) {
    SRMovieClip& clip = Make(3);
    clip.ReplayOnEnable = true;
    clip.OnComplete.Add(Action<>(&clip, [&clip] { clip.Play(0); }));
    clip.Object().SetActive(true);
    EXPECT_EQ(Run(4), "12cs01");
    Time::SetScale(0);
    clip.Play(0);
    EXPECT_EQ(Run(1), "0");
    clip.timeMode = SRMovieClip::TimeMode::UNSCALED;
    EXPECT_EQ(Run(1), "1");
}

}  // namespace
