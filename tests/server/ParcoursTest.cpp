/*
 * Plays launches through a level's graph of machines and checks the steps they leave behind
 * against a count kept apart. Rejouer walks the sequences of a Parcours in order, holds the balls
 * per machine in billes, and hands a pusher's step to RejouerPlateau, which moves the balls on the
 * plate and returns how many fell. billes carries over from launch to launch, as the player's own
 * state does, so each launch has to be replayed. The ParcoursOrdres tests look at how a launch
 * ends under an order, and at how many launches open a level.
 */
#include "server/Parcours.h"

#include <gtest/gtest.h>

#include <set>

#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "engine/core/Random.h"
#include "server/Monde.h"

/// Plays the steps of launches back as the screen does, on every level.
class ParcoursTest : public testing::TestWithParam<int> {
protected:
    void SetUp() override {
        Random::Seed(unsigned(GetParam()) + 1);
        // The 500 launches below ask for 590 balls, ten times 10 and 490 times 1, so no level runs
        // dry.
        for (NiveauJoueur& niveau : joueur.niveaux) niveau.billes = 100'000;
    }

    void Rejouer(const Json& sequences) {
        ASSERT_FALSE(sequences.Items().empty());
        EXPECT_EQ(SequenceBille::GetSequences(sequences).size(), sequences.Items().size());
        const auto& pas = sequences.Items();
        bool fin = false;
        for (size_t i = 0; i < pas.size(); ++i) {
            const std::string de = pas[i]["from"].Text(), vers = pas[i]["to"].Text(), action = pas[i]["action"].Text();
            const Machine& machine = graphe.Trouver(vers);
            const int nombre = int(pas[i]["count"].Int());
            SCOPED_TRACE(pas[i].Write());
            if (machine.Est(Machine::Genre::Depart)) continue;
            EXPECT_TRUE(de == vers || ACheminDe(de, vers, pas[i]));
            // OUT gives the count after the ball has left, and the step right after it must set
            // out from here, down the pipe that sortie numbers. A ball that leaves a Cagnotte sets
            // fin, and from then on a step that is not an OUT must follow one, its count unread.
            if (action == "OUT") {
                EXPECT_EQ(nombre, --billes[vers]);
                EXPECT_EQ(pas[i + 1]["from"].Text(), vers);
                EXPECT_EQ(pas[i + 1]["to"].Text(), machine.trajets.at(pas[i]["sortie"].Int()).vers);
                fin |= machine.Est(Machine::Genre::Cagnotte);
            } else if (fin) {
                EXPECT_EQ(pas[i - 1]["action"].Text(), "OUT") << "only pairs end a launch";
            } else if (graphe.Trouver(de).Est(Machine::Genre::Accu)) {
                // An Accu lets several balls go at once: the step before tells how many, so the
                // count grows by that and not by one.
                EXPECT_TRUE(pas[i - 1].Find("vidage"));
                EXPECT_EQ(nombre, billes[vers] += int(pas[i - 1]["count"].Int()));
            } else if (machine.Est(Machine::Genre::Repartiteur) || machine.Est(Machine::Genre::Cagnotte)) {
                EXPECT_EQ(nombre, ++billes[vers]);
            }
            EXPECT_TRUE(!pas[i].Find("vidage") || !machine.Est(Machine::Genre::Accu) || pas[i + 1]["from"].Text() == vers);
            // A VIDAGE moves its whole count at once to the machine at the end of the first pipe;
            // a plate does the same with the balls that fell.
            if (action == "VIDAGE") billes[machine.trajets[0].vers] += nombre;
            if (machine.Est(Machine::Genre::Poussoir)) billes[machine.trajets[0].vers] += RejouerPlateau(pas[i]);
        }
        for (const auto& [id, restent] : billes)
            EXPECT_TRUE(restent == 0 || !graphe.Trouver(id).Est(Machine::Genre::Repartiteur)) << id;
    }

