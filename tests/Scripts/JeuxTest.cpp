/*
 * Feeds hand-written replies to the parsers of the server's answers and checks the static models
 * they fill: the coin pusher, the shop, the mini-games and the gifts. A helper wraps a block under
 * the key its parser looks for, and the parser returns SUCCESS or ACTION_NON_VALIDE after writing
 * to the models. Those models are shared state, so the steps inside a test build on each other and
 * their order matters. The mini-game tests load a state, play draws from it and read the report
 * meant for the server.
 */
#include <gmock/gmock.h>

#include "Scripts/Actions/ActionsMiniJeu.h"
#include "Scripts/Boutique/ModelAchat.h"
#include "Scripts/Boutique/ModelAchatBilles.h"
#include "Scripts/Boutique/ModelAchatJetons.h"
#include "Scripts/Boutique/ModelAchatPromos.h"
#include "Scripts/Caverne/ModelCaverne.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Merge/MiniJeux/Clubs/ParamsMiniJeu_GrumboClubs.h"
#include "Scripts/Merge/MiniJeux/Dice/ParamsMiniJeu_GrumboDice.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamNiveauMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiniJeu_Miner.h"
#include "Scripts/Merge/MiniJeux/Wheel/ParamsMiniJeu_GrumboWheel.h"
#include "Scripts/Models/FromServer/FromServiceTresor.h"
#include "Scripts/Models/FromServer/FromServicesMiniJeux.h"
#include "Scripts/Models/FromServer/FromServicesPusher.h"
#include "Scripts/Models/FromServer/FromValidePaiementMobile.h"
#include "Scripts/Models/Joueur/HistoAttaque.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Joueur/ModelTuto.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/Params/ParamsAchatsJetons.h"
#include "Scripts/Models/Params/ParamsJeu.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/files/Files.h"

using namespace testing;

/// Replies as the server sends them, read without a server.
class JeuxTest : public Test {
protected:
    void SetUp() override {
        Program::Load({&engineDeclarations, &gameDeclarations});
        // Level 0 starts with 25 balls and level 1 with 4; later expectations are measured against
        // these numbers.
        ModelPusher::FromInit(Json::Read("[[0,25,{},0,0,[],0,0],[1,4,{},0,0,[],0,0]]"));
    }
    void TearDown() override { Program::Unload(); }

    // Takes the inner block alone. The block may also be a list or null, to try replies of the
    // wrong shape.
    static RetourServeur Pusher(const std::string& block) {
        return FromServicesPusher::PaseDatas(Json::Object({{"CLIENT__pusher", Json::Read(block)}}));
    }
};

// One launch reply touches many models at once. The highest level goes from 1 to 2, so an unlock
// is waiting; both directions are forced and right wins with 1; the attack record has 15 fields,
// the first being the player's number.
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

    // An ordinary reply after the launch: it carries no attack, so the one from before must be
    // gone, while the forced direction stays.
    ASSERT_EQ(Pusher(R"({"service_demande":7,"data_pusher":{"info_niv":[0,23,{},0,0,[],1,0],"sequences":[]}})"), RetourServeur::SUCCESS);
    EXPECT_EQ(FromServicesPusher::ForceSens, 1) << "only a launch changes it";
    EXPECT_FALSE(FromServicesPusher::InfoAttaque);
}

// With cas 0 the balls go to the level after num_niveau: 0 sends them to level 1, which then holds
// 7 instead of 4. From level 1 there is no further level, and the reply is still accepted. With
// cas 1 gold is paid: 900 is the new total and 300 the gain to show, and they are kept apart.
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

// Covers known requests without their data, a cas that does not exist, an attack record of 14
// fields where 15 are needed, and blocks that are no object.
TEST_F(JeuxTest, PusherRepliesThatSayNothingUsableFail) {
    for (const char* block : {R"({"service_demande":3})", R"({"service_demande":4,"cas":2})", R"({"service_demande":5})",
                              R"({"service_demande":6,"infos_attaque":[1,2,3,4,5,6,7,8,9,10,11,12,13,14]})", "[]", "null"})
        EXPECT_EQ(Pusher(block), RetourServeur::ACTION_NON_VALIDE) << block;
}

// The shop

