/*
 * Follows the coin pusher's tray from its parts up to the whole machine: the funnel beside it, a
 * grid that empties ball by ball, questions put to small grids, then a page played with steps
 * drawn by the server classes. In that last group Parcours yields JSON, SequenceBille turns it
 * into a step, the tray plays it while Frame::Step moves time on, and the visible balls are
 * compared with the grid the step announces. The tests that depend on chance seed Random first, so
 * a failing run can be repeated.
 */
#include <gmock/gmock.h>

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/Machines/HelperDropGrid.h"
#include "Scripts/CoinPusher/Machines/Poussoir/DataPoussoir.h"
#include "Scripts/CoinPusher/Machines/Poussoir/PoussoirCoinPusher.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/core/Random.h"
#include "engine/data/Templates.h"
#include "engine/scene/Scene.h"
#include "server/Monde.h"
#include "server/Parcours.h"

using testing::ElementsAre, testing::IsEmpty;

// The funnel beside the tray

static std::string Raconter(const HelperDropPoussoirPyramide::Mouvements& mouvements) {
    // A move reads ball:type, with "! " after it when it is final and a plain space otherwise, so
    // "7:3! " is ball 7 ending a move of type 3. The expected strings therefore end in a space
    // too.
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
    // Nine pushes give eight entries, so at least one push has nothing to tell. The ball is marked
    // final twice, on its last type 3 move and on the type 6 move after it.
    EXPECT_EQ(texte, "7:8 7:3 7:3 7:3 7:3 7:3 7:3! 7:6! ");
    // Rows of a three-row tray would run from 0 to 2, so row 4 probes the five-row layout kept
    // from before. Ball 7 has left by now, which is why its entry is free again.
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
            // Picks two different rows per push: when both formulas agree, the second moves on by
            // one. With 4 rows, push 5 gives 1 and 2, while push 0 would give 0 twice and becomes
            // 0 and 1.
            const std::vector<int> rangees{coup % lignes, (coup / 2) % lignes == coup % lignes ? (coup + 1) % lignes : (coup / 2) % lignes};
            // Both balls go in or neither does. Nothing is added during the last 50 pushes, which
            // gives the funnel time to drain before it is expected to be empty.
            if (coup < 150 && entonnoir.CanAddBilles(rangees))
                for (int rangee : rangees) EXPECT_TRUE(entonnoir.AddBille(rangee, ++entrees));
            int enSortie = 0;
            // A final DROP is not counted as leaving, so it must stay out of the one-per-push
            // limit below.
            for (const auto& [bille, mouvement] : entonnoir.Pousser())
                if (mouvement.final && mouvement.type != HelperDropPoussoirPyramide::DROP) sorties.push_back(bille), ++enSortie;
            EXPECT_LE(enSortie, 1);
        }
        EXPECT_EQ(entonnoir.NbBillesInside(), 0);
        // Guards against a funnel that refuses nearly everything, which would satisfy the other
        // checks without proving much.
        EXPECT_GT(entrees, 40);
        // Balls are numbered from 1 to entrees, so a set of that size means none of them stayed
        // behind. A ball listed twice counts once.
        EXPECT_EQ(std::set(sorties.begin(), sorties.end()).size(), size_t(entrees));
    }
}

TEST(Entonnoir, ATrayMayHaveOneOfItsOwn) {
    HelperDropPoussoirPyramide entonnoir;
    entonnoir.InitDatasAdv(1, 2, "0,0,0;-1,-1,0", {0.5f, 2});
    entonnoir.AddBille(0, 3);
    std::string texte;
    for (int i = 0; i < 3; ++i) texte += Raconter(entonnoir.Pousser());
    // Type 8 opens and type 6 closes as in the five-row funnel, but the layout given here leaves a
    // single type 2 move between them instead of six of type 3.
    EXPECT_EQ(texte, "3:8 3:2! 3:6! ");
    entonnoir.AddBille(0, 4);
    EXPECT_FLOAT_EQ(entonnoir.GetDecalageLigne(4).x, 0.5f);
}

// A rectangle of balls that empties

struct GrilleTest : testing::Test {
    // Objects and templates are created from the loaded program, so a derived fixture has to run
    // this before it builds anything.
    void SetUp() override { Program::Load({&engineDeclarations, &gameDeclarations}); }
    void TearDown() override { Program::Unload(); }
};

