/*
 * Throws dice in the real physics of the tray and checks that the faces drawn beforehand end up on
 * top, lit, without the dice visibly turning on their way. The side on top is worked out from the
 * cube's own axes, so the die's logic is not asked to confirm itself. Further tests turn a die by
 * hand and throw without a tray.
 */
#include <set>

#include "Scripts/Merge/MiniJeux/Dice/Dice.h"
#include "Scripts/Merge/MiniJeux/Dice/DiceManager.h"
#include "engine/data/Templates.h"
#include "engine/draw/CubeRenderer.h"
#include "engine/physics/Solids.h"
#include "tests/SansPartie.h"

namespace {

struct DesTest : SansPartie {
    void SetUp() override {
        SansPartie::SetUp();
        Templates::Instantiate("Des/Plateau");
        Frame::Step();
    }
    /// The side of the cube that lies on top, whatever the die itself believes.
    static size_t Dessus(const CubeRenderer& cube) {
        const Affine& place = cube.Object().World();
        // The entries follow the order +x, -x, +y, -y, +z, -z, which is also the order of
        // cube.faces. If the z axis of the cube points down, the last entry is the largest and the
        // side is 5.
        const float up[] = {place.x.y, -place.x.y, place.y.y, -place.y.y, place.z.y, -place.z.y};
        size_t side = std::max_element(up, up + 6) - up;
        // Dividing by the length of an axis takes out the scale; 0.99 allows a lean of about 8
        // degrees.
        EXPECT_GT(up[side] / place.x.Length(), 0.99f) << "it leans";
        return side;
    }
};

TEST_F(DesTest, EveryThrowShowsTheDrawnFacesLitAndNothingTurnsOnTheWay) {
    auto data = Assets::Load<DiceData>("De");
    for (int thrown = 0; thrown < 500; ++thrown) {
        // The first two dice run through the 36 pairs: throw 8 gives 3 and 2. Every fifth throw
        // has four dice.
        std::vector<int> drawn{1 + thrown % 6, 1 + thrown / 6 % 6};
        if (thrown % 5 == 0) drawn.insert(drawn.end(), {1 + thrown / 36 % 6, 6});
        DiceManager::SetDicePosition({-3.f + float(thrown % 7), -5.f + float(thrown % 11)});
        Signal done;
        DiceManager::LancerLesDes(drawn, done);
        std::vector<Quat> turned;
        int frames = 0;
        for (; !done.HasFired() && frames < 100; ++frames) {
            Frame::Step(0.1);
            std::vector<Quat> now;
            for (const auto& cube : Scene::FindAll<CubeRenderer>())
                if (cube->IsRunning()) now.push_back(cube->Object().LocalRotation());
            if (turned.empty() && !now.empty()) turned = now;  // they show as soon as they are rolled
            if (!now.empty()) ASSERT_EQ(now, turned) << "throw " << thrown;
        }
        ASSERT_LT(frames, 100) << "throw " << thrown;
        auto cubes = Scene::FindAll<CubeRenderer>();
        ASSERT_GE(cubes.size(), drawn.size());
        for (size_t i = 0; i < drawn.size(); ++i) {
            const CubeRenderer& cube = *cubes[i];
            const Shared<Sprite>& lit = data->TextureLitList[drawn[i]];
            ASSERT_TRUE(lit);
            ASSERT_EQ(cube.faces[Dessus(cube)], lit) << "throw " << thrown << ", die " << i;
            Vec3 place = cube.Object().Position() - Vec3(0, 500, 0);
            ASSERT_TRUE(std::abs(place.x) < 5 && place.y > 0.9f && place.y < 1.2f && std::abs(place.z) < 6.f) << place.x << " " << place.y << " " << place.z;
        }
    }
}

TEST_F(DesTest, TurnedByHandItShowsEachSideAndComesBack) {
    const auto de = Templates::Instantiate<DiceUI>("Des/De");
    de->rb->kinematic = true;
    const auto face = [&] { return de->diceLogic->FindFaceResult(); };
    const int first = face();
    for (bool inside : {false, true}) {
        std::set<int> faces;
        // The comma binds more weakly than the conditional, so the turn comes first and the face
        // is read after it. Four quarter turns show four faces and end at the first.
        for (int i = 0; i < 4; ++i) inside ? de->RotateChildX() : de->RotateX(), faces.insert(face());
        EXPECT_EQ(faces.size(), 4);
        EXPECT_EQ(face(), first);
        de->RotateY(), de->RotateChildY();
        EXPECT_EQ(face(), first) << "turned about its upright axis";
    }
}

TEST_F(DesTest, WithoutATrayAThrowIsOverAtOnceAndSteppingIsGivenBack) {
    DiceManager::LancerLesDes({3}, Dire("lance"));
    EXPECT_TRUE(Solids::IsAutomatic());
    // Clears the scene while the first throw is still under way; its callback stays silent, as the
    // log then holds nothing but "rien ".
    Scene::Clear();
    DiceManager::LancerLesDes({3}, Dire("rien "));
    EXPECT_EQ(Told(), "rien ");
    EXPECT_FALSE(DiceManager::SetDicePosition({0, 0}));
}

}  // namespace
