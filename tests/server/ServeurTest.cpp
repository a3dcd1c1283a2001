/*
 * Runs a ServeurLocal inside the test and sends it HTTP requests, to see what outlives a lost
 * reply, a restart or a damaged save, and who is turned away. A Client keeps the number and
 * password from the login that Entrer does and puts them into later requests, each under a new
 * xml_id unless the test gives one. LancerTest holds one server and one client; Demarrer replaces
 * both but keeps port, save file and player, and orders given with Ordonner fix how a launch ends.
 * TempsReelTest listens for pushed messages besides.
 */
#include <gtest/gtest.h>
#include <httplib.h>

#include "Scripts/ServerDatas/Vigenere.h"
#include "Scripts/Utilities/Json.h"
#include "engine/core/Failure.h"
#include "engine/files/Files.h"
#include "engine/net/Link.h"
#include "server/ServeurLocal.h"
#include "tests/RedisServer.h"

/// Asks the server as a client does, without the client.
class Client {
public:
    explicit Client(const ServeurLocal& serveur) : http("127.0.0.1", serveur.Port()) {}

    // Params is a multimap, so emplace would put a second value beside the first instead of
    // replacing it; contains keeps the caller's xml_id alone. A caller who names no_joueur also
    // goes without the stored mdp. A lost reply becomes an empty Json, which the tests read as
    // false.
    Json Demander(const std::string& script, httplib::Params champs = {}) {
        champs.emplace("uid", "7");
        if (!champs.contains("xml_id")) champs.emplace("xml_id", xml_id = Vigenere::GetXMLID(16));
        if (!champs.contains("no_joueur")) champs.emplace("no_joueur", no_joueur), champs.emplace("mdp", mdp);
        auto reponse = http.Post("/SERVICES/" + script + ".php", champs);
        return reponse ? Json::Read(reponse->body) : Json();
    }
    // CLIENT__init has to come first, as it opens the session for the login. What the login
    // returns is stored, so later requests speak for this player.
    Json Entrer() {
        Demander("CLIENT__init");
        Json reponse = Demander("login", {{"langue", "fr"}});
        no_joueur = std::to_string(reponse["login"]["idj"].Int());
        mdp = reponse["login"]["mdp_client"].Text();
        return reponse;
    }

    httplib::Client http;
    std::string xml_id, no_joueur = "0", mdp;
};

TEST(ServeurTest, NewPlayerComesBackAfterARestart) {
    ServeurLocal::Options options{Files::DataFolder() + "/serveur-test.json"};
    auto serveur = std::make_unique<ServeurLocal>(options);
    Client client(*serveur);
    Json premier = client.Entrer();
    EXPECT_EQ(premier["status"].Text(), "OK");
    EXPECT_TRUE(premier.Find("m_rul") && premier.Find("data_param"));
    // xml_id is still that of the login, the last request sent, and 0 is what the client sent
    // before it knew its number: the same request as one whose reply got lost.
    Json encore = client.Demander("login", {{"xml_id", client.xml_id}, {"no_joueur", "0"}});
    EXPECT_EQ(encore.Write(), premier.Write()) << "a login that is sent again makes no second player";

    // The old server must be gone before the new one is built, since two on one save file throw;
    // the assignment alone would build first.
    serveur.reset();
    serveur = std::make_unique<ServeurLocal>(options);
    Client apres(*serveur);
    apres.no_joueur = client.no_joueur, apres.mdp = client.mdp;
    EXPECT_EQ(apres.Entrer()["login"]["idj"].Int(), premier["login"]["idj"].Int());
    apres.mdp = "x";
    EXPECT_EQ(apres.Demander("login")["status"]["id"].Int(), 3004);
}

