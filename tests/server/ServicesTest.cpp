/*
 * Puts requests straight to Repondre, without HTTP, and checks what the services give, refuse and
 * count only once; a first group reads the client's models after a login. ServicesTest::Demander
 * sends a request for joueur, keeps the whole reply in reponse and returns the service's own
 * block. Refus reads the reason out of that last reply, so it has to follow the request it is
 * about. monde lives for one test, and its orders move the clock or fix an outcome, so that waits
 * and daily limits can be tried at once.
 */
#include <gmock/gmock.h>

#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Social/ModelInfosMultibonus.h"
#include "engine/core/Log.h"
#include "server/Guichet.h"
#include "server/Ordres.h"
#include "server/Service.h"
#include "server/services/Collections.h"
#include "tests/EnJeu.h"

using namespace testing;

class PremierLogin : public EnJeu {};

TEST_F(PremierLogin, FillsEveryModel) {
    EXPECT_GT(ModelJoueur::IDJoueur, 0);
    EXPECT_EQ(ModelJoueur::jetons, 30);
    EXPECT_EQ(ModelPusher::ParamsNiveaux.size(), 8u);
    EXPECT_EQ(ModelCollections::GetNbCartePuzzle(0, 2), 1);
    EXPECT_EQ(ModelTresor::nb_cle_objectif, 2);
    EXPECT_TRUE(ModelInfosMultibonus::BonusActif);
    EXPECT_FALSE(ModelPrincipal::NoCompliment);
    EXPECT_FALSE(ModelPrincipal::CaverneNoAffichage);
    EXPECT_THAT(ModelTexte::GetTexte(1184), Not(IsEmpty()));
    EXPECT_EQ(Log::UnhandledCount(), 0);
}

/// Asks services without a wire.
class ServicesTest : public Test {
protected:
    Monde monde{""};
    // A reference, so what a service changes shows here at once; it must not be used once the
    // player is deleted.
    Joueur& joueur = monde.Nouveau();
    int numero = 0;

    // Each request gets an xml_id of its own, x1, x2 and so on, as one used before would bring
    // back the earlier reply. The session is opened again each time, so a test of sessions can't
    // go through here. A negative demande leaves the field out. cle must name a service that
    // Trouver knows; one without a block gives the whole reply.
    Json Demander(const char* cle, int demande, Json champs = Json::Object()) {
        champs.Set("uid", "1").Set("xml_id", "x" + std::to_string(++numero)).Set("no_joueur", joueur.no_joueur).Set("mdp", joueur.mdp);
        if (demande >= 0) champs.Set("service_demande", demande);
        monde.OuvrirSession("1");
        reponse = Json::Read(Repondre(monde, cle, champs));
        const char* bloc = Service::Trouver(cle)->bloc;
        return bloc ? reponse[bloc] : reponse;
    }
    std::string Refus() { return reponse["erreur"]["msg"].Text(); }
    Json reponse;
};

TEST_F(ServicesTest, NumberOfADeletedPlayerIsNotGivenAgain) {
    // Copied now, because joueur refers to nobody after the request.
    const int parti = joueur.no_joueur;
    Demander("service_ugc", 2);
    EXPECT_EQ(monde.Trouver(parti), nullptr);
    EXPECT_NE(monde.Nouveau().no_joueur, parti);
}

TEST_F(ServicesTest, ALaunchThatArrivesAgainAfterLaterRequestsCountsOnce) {
    const Json launch = Json::Object({{"droite", 1}, {"niv", 0}, {"lid", 3}});
    Demander("service_pusher", 2, launch);
    const int joues = joueur.nbBillesJouees;
    EXPECT_GT(joues, 0);
    Demander("service_ping", -1, Json::Object({{"lid", 4}}));
    // The repeat has a new xml_id, so no stored reply answers it; it is lid 3 coming after lid 4
    // that gets it refused.
    Demander("service_pusher", 2, launch);
    EXPECT_EQ(joueur.nbBillesJouees, joues);
    EXPECT_EQ(reponse["status"]["id"].Int(), Demande::REFUSEE);
}

TEST_F(ServicesTest, BallsAreBroughtOnceNoneWaitInTheWinBox) {
    constexpr int NIVEAU = 2;
    joueur.niveauMax = NIVEAU;
    // The launch takes the only ball. Its reply must not bring the ordered delivery yet; request 7
    // does.
    joueur.niveaux[NIVEAU].billes = 1;
    monde.Ordonner("livraison", "1");
    monde.Ordonner("issue", "garder");
    monde.Ordonner("passe", "X2_13");
    EXPECT_FALSE(Demander("service_pusher", 2, Json::Object({{"droite", 0}, {"niv", NIVEAU}}))["billes_livrees_dans_accu"]);
    EXPECT_TRUE(Demander("service_pusher", 7, Json::Object({{"niv", NIVEAU}}))["billes_livrees_dans_accu"]);
}

