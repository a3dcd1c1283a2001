/*
 * Plays the player's dealings with others against the test server: ranking, likes, friends,
 * attacks, profile, places, free tokens and the shared bonus. The tests drive the game's own
 * actions through Obtenir, Envoyer or Entrer, then read the static models that the answers have
 * filled. Orders given with serveur.Ordonner steer the server, so they have to come before the
 * request they are meant for. Since the models are static and change under the test, a number to
 * compare with is read just before the action that moves it.
 */
#include <gmock/gmock.h>

#include "Scripts/Actions/ActionsJetonsGratuits.h"
#include "Scripts/Actions/ActionsPusher.h"
#include "Scripts/Actions/ActionsRanking.h"
#include "Scripts/Actions/ActionsSocial.h"
#include "Scripts/Boutique/ModelAchatBilles.h"
#include "Scripts/ComportementByDevice/ConnectWithApple.h"
#include "Scripts/Models/FromServer/FromServicesClassement.h"
#include "Scripts/Models/FromServer/FromServicesPusher.h"
#include "Scripts/Models/FromServer/FromServicesUGC.h"
#include "Scripts/Models/FromServer/FromServicesVideosAds.h"
#include "Scripts/Models/InfosMonde.h"
#include "Scripts/Models/Joueur/HistoAttaque.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelClassementMondial.h"
#include "Scripts/Models/Joueur/ModelHistoAttaque.h"
#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/ToServer/RequetesLieux.h"
#include "Scripts/Models/ToServer/RequetesProfil.h"
#include "Scripts/Social/HelperMultibonus.h"
#include "tests/EnJeu.h"

using namespace testing;

/// The player among others: friends, the ranking, attacks.
class JoueursTest : public EnJeu {
protected:
    /// Messages of the server come in real time, whatever the game's clock says.
    template <class Condition>
    static bool Guetter(Condition condition) {
        // Up to 5000 rounds, each with a real sleep of a millisecond, so at least five real
        // seconds pass before it gives up. Without the sleep the loop could be over before a
        // message had time to arrive.
        for (int frame = 0; frame < 5000 && !condition(); ++frame, usleep(1000)) Frame::Step(0.001);
        // Asked once more after the loop, so that a condition which comes true on the very last
        // frame still counts. The condition must therefore bear being called again after it has
        // been true.
        return condition();
    }
    /// Room for tokens: a new player's purse is full.
    static void Depenser() {
        // Needs at least one offer, as at(0) throws on an empty list. A purchase that fails is
        // reported here, but the calling test goes on.
        EXPECT_TRUE(std::get<0>(Obtenir<bool>([](auto fin) { ModelAchatBilles::ListeOffres.at(0)->Acheter(fin); })));
    }
    // Obtenir hands back what the callback received as a tuple, whose first element is the result
    // of the like.
    static ResultatLikerRanking Liker(ModelJoueurClassement& joueur) {
        return std::get<0>(Obtenir<ResultatLikerRanking>([&](auto fin) { joueur.LikerLeJoueur(fin); }));
    }
    // Null when the player is not in the ranking loaded last. The pointer is shared and outlives a
    // reload of the list, but it may then show old figures: look the player up again to see what
    // the server says.
    static std::shared_ptr<ModelJoueurClassement> Classe(int no_joueur) {
        for (const auto& joueur : ModelClassementMondial::Ranking)
            if (joueur->no_joueur == no_joueur) return joueur;
        return nullptr;
    }
};