TEST(ServeurTest, AGameThatDiedBeforeItKnewItsPlayerFindsHimAgain) {
    ServeurLocal serveur;
    // Each call is a new client without number or password and with a new xml_id, so only
    // id_device can lead it to an earlier player.
    auto premiere = [&](const char* appareil) {
        Client client(serveur);
        client.Demander("CLIENT__init");
        return client.Demander("login", {{"id_device", appareil}})["login"];
    };
    Json joueur = premiere("a"), encore = premiere("a");
    EXPECT_EQ(encore["idj"].Int(), joueur["idj"].Int());
    EXPECT_EQ(encore["mdp_client"].Text(), joueur["mdp_client"].Text());
    EXPECT_NE(premiere("b")["idj"].Int(), joueur["idj"].Int());
    EXPECT_NE(premiere("")["idj"].Int(), premiere("")["idj"].Int());

    // One request with number and password shows that the player reached his game. After it the
    // device alone no longer leads to him, and gets a new player.
    Client client(serveur);
    client.no_joueur = std::to_string(joueur["idj"].Int()), client.mdp = joueur["mdp_client"].Text();
    client.Demander("CLIENT__init");
    EXPECT_EQ(client.Demander("service_ping")["status"].Text(), "OK");
    EXPECT_NE(premiere("a")["idj"].Int(), joueur["idj"].Int()) << "who has played is handed to nobody";
}

// Launches

class LancerTest : public testing::Test {
protected:
    ServeurLocal::Options options{Files::DataFolder() + "/serveur-lancer.json"};
    std::unique_ptr<ServeurLocal> serveur;
    std::unique_ptr<Client> client;

    void SetUp() override {
        Files::Delete(options.fichier);
        Demarrer();
        serveur->Ordonner("joueur", "billes 15");  // on each level, and no first steps
        client->Entrer();
    }
    // A new server at the same place, as after a crash.
    void Demarrer() {
        // The port is taken from the old server before it goes, and it goes before the new one
        // needs port and file. On the first call there is neither server nor client to take over
        // from.
        if (serveur) options.port = serveur->Port();
        serveur.reset();
        serveur = std::make_unique<ServeurLocal>(options);
        auto avant = std::exchange(client, std::make_unique<Client>(*serveur));
        if (avant) client->no_joueur = avant->no_joueur, client->mdp = avant->mdp;
    }
    Json Pusher(const char* demande, httplib::Params champs = {}) {
        champs.emplace("service_demande", demande);
        if (!champs.contains("niv")) champs.emplace("niv", "0");
        return client->Demander("service_pusher", champs);
    }
    static Json Billes(const Json& reponse) { return reponse["CLIENT__pusher"]["data_pusher"]["info_niv"].At(1); }
};

TEST_F(LancerTest, LostReplyCountsOnceAlsoAfterACrash) {
    serveur->Ordonner("issue", "tirelire");
    // This order loses one reply after the launch was counted: the request sent again shows 14,
    // not 13, and so does the server that starts from the save. Only a new xml_id plays on, to 13.
    serveur->Ordonner("coupe", "0");
    EXPECT_FALSE(Pusher("2", {{"xml_id", "abc"}}));
    EXPECT_EQ(Billes(Pusher("2", {{"xml_id", "abc"}})).Int(), 14);
    Demarrer();
    Json encore = Pusher("2", {{"xml_id", "abc"}});
    EXPECT_EQ(Billes(encore).Int(), 14);
    EXPECT_EQ(encore["CLIENT__pusher"]["data_joueur"]["gold"].Int(), 10);
    serveur->Ordonner("issue", "tirelire");
    EXPECT_EQ(Billes(Pusher("2")).Int(), 13);

    serveur->Ordonner("erreur", "108");
    EXPECT_EQ(Pusher("2", {{"xml_id", "def"}})["status"]["id"].Int(), 108);
    serveur->Ordonner("issue", "tirelire");
    EXPECT_EQ(Billes(Pusher("2", {{"xml_id", "def"}})).Int(), 12) << "that error is not the answer";
}

TEST_F(LancerTest, DamagedSaveLeavesTheOneBefore) {
    serveur->Ordonner("issue", "tirelire");
    EXPECT_EQ(Billes(Pusher("2")).Int(), 14);
    serveur->Ordonner("issue", "tirelire");
    EXPECT_EQ(Billes(Pusher("2")).Int(), 13);
    // The server is stopped first, so that it can't write over the damaged text. The next start
    // goes back to the save with 14 balls, and one launch makes 13.
    serveur.reset();
    Files::Write(options.fichier, "{\"joueurs\":[");
    Demarrer();
    serveur->Ordonner("issue", "tirelire");
    EXPECT_EQ(Billes(Pusher("2")).Int(), 13) << "of the player, one launch back";
    EXPECT_EQ(Files::Read(options.fichier + ".damaged"), "{\"joueurs\":[");
    EXPECT_THROW(ServeurLocal({options.fichier}), Failure) << "two on one file";
}