TEST_F(ServicesTest, EachRequestOfTheClientIsAnswered) {
    for (const Service* service : Service::Tous())
        for (const auto& [demande, operation] : service->operations) {
            if (service == &Services::ugc && demande == 2) continue;  // ends the player
            SCOPED_TRACE(std::string(service->cle) + " " + std::to_string(demande));
            // Only niv is sent along, whatever else the request may need. A service that refuses
            // says so in erreur, and status stays OK.
            Json bloc = Demander(service->cle, demande, Json::Object({{"niv", 0}}));
            EXPECT_EQ(reponse["status"].Text(), "OK") << reponse.Write();
            EXPECT_TRUE(bloc.IsObject());
            EXPECT_TRUE(demande < 0 || bloc["service_demande"].Int() == demande);
        }
}

TEST_F(ServicesTest, CardsBecomeKeysAndKeysOpenTheWay) {
    EXPECT_FALSE(Demander("service_collections", 2, Json::Object({{"num_offre", 0}}))["puzzles_livres"]);
    EXPECT_EQ(Refus(), "PAS_ASSEZ_GOLD");
    joueur.gold = 10'000'000;
    int cles = 0;
    // What a chest holds is left to chance, so up to 200 are bought, and both albums are asked for
    // keys after each. The two keys are then spent together on the first step.
    for (int coffre = 0; coffre < 200 && cles < 2; ++coffre) {
        Demander("service_collections", 2, Json::Object({{"num_offre", 0}}));
        for (int album : {0, 1})
            if (const Json& livrees = Demander("service_collections", 12, Json::Object({{"num_puzzle", album}}))["cles_livrees"])
                cles += int(livrees.At(0).Items().size());
    }
    ASSERT_GE(cles, 2) << "albums fill up";
    Json cle = Json::Object({{"type_cle", 1}, {"modele_cle", 0}, {"nb_cle", 2}});
    Demander("service_tresor", 2, cle);
    EXPECT_EQ(Refus(), "TYPE_CLE_INCORRECT");
    Json avance = Demander("service_tresor", 2, cle.Set("type_cle", 0));
    EXPECT_EQ(avance["etape_termine"].Int(), 1);
    EXPECT_EQ(avance["data_tresor"]["num_etape_tresor"].Int(), 1);
    Demander("service_tresor", 3, Json::Object({{"position", 0}}));
    EXPECT_EQ(Refus(), "CAVERNE_FERMEE");
}

TEST_F(ServicesTest, TradeTakesACardAndBringsAnother) {
    joueur.gold = 10'000'000;
    int album = -1, carte = -1;
    for (int coffre = 0; coffre < 100; ++coffre) Demander("service_collections", 2, Json::Object({{"num_offre", 0}}));
    const Json cartes = Demander("service_collections", 1)["data_collections"]["liste_puzzles"];
    // The search doesn't stop at the first find: the last card held more than once is taken, so a
    // copy remains after the trade.
    for (int a = 0; a < 2; ++a)
        for (int c = 0; c < 9; ++c)
            if (cartes.At(a).At(c).Int() > 1) album = a, carte = c;
    ASSERT_GE(album, 0);
    auto copies = [&](const Json& bloc) {
        int total = 0;
        for (const Json& a : bloc["data_collections"]["liste_puzzles"].Items())
            for (const Json& c : a.Items()) total += int(c.Int());
        return total;
    };
    int avant = copies(Demander("service_collections", 1));
    Json echange = Demander("service_collections", 4, Json::Object({{"num_puzzle", album}, {"num_carte", carte}, {"no_joueur_ami", 3}}))["echange"];
    ASSERT_EQ(echange.Items().size(), 8u);
    EXPECT_EQ(copies(Demander("service_collections", 1)), avant - 1);
    // The clock moves ahead so that the trade can be settled. Request 7 brings the other card, or
    // else 9 ends the trade, and in both cases the count is back where it was.
    monde.Ordonner("avance", "200");
    Demander("service_collections", 1);
    Json id = Json::Object({{"id_echange", echange.At(0)}});
    if (!Demander("service_collections", 7, id)["cartes_livrees"]) Demander("service_collections", 9, id);
    EXPECT_EQ(copies(Demander("service_collections", 1)), avant);
    Demander("service_collections", 7, id);
    EXPECT_EQ(Refus(), "ECHANGE_NON_DISPONIBLE");
}