class BoutiqueTest : public JeuxTest {
protected:
    // The base class loads the program first; the params are then read from the file the server
    // uses.
    void SetUp() override {
        JeuxTest::SetUp();
        ParamsJeu::FromDictionary(Json::Read(Files::Read("assets/serveur/params.json").value_or("")), false);
    }
    static RetourServeur Boutique(const std::string& block) {
        return FromValidePaiementMobile::PaseDatas(Json::Object({{"CLIENT__boutique", Json::Read(block)}}));
    }
};

TEST_F(BoutiqueTest, EachPurchaseTellsWhatBecameOfIt) {
    using F = FromValidePaiementMobile;
    const std::pair<const char*, StatusAchatOffre> offres[] = {{"OK", StatusAchatOffre::success},
                                                               {"deja_livre", StatusAchatOffre::deja_livre},
                                                               {"ERREUR_LIVRAISON_PAIEMENT", StatusAchatOffre::erreur_validation},
                                                               {"must_retry", StatusAchatOffre::must_retry}};
    for (auto [status, result] : offres) {
        // The player's data is applied whatever the status says, and a failed delivery is still a
        // well-formed reply: SUCCESS is about the parsing, status_achat_offre about the purchase.
        EXPECT_EQ(Boutique(std::string(R"({"service_demande":0,"data_joueur":{"boucliers":3},"status":")") + status + "\"}"),
                  RetourServeur::SUCCESS);
        EXPECT_EQ(F::status_achat_offre, result) << status;
    }
    EXPECT_EQ(ModelJoueur::boucliers, 3);
    // Status words are matched to the letter: "ok" is not "OK".
    EXPECT_EQ(Boutique(R"({"service_demande":0,"status":"ok"})"), RetourServeur::ACTION_NON_VALIDE);

    // Ten balls for level 0 and five for level 1. The level's own record already holds the sum, 25
    // + 10 = 35, so the delivered numbers are there to be shown and must not be added again.
    ASSERT_EQ(Boutique(R"({"service_demande":0,"status":"OK","id_offre":"billes.grand","niv_max":1,"billes_livre":[10,5],
                           "niveaux_maj":[[0,35,{},0,0,[],0,0]]})"), RetourServeur::SUCCESS);
    EXPECT_EQ(ModelPusher::NiveauMax, 1);
    EXPECT_EQ(ModelPusher::GetNiveau(0).nbBillesNiveau, 35);
    EXPECT_THAT(F::EchangeJetonsBillesRecues, ElementsAre(10, 5));

    // A refused exchange still updates the tokens. It clears the offer's name but leaves the list
    // of balls received.
    Boutique(R"({"service_demande":5,"status":"non","jetons":{"jetons":4}})");
    EXPECT_FALSE(F::EchangeJetonsOK);
    EXPECT_EQ(ModelJoueur::jetons, 4);
    EXPECT_THAT(F::EchangeJetonsBillesRecues, ElementsAre(10, 5)) << "from the last purchase that brought some";
    EXPECT_EQ(F::id_offre, "") << "of the last reply only";

    // A highest level of 2 after 1 leaves an unlock waiting to be shown. The purchase below names
    // the same level and must not use that unlock up.
    ModelPusher::MajInfosNiveauMax(Json::Object({{"niv_max_apres", 2}}));
    Boutique(R"({"service_demande":0,"status":"OK","niv_max":2})");
    EXPECT_TRUE(ModelPusher::DeblocageNiveauEnAttente()) << "an order that comes meanwhile is no show";
}