    bool ACheminDe(const std::string& de, const std::string& vers, const Json& pas) {
        // Several pipes may join the same two machines, so the search goes on past one whose
        // chemin differs. A step without chemin, or an IN_RESET, takes any pipe that leads there.
        for (const Machine::Trajet& trajet : graphe.Trouver(de).trajets)
            if (trajet.vers == vers && (!pas.Find("chemin") || trajet.chemin == pas["chemin"].Int() || pas["action"].Text() == "IN_RESET"))
                return true;
        return false;
    }

    // Each ball's place after its moves must be what the next step starts from.
    static int RejouerPlateau(const Json& pas) {
        std::map<int, std::pair<int, int>> places;
        const auto& avant = pas["billesAvant"].Items();
        for (size_t y = 0; y < avant.size(); ++y)
            for (size_t x = 0; x < avant[y].Items().size(); ++x)
                if (int id = int(avant[y].At(x).Int())) places[id] = {int(x), int(y)};
        EXPECT_EQ(avant[0].At(0).Int(), 0);
        places[int(pas["lastBilleIn"].Int())] = {0, 0};
        int tombees = 0;
        for (const Json& temps : pas["mouvements"].Items()) {
            std::set<int> rangs;
            for (const auto& [id, codes] : temps.Members())
                for (const Json& code : codes.Items()) {
                    // at throws for a ball that isn't on the plate, so one that fell can't move
                    // again.
                    auto& [x, y] = places.at(stoi(id));
                    switch (code.Int()) {
                        // Row 0 is the lowest. From {0, 0} the codes 1, 2, 4 lead to {1, 0}, then
                        // up onto {2, 1}, then down to {2, 0}.
                        case 1: ++x; break;
                        case 2: ++x, ++y; break;
                        case 4: --y; break;
                        case 6:
                            EXPECT_TRUE(rangs.insert(y).second) << "one at a time falls from a row";
                            places.erase(stoi(id));
                            ++tombees;
                            break;
                        default: ADD_FAILURE() << code.Int();
                    }
                }
        }
        EXPECT_EQ(tombees, pas["vidage"].Int());
        EXPECT_EQ(int(places.size()), pas["count"].Int());
        EXPECT_TRUE(places.empty() || places.rbegin()->first <= 15);
        const Json& apres = pas["billesApres"];
        for (const auto& [id, place] : places) {
            const auto [x, y] = place;
            EXPECT_EQ(apres.At(y).At(x).Int(), id) << id;
            // Above row 0 a ball lies on two others: at {2, 1} it needs those at {1, 0} and {2,
            // 0}.
            EXPECT_TRUE(y == 0 || (apres.At(y - 1).At(x - 1).Int() && apres.At(y - 1).At(x).Int())) << id << " hangs in the air";
        }
        return tombees;
    }

    Monde monde{""};
    Joueur joueur = monde.Nouveau();
    const Graphe& graphe = Graphe::Du(GetParam());
    std::map<std::string, int> billes;
};

TEST_P(ParcoursTest, StepsFollowThePipesAndCountRight) {
    std::set<std::string> vues;
    // The first failure ends the loop, for billes would carry a wrong count into the launches
    // after it.
    for (int lance = 0; lance < 500 && !HasFailure(); ++lance) {
        Parcours parcours(joueur, GetParam());
        parcours.Lancer(lance % 2, lance % 50 ? 1 : 10);
        Rejouer(parcours.sequences);
        for (const Json& pas : parcours.sequences.Items()) vues.insert(pas["to"].Text());
        if (joueur.niveaux[GetParam()].Etat(graphe.Premiere(Machine::Genre::Cagnotte)).nombre) {
            Parcours vidage(joueur, GetParam());
            vidage.ViderCagnotte();
            Rejouer(vidage.sequences);
        }
    }
    for (const Machine& machine : graphe.machines) EXPECT_TRUE(vues.contains(machine.id)) << "no ball comes to " << machine.id;
}

INSTANTIATE_TEST_SUITE_P(Niveaux, ParcoursTest, testing::Range(0, 8));

