/*
 * Feeds the server's lists about other players to the static models of friends, trades, tokens,
 * attacks and rankings, and checks how entries are matched, ordered or dropped. The fixture first
 * names the player and loads his friends; the trades and tokens look people up there, so that list
 * has to come first. Malformed entries are mixed in on purpose, because the models skip them
 * without losing their neighbours. The models are static, so the steps within a test build on each
 * other.
 */
#include <gmock/gmock.h>

#include "Scripts/Models/Joueur/HistoAttaque.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelClassementMondial.h"
#include "Scripts/Models/Joueur/ModelEchangeCartes.h"
#include "Scripts/Models/Joueur/ModelHistoAttaque.h"
#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPastillesNotifs.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Models/Params/ParamsJetonsGratuits.h"
#include "Scripts/Utilities/Json.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"

using namespace testing;

/// What the models make of the server's lists about other players. The player is number 34; 12 and 13 are his friends.
class AutresJoueurs : public Test {
protected:
    void SetUp() override {
        Program::Load({&engineDeclarations, &gameDeclarations});
        ModelJoueur::IDJoueur = 34;
        // An entry starts with the player's number and has the profile's number third. Cy has a
        // profile, 600, but no player number. The entry of three fields and the bare 7 are no
        // usable friends.
        ModelAmis::FromListAmis(Json::Read(R"([[12,1,512,1,"Ana","FR",3,0,"f",0], [13,1,513,1,"Bo","FR",8,0,"m",0],
                                               [0,0,600,2,"Cy","FR",0,0,"m",0], [14,1,514], 7])"));
    }
    void TearDown() override { Program::Unload(); }
};

TEST_F(AutresJoueurs, FriendsAreFoundByPlayerAndByProfile) {
    EXPECT_EQ(ModelAmis::liste_amis_externes.size(), 2u);
    // Profile 600 can be looked up without being a friend, and a player number of 0 finds nobody.
    EXPECT_EQ(ModelAmis::GetInfoFromUGCID(600).pseudo, "Cy");
    EXPECT_FALSE(ModelAmis::IsAmi(600)) << "plays other games only";
    EXPECT_EQ(ModelAmis::GetAllByIDs().at(513)->no_joueur, 13);
    EXPECT_TRUE(ModelAmis::GetAmiFromNoJoueur(34)->IsMoi());
    EXPECT_FALSE(ModelAmis::GetAmiFromNoJoueur(0));
    ModelAmis::FromListAmis({});
    EXPECT_TRUE(ModelAmis::IsAmi(512)) << "no list changes nothing";
    // An empty list, unlike a missing one, is an answer: it clears the friends.
    ModelAmis::FromListAmis(Json::List());
    EXPECT_FALSE(ModelAmis::IsAmi(512));
}

// The two players follow the trade's name, and which of them becomes info_joueur depends on the
// status: for "a", still to be answered, it is 34, for "b", accepted, it is 12. Player 99 is no
// friend, but "d" brings his record along. In "e" nobody knows 98, and "f" is too short, so both
// are refused.
TEST_F(AutresJoueurs, TradesFindTheirPlayers) {
    using Echange = ModelEchangeCartes;
    const struct {
        const char* liste;
        bool cejoueur, ajoute;
        int status, joueur, ami;
    } cas[] = {
        {R"(["a",12,34,5,2,0,0])", false, true, Echange::A_REPONDRE, 34, 12},
        {R"(["b",12,34,5,2,1,6])", false, true, Echange::ACCEPTE, 12, 34},
        {R"(["c",34,12,5,2,3,6])", true, true, Echange::RECOLTE, 34, 12},
        {R"(["d",34,99,5,2,0,0,[99,1,599,1,"Di","FR",0,0,"f",0]])", true, true, Echange::EN_COURS, 34, 99},
        {R"(["e",98,99,5,2,0,0])", true, false, 0, 0, 0},
        {R"(["f",34,12])", true, false, 0, 0, 0},
    };
    for (const auto& c : cas) {
        SCOPED_TRACE(c.liste);
        ASSERT_EQ(Echange::AddEchangeJoueur(Json::Read(c.liste), c.cejoueur), c.ajoute);
        if (!c.ajoute) continue;
        // A new trade goes to the end of its list, so back() is the one just added.
        const auto& echange = (c.cejoueur ? Echange::ListeEchangesCartesJoueur : Echange::ListeEchangesCartesAmis).back();
        EXPECT_EQ(echange->status, c.status);
        EXPECT_EQ(echange->info_joueur->no_joueur, c.joueur);
        EXPECT_EQ(echange->info_joueur_ami->no_joueur, c.ami);
    }
    EXPECT_EQ(Echange::ListeEchangesCartesJoueur.size(), 2u);
    EXPECT_EQ(Echange::ListeEchangesCartesJoueur_EnCours().size(), 1u);
    Echange::RemoveEchangeJoueur("d");
    // "d" is not among the friends' trades, so this removes nothing and their count stays at 2.
    Echange::RemoveEchangeAmi("d");
    EXPECT_THAT(Echange::ListeEchangesCartesJoueur_EnCours(), IsEmpty());
    EXPECT_EQ(Echange::ListeEchangesCartesAmis.size(), 2u);
}

