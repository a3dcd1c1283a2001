/*
 * Writes recordings of balls bit by bit, reads them back and plays them. The first half checks the
 * readers alone: frames that hold only what changed, and an index that finds a run by set and
 * number. The second half loads the program and checks the players, which move scene objects and
 * report through callbacks; where these gather in the string told, their order and number can be
 * compared. FileOf feeds both halves, and its byte layout also decides where the damaged files are
 * cut.
 */
#include <gmock/gmock.h>

#include "Scripts/PhysicsAnimation/AccuRecorder.h"
#include "Scripts/PhysicsAnimation/AnimationRecorder2D.h"
#include "Scripts/PhysicsAnimation/BilleRecorder.h"
#include "Scripts/PhysicsAnimation/BillesRecorder.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/BinaryReader.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/physics/Body.h"
#include "engine/scene/Scene.h"
#include "tests/SansPartie.h"
#include "tools/bake/Bits.h"

using testing::ElementsAre;

// The files

TEST(RecordedBall, EachKindOfFrameGoesOnFromTheLastPoint) {
    Bits bits;
    // The first three numbers come back in ToString. After them x runs from 0 to 254 and y from -1
    // to 1, so a coordinate of 8 bits moves x by 1 a step, and 127 is y = 0.
    bits.Put(5, 3).Put(9, 6).Put(2, 3).Put(0.f).Put(254.f).Put(-1.f).Put(1.f).Put(7.f).Put(0.f).Put(127.f);
    bits.Put(6, 12);
    bits.Put(5, 3).Put(100, 8).Put(127, 8);
    // Keeps the point (100, 0) and names the thing hit, 31.
    bits.Put(2, 3).Put(31, 5);
    // A short move from the last point: 1 marks x as negative, 3 is the width in bits, so 100 - 7
    // = 93.
    bits.Put(3, 3).Put(1, 2).Put(3, 3).Put(7, 3).Put(0, 3);
    // The same with a thing hit, 8, in front and four bits a number: 93 + 9 = 102.
    bits.Put(4, 3).Put(8, 5).Put(2, 2).Put(4, 3).Put(9, 4).Put(0, 4);
    bits.Put(1, 3);
    // Thing 0 is hit, at a whole point on top of both ranges, (254, 1).
    bits.Put(6, 3).Put(0, 5).Put(254, 8).Put(254, 8);
    // The turns follow after all the frames, with a bit for whether there is one: none, then 90,
    // then four times none.
    bits.Put(0, 1).Put(1, 1).Put(90, 7).Put(0, 4);
    BinaryReader reader(bits.bytes);
    RecordingDataBille run = RecordingDataBille::ReadFromBinary(reader, true);
    EXPECT_EQ(run.ToString(), "FinalPos: 5, NbBouncerCount: 9, NbActivationMur: 2, NbActivationPoussoir: 0, RecordedAnimation: 6");
    std::string told;
    for (const RecordedFrame& frame : run.RecordedAnimation)
        told += frame.ToString() + " " + std::to_string(int(frame.Rotation)) + " " + std::to_string(frame.ActivableID) + "; ";
    EXPECT_EQ(told, "(100, 0) 0 -1; (100, 0) 90 31; (93, 0) 90 -1; (102, 0) 90 8; (102, 0) 90 -1; (254, 1) 90 0; ");
}

/// A file with these numbers of runs in its sets. Run n has one frame, with a ball at x = n / 100 and one turned thing.
static std::string FileOf(const std::vector<int>& sets) {
    int runs = 0;
    Bits file, records;
    file.Put(sets.size(), 8);
    for (int set : sets) file.Put(set, 16), runs += set;
    for (int run = 0; run < runs; ++run) {
        // A run's place is a byte and a bit within it, as the records follow each other without
        // padding. With sets of 4 and 6 the head takes 1 + 4 + 50 = 55 bytes and a record 60 bits,
        // so run 1 begins at byte 62, bit 4.
        file.Put(1 + 2 * sets.size() + 5 * runs + records.count / 8, 32).Put(records.count % 8, 8);
        // 512 stands for 0 and a unit for 0.01, so ten bits hold run numbers up to 511; 455 is
        // read as 45.5.
        records.Put(0, 3).Put(1, 11).Put(1, 8).Put(1, 1).Put(512 + run, 10).Put(512, 10).Put(1, 1).Put(1, 3).Put(1, 1).Put(455, 12);
    }
    return file.bytes + records.bytes;
}