TEST(ParcoursOrdres, DecideTheEnd) {
    Monde monde("");
    Joueur& joueur = monde.Nouveau();
    // Launches again until a ball gets to its end, and returns the last step of that try. The
    // balls are set to 10 before each try, so what a test reads afterwards stems from the last one
    // alone. The 52nd try is returned whatever it brought.
    auto lancer = [&](int niveau, const char* issue, const char* passe = "", const char* plein = "") {
        for (int lance = 0;; ++lance) {
            joueur.niveaux[niveau].billes = 10;
            Parcours parcours(joueur, niveau);
            parcours.issue = issue;
            parcours.passe = passe;
            if (*plein) parcours.Remplir(plein);
            parcours.Lancer(true, 1);
            const Json dernier = parcours.sequences.Items().back();
            if (parcours.fini || dernier["to"].Text().starts_with("REF") || lance > 50) return dernier;  // a machine on the way may keep it
        }
    };
    EXPECT_EQ(lancer(0, "tirelire")["gain_gold"].Int(), 10);
    EXPECT_EQ(lancer(0, "sortie")["to"].Text(), "FS_16");
    EXPECT_FALSE(lancer(0, "jackpot")["slots"]) << "the first level has no reels";
    EXPECT_EQ(joueur.niveaux[0].billes, 10);
    EXPECT_EQ(lancer(3, "billes20", "REP5")["billesBonus"].Int(), 20);
    // One ball of the ten is launched, one comes back and twenty are won, which makes 30.
    EXPECT_EQ(joueur.niveaux[3].billes, 10 - 1 + 1 + 20);
    EXPECT_EQ(lancer(0, "garder")["to"].Text(), "REF15");
    EXPECT_EQ(lancer(2, "garder", "RES5", "RES5")["to"].Text(), "REF9");
    EXPECT_GE(joueur.niveaux[2].Etat(Graphe::Du(2).Trouver("REF9")).nombre, 1) << "the reserve was one ball short";
}

// The home view takes the screen for it: no ball of the launch may come after.
TEST(ParcoursOrdres, AGameOrAnAttackComesWithTheLastBall) {
    Monde monde("");
    Joueur& joueur = monde.Nouveau();
    for (const char* issue : {"attaque", "roue", "due"}) {
        Parcours parcours(joueur, 3);
        parcours.attaqueDue = issue == std::string("due");
        parcours.issue = parcours.attaqueDue ? "jackpot" : issue;
        parcours.passe = "REP5";
        joueur.niveaux[3].billes = 20;
        parcours.Lancer(true, 3);
        std::vector<bool> gains;
        for (const Json& pas : parcours.sequences.Items())
            if (pas["slots"]) gains.push_back(bool(pas["gain"]));
        ASSERT_FALSE(gains.empty());
        EXPECT_TRUE(gains.back());
        // An ordered game is won just once; with an attack due, wins may repeat, but suite must
        // still hold what comes next.
        if (!parcours.attaqueDue) EXPECT_EQ(std::count(gains.begin(), gains.end(), true), 1);
        else EXPECT_NE(parcours.suite, Parcours::Suite::Rien) << "an attack that was cut short comes again";
    }
}

// A level must not fly by, nor hold a player up for hours. Games and attacks only add to what balls bring.
TEST(ParcoursOrdres, EachLevelOpensAfterTensOfLaunchesOfTheOneBefore) {
    constexpr int JOUEURS = 20;
    Monde monde("");
    const Json& objectifs = Monde::Params()["coin_pusher"]["infos_deblocage_des_niveaux"];
    Random::Seed(7);
    for (int niveau = 0; niveau + 1 < int(objectifs.Items().size()); ++niveau) {
        int lances = 0;
        for (int i = 0; i < JOUEURS; ++i) {
            Joueur joueur = monde.Nouveau();
            joueur.gold = int(objectifs.At(niveau).Int());
            // lances counts for all twenty players together. A level that never pays stops at
            // 20,000 launches, a mean of 1000, and then fails the limit of 150.
            for (; joueur.gold < objectifs.At(niveau + 1).Int() && lances < 1000 * JOUEURS; ++lances) {
                joueur.niveaux[niveau].billes = 10;
                Parcours(joueur, niveau).Lancer(lances % 2, 1);
                Parcours(joueur, niveau).ViderCagnotte();
            }
        }
        EXPECT_GE(lances / JOUEURS, 10) << niveau;
        EXPECT_LE(lances / JOUEURS, 150) << niveau;
    }
}