TEST_F(JoueursTest, EveryoneHasAName) {
    Obtenir<>([](auto fin) { ActionsRanking::Afficher(fin); });
    ASSERT_GT(ModelClassementMondial::Ranking.size(), 10u);
    int rang = 0, generes = 0;
    for (const auto& joueur : ModelClassementMondial::Ranking) {
        EXPECT_THAT(joueur->GetNom(), Not(IsEmpty())) << joueur->no_joueur;
        // Ranks must follow the order of the list without gap or tie: the third entry has rank 3.
        EXPECT_EQ(joueur->Rang, ++rang);
        // At least one entry must have version 0, or the check of the names above would not have
        // covered that case.
        generes += joueur->ugc_version == 0;
    }
    EXPECT_GT(generes, 0);
    ASSERT_TRUE(Classe(ModelJoueur::IDJoueur));
    EXPECT_EQ(Classe(ModelJoueur::IDJoueur)->Rang, ModelClassementMondial::rang);

    // An ASSERT, since the first friend is taken by index just below.
    ASSERT_THAT(ModelAmis::liste_amis_externes, Not(IsEmpty()));
    for (const auto& ami : ModelAmis::liste_amis_externes) EXPECT_THAT(ami->GetNom(), Not(IsEmpty()));
    // The number is copied out, as it is needed to look the friend up once he has been deleted.
    const int ami = ModelAmis::liste_amis_externes[0]->no_joueur;
    // Friends are found by ugc_id here and by no_joueur after the deletion. This also relies on
    // the first friend being in the ranking, as Classe would give null otherwise.
    EXPECT_TRUE(ModelAmis::IsAmi(Classe(ami)->ugc_id)) << "his card offers to remove him";
    Obtenir<>([&](auto fin) { ActionsSocial::DeleteFriend(0, ami, fin); });
    EXPECT_FALSE(ModelAmis::GetAmiFromNoJoueur(ami));
}

TEST_F(JoueursTest, WhatTheReviewersSayOfAPlayer) {
    serveur.Ordonner("compte", "1");
    serveur.Ordonner("validation", "2");
    serveur.Ordonner("edition", "0");
    // It is entering again that brings the ordered values into the models, hence the orders before
    // it.
    Entrer();
    EXPECT_EQ(ModelProfilSocial::etat_validation, 2);
    EXPECT_EQ(ModelProfilSocial::edition_possible, 0);

    serveur.Ordonner("attente_nom", "3600");
    auto nom = std::make_shared<PHP_UGC_MajProfil>();
    nom->pseudo = "<b>";
    EXPECT_TRUE(Envoyer(nom));
    // The tolerance of 30 leaves room for the time that goes by between the answer and this check.
    EXPECT_NEAR(ModelJoueur::GetTempsRestantEditionPrenom(), 3600, 30);

    serveur.Ordonner("signalement", "0");
    const auto ami = ModelAmis::liste_amis_externes.at(0);
    // The order is used up by the first report: that one comes back false, and the same report
    // made again comes back true.
    for (const bool accepte : {false, true})
        EXPECT_EQ(std::get<0>(Obtenir<bool>([&](auto fin) { ActionsUGC::SignalerUnJoueur(*ami, false, true, "", fin); })), accepte);
}

TEST_F(JoueursTest, ALikeCountsOnce) {
    Obtenir<>([](auto fin) { ActionsRanking::Afficher(fin); });
    const auto aime = Classe(5), autre = Classe(6);
    // With a full purse the like is turned down without being used up, or the same player could
    // not be liked further down.
    EXPECT_EQ(Liker(*aime), ResultatLikerRanking::JETONS_FULL);
    Depenser();
    const int likes = aime->nbLikes;
    serveur.Ordonner("coupe", "100");
    EXPECT_EQ(Liker(*aime), ResultatLikerRanking::OK) << "asked again, as the first answer was lost";
    // One more and not two, though the request was made twice.
    EXPECT_EQ(aime->nbLikes, likes + 1);
    // Having liked a player already wins over the waiting time: right after one like, the same
    // player gives DEJA_LIKE while another gives LIKE_INDISPONIBLE_TEMPS.
    EXPECT_EQ(Liker(*aime), ResultatLikerRanking::DEJA_LIKE);
    EXPECT_EQ(Liker(*autre), ResultatLikerRanking::LIKE_INDISPONIBLE_TEMPS);
    // The wait has only just begun, so the ratio is still close to 0.
    EXPECT_LT(ModelClassementMondial::NextLikeRatio(), 0.1f);
    // Empties what the client remembers, so that the next refusal has to come from the server. The
    // player held in aime stays usable, as the test shares its ownership.
    ModelClassementMondial::ResetVars();
    EXPECT_EQ(Liker(*aime), ResultatLikerRanking::DEJA_LIKE) << "the server knows it too";
    Obtenir<>([](auto fin) { ActionsRanking::Afficher(fin); });
    EXPECT_EQ(Classe(5)->nbLikes, likes + 1);
    EXPECT_EQ(ModelClassementMondial::nb_likes_jeton, 1);
}