TEST_F(BoutiqueTest, ServerSaysWhichOffersAreLive) {
    // The welcome offer and the promotion share one end, a number of seconds from now. In the
    // lists of instant offers, 99 and 7 are places that hold nothing.
    auto deliver = [](int seconds, int promo) {
        int end = ModelPrincipal::GetTimeStamp() + seconds;
        Json instant = Json::Read(R"({"instant_welcome":0,"instant_standard":[0,99,2],"instant_niveaux":[[0],[0,7]]})");
        ModelAchat::FromServerData(Json::Object({{"data_boutique", Json::Object({
            {"offres_achat_billes", Json::Read("[0,3,99]")},
            {"offres_achat_jetons", Json::Object({{"heure_fin_welcome", end}})},
            {"offres_achat_promos", Json::Object({{"fin_promo", end}, {"num_promo", promo}, {"palier_promo", 1}})},
            {"offres_instant_billes", instant}})}}));
    };
    // With 40 seconds left the welcome offer pushes the standard ones aside. With 5 left it is no
    // longer offered, and of [0,99,2] the two real places remain. A promotion numbered -1 is none,
    // even before its end.
    deliver(40, 3);
    EXPECT_TRUE(ModelAchatPromos::PromoEnCours());
    EXPECT_EQ(ModelAchatBilles::GetOffresInstant().size(), 1u) << "the welcome offer alone";
    EXPECT_EQ(ModelAchatJetons::next_refresh_boutique(), ModelPrincipal::GetTimeStamp() + 40);
    deliver(5, -1);
    EXPECT_FALSE(ModelAchatPromos::PromoEnCours());
    EXPECT_EQ(ModelAchatBilles::GetOffresInstant().size(), 2u) << "too late for it; places that hold no offer are skipped";
    EXPECT_EQ(ModelAchatBilles::GetOffresInstantNiveau(1).size(), 1u);
    EXPECT_TRUE(ModelAchatBilles::GetOffresInstantNiveau(0).empty());

    size_t before = ModelAchatBilles::ListeOffres.size();
    // The list of offers is rebuilt when the highest level changes. An empty shop block, further
    // down, clears the offers instead of keeping the old ones.
    ModelPusher::MajInfosNiveauMax(Json::Object({{"niv_max_avant", 7}}));
    EXPECT_GT(ModelAchatBilles::ListeOffres.size(), before) << "higher levels open offers without a new reply";
    ModelAchat::FromServerData(Json::Object({{"data_boutique", Json::Object()}}));
    EXPECT_TRUE(ModelAchatBilles::ListeOffres.empty());
    EXPECT_TRUE(ModelAchatBilles::GetOffresInstant().empty());
}

// The mini-games. Their reports leave only with a connection, which these tests do not have.

TEST_F(JeuxTest, CardsAreEliminatedUntilOneIsLeft) {
    using C = ParamsMiniJeu_GrumboClubs;
    // Starts a game of four cards with 2 of 5 stars collected; the caller brings the draws. A card
    // is its number, its gold and its stars, so card 1 costs three stars.
    auto begin = [](const char* tirages) {
        ActionsMiniJeu::StartMinijeuFromGainEnAttente(Json::Object({{"id_jeu", 0}, {"nb_etoiles_recolte", 2}, {"nb_coups_restants", 3},
            {"nb_etoiles_total", 5}, {"info_niv", Json::Read("[[0,100,1],[1,0,-3],[2,0,2],[3,50,0]]")},
            {"tirages", Json::Read(tirages)}, {"actions_valides", Json::List({1})}}));
    };
    // One draw in steps: cards 0 and 3 go, then 1 and 2 are left, and the closing entry keeps card
    // 1. The first call therefore has no result, and the second eliminates 2 and brings the
    // result. Card 1 asks for 3 stars but there are 2, so the loss is 2 and the total 0. A third
    // call finds no draw left and gives no cards.
    begin("[[[0,3],[1,2],[1,0,-3]]]");
    EXPECT_TRUE(ParamsMiniJeux::MinijeuEnCours());
    EXPECT_EQ(C::NbCartesAAfficher(), 4);
    EXPECT_FALSE(C::GetTirage().resultat);
    EXPECT_THAT(C::CartesEliminees, ElementsAre(0, 3));
    C::Tirage last = C::GetTirage();
    EXPECT_THAT(last.cartes, ElementsAre(2));
    EXPECT_EQ(last.resultat->at(0), 1);
    EXPECT_EQ(ParamsMiniJeux::NbEtoileRecolte, 0);
    EXPECT_EQ(ParamsMiniJeux::NbEtoilesPerteLoup, 2) << "the wolf takes no more than there is";
    EXPECT_EQ(C::GetListeActionsNiveaux(), "1,1,1");
    EXPECT_TRUE(C::GetTirage().cartes.empty());

    // The draw names only cards 1 and 3, so 0 and 2 must have gone before the game was taken up
    // again. They count as eliminated, and 4 - 2 = 2 cards are shown.
    begin("[[[1,3],[3,0,0]]]");  // taken up in the middle of a draw
    EXPECT_THAT(C::CartesEliminees, ElementsAre(0, 2));
    EXPECT_EQ(C::NbCartesAAfficher(), 2);
}