TEST(RecordedRuns, AreFoundBySetAndNumber) {
    const DataFile file{FileOf({4, 6})};
    // Too high a set or run gives the last one there is, and so does run -1. The runs are numbered
    // through the file, so those of set 1 begin at 4.
    struct {
        int set, run, found, count;
    } cases[] = {{0, 0, 0, 4}, {0, 3, 3, 4}, {0, 4, 3, 4}, {1, 0, 4, 6}, {1, -1, 9, 6}, {7, 9, 9, 6}};
    for (auto [set, run, found, count] : cases) {
        std::optional<RecordingMultiple> read = BillesAccuBinIndex::ReadFromFile(file, set, run);
        ASSERT_TRUE(read);
        EXPECT_EQ(std::lround(read->RecordingDatas.at(0).BillesPos.at(0).x * 100), found);
        EXPECT_THAT(read->RecordingDatas[0].ObjectsRot, ElementsAre(45.5f));
        EXPECT_EQ(read->MaxCount, count);
    }
    EXPECT_FALSE(BillesAccuBinIndex::ReadFromFile(file, -1, 0));
}

TEST(RecordedRuns, BallByBallTheyRestStepAndRun) {
    Bits bits;
    bits.Put(1, 3).Put(0.f).Put(254.f).Put(0.f).Put(254.f).Put(0.f).Put(127.f).Put(6.3f).Put(5, 12).Put(1, 8);
    bits.Put(2, 2).Put(10, 8).Put(20, 8);
    // A point at 30, then a run of two frames: 10 and 20 of 63 are 1 and 2 out of 6.3, which leads
    // to 31 and 33.
    bits.Put(3, 2).Put(30, 8).Put(20, 8).Put(2, 5).Put(254, 8).Put(127, 8).Put(10, 6).Put(20, 6);
    bits.Put(1, 2).Put(0, 2).Put(1, 3).Put(1, 1).Put(1, 1);  // from the last point given, not from the end of the run
    // Turned to 3 in the first frame and left so in the other four; then frame 4 goes to
    // FrameVidageComplete.
    bits.Put(1, 1).Put(3, 7).Put(0, 4).Put(1, 1).Put(4, 12);
    BinaryReader reader(bits.bytes);
    RecordingMultiple run = *RecordingMultiple::ReadFromBinary(reader);
    std::vector<int> x;
    for (const RecordingMultipleFrame& frame : run.RecordingDatas) x.push_back(int(std::lround(frame.BillesPos.at(0).x)));
    EXPECT_THAT(x, ElementsAre(10, 30, 31, 33, 31));
    EXPECT_THAT(run.RecordingDatas.back().ObjectsRot, ElementsAre(3));
    EXPECT_THAT(*run.FrameVidageComplete, ElementsAre(4));
}

// The players

struct RecordersTest : testing::Test {
    void SetUp() override { Program::Load({&engineDeclarations, &gameDeclarations}); }
    void TearDown() override { Program::Unload(); }
    // The callback keeps the pointer and not a copy of the text, so pass literals.
    Action<> Tell(const char* what) {
        return Unowned{[this, what] { told += what; }};
    }
    std::string told;
};

TEST_F(RecordersTest, BallsFallInOneByOneAndLeaveTogether) {
    Ref<SceneObject> page = Templates::Instantiate("Essais/Courses");
    page->SetActive(false);  // its own demonstration waits
    Ref<SceneObject> reserve = page->FindChild("Reserve"), balls = reserve->FindChild("Billes");
    Ref<AccuRecorder> accu = reserve->Get<AccuRecorder>();
    auto shown = [&] {
        return std::count_if(balls->Children().begin(), balls->Children().end(), [](SceneObject* ball) { return ball->IsActive(); });
    };
    accu->SetDatasFromFile(std::make_shared<DataFile>(DataFile{FileOf({4, 6})}), 1);
    accu->InitNbBilles(2);
    EXPECT_EQ(shown(), 2);
    accu->PlayAnime(3, Tell("in "));
    EXPECT_EQ(shown(), 3);
    Frame::Step(0.03);
    EXPECT_EQ(told, "in ");
    // This one must still call back, or who waits for it would never go on.
    accu->PlayAnime(6, Tell("no such place "));
    accu->PlayVidage(Tell("empty "), Tell("out "));
    Frame::Step(0.03);
    EXPECT_EQ(told, "in no such place out out out out out empty ");
    EXPECT_EQ(shown(), 0);

    // The page goes while this run is still playing.
    accu->PlayAnime(1, {});
    Scene::Destroy(page);
    Frame::Step(0);
    Frame::Step(0);
    EXPECT_FLOAT_EQ(Time::FixedStep(), 0.02f) << "a page that goes takes its physics step with it";
}

namespace {

/// Tells when a recorded ball hits it.
struct Slot : PhysicsActivable {
    // A number from 0 up makes it an end slot, a negative one a wall.
    int number = -1, hits = 0;
    bool touched = false;
    void Activate() override { ++hits; }
    int IsElementFin() override { return number; }
    bool IsElementMur() override { return number < 0; }
    bool IsActivatedThisFrame() override { return touched; }
};

}  // namespace