TEST_F(JoueursTest, AnAttackToldOverBothChannelsShowsOnce) {
    ASSERT_TRUE(Guetter([&] {
        // Ordered again on each frame until the grade arrives, as an order given before the
        // channel is open could reach no one.
        serveur.Ordonner("grade", "2");
        return ModelClassementMondial::GradeNEW == 2;
    })) << "the channel is open";
    serveur.Ordonner("voler");
    ASSERT_TRUE(Guetter([] { return !ModelHistoAttaque::Attaques.empty(); }));
    // The attack has already come over the channel; the ping gives the server an ordinary answer
    // in which to tell it again. Both lists must stay at one entry.
    EXPECT_TRUE(Envoyer(std::make_shared<PHP_Base>(ActionsServeur::PING)));
    ASSERT_EQ(ModelHistoAttaque::Attaques.size(), 1u);
    ASSERT_EQ(ModelHistoAttaque::AttaquesNew.size(), 1u);
    EXPECT_THAT(ModelHistoAttaque::GetListeRevanche(), IsEmpty()) << "not seen yet";

    // Seeing the attack is what moves it: before, one new and none to avenge; afterwards, none new
    // and one to avenge.
    ActionsPusher::ValiderAttaqueRecue(ModelHistoAttaque::GetNextNotification());
    ASSERT_TRUE(Repos());
    EXPECT_THAT(ModelHistoAttaque::AttaquesNew, IsEmpty());
    ASSERT_EQ(ModelHistoAttaque::GetListeRevanche().size(), 1u);
    EXPECT_TRUE(ModelHistoAttaque::GetListeRevanche()[0]->CanAttack);
    EXPECT_THAT(ModelHistoAttaque::GetListeRevanche()[0]->GetNom(), Not(IsEmpty()));

    const int voleur = ModelHistoAttaque::Attaques[0]->no_joueur;
    serveur.Ordonner("avance", "60");
    Obtenir<>([&](auto fin) { ActionsPusher::ChoixAttaque(voleur, fin); });
    Obtenir<>([](auto fin) { ActionsPusher::Attaquer(fin); });
    Entrer();
    // The theft and the player's answer to it. His own attack must not be announced to him as new,
    // and the theft now counts one vengeance.
    ASSERT_EQ(ModelHistoAttaque::Attaques.size(), 2u);
    EXPECT_THAT(ModelHistoAttaque::AttaquesNew, IsEmpty());
    EXPECT_EQ(ModelHistoAttaque::GetListeRevanche().at(0)->nb_vengeance, 1);
}

TEST_F(JoueursTest, AnAttackIsToldWithoutAChannelToo) {
    GameController::DoDeco(true);
    Entrer();
    serveur.Ordonner("voler");
    // The attack is looked for right after the ping's answer, with no waiting for a channel as in
    // the test above.
    EXPECT_TRUE(Envoyer(std::make_shared<PHP_Base>(ActionsServeur::PING)));
    EXPECT_EQ(ModelHistoAttaque::AttaquesNew.size(), 1u);
}

TEST_F(JoueursTest, OthersAttackWhileThePlayerIsAway) {
    serveur.Ordonner("niveau", "1");
    serveur.Ordonner("gold", "1000");
    Entrer();
    EXPECT_THAT(ModelHistoAttaque::AttaquesNew, IsEmpty()) << "he was here just now";
    serveur.Ordonner("avance", "86400");
    // The second round shows that entering again neither adds an attack nor takes the gold twice:
    // 100 of the 1000 are gone, and 900 stays 900.
    for (int fois = 0; fois < 2; ++fois) {
        Entrer();
        ASSERT_EQ(ModelHistoAttaque::AttaquesNew.size(), 1u);
        EXPECT_EQ(ModelHistoAttaque::AttaquesNew[0]->gold_vol, 100);
        EXPECT_EQ(ModelJoueur::gold, 900);
    }
}

