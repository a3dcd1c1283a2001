/*
 * Plays damaged launches in a level and checks that no trace of them stays. For each launch
 * Parcours draws the steps for a player held in this process, Abimer spoils a copy of them, and
 * Rejouer plays that copy through ModelPusher::SequencesLanceBille. Then the used level and a
 * newly built one are both set to the player's state, and their machines must hold the same
 * numbers of balls.
 */
#include "Scripts/CoinPusher/ConstructeurNiveau.h"
#include "Scripts/CoinPusher/Machines/StartMachine.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "engine/core/Random.h"
#include "engine/scene/Scene.h"
#include "server/Monde.h"
#include "server/Parcours.h"
#include "tests/EnJeu.h"

/// Launches as the server draws them, whose steps were damaged on their way. Each one must come to its end, and leave nothing
/// behind that the next one stumbles over.
class LancersAbimesTest : public EnJeu, public testing::WithParamInterface<int> {
protected:
    void SetUp() override {
        EnJeu::SetUp();
        ModelPusher::NiveauMax = GetParam();
        niveau = ConstructeurNiveau::Construire(GetParam(), {});
    }

    /// One step is missing, comes twice, ends the list, or says something else. Tells what was done.
    static std::string Abimer(std::vector<Json>& etapes) {
        static const Json AUTRES = Json::Read(R"([null, -1, 0, 7, 99, 100000, "", "x", [], [1], {}, "REP99", "A1_99"])");
        const int place = Random::Range(0, int(etapes.size()));
        const Json etape = etapes[place];
        const std::string texte = etape.Write();
        // Draws 3, 4 and 5 all reach the default case, so about half of the damage changes a
        // member and the rest changes the list itself.
        switch (Random::Range(0, 6)) {
            case 0: etapes.erase(etapes.begin() + place); return "without " + texte;
            case 1: etapes.insert(etapes.begin() + place, etape); return "twice " + texte;
            // When place is the last step nothing is cut off, and the launch is played whole.
            case 2: etapes.resize(place + 1); return "ends at " + texte;
            default:
                const std::string cle = etape.Members()[Random::Range(0, int(etape.Members().size()))].first;
                const Json autre = AUTRES.At(Random::Range(0, int(AUTRES.Items().size())));
                // The step is read again from its text, so the change is made on a fresh value and
                // texte still tells the step as it was.
                etapes[place] = Json::Read(texte).Set(cle, autre);
                return cle + " = " + autre.Write() + " in " + texte;
        }
    }

    // Gives the replay at most 900 frames of 0.1, which is 90 seconds of game time, and returns
    // false if the end was not called by then.
    bool Rejouer(const std::vector<Json>& etapes) {
        niveau->GetMachineStart()->_niveauStaticSo->ResetNiveau();  // as the home view does between launches
        ModelPusher::SequencesLanceBille = SequenceBille::GetSequences(Json::List(etapes));
        bool fini = false;
        niveau->StartSequence(Unowned{[&fini] { fini = true; }});
        for (int dixieme = 0; dixieme < 900 && !fini; ++dixieme) Frame::Step(0.1);
        return fini;
    }

    static std::map<std::string, int> Billes(const NiveauCoinPusher& niveau) {
        std::map<std::string, int> billes;
        for (const auto& machine : niveau._machineCoinPushers) billes[machine->_idMachine] = machine->GetNbBilles();
        return billes;
    }

    Ref<NiveauCoinPusher> niveau;
};

TEST_P(LancersAbimesTest, EndWithWhatTheServerCounts) {
    // A fixed seed for each level makes a failing launch come back in the next run.
    Random::Seed(unsigned(GetParam()) + 1);
    Monde monde("");
    Joueur& joueur = monde.Nouveau();
    joueur.niveaux[GetParam()].billes = 1000;
    auto etat = [&] { return ParamsNiveauCoinPusher::FromServerData(joueur.Niveau(GetParam())); };
    niveau->InitNiveau(etat());
    // Stops after the first launch that fails, since the ones after it would start from a level
    // already in doubt.
    for (int lance = 0; lance < 60 && !HasFailure(); ++lance) {
        Parcours parcours(joueur, GetParam());
        parcours.Lancer(lance % 2, lance % 20 ? 1 : 5);
        std::vector<Json> etapes = parcours.sequences.Items();
        // The damage is done inside this macro's argument: without the line the steps would be
        // played unspoiled. Its text is added to each failure message of the round.
        SCOPED_TRACE(Abimer(etapes));
        ASSERT_TRUE(Rejouer(etapes));
        niveau->InitNiveau(etat());
        const Ref<NiveauCoinPusher> neuf = ConstructeurNiveau::Construire(GetParam(), {});
        neuf->InitNiveau(etat());
        EXPECT_EQ(Billes(*niveau), Billes(*neuf));
        Scene::Destroy(Ref<SceneObject>(neuf->Object()));
    }
}

INSTANTIATE_TEST_SUITE_P(Niveaux, LancersAbimesTest, testing::Range(0, 8));