TEST_F(RecordersTest, TheEndSlotAnswersOnce) {
    SceneObject& object = Scene::Create("table");
    Ref<BilleRecorder> recorder = object.Add<BilleRecorder>();
    recorder->bille = object.Add<Body>();
    Slot wall, left, right;
    left.number = 0, right.number = 1;
    recorder->ListeActivable = {wall, left, right};

    RecordingDataBille run;
    run.FinalPos = 1;
    // The hits are indexes into ListeActivable. Index 1 is left, whose number 0 is not FinalPos,
    // so it stays quiet; index 2 is right, whose number 1 is.
    for (int hit : {0, 1, 2, -1}) run.RecordedAnimation.push_back({{float(hit), 0}, 0, hit});
    // The word told shows whether IsPlayingSimulation still holds during the callback; it may fall
    // only afterwards.
    recorder->PlayRecording(run, Unowned{[this] { told += BilleRecorder::IsPlayingSimulation ? "end " : "late "; }});
    for (int i = 0; i < 6; ++i) Frame::Step(0.02);
    EXPECT_EQ(told, "end ");
    EXPECT_EQ(wall.hits, 1);
    EXPECT_EQ(left.hits, 0);
    EXPECT_EQ(right.hits, 1);
    EXPECT_FALSE(BilleRecorder::IsPlayingSimulation);

    // It records until five steps after the end.
    right.touched = true;
    recorder->StartSimulation(Tell("recorded "));
    EXPECT_EQ(recorder->RecordingData.FinalPos, 1);
    EXPECT_EQ(recorder->RecordedFrameLength, 5);
}

TEST_F(RecordersTest, ARunMovesEvenlyAtAnyNumberOfFrames) {
    for (int perSecond : {60, 50, 30, 144}) {
        SceneObject& object = Scene::Create("table");
        Ref<BilleRecorder> recorder = object.Add<BilleRecorder>();
        recorder->bille = object.Add<Body>();
        RecordingDataBille run;
        // A tenth of a unit every 0.02 s makes 5 units a second, which each frame rate has to
        // share out evenly.
        for (int i = 0; i < 50; ++i) run.RecordedAnimation.push_back({{0.1f * float(i), 0}});
        bool over = false;
        recorder->PlayRecording(run, Unowned{[&over] { over = true; }});
        float before = 0;
        // Stops at nine tenths of the second that 50 points last, so the end does not disturb the
        // even steps.
        for (int frame = 1; frame <= perSecond * 9 / 10; ++frame) {
            Frame::Step(1.0 / perSecond);
            const float x = object.LocalPosition().x;
            EXPECT_NEAR(x - std::exchange(before, x), 5.f / float(perSecond), 0.001f) << perSecond << " frames a second, frame " << frame;
        }
        EXPECT_FALSE(over);
        for (int frame = 0; frame <= perSecond / 10 + 1; ++frame) Frame::Step(1.0 / perSecond);
        EXPECT_TRUE(over);
    }
}

struct RecorderPageTest : SansPartie {
    SceneObject* At(const char* name) { return page->FindChild(name).Get(); }
    /// Presses a button, and tells how far this thing moves until it rests.
    float Move(const char* button, const char* thing) {
        At(button)->Get<BoutonSprite>()->OnClick();
        Play(0.1f);
        // Taken after the press, since a thing that has fallen before is first put back at its
        // start.
        const Vec3 start = At(thing)->Position();
        Play(13);
        EXPECT_TRUE(At(thing)->Get<Body>()->kinematic) << button;
        return (At(thing)->Position() - start).Length();
    }
    Ref<SceneObject> page;
};

TEST_F(RecorderPageTest, WhatFellFallsAgain) {
    page = Templates::Instantiate("Essais/Enregistreur");
    Frame::Step();  // it begins by itself
    const float fall = Move("Chute", "Objets/Boule2");
    const Vec3 end = At("Objets/Boule2")->Position();
    EXPECT_GT(fall, 1);
    EXPECT_FLOAT_EQ(Move("Encore", "Objets/Boule2"), fall);
    EXPECT_EQ(At("Objets/Boule2")->Position(), end);
    EXPECT_GT(Move("Toutes", "Objets/Boule2"), 1);
    EXPECT_EQ(At("Objets/Boule2")->Position(), end);
    EXPECT_GT(Move("Rouler", "Bille"), 1);
    EXPECT_GT(Move("Hasard", "Bille"), 1);
}

TEST_F(RecordersTest, ADamagedFileHoldsNothingUp) {
    Ref<SceneObject> page = Templates::Instantiate("Essais/Courses");
    page->SetActive(false);
    Ref<AccuRecorder> accu = page->FindChild("Reserve")->Get<AccuRecorder>();
    // The head is 55 bytes long, so these cuts leave nothing, part of the set sizes, part of the
    // index, or the whole index with two bytes of records. Both callbacks must come each time,
    // without a frame.
    for (const size_t reste : {0, 3, 30, 57}) {
        accu->SetDatasFromFile(std::make_shared<DataFile>(DataFile{FileOf({4, 6}).substr(0, reste)}), 1);
        accu->InitNbBilles(2);
        accu->PlayAnime(3, Tell("in "));
        accu->PlayVidage(Tell("empty "), {});
        EXPECT_EQ(std::exchange(told, {}), "in empty ") << reste;
    }
}