// Limits are 5 tokens a day each way and 100 in reserve. A pair with 0 is a token to collect, with
// 1 one already collected, and [513] alone is incomplete and ignored. With 99 tokens it can be
// collected, with 100 the reserve is full, and after 5 received the daily limit is named before
// the full reserve. Four sent leave room for one more, five do not.
TEST_F(AutresJoueurs, EachFriendsTokenHasItsState) {
    using enum ModelEchangeJeton::Etat;
    ParamsJetonsGratuits::max_jetons_amis_par_jour = 5;
    ParamsGlobal::JetonsMax = 100;
    const struct {
        int recus, envoyes, jetons;
        const char *reception, *envoi;
        ModelEchangeJeton::Etat etat;
    } cas[] = {
        {0, 0, 99, "[[513,0]]", "[]", A_RECOLTER},   {0, 0, 100, "[[513,0]]", "[]", RESERVE_PLEINE},
        {5, 0, 100, "[[513,0]]", "[]", RECEPTIONS_EPUISEES}, {1, 1, 9, "[[513,1]]", "[513]", ENVOYE},
        {0, 5, 9, "[[513]]", "[]", ENVOIS_EPUISES},  {0, 4, 9, "[]", "[512]", A_ENVOYER},
    };
    for (const auto& c : cas) {
        SCOPED_TRACE(int(c.etat));
        ModelJoueur::jetons = c.jetons;
        ModelJetonsGratuits::FromServer(Json::Object({{"nb_recu_today", c.recus}, {"nb_envoi_today", c.envoyes},
                                                      {"reception", Json::Read(c.reception)}, {"envoi", Json::Read(c.envoi)}}));
        const auto amis = ModelJetonsGratuits::GetAmisEchanges();
        // Bo has 8 likes against Ana's 3, so he comes first and his state is the one checked.
        EXPECT_EQ(amis.at(0)->no_joueur, 13) << "the most liked first";
        EXPECT_EQ(amis.at(0)->etat(), c.etat);
    }
    // Tokens from 7 and 12 are still to be collected: 2. But 4 of the 5 for today have been
    // received, so the badge shows 1.
    ModelJetonsGratuits::FromServer(Json::Read(R"({"nb_recu_today":4,"reception":[[7,0],[9,1],[11],[12,0]]})"));
    EXPECT_EQ(ModelJetonsGratuits::NbJetonsACollecter(), 2);
    ModelPrincipal::EtatBoutique = 2;
    EXPECT_EQ(ModelPastillesNotifs::JetonsGratuitsAmis(), 1) << "as many as may still be received";
}