TEST_F(ServicesTest, DailyGiftsComeOnceADay) {
    monde.Ordonner("avance", "0");
    joueur.PayerJetons(20);
    auto jetons = [&] { return joueur.jetons; };
    Json infos = Demander("services_jetons_gratuits", 1)["infos_echanges_jetons"];
    ASSERT_FALSE(infos["reception"].Items().empty());
    Json ami = Json::Object({{"ugc_ami", infos["reception"].At(0).At(0)}});
    int avant = jetons();
    EXPECT_EQ(Demander("services_jetons_gratuits", 3, ami)["status_reception"].Int(), 0);
    EXPECT_EQ(Demander("services_jetons_gratuits", 3, ami)["status_reception"].Int(), -1);
    EXPECT_EQ(Demander("services_video_ads", 3, Json::Object({{"etape", 0}}))["gain_jetons"].Int(), 1);
    EXPECT_TRUE(Demander("services_video_ads", 3, Json::Object({{"etape", 0}}))["erreur"]);
    EXPECT_EQ(Demander("service_recompenses_externes", 2, Json::Object({{"code_recompense", "groin"}}))["status"].Int(), 0);
    EXPECT_EQ(Demander("service_recompenses_externes", 2, Json::Object({{"code_recompense", "GROIN"}}))["status"].Int(), 2);
    EXPECT_EQ(Demander("services_classement_mondial", 2, Json::Object({{"joueur_to_like", "5_1"}}))["status"].Text(), "OK");
    EXPECT_EQ(Demander("services_classement_mondial", 2, Json::Object({{"joueur_to_like", "5_1"}}))["status"].Text(), "DEJA_LIKE");
    // One gift, one video, one code and one like make the 12; the repeats add nothing.
    EXPECT_EQ(jetons(), avant + 12);
    // 86,400 seconds are one day, so the clock stands in the next and the day's counts begin at 0
    // again.
    monde.Ordonner("avance", "86400");
    EXPECT_EQ(Demander("services_video_ads", 4)["infos_jetons_gratuits_ads"]["jetons_etape"].Int(), 0);
    EXPECT_EQ(Demander("services_jetons_gratuits", 1)["infos_echanges_jetons"]["nb_recu_today"].Int(), 0);
}

TEST_F(ServicesTest, NoOrderHarmsWithAnyValue) {
    for (const char* valeur : {"-1", "999999999", "x", "[[[]]]"})
        for (const Ordre& ordre : Ordre::Tous()) {
            if (ordre.nom == std::string("avance")) continue;  // a year that no calendar holds is the owner's own
            SCOPED_TRACE(std::string(ordre.nom) + " " + valeur);
            // A new player for each order and value, so what one spoils doesn't reach the next. No
            // reply is checked: the test passes if the requests come back without an exception or
            // a crash.
            Joueur& essai = monde.Nouveau();
            const Json lui = Json::Object({{"uid", "2"}, {"no_joueur", essai.no_joueur}, {"mdp", essai.mdp}});
            auto demander = [&](const char* cle, int demande) {
                Json champs = Json::Object(lui.Members());
                Repondre(monde, cle, champs.Set("xml_id", "o" + std::to_string(++numero)).Set("service_demande", demande));
            };
            monde.OuvrirSession("2");
            demander("login", 0);
            monde.Ordonner(ordre.nom, valeur);
            demander("login", 0);
            // Request 2 of service_ugc is not left out here, so the services after it are asked
            // for a player who may be gone.
            for (const Service* service : Service::Tous())
                for (const auto& [demande, operation] : service->operations) demander(service->cle, demande);
            monde.Ordonner(ordre.nom, "");
        }
}

TEST_F(ServicesTest, AClockThatWasAheadHoldsNothingUp) {
    auto aimer = [&](const char* qui) { return Demander("services_classement_mondial", 2, Json::Object({{"joueur_to_like", qui}}))["status"].Text(); };
    monde.Ordonner("avance", "8640000");
    joueur.PayerJetons(20);
    EXPECT_EQ(aimer("5_1"), "OK");
    // 8,640,000 seconds are a hundred days. With the clock set back, the first like lies in the
    // future; the wait must still be short, so 700 seconds are enough and not a hundred days.
    monde.Ordonner("avance", "0");
    const int jetons = joueur.jetons;
    EXPECT_EQ(aimer("6_1"), "LIKE_INDISPONIBLE_TEMPS");
    monde.Ordonner("avance", "700");
    EXPECT_EQ(aimer("6_1"), "OK");
    EXPECT_EQ(joueur.jetons, jetons + 1);
}