// Two draws are played, 10 gold and then 2 stars; a third call gives -1 as its stop because none
// is left. The token picked up on the way is added to the player's total at once and must also be
// in the report. After a reset there is no report.
TEST_F(JeuxTest, WheelReportsWhatItsEndWillNot) {
    ParamsMiniJeux::FromServerDatas(Json::Read(R"({"id_jeu":1,"info_niv":[[0,0,1]],"tirages":[[0,10,1],[0,0,2]],"actions_valides":[]})"));
    using W = ParamsMiniJeu_GrumboWheel;
    W::CollecteJetonParcours();
    EXPECT_EQ(W::GetTirage().gainGold, 10);
    EXPECT_EQ(W::GetTirage().gainEtoiles, 2);
    EXPECT_EQ(W::GetTirage().arret, -1);
    EXPECT_EQ(W::GetListeActionsNiveaux(), "0,1,1");
    EXPECT_EQ(ModelJoueur::jetonsTotal(), 1);
    ParamsMiniJeux::ResetMinijeuEnCours();
    EXPECT_FALSE(W::GetListeActionsNiveaux());
}

// The hammer serves once. The first throw, 2, lands on a wolf at 2, who is blocked, and the pig
// stays there. The second, 1 + 1, leads to 4, where the next wolf sends it back by 3, to 1. The
// third draw has its dice but not the rest, so it is refused.
TEST_F(JeuxTest, HammerStopsOneWolf) {
    ParamsMiniJeux::FromServerDatas(Json::Read(R"({"id_jeu":2,"info_niv":[-1,0,1,3,1],"marteau":1,"gains_cases_gold":20,
        "tirages":[[[2],1,2,0],[[1,1],1,4,1],[[1]]],"actions_valides":[]})"));
    using D = ParamsMiniJeu_GrumboDice;
    D::TirageDesCochon();
    EXPECT_EQ(D::AppliquerActionCase(), ActionCaseDice::LoupBloque);
    EXPECT_EQ(D::PositionCochon(), 2);
    EXPECT_EQ(D::TirageDesCochon()->PerteLoup(), 3);
    EXPECT_EQ(D::AppliquerActionCase(), ActionCaseDice::Loup);
    EXPECT_EQ(D::PositionCochon(), 1);
    EXPECT_EQ(D::RecolterCase(1, true).gold, 20);
    EXPECT_EQ(D::RecolterCase(1, true).gold, 0) << "once";
    EXPECT_FALSE(D::TirageDesCochon()) << "a draw cut short is none";
}

// Five entries, one of them the bare number 7, give four items, so the items after it move up by
// one place. The states 0 and 2 go to the first two. The item that starts with 0 is not present,
// which leaves the 500 as the only gold: raising it returns true.
TEST_F(JeuxTest, ClawLogsWhatHappened) {
    ActionsMiniJeu::StartMinijeuFromGainEnAttente(Json::Read(R"({"id_jeu":4,"duree_niveau":60,"etat_items":[0,2],"activation_pince":[5],
        "params":[[[1,0,500,1],[1,3,0,11],7,[0,1,100,1],[1,2,0,10]],[10,20],0,500]})"));
    using M = ParamsMiniJeu_Miner;
    // Static because the callback captures nothing and could not reach an ordinary local variable.
    static ParamNiveauMiner niveau;
    ActionsMiniJeu::InitNiveauMiner([](const ParamNiveauMiner& param) { niveau = param; });
    ASSERT_EQ(niveau._listItemMiner.size(), 4u);
    EXPECT_TRUE(niveau._listItemMiner[1].isLoup());
    EXPECT_EQ(niveau._listItemMiner[1]._etatItem, 2);
    EXPECT_FALSE(niveau._listItemMiner[2]._present);
    EXPECT_TRUE(niveau._listItemMiner[3]._isBonus);
    // One activation was sent, so the second keeps -1, meaning none.
    EXPECT_EQ(M::ActivationPince2, -1);

    M::LancerPinceMiner();
    EXPECT_TRUE(ActionsMiniJeu::RemonterItemMiner(0, true, false)) << "the only gold";
    EXPECT_EQ(M::GoldCollected, 500);
    // The middle number of an entry differs from run to run, so the pattern takes any digits
    // there.
    EXPECT_THAT(M::GetListeActionsNiveaux(), MatchesRegex("11_[0-9]+_0,0_[0-9]+_0,1_[0-9]+_0"));
}