TEST_F(LancerTest, WhatCouldNotBeSavedIsSavedBeforeItsReplyIsGivenAgain) {
    serveur->Ordonner("issue", "tirelire");
    // A folder in the place of the save file makes the write fail, so both requests go without
    // reply. Three sends of one id still count one launch: 14, and 13 after the restart shows that
    // it was written.
    Files::Delete(options.fichier);
    Files::MakeFolder(options.fichier);  // nothing can take its place
    EXPECT_FALSE(Pusher("2", {{"xml_id", "abc"}}));
    EXPECT_FALSE(Pusher("2", {{"xml_id", "abc"}}));
    Files::Delete(options.fichier);
    EXPECT_EQ(Billes(Pusher("2", {{"xml_id", "abc"}})).Int(), 14);
    Demarrer();
    serveur->Ordonner("issue", "tirelire");
    EXPECT_EQ(Billes(Pusher("2")).Int(), 13);
}

TEST_F(LancerTest, BallsGoDownAndLevelsOpen) {
    int sorties = 0;
    for (int lance = 1; sorties < 3 && lance < 15; ++lance) {  // machines on the way may keep some, and let them go together
        serveur->Ordonner("issue", "sortie");
        const Json reponse = Pusher("2");
        EXPECT_EQ(Billes(reponse).Int(), 15 - lance);
        sorties = int(reponse["CLIENT__pusher"]["data_pusher"]["info_niv"].At(3).Int());
    }
    EXPECT_EQ(Pusher("4")["CLIENT__pusher"]["billes_collectees"].Int(), 0) << "the next level is closed";
    serveur->Ordonner("etapes_tuto", "[[106, 3]]");
    serveur->Ordonner("attaque", "500");
    EXPECT_EQ(Pusher("6")["CLIENT__pusher"]["niv_max_apres"].Int(), 0) << "the mascot still leads the player";
    serveur->Ordonner("etapes_tuto", "[]");
    serveur->Ordonner("attaque", "0");
    Json ouvert = Pusher("6")["CLIENT__pusher"];
    EXPECT_EQ(ouvert["niv_max_avant"].Int(), 0);
    EXPECT_EQ(ouvert["niv_max_apres"].Int(), 1);
    EXPECT_EQ(Pusher("9")["CLIENT__pusher"]["niv_max_avant"].Int(), 1);
    Json recolte = Pusher("4")["CLIENT__pusher"];
    // The three balls that opened the level move on to its 15, and any beyond them stay: 4 sorties
    // would leave 1.
    EXPECT_EQ(recolte["billes_next_level"].Int(), 15 + 3);
    EXPECT_EQ(recolte["info_niv"].At(3).Int(), sorties - 3);
    serveur->Ordonner("issue", "tirelire");
    EXPECT_EQ(Billes(Pusher("2", {{"niv", "1"}})).Int(), 17);
    EXPECT_EQ(Pusher("2", {{"niv", "2"}})["status"]["id"].Int(), 4001);
}

// A full win box must not keep it back, nor a machine on the way swallow the order.
TEST_F(LancerTest, EachOrderedGameIsWon) {
    for (const auto& [ordre, valeur] : {std::pair{"niveau", "3"}, {"billes", "100"}, {"graine", "5"}}) serveur->Ordonner(ordre, valeur);
    for (int partie = 0; partie < 10; ++partie) {
        serveur->Ordonner("issue", "roue");
        // A game must come by the ninth launch. With the one that follows, ten games take at most
        // 100 launches, as many as the balls ordered.
        int lances = 1;
        while (!Pusher("2", {{"niv", "3"}})["CLIENT__pusher"]["minijeu"] && lances < 10) ++lances;
        EXPECT_LT(lances, 10) << partie;
        EXPECT_FALSE(Pusher("2", {{"niv", "3"}})["CLIENT__pusher"]["minijeu"]["tirages"]) << "only one";
    }
}

TEST_F(LancerTest, NobodyPlaysForAnother) {
    client->mdp = "x";
    EXPECT_EQ(Pusher("2")["status"]["id"].Int(), 3004);
    client->no_joueur = "77";
    EXPECT_EQ(Pusher("2")["status"]["id"].Int(), 1002);
    EXPECT_EQ(client->Demander("service_pusher", {{"uid", "99"}, {"service_demande", "2"}})["status"].Text(), "");
}