TEST_F(AutresJoueurs, AttacksOfADayAndRevenges) {
    ParamsGlobal::max_attaque_par_jour = 2;
    const int heure = ModelPrincipal::GetTimeStamp();
    // Builds one attack; the other player's record is filled with zeros up to 15 fields, and 14
    // make it incomplete.
    auto attaque = [](const char* type, int heure, int vengeances, int joueur, int valeurs = 15) {
        Json autre = Json::List({joueur, 1, 0, 0, "", "FR", 0, 0, "m", 0, "Eve", ""});
        while (int(autre.Items().size()) < valeurs) autre.Add(0);
        return Json::List({type, 100, heure, vengeances, autre, 1});
    };
    auto charger = [](std::vector<Json> liste, bool add) { ModelHistoAttaque::FromList(Json::ListOf(liste), add, false); };
    // 90,000 seconds is more than a day of 86,400, so one sent attack counts against the limit of
    // 2. The newest goes to the front, whatever the order of the list.
    charger({attaque("envoyee", heure - 90'000, 0, 12), attaque("envoyee", heure - 10, 0, 12), attaque("recue", heure - 5, 2, 12)}, false);
    EXPECT_EQ(ModelHistoAttaque::Attaques.front()->heure, heure - 5);
    EXPECT_THAT(ModelHistoAttaque::AttaquesNew, IsEmpty()) << "seen before";
    EXPECT_TRUE(ModelHistoAttaque::CanAttackJoueur(12)) << "yesterday's does not count";
    // The two equal attacks count once: 3 + 1 = 4. That makes two sent today and reaches the
    // limit. The attack received earlier, with 2 in its revenge field, does not lift it; the one
    // added next, with 1, does.
    charger({attaque("envoyee", heure, 0, 12), attaque("envoyee", heure, 0, 12), attaque("recue", heure, 0, 13, 14)}, true);
    EXPECT_EQ(ModelHistoAttaque::Attaques.size(), 4u) << "one came twice, one is incomplete";
    EXPECT_FALSE(ModelHistoAttaque::CanAttackJoueur(12));
    charger({attaque("recue", heure + 1, 1, 12)}, true);
    EXPECT_TRUE(ModelHistoAttaque::CanAttackJoueur(12)) << "in revenge";
    EXPECT_EQ(ModelHistoAttaque::AttaquesNew.size(), 1u);
    // A missing list at login empties the history, where a missing list of friends changes
    // nothing.
    ModelHistoAttaque::FromList({}, false, true);
    EXPECT_THAT(ModelHistoAttaque::Attaques, IsEmpty());
}

// Attack 1 has been told and attack 2 waits when a list arrives that knows just the first. It must
// neither tell 1 again nor lose 2.
TEST_F(AutresJoueurs, AnAttackIsToldOnceWhenRepliesAreLate) {
    auto attaque = [](int heure, int vue) {
        return Json::List({"recue", 100, heure, 0, Json::List({12, 1, 0, 0, "", "FR", 0, 0, "m", 0, "Eve", "", 0, 0, 0}), vue});
    };
    ModelHistoAttaque::FromSocketMsg(attaque(1, 0));
    ASSERT_TRUE(ModelHistoAttaque::GetNextNotification());
    ModelHistoAttaque::FromSocketMsg(attaque(2, 0));
    ModelHistoAttaque::FromList(Json::List({attaque(1, 0)}), false, false);  // it left the server before both
    ASSERT_EQ(ModelHistoAttaque::AttaquesNew.size(), 1u);
    EXPECT_EQ(ModelHistoAttaque::AttaquesNew[0]->heure, 2);
    EXPECT_EQ(ModelHistoAttaque::Attaques.size(), 2u);
    ModelHistoAttaque::FromList(Json::List({attaque(1, 0)}), false, true);
    EXPECT_EQ(ModelHistoAttaque::AttaquesNew.size(), 1u) << "a login tells all that was not acknowledged";
}

// Likes may come as text: "12" is read as 12. Of the last two entries, neither a whole player, one
// leaves an empty player with number 0 and the other leaves nothing.
TEST_F(AutresJoueurs, RankingTakesBothFormsOfAPlayer) {
    ModelClassementMondial::RankingFromServer(Json::Read(
        R"([{"no_joueur":7,"nb_likes":"12","fake_nom":"Eve"},[8,1,0,0,"","FR",3,1,"m",2,"Max","visage"],[1,2,3,4,5],6])"));
    ASSERT_EQ(ModelClassementMondial::Ranking.size(), 3u);
    EXPECT_EQ(ModelClassementMondial::Ranking[0]->nbLikes, 12);
    EXPECT_EQ(ModelClassementMondial::Ranking[1]->GetNom(), "Max");
    EXPECT_EQ(ModelClassementMondial::Ranking[2]->no_joueur, 0);
    // An update with 0 likes keeps the 12 already known.
    ModelClassementMondial::MajLikesJoueur(7, 0, -1);
    ModelClassementMondial::MajLikesJoueur(8, 4, 2);
    EXPECT_EQ(ModelClassementMondial::Ranking[0]->nbLikes, 12);
    EXPECT_EQ(ModelClassementMondial::Ranking[1]->grade, 2);
}
