#include <gmock/gmock.h>

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/Machines/HelperDropGrid.h"
#include "Scripts/CoinPusher/Machines/Poussoir/DataPoussoir.h"
#include "Scripts/CoinPusher/Machines/Poussoir/HelpersPoussoirPyramide.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/core/Random.h"
#include "engine/scene/Scene.h"

using testing::ElementsAre, testing::IsEmpty;

// The funnel beside the tray

static std::string Raconter(const HelperDropPoussoirPyramide::Mouvements& mouvements) {
    std::string texte;
    for (const auto& [bille, mouvement] : mouvements)
        texte += std::to_string(bille) + ":" + std::to_string(mouvement.type) + (mouvement.final ? "! " : " ");
    return texte;
}

TEST(Entonnoir, ABallRollsDownToTheExitAndLeaves) {
    HelperDropPoussoirPyramide entonnoir;
    entonnoir.InitDatas(5);
    ASSERT_TRUE(entonnoir.AddBille(4, 7));
    EXPECT_FALSE(entonnoir.CanAddBilles({4})) << "it still lies at the edge";
    std::string texte;
    for (int i = 0; i < 9; ++i) texte += Raconter(entonnoir.Pousser());
    EXPECT_EQ(texte, "7:8 7:3 7:3 7:3 7:3 7:3 7:3! 7:6! ");
    entonnoir.InitDatas(3);
    EXPECT_TRUE(entonnoir.CanAddBille(4)) << "a tray without a funnel of its own keeps the last one";
}

TEST(Entonnoir, WhatItAcceptsLeavesOneAfterAnother) {
    for (int lignes : {4, 5}) {
        Random::Seed(unsigned(lignes));
        HelperDropPoussoirPyramide entonnoir;
        entonnoir.InitDatas(lignes);
        std::vector<int> sorties;
        int entrees = 0;
        for (int coup = 0; coup < 200; ++coup) {
            const std::vector<int> rangees{coup % lignes, (coup / 2) % lignes == coup % lignes ? (coup + 1) % lignes : (coup / 2) % lignes};
            if (coup < 150 && entonnoir.CanAddBilles(rangees))
                for (int rangee : rangees) EXPECT_TRUE(entonnoir.AddBille(rangee, ++entrees));
            int enSortie = 0;
            for (const auto& [bille, mouvement] : entonnoir.Pousser())
                if (mouvement.final && mouvement.type != HelperDropPoussoirPyramide::DROP) sorties.push_back(bille), ++enSortie;
            EXPECT_LE(enSortie, 1);
        }
        EXPECT_EQ(entonnoir.NbBillesInside(), 0);
        EXPECT_GT(entrees, 40);
        EXPECT_EQ(std::set(sorties.begin(), sorties.end()).size(), size_t(entrees));
    }
}

TEST(Entonnoir, ATrayMayHaveOneOfItsOwn) {
    HelperDropPoussoirPyramide entonnoir;
    entonnoir.InitDatasAdv(1, 2, "0,0,0;-1,-1,0", {0.5f, 2});
    entonnoir.AddBille(0, 3);
    std::string texte;
    for (int i = 0; i < 3; ++i) texte += Raconter(entonnoir.Pousser());
    EXPECT_EQ(texte, "3:8 3:2! 3:6! ");
    entonnoir.AddBille(0, 4);
    EXPECT_FLOAT_EQ(entonnoir.GetDecalageLigne(4).x, 0.5f);
}

// A rectangle of balls that empties

struct GrilleTest : testing::Test {
    void SetUp() override { Program::Load({&engineDeclarations, &gameDeclarations}); }
    void TearDown() override { Program::Unload(); }
};

TEST_F(GrilleTest, EveryBallDropsInItsTurn) {
    HelperDropGrid::Vidage vidage{.nbBillesVidage = 5, .hauteur = 2, .largeur = 3, .posDrop = {9, 9}, .tSequence = 0.1f};
    for (int i = 0; i < 6; ++i) {
        vidage.billes.push_back(Scene::Create("bille").Add<BilleCoinPusher>());
        vidage.positions.emplace_back(float(i % 3), float(i / 3));
    }
    static std::vector<int> sorties;
    static int finies;
    sorties.clear();
    finies = 0;
    vidage.OnBilleVidage = Unowned{[billes = vidage.billes](Ref<BilleCoinPusher> bille) {
        sorties.push_back(int(std::find(billes.begin(), billes.end(), bille) - billes.begin()) + 1);
        EXPECT_EQ(bille->Object().LocalPosition(), Vec3(9, 9));
    }};
    vidage.OnComplete = Unowned{[] { finies = int(sorties.size()); }};
    HelperDropGrid::PlaySequenceVidageWithPositions(vidage);
    for (int i = 0; i < 40; ++i) Frame::Step();
    ASSERT_EQ(sorties.size(), 5u);
    EXPECT_EQ(sorties[0], 1);
    EXPECT_EQ(finies, 5);
}

// Questions about the tray

using Helpers = HelpersPoussoirPyramide;

TEST(Plateau, AnswersWhereBallsLie) {
    const Helpers::Grille vide{{0, 0, 0}, {0, 0, 0}}, grille{{0, 2, 0, 3}, {0, 1, 0, 0}}, pleine{{1, 2, 3}};
    EXPECT_EQ(Helpers::GetPositionPoussoirMax(vide), std::numeric_limits<int>::max());
    EXPECT_EQ(Helpers::GetPositionTrouBille(std::numeric_limits<int>::max(), vide), -1);
    EXPECT_EQ(Helpers::GetNbBilles(grille), 3);
    EXPECT_EQ(Helpers::GetPositionPoussoirMax(grille), 1);
    EXPECT_THAT(Helpers::GetBillesAvantTrou(1, grille), ElementsAre(1, 0));
    EXPECT_THAT(Helpers::GetBillesAvantTrou(0, pleine), IsEmpty());
    EXPECT_THAT(Helpers::GetPosBilles(grille, 2), ElementsAre(Vec2{1, 1}, Vec2{1, 0}));
    EXPECT_EQ(Helpers::GetPosMouveMultiple({0, 0}, {1, 2, 0, 9}), (Vec2{2, 1}));
}

TEST(Plateau, ATrayOfItsOwnKeepsItsBalls) {
    for (unsigned graine = 0; graine < 40; ++graine) {
        Random::Seed(graine);
        DataPoussoir plateau;
        plateau.Billes = Helpers::Grille(plateau.hauteur = 4, std::vector<int>(plateau.largeur = 6));
        for (int bille = 1; bille <= 10; ++bille) {
            plateau.BilleInNormal();
            std::set<int> billes;
            for (const auto& ligne : plateau.Billes) billes.insert(ligne.begin(), ligne.end());
            billes.erase(0);
            ASSERT_EQ(int(billes.size()), bille) << "seed " << graine;
        }
    }
}
