#include <gmock/gmock.h>

#include "Scripts/Models/FromServer/FromServicesPusher.h"
#include "Scripts/Models/Joueur/HistoAttaque.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Joueur/ModelTuto.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"

using namespace testing;

/// Replies as the server sends them, read without a server.
class JeuxTest : public Test {
protected:
    void SetUp() override {
        Program::Load({&engineDeclarations, &gameDeclarations});
        ModelPusher::FromInit(Json::Read("[[0,25,{},0,0,[],0,0],[1,4,{},0,0,[],0,0]]"));
    }
    void TearDown() override { Program::Unload(); }

    static RetourServeur Pusher(const std::string& block) {
        return FromServicesPusher::PaseDatas(Json::Object({{"CLIENT__pusher", Json::Read(block)}}));
    }
};

TEST_F(JeuxTest, LaunchFillsTheModelsInOrder) {
    const std::string launch = R"({"service_demande":2,"data_joueur":{"gold":1200,"jetons":{"jetons":7}},"force_droite":1,"force_gauche":1,
        "niv_max_avant":1,"niv_max_apres":2,"remontee_niveau":[[9,0,[],1,[]]],"lampe_accu_1":[[8,0,[],1,[]]],
        "data_pusher":{"info_niv":[0,24,{},1,0,[],1,0],"sequences":[{"from":"LANCEMENT","to":"STA0","nbBilles":25},
            {"from":"REP9","to":"A1_5","action":"IN","lampe_accu":1,"count":1},{"from":"A","to":"???"}]},
        "infos_attaque":[77,1,0,0,"","fr",0,0,"m",0,"Loup","",1,5000,0]})";
    ASSERT_EQ(Pusher(launch), RetourServeur::SUCCESS);
    EXPECT_EQ(ModelJoueur::gold, 1200);
    EXPECT_EQ(ModelJoueur::jetons, 7);
    EXPECT_EQ(ModelPusher::GetNiveau(0).nbBillesNiveau, 24);
    EXPECT_EQ(ModelPusher::SequencesLanceBille.size(), 2u) << "a machine that nobody knows is left out";
    EXPECT_TRUE(ModelPusher::DeblocageNiveauEnAttente());
    EXPECT_EQ(FromServicesPusher::ForceSens, 1) << "right goes first";
    EXPECT_TRUE(ModelTuto::GetTutoActu(TypeTuto::RemonteeNiveau)) << "not emptied by the main tutorial's list";
    EXPECT_EQ(FromServicesPusher::InfoAttaque->no_joueur, 77);

    ASSERT_EQ(Pusher(R"({"service_demande":7,"data_pusher":{"info_niv":[0,23,{},0,0,[],1,0],"sequences":[]}})"), RetourServeur::SUCCESS);
    EXPECT_EQ(FromServicesPusher::ForceSens, 1) << "only a launch changes it";
    EXPECT_FALSE(FromServicesPusher::InfoAttaque);
}

TEST_F(JeuxTest, ExitTrayFillsTheNextLevelOrPaysGold) {
    EXPECT_EQ(Pusher(R"({"service_demande":4,"num_niveau":0,"billes_collectees":3,"cas":0,"billes_next_level":7,
                         "info_niv":[0,24,{},0,0,[],1,0]})"), RetourServeur::SUCCESS);
    EXPECT_EQ(ModelPusher::GetNiveau(1).nbBillesNiveau, 7);
    EXPECT_EQ(Pusher(R"({"service_demande":4,"num_niveau":1,"cas":0,"billes_next_level":7,"info_niv":[1,7,{},0,0,[],1,0]})"),
              RetourServeur::SUCCESS) << "no level below";
    EXPECT_EQ(Pusher(R"({"service_demande":4,"num_niveau":1,"cas":1,"gold":900,"gain_gold_next_level":300,
                         "info_niv":[1,7,{},0,0,[],1,0]})"), RetourServeur::SUCCESS);
    EXPECT_EQ(ModelJoueur::gold, 900);
    EXPECT_EQ(FromServicesPusher::GainGoldNextLevel, 300);
}

TEST_F(JeuxTest, PusherRepliesThatSayNothingUsableFail) {
    for (const char* block : {R"({"service_demande":3})", R"({"service_demande":4,"cas":2})", R"({"service_demande":5})",
                              R"({"service_demande":6,"infos_attaque":[1,2,3,4,5,6,7,8,9,10,11,12,13,14]})", "[]", "null"})
        EXPECT_EQ(Pusher(block), RetourServeur::ACTION_NON_VALIDE) << block;
}