TEST_F(GrilleTest, EveryBallDropsInItsTurn) {
    // Six balls are laid out but five are asked for, so the emptying must stop at the requested
    // number and not at the end of the list.
    HelperDropGrid::Vidage vidage{.nbBillesVidage = 5, .hauteur = 2, .largeur = 3, .posDrop = {9, 9}, .tSequence = 0.1f};
    for (int i = 0; i < 6; ++i) {
        vidage.billes.push_back(Scene::Create("bille").Add<BilleCoinPusher>());
        vidage.positions.emplace_back(float(i % 3), float(i / 3));
    }
    // Statics outlive the test body, so a callback that came late would still write to live
    // memory. They keep their values if the test is repeated in one process, hence the reset.
    static std::vector<int> sorties;
    static int finies;
    sorties.clear();
    finies = 0;
    // The list is captured by copy, so a ball's number stays its place in the original order plus
    // one, whatever happens to vidage.billes meanwhile.
    vidage.OnBilleVidage = Unowned{[billes = vidage.billes](Ref<BilleCoinPusher> bille) {
        sorties.push_back(int(std::find(billes.begin(), billes.end(), bille) - billes.begin()) + 1);
        EXPECT_EQ(bille->Object().LocalPosition(), Vec3(9, 9));
    }};
    // Stores how many balls had dropped at completion; 5 shows that it comes after the last ball
    // and not before.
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
    // Grids are indexed by row, then column, and 0 marks an empty cell.
    const Helpers::Grille vide{{0, 0, 0}, {0, 0, 0}}, grille{{0, 2, 0, 3}, {0, 1, 0, 0}}, pleine{{1, 2, 3}};
    EXPECT_EQ(Helpers::GetPositionPoussoirMax(vide), std::numeric_limits<int>::max());
    // The value an empty tray gives for its pusher position can be passed straight on; it yields
    // -1, not an access outside the grid.
    EXPECT_EQ(Helpers::GetPositionTrouBille(std::numeric_limits<int>::max(), vide), -1);
    EXPECT_EQ(Helpers::GetNbBilles(grille), 3);
    EXPECT_EQ(Helpers::GetPositionPoussoirMax(grille), 1);
    EXPECT_THAT(Helpers::GetBillesAvantTrou(1, grille), ElementsAre(1, 0));
    EXPECT_THAT(Helpers::GetBillesAvantTrou(0, pleine), IsEmpty());
    // Positions are (column, row). Both balls of column 1 are returned, the one in row 1 first,
    // and ball 3 in column 3 is left out.
    EXPECT_THAT(Helpers::GetPosBilles(grille, 2), ElementsAre(Vec2{1, 1}, Vec2{1, 0}));
    EXPECT_EQ(Helpers::GetPosMouveMultiple({0, 0}, {1, 2, 0, 9}), (Vec2{2, 1}));
}

TEST(Plateau, ATrayOfItsOwnKeepsItsBalls) {
    for (unsigned graine = 0; graine < 40; ++graine) {
        Random::Seed(graine);
        DataPoussoir plateau;
        // The two assignments inside the call set the tray's height and width together with a grid
        // of 4 rows by 6 empty cells, so the sizes and the grid agree.
        plateau.Billes = Helpers::Grille(plateau.hauteur = 4, std::vector<int>(plateau.largeur = 6));
        for (int bille = 1; bille <= 10; ++bille) {
            plateau.BilleInNormal();
            // Counting distinct numbers catches a ball that was overwritten as well as one that
            // was copied; 0 is taken out because it stands for an empty cell.
            std::set<int> billes;
            for (const auto& ligne : plateau.Billes) billes.insert(ligne.begin(), ligne.end());
            billes.erase(0);
            ASSERT_EQ(int(billes.size()), bille) << "seed " << graine;
        }
    }
}

// The machine, with what the server draws

