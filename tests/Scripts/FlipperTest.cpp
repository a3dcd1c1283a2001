/*
 * Checks the pinball tables in two ways: the baked runs are read from their files and compared
 * with the elements of the live table, and a real ball is simulated, recorded and played back. The
 * fixture loads the program, one table and a ball for each test, and the table number selects both
 * the template and the run files. A separate test builds a small hole from a text template and
 * follows the ball through it frame by frame.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include <set>

#include "Scripts/Merge/MiniJeux/Ball/ElementsFlipper.h"
#include "Scripts/Merge/MiniJeux/Ball/NiveauFlipper.h"
#include "Scripts/PhysicsAnimation/BilleRecorder.h"
#include "Scripts/PhysicsAnimation/BillesBin.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/data/Templates.h"
#include "engine/files/DataFile.h"
#include "engine/physics/Body.h"
#include "engine/scene/Scene.h"

/// A table of the pinball with a ball.
class FlipperTest : public testing::TestWithParam<int> {
protected:
    void SetUp() override {
        Program::Load({&engineDeclarations, &gameDeclarations});
        niveau = Templates::Instantiate("Flipper/Niveau_" + std::to_string(GetParam()))->Get<NiveauFlipper>();
        recorder = niveau->Object().GetInChildren<BilleRecorder>();
        SceneObject& object = Scene::Create("ball");
        object.tag = "Player";
        object.Add<CircleCollider>()->radius = 0.18f;
        bille = object.Add<Body>();
        niveau->SetBille(bille);
        Frame::Step();
    }
    void TearDown() override { Program::Unload(); }

    Ref<NiveauFlipper> niveau;
    Ref<BilleRecorder> recorder;
    Ref<Body> bille;
};

/// The baker and the template must mean the same element by the same number.
TEST_P(FlipperTest, RecordedRunsEndInTheirSlots) {
    // Runs are stored in slot order, four to a slot: runs 0 to 3 must end in slot 0, run 7 in slot
    // 1 and run 19 in slot 4.
    constexpr int TRAJETS = 20, PAR_FENTE = 4;
    int murs = 0, encore = 0, trous = 0, tenue = 0;
    for (const char* cote : {"_gauche", "_droite"}) {
        const auto file = DataFile::Named("courses/Niveau_" + std::to_string(GetParam()) + cote);
        ASSERT_TRUE(file);
        for (int i = 0; i < TRAJETS; ++i) {
            const auto run = TrajetsBillesBin::ReadFromFile(file.get(), i);
            ASSERT_TRUE(run);
            int rebonds = 0, fin = -1;
            std::set<int> touches;
            // Starting from the first frame's own position makes the first step 0, so the start
            // never counts as a jump.
            Vec2 avant = run->RecordedAnimation.front().Position;
            int immobile = 0;
            for (const RecordedFrame& frame : run->RecordedAnimation) {
                // The exchange hands back the previous position and stores the current one, so pas
                // is the distance covered since the last frame.
                const float pas = (frame.Position - std::exchange(avant, frame.Position)).Length();
                trous += pas > 1;
                // The count of motionless frames grows while the ball rests and drops to 0 when it
                // moves; tenue keeps the longest rest over all the runs of both sides.
                tenue = std::max(tenue, immobile = pas == 0 ? immobile + 1 : 0);
                // A negative number means that no element was touched in this frame. The others
                // index ListeActivable, so the order of that list must match the one the runs were
                // baked with.
                if (frame.ActivableID < 0) continue;
                ASSERT_LT(frame.ActivableID, int(recorder->ListeActivable.size()));
                PhysicsActivable& element = *recorder->ListeActivable[size_t(frame.ActivableID)];
                rebonds += element.IsScorableElement();
                // The insert fails when this run has already touched the element, which counts it
                // as a repeat.
                encore += !touches.insert(frame.ActivableID).second;
                murs += element.IsElementMur();
                if (element.IsElementFin() >= 0) fin = element.IsElementFin();
            }
            EXPECT_EQ(fin, i / PAR_FENTE);
            EXPECT_EQ(run->FinalPos, fin);
            EXPECT_EQ(run->NbBouncerCount, rebonds);
        }
        // The file must hold exactly TRAJETS runs: reading one past the last index gives nothing.
        EXPECT_FALSE(TrajetsBillesBin::ReadFromFile(file.get(), TRAJETS));
    }
    EXPECT_GT(encore, 0) << "no element ever answers a second time";
    if (GetParam() == 2) EXPECT_GT(murs, 0) << "no ball ever takes the lane";
    EXPECT_GT(trous, 0) << "no ball ever falls into the hole";
    if (GetParam() == 1) EXPECT_GT(tenue, 30) << "where it waits before it comes out";
}

/// What the elements do to a real ball, recorded and shown again.
TEST_P(FlipperTest, ARealBallIsRecorded) {
    bille->Object().SetPosition({-0.85f, 3.25f, 0});
    bille->velocity = {-2.5f, 0.5f};
    bille->gravityScale = 0.6f;
    recorder->StartSimulation({});
    // The result is read with no frame stepped in between, so StartSimulation has to finish the
    // whole run before it returns.
    ASSERT_GE(recorder->RecordingData.FinalPos, 0) << "after " << recorder->RecordingData.RecordedAnimation.size() << " steps";
    EXPECT_GT(recorder->RecordingData.NbBouncerCount, 0);

    bille->velocity = {};
    bool fini = false;
    recorder->PlayRecording(Unowned{[&fini] { fini = true; }});
    // Playback, unlike the simulation, advances with the frames; the limit keeps a playback that
    // never ends from hanging the test.
    for (int frame = 0; frame < 3000 && !fini; ++frame) Frame::Step();
    EXPECT_TRUE(fini);
    EXPECT_LT((bille->Object().LocalPosition().xy() - recorder->RecordingData.RecordedAnimation.back().Position).Length(), 0.01f);
}

INSTANTIATE_TEST_SUITE_P(Tables, FlipperTest, testing::Values(1, 2));

/// A hole shoots the ball out elsewhere: at once, or after it has held it for a while.
TEST(PropulsionTest, ShootsTheBallOut) {
    // The only placeholder takes the waiting flag, so both rounds use the same hole and differ in
    // nothing else.
    constexpr const char* TROU = "Propulsion: trSortie Sortie, toReactive Lueur, forcePropulsion 200, tpsAttenteSortie 0.5, tpsReactive 0.2, {}\n"
                                 "CircleCollider: radius 0.2, sensor\n- Sortie 5 3: angle 90\n- Lueur\n";
    for (bool attend : {false, true}) {
        SCOPED_TRACE(attend);
        Program::Load({&engineDeclarations, &gameDeclarations});
        Templates::Define("trou", fmt::format(TROU, attend ? "hasAttenteSortie" : "hasAttenteSortie no"));
        const Ref<SceneObject> lueur = Templates::Instantiate("trou")->FindChild("Lueur");
        SceneObject& object = Scene::Create("ball");
        object.Add<CircleCollider>()->radius = 0.18f;
        const Ref<Body> bille = object.Add<Body>();
        // Without gravity, the speed checked below comes from the push alone.
        bille->gravityScale = 0;
        auto passer = [](int images) { while (images-- > 0) Frame::Step(); };

        passer(12);
        EXPECT_FALSE(lueur->IsActive());
        // The ball is kinematic only while the hole holds it, which it does at the exit, not at
        // the entrance.
        EXPECT_EQ(bille->kinematic, attend);
        if (attend) EXPECT_EQ(object.Position(), Vec3(5, 3, 0));
        // The waiting ball gets 30 more frames to be released; the other has already left, and
        // passer(0) steps no frame.
        passer(attend ? 30 : 0);
        EXPECT_FALSE(bille->kinematic);
        EXPECT_NEAR(bille->velocity.x, -4, 0.01f);
        EXPECT_LT(object.Position().x, 5);
        passer(15);
        EXPECT_TRUE(lueur->IsActive());
        Program::Unload();
    }
}