TEST_F(JoueursTest, AFriendOfThisServerLosesWhatAnAttackBrings) {
    Doublures::Choisir("Comptes=Nouveaux");
    Obtenir<>([](auto fin) { ConnectWithApple::Connect(fin); });
    serveur.Ordonner("gold", "300");
    // Both numbers are kept before Entrer(true) puts another player in his place: attacks aim at
    // the player number, while the invitation wants the profile's.
    const int ami = ModelJoueur::IDJoueur, profil = ModelProfilSocial::UGCID;
    // Asks for ami each time, but returns whom the server really had attacked. Before the
    // invitation that is somebody else, afterwards it is ami.
    auto attaquer = [&] {
        Obtenir<>([&](auto fin) { ActionsPusher::ChoixAttaque(ami, fin); });
        serveur.Ordonner("attaque", "500");
        Obtenir<>([](auto fin) { ActionsPusher::Attaquer(fin); });
        return FromServicesPusher::InfoAttaque;
    };
    Entrer(true);
    EXPECT_NE(attaquer()->no_joueur, ami) << "a stranger yet";
    auto invitation = std::make_shared<PHP_UGC_ValiderLienInvite>();
    invitation->ami = std::to_string(profil);
    EXPECT_TRUE(Envoyer(invitation));
    const auto attaque = attaquer();
    EXPECT_EQ(attaque->no_joueur, ami);
    // The attack is ordered to bring 500, but the friend was given 300, so the smaller of the two
    // is taken.
    EXPECT_EQ(attaque->gain_attaque, 300) << "no more than he had";
}

TEST_F(JoueursTest, ProfileIsChangedAndANameRefused) {
    auto profil = std::make_shared<PHP_UGC_MajProfil>();
    profil->pseudo = "<b>";
    profil->genre = "f";
    EXPECT_TRUE(Envoyer(profil));
    EXPECT_TRUE(FromServicesUGC::PrenomInvalide);
    // A refused name holds back the rest of the request too: the genre sent with it was a good one
    // and still stays as it was.
    EXPECT_EQ(ModelJoueur::genre, "m");
    profil = std::make_shared<PHP_UGC_MajProfil>();
    profil->pseudo = "Zoé";
    profil->genre = "f";
    EXPECT_TRUE(Envoyer(profil));
    EXPECT_TRUE(Repos());
    EXPECT_FALSE(FromServicesUGC::PrenomInvalide);
    EXPECT_EQ(ModelProfilSocial::Pseudo(), "Zoé");
    EXPECT_EQ(ModelPersonalisationTextes::VersionActu, "fr_f") << "the texts speak to a woman now";
}

TEST_F(JoueursTest, PlacesAreOfferedLevelByLevel) {
    EXPECT_TRUE(Envoyer(std::make_shared<PHP_GEO_GetPays>()));
    EXPECT_THAT(InfosMonde::ListePays, Contains(AllOf(testing::Field(&Pays::iso_pays, "DE"), testing::Field(&Pays::nom_alt, "Allemagne"))));
    auto regions = std::make_shared<PHP_GEO_GetRegions>();
    regions->iso_pays = "FR";
    EXPECT_TRUE(Envoyer(regions));
    ASSERT_THAT(InfosMonde::ListeRegions, Not(IsEmpty()));
    EXPECT_THAT(InfosMonde::ListeRegions[0].nom_alt, Not(IsEmpty())) << "what the player reads";
    auto autour = std::make_shared<PHP_GEO_GeoLoc>();
    autour->latitude = 48.85f;
    autour->longitude = 2.35f;
    EXPECT_TRUE(Envoyer(autour));
    EXPECT_THAT(InfosMonde::ListeVilles, Not(IsEmpty()));
    // A search by position gives only some of the cities, and it empties the regions that the
    // request before had loaded.
    EXPECT_TRUE(InfosMonde::ListeVillePartielle);
    EXPECT_THAT(InfosMonde::ListeRegions, IsEmpty());
}