// Besides requests

TEST(ServeurTest, NeighboursGiveNoOrdersAndShareNoPort) {
    ServeurLocal serveur;
    httplib::Client navigateur("127.0.0.1", serveur.Port());
    // A name in Host that isn't local is refused, and so are orders and accounts asked for from a
    // page of another site, which browsers mark in Sec-Fetch-Site. The invitation page stays open
    // to links from elsewhere.
    const struct {
        const char* page;
        httplib::Headers entetes;
        int status;
    } cas[] = {{"/controle", {}, 200},
               {"/controle", {{"Host", "localhost:80"}}, 200},
               {"/controle", {{"Host", "pearls.example"}}, 403},
               {"/controle?gold=1", {{"Sec-Fetch-Site", "cross-site"}, {"Sec-Fetch-Mode", "navigate"}}, 403},
               {"/comptes/Google", {{"Sec-Fetch-Site", "cross-site"}, {"Sec-Fetch-Mode", "cors"}}, 403},
               {"/pages/invitation", {{"Sec-Fetch-Site", "cross-site"}, {"Sec-Fetch-Mode", "navigate"}}, 200}};
    for (const auto& [page, entetes, status] : cas) {
        const auto reponse = navigateur.Get(page, entetes);
        ASSERT_TRUE(reponse) << page;
        EXPECT_EQ(reponse->status, status) << page;
    }
    EXPECT_THROW(ServeurLocal({.port = serveur.Port()}), Failure) << "requests would go to the one or the other";
}

TEST(ServeurTest, HandsOutPicturesAndPages) {
    ServeurLocal serveur;
    httplib::Client http("127.0.0.1", serveur.Port());
    const std::pair<const char*, const char*> cases[] = {
        {"/pages/aide", "Launch them"}, {"/controle?issue=jackpot", "<b>jackpot</b>"}, {"/email_valid.php?j=1&c=x", "no longer valid"}};
    for (auto [chemin, texte] : cases) EXPECT_NE(http.Get(chemin)->body.find(texte), std::string::npos) << chemin;
    EXPECT_NE(http.Get("/pages/aide", {{"Accept-Language", "fr-FR"}})->body.find("Lancez-les"), std::string::npos);
    // The second path would climb out of its folder; it gets the same 404 as a page that doesn't
    // exist.
    for (const char* absent : {"/pages/rien", "/musiques/../../CMakeLists.txt", "/rien"}) EXPECT_EQ(http.Get(absent)->status, 404) << absent;
}

class TempsReelTest : public LancerTest {
protected:
    // Looks once a millisecond, for about five seconds. Each call takes one event, so the calls
    // must follow the order of events: the opening first, then the messages. An event other than
    // the opening comes back as its text.
    static std::string Attendre(Link& link) {
        for (int i = 0; i < 5000; ++i, usleep(1000))
            if (auto event = link.Next()) return event->kind == Link::Event::Kind::Opened ? "open" : event->text;
        return "nothing";
    }
};

TEST_F(TempsReelTest, MessagesReachOnlyWhoNamesHisPassword) {
    RedisServer redis;
    options.redis = "127.0.0.1:" + std::to_string(redis.port);
    Demarrer();
    std::string adresse = client->Demander("CLIENT__init")["init"]["urls"]["url_websocket"].Text();
    client->Entrer();
    Link refuse = Link::ToWebSocket(adresse, {{"no_joueur", client->no_joueur}, {"no_base", "1"}, {"passwd", "x"}});
    EXPECT_NE(Attendre(refuse), "open");
    Link prise = Link::ToWebSocket(adresse, {{"no_joueur", client->no_joueur}, {"no_base", "1"}, {"passwd", client->mdp}});
    EXPECT_EQ(Attendre(prise), "open");
    Link canal = Link::ToRedis(options.redis, "joueur_gz_" + client->no_joueur);
    // Redis keeps no message for who subscribes later, so the channel has to be open before the
    // order is given.
    EXPECT_EQ(Attendre(canal), "open");

    serveur->Ordonner("voler");
    std::string message = Attendre(prise);
    EXPECT_EQ(Json::Read(message)["message"]["atk_infos"].At(4).Items().size(), 15u);
    EXPECT_EQ(Attendre(canal), message);
}