struct PoussoirTest : GrilleTest {
    void SetUp() override {
        GrilleTest::SetUp();
        Ref<SceneObject> page = Templates::Instantiate("Essais/Poussoir");
        for (Component* essai : page->Components()) essai->SetEnabled(false);
        plateau = page->GetInChildren<PoussoirCoinPusher>();
        // The first one found is a fallback; one named "Distributeur" takes its place, as this is
        // the one whose count the tests follow.
        distributeur = page->GetInChildren<Repartiteur>();
        for (const Ref<Repartiteur>& repartiteur : page->GetAll<Repartiteur>())
            if (repartiteur->Object().name == "Distributeur") distributeur = repartiteur;
    }
    // Advances simulated time at 30 frames a second, so 0.2 seconds are 6 frames and no real
    // waiting takes place.
    static void Passer(double secondes) {
        for (int frame = 0; frame < secondes * 30; ++frame) Frame::Step(1 / 30.);
    }
    /// False when the level would wait for ever.
    bool Jouer(const EtapeBille& etape) {
        // The counter is shared with the callback, so a completion that arrives after the wait was
        // given up still has somewhere to write. It counts instead of setting a flag, so a step
        // that reports its end twice within the wait fails too. The wait is at most 100 times 0.2,
        // or 20 simulated seconds.
        auto fini = std::make_shared<int>();
        plateau->PlayTrajet(etape, Unowned{[fini] { ++*fini; }});
        for (int i = 0; i < 100 && !*fini; ++i) Passer(0.2);
        return *fini == 1;
    }
    /// The balls that are seen, by where they lie.
    std::string Vu() const {
        std::string vu;
        const auto& billes = plateau->Object().FindChild("Plateau/Billes")->Children();
        for (SceneObject* bille : billes)
            if (bille->IsActive()) {
                // Undoes the staggered layout: cells are a quarter unit apart, rows 0.866 of that,
                // and a row is shifted left by half a cell per row number. A ball at (0.375,
                // 0.2165) scales to (1.5, 0.866), which gives row 1 and column 1.5 + 0.5 = 2.
                const Vec3 place = bille->LocalPosition() * 4;
                const int y = int(std::lround(place.y / 0.866f));
                // The ball's number starts after the first 13 characters of its name; substr
                // throws if a name is shorter than that.
                vu += bille->name.substr(13) + " " + std::to_string(std::lround(place.x + 0.5f * float(y))) + "," + std::to_string(y) + "; ";
            }
        return vu;
    }
    // Writes a grid in the form Vu gives. Grid numbers start at 1 and object names at 0, hence the
    // minus one; the map sorts by ball, so {{0,2},{1,0}} reads "0 0,1; 1 1,0; ".
    static std::string Attendu(const Helpers::Grille& grille) {
        std::map<int, std::string> billes;
        for (size_t y = 0; y < grille.size(); ++y)
            for (size_t x = 0; x < grille[y].size(); ++x)
                if (grille[y][x]) billes[grille[y][x] - 1] = std::to_string(x) + "," + std::to_string(y) + "; ";
        std::string texte;
        for (const auto& [bille, place] : billes) texte += std::to_string(bille) + " " + place;
        return texte;
    }
    Ref<PoussoirCoinPusher> plateau;
    Ref<Repartiteur> distributeur;
};

TEST_F(PoussoirTest, AsManyBallsComeOutAsTheServerCounts) {
    for (int niveau : {3, 5}) {
        Random::Seed(unsigned(niveau));
        Monde monde{""};
        Joueur& joueur = monde.Nouveau();
        joueur.niveaux[niveau].billes = 100;
        const std::string id = Graphe::Du(niveau).Premiere(Machine::Genre::Poussoir).id;
        const Json param = joueur.niveaux[niveau].Etat(Graphe::Du(niveau).Trouver(id)).Params(Graphe::Du(niveau).Trouver(id));
        // The same page serves both levels, so this also checks that the second level's grid
        // replaces what the first one left.
        plateau->SetParam(param);
        EXPECT_EQ(Vu(), Attendu(*ExtensionsDico::GetListListInt(param.At(1))));

        Parcours parcours(joueur, niveau);
        parcours.passe = id;
        for (int i = 0; i < 25; ++i) parcours.Lancer(i % 2, 1);
        int tombees = 0;
        // Read anew for each level, because the distributor keeps what the previous level dropped
        // into it.
        const int avant = distributeur->GetNbBilles();
        EtapeBille derniere;
        for (Json pas : parcours.sequences.Items()) {
            if (pas["to"].Text() != id) continue;
            // Whichever machine the server sent the ball from, the step is made to start at REP3.
            derniere = SequenceBille::GetSequence(pas.Set("from", "REP3"));
            tombees += derniere->As<SequencePoussoir>().vidage;
            ASSERT_TRUE(Jouer(derniere)) << pas.Write();
            EXPECT_EQ(distributeur->GetNbBilles(), avant + tombees);
        }
        // Leaves time for movements that go on after the last step has reported its end, before
        // the flags and places are read.
        Passer(4);
        EXPECT_GT(tombees, 5);
        EXPECT_FALSE(plateau->isBillePlaying);
        EXPECT_FALSE(plateau->_niveauStaticSo->vidageEnAttente);
        EXPECT_EQ(Vu(), Attendu(derniere->As<SequencePoussoir>().BillesApres));
        EXPECT_EQ(plateau->GetNbBilles(), derniere->As<SequencePoussoir>().nbBilles);
    }
}

TEST_F(PoussoirTest, NoStepHoldsTheLevelUp) {
    auto etape = [](const char* texte) { return SequenceBille::GetSequence(Json::Read(texte)); };
    EXPECT_TRUE(Jouer(etape(R"({"from":"REP99","to":"POU4"})"))) << "no way leads there";
    EXPECT_FALSE(plateau->isBillePlaying);
    // Ball 99 is in no real tray and ball 40 is missing from billesAvant, yet both have moves. The
    // step must still call back once, or the level would stay blocked.
    EXPECT_TRUE(Jouer(etape(R"({"from":"REP3","to":"POU4","vidage":2,"lastBilleIn":40,"billesAvant":[[0,99]],"mouvements":[{"40":[1],"99":[6]}]})")))
        << "balls that no tray has, and moves that say nothing of those that leave";
    plateau->StartAnimationPoussoir();
    Passer(5);
    EXPECT_EQ(Vu(), "") << "the pusher of an empty tray rests";
}