TEST_F(JoueursTest, FriendsGiveEachOtherTokens) {
    using enum ModelEchangeJeton::Etat;
    Depenser();
    Obtenir<>([](auto fin) { ActionsJetonsGratuits::Afficher(fin); });
    const int jetons = ModelJoueur::jetons, attendent = ModelJetonsGratuits::NbJetonsACollecter();
    // A list of the test's own, so the iterator found in it stays valid whatever the actions do to
    // the model. Its elements are pointers, so their state still follows.
    const auto amis = ModelJetonsGratuits::GetAmisEchanges();
    const auto ami = std::find_if(amis.begin(), amis.end(), [](const auto& a) { return a->etat() == A_RECOLTER; });
    ASSERT_NE(ami, amis.end());
    // Each action takes the friend one state further: A_RECOLTER, then A_ENVOYER once his token is
    // received, then ENVOYE once one is sent back.
    Obtenir<>([&](auto fin) { ActionsJetonsGratuits::RecevoirUnJeton(*ami, fin); });
    EXPECT_EQ((*ami)->etat(), A_ENVOYER);
    EXPECT_EQ(ModelJoueur::jetons, jetons + 1);
    EXPECT_EQ(ModelJetonsGratuits::NbJetonsACollecter(), attendent - 1);
    Obtenir<>([&](auto fin) { ActionsJetonsGratuits::EnvoyerUnJeton(*ami, fin); });
    EXPECT_EQ((*ami)->etat(), ENVOYE);
    EXPECT_TRUE(ModelJetonsGratuits::ListeEnvoi.contains((*ami)->ugc_id));
}

TEST_F(JoueursTest, VideosGiveTokensStepByStep) {
    auto montrer = [] { return std::get<0>(Obtenir<bool>([](auto fin) { ModelVideoAds::ShowRewardedJetons(fin); })); };
    Depenser();
    const int possibles = ModelVideoAds::JetonsRestantPossibles(), jetons = ModelJoueur::jetons;
    EXPECT_FALSE(montrer()) << "there is no video";
    ModelVideoAds::RewardedFree = true;
    EXPECT_TRUE(montrer());
    EXPECT_TRUE(FromServicesVideosAds::StatusRewardJeton);
    // The gain is read from the server's answer, so the test holds whatever a video brings: with a
    // gain of 2, two fewer are possible and the purse has two more.
    EXPECT_EQ(ModelVideoAds::JetonsRestantPossibles(), possibles - FromServicesVideosAds::TotalGainsJetons);
    EXPECT_EQ(ModelJoueur::jetons, jetons + FromServicesVideosAds::TotalGainsJetons);
}

TEST_F(JoueursTest, SharedBonusIsCollectedOnceItsObjectiveIsReached) {
    // A constexpr, so the lambdas below can use it without capturing it.
    constexpr int JEU = ModelInfosMultibonus::CE_JEU;
    auto collecter = [] {
        Obtenir<>([](auto fin) { HelperMultibonus::Collecter(ModelInfosMultibonus::GetInfoJeu(JEU).jour_actu, JEU, fin); });
        return ModelInfosMultibonus::last_recolte.status;
    };
    Depenser();
    EXPECT_EQ(HelperMultibonus::GetObjectifDetail(JEU), "Encore 20 perles à lancer");
    EXPECT_EQ(collecter(), "NON_RECOLTABLE");
    // Just as many throws as the text above asks for; the two numbers have to change together.
    for (int i = 0; i < 20; ++i) Obtenir<>([](auto fin) { ActionsPusher::LancerBille(0, true, fin); });
    Obtenir<>([](auto fin) { HelperMultibonus::AfficheMultibonus(fin); });
    EXPECT_EQ(ModelInfosMultibonus::JeuRecolteEnAttente(), JEU);
    // Read only after the throws, so that nothing they do to the purse is mistaken for the bonus.
    const int jetons = ModelJoueur::jetons;
    EXPECT_EQ(ModelInfosMultibonus::GetJetonsCollectablesToday(), 1);
    EXPECT_EQ(collecter(), "OK");
    EXPECT_EQ(ModelJoueur::jetons, jetons + 1);
    EXPECT_EQ(ModelInfosMultibonus::GetJetonsCollectablesToday(), 0);
    EXPECT_EQ(ModelInfosMultibonus::GetInfoJeu(JEU).GetEtatItem(1), EtatItemMultibonus::EN_ATTENTE);
}