// An empty list of draws is accepted when no draw is due: no turns left, or 5 of 5 stars
// collected. With 3 turns and 1 star it is refused, and a missing list is refused even with no
// turns left. A refusal leaves no game running, even right after a playable case, and raises the
// error flag.
TEST_F(JeuxTest, AGameWithoutDrawsIsPlayedOnlyWhenNoneIsDue) {
    const struct {
        const char* tirages;
        int coups, etoiles;
        bool jouable;
    } cases[] = {{"[]", 3, 1, false}, {"[]", 0, 1, true}, {"[]", 3, 5, true}, {"null", 0, 1, false}};
    for (int jeu : {0, 1})
        for (const auto& c : cases) {
            Json etat = Json::Object({{"id_jeu", jeu}, {"nb_coups_restants", c.coups}, {"nb_etoiles_recolte", c.etoiles},
                {"nb_etoiles_total", 5}, {"info_niv", Json::Read("[[0,0,1]]")}, {"tirages", Json::Read(c.tirages)},
                {"actions_valides", Json::List()}});
            // The flag is static and a refused case leaves it raised, so it is lowered before the
            // next one.
            ComportementErreurs::PreventResetGame = false;
            ActionsMiniJeu::StartMinijeuFromGainEnAttente(etat);
            EXPECT_EQ(ParamsMiniJeux::MinijeuEnCours(), c.jouable) << jeu << c.tirages << c.coups;
            EXPECT_EQ(ComportementErreurs::PreventResetGame, !c.jouable) << "the game starts again";
        }
}

TEST_F(JeuxTest, ARestartForgetsTheReportThatWaits) {
    ActionsMiniJeu::ActionMinijeuDelayed();
    // The report is still waiting when the statics are reset. The 5 s of game time below give it
    // the chance to go out, and with no game running it would raise the error.
    StaticManager::ResetStatics();
    for (int frame = 0; frame < 50; ++frame) Frame::Step(0.1);
    EXPECT_FALSE(ComportementErreurs::PreventResetGame) << "there is no game to report on";
}

TEST_F(JeuxTest, ReplyWithoutAGiftLeavesAllGifts) {
    ModelCaverne::FromPHPDatas(Json::Read(R"({"liste_cadeaux":[{"position":0,"prix":500}]})"));
    // The reply says a gift was won but describes none, so the list must stay as it was.
    FromServiceTresor::PaseDatas(Json::Read(R"({"CLIENT__tresor":{"service_demande":4,"cadeau_gagne":1}})"));
    EXPECT_EQ(ModelCaverne::GetCadeau(0)->Prix, 500);
}

// A refused buy-back is a valid reply that sets its flag to false. An accepted one brings a whole
// new state of the game, here with 5 turns. The end of the game, request 2, then closes it, and
// requests the wheel does not know, 4 and -1, are refused.
TEST_F(JeuxTest, BuyBackBringsTheNewState) {
    auto wheel = [](const char* block) { return FromServiceGrumboWheel::PaseDatas(Json::Object({{"CLIENT__grumbo_wheel", Json::Read(block)}})); };
    EXPECT_EQ(wheel(R"({"service_demande":3,"status":"non"})"), RetourServeur::SUCCESS);
    EXPECT_FALSE(FromServiceMinijeuBase::RachatMiniJeuOK);
    EXPECT_EQ(wheel(R"({"service_demande":3,"status":"OK","tirages_livre":5,"jetons":{"jetons":2},"info_mini_jeu":{"id_jeu":1,
        "nb_coups_restants":5,"info_niv":[[0,0,1]],"tirages":[[0,0,1]],"actions_valides":[1]}})"), RetourServeur::SUCCESS);
    EXPECT_TRUE(FromServiceMinijeuBase::RachatMiniJeuOK);
    EXPECT_EQ(ParamsMiniJeux::NbCoupsRestants, 5);
    EXPECT_EQ(wheel(R"({"service_demande":4,"status":"OK"})"), RetourServeur::ACTION_NON_VALIDE);
    EXPECT_EQ(wheel(R"({"service_demande":2,"gold":70})"), RetourServeur::SUCCESS);
    EXPECT_FALSE(ParamsMiniJeux::MinijeuEnCours());
    EXPECT_EQ(wheel(R"({"service_demande":-1})"), RetourServeur::ACTION_NON_VALIDE);
}