TEST_F(ServicesTest, FirstConversationGoesOnStepByStep) {
    monde.Ordonner("tuto", "1");
    Json login = Json::Read(Repondre(monde, "login", Json::Object({{"uid", "1"}, {"xml_id", "l"}, {"no_joueur", joueur.no_joueur}, {"mdp", joueur.mdp}})));
    EXPECT_EQ(login["login"]["sequences_tuto"].Items().size(), 7u);
    auto valider = [&](int etape, int choix, const char* prenom, const char* pays) {
        return Demander("service_tuto", 1, Json::Object({{"sequence", etape}, {"choix", choix}, {"prenom", prenom}, {"iso_pays", pays}}));
    };
    EXPECT_EQ(valider(101, 0, "", "")["sequences_tuto"].At(0).At(0).Int(), 102);
    EXPECT_EQ(valider(102, 0, "x", "")["erreur_prenom"].Int(), 1);
    EXPECT_EQ(valider(102, 0, "Zoé", "")["prenom_joueur"].Text(), "Zoé");
    EXPECT_EQ(valider(103, 1, "", "")["genre"].Text(), "f");
    EXPECT_EQ(valider(104, 0, "", "48856;2351")["iso_pays"].Text(), "FR") << "by where the device is";
    int billes = joueur.niveaux[0].billes;
    EXPECT_EQ(valider(105, 0, "", "")["gain_perles"].Int(), 10);
    // The step is sent again under a new xml_id, so no stored reply answers it: the step itself
    // has to be known as done, or 20 balls would come.
    valider(105, 0, "", "");
    EXPECT_EQ(joueur.niveaux[0].billes, billes + 10) << "a step counts once";
    EXPECT_EQ(valider(106, 0, "", "")["sequences_tuto"].Items().size(), 1u) << "a launch to the left, then one to the right";
    EXPECT_TRUE(valider(107, 0, "", "")["sequences_tuto"].Items().empty());
}

TEST_F(ServicesTest, DeletedPlayerIsGoneForHisFriendsToo) {
    const int parti = joueur.no_joueur;
    Joueur& ami = monde.Nouveau();
    // Each call opens the friend's cards anew and lets them go at the end of the statement, so the
    // checks see what the deletion left and not an older copy.
    auto cartes = [&] { return std::make_unique<DossierCartes>(ami); };
    // One trade of each kind: what the friend offered to the player gives card 4 back, what came
    // from him just goes, and one with somebody else stays.
    cartes()->echanges = {{.id = "offered to him", .ami = parti, .carte = 4}, {.id = "by him", .ami = parti, .recu = true}, {.id = "other", .ami = 3}};
    Demander("service_ugc", 2);
    EXPECT_EQ(reponse["status"].Text(), "OK");
    EXPECT_FALSE(monde.Trouver(parti));
    EXPECT_EQ(cartes()->cartes[0][4], 1) << "the card comes back";
    EXPECT_THAT(cartes()->echanges, ElementsAre(testing::Field(&Cartes::Echange::id, "other")));
}

TEST_F(ServicesTest, APlayerPlaysWhereHeLoggedInLast) {
    // Goes to Repondre directly, because Demander would open the session each time. A session that
    // lost the player shows in err_navigateur or in the status.
    auto joue = [&](const std::string& uid, const char* cle) {
        const Json champs = Json::Object({{"uid", uid}, {"xml_id", "x" + std::to_string(++numero)}, {"no_joueur", joueur.no_joueur}, {"mdp", joueur.mdp}});
        const Json reponse = Json::Read(Repondre(monde, cle, champs));
        return reponse["status"].Text() == "OK" && !reponse["err_navigateur"];
    };
    auto entre = [&](const std::string& uid) { return joue(uid, "CLIENT__init") && joue(uid, "login"); };
    EXPECT_TRUE(entre("a") && joue("a", "service_ping"));
    // This session opens before b does and tries its login after b's: the older opening must not
    // take the player back.
    EXPECT_TRUE(joue("slow", "CLIENT__init"));
    EXPECT_TRUE(entre("b"));
    EXPECT_FALSE(joue("a", "service_ping"));
    EXPECT_FALSE(joue("slow", "login")) << "begun before the other one";
    EXPECT_TRUE(joue("b", "service_ping"));

    for (int n = 0; n < 30; ++n) {  // others come and go
        // These sessions name the same player but don't log in, so none of them may push b out.
        joue("other" + std::to_string(n), "CLIENT__init");
        EXPECT_TRUE(joue("b", "service_ping")) << n;
    }
    EXPECT_TRUE(entre("c"));
    EXPECT_FALSE(joue("b", "service_ping"));
}
