#include <gtest/gtest.h>
#include <httplib.h>

#include "Scripts/ServerDatas/Vigenere.h"
#include "Scripts/Utilities/Json.h"
#include "engine/files/Files.h"
#include "server/ServeurLocal.h"

/// Asks the server as a client does, without the client.
class Client {
public:
    explicit Client(const ServeurLocal& serveur) : http("127.0.0.1", serveur.Port()) {}

    Json Demander(const std::string& script, httplib::Params champs = {}) {
        champs.emplace("uid", "7");
        if (!champs.contains("xml_id")) champs.emplace("xml_id", xml_id = Vigenere::GetXMLID(16));
        if (!champs.contains("no_joueur")) champs.emplace("no_joueur", no_joueur), champs.emplace("mdp", mdp);
        auto reponse = http.Post("/SERVICES/" + script + ".php", champs);
        return reponse ? Json::Read(reponse->body) : Json();
    }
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
    Json encore = client.Demander("login", {{"xml_id", client.xml_id}, {"no_joueur", "0"}});
    EXPECT_EQ(encore.Write(), premier.Write()) << "a login that is sent again makes no second player";

    serveur.reset();
    serveur = std::make_unique<ServeurLocal>(options);
    Client apres(*serveur);
    apres.no_joueur = client.no_joueur, apres.mdp = client.mdp;
    EXPECT_EQ(apres.Entrer()["login"]["idj"].Int(), premier["login"]["idj"].Int());
    apres.mdp = "x";
    EXPECT_EQ(apres.Demander("login")["status"]["id"].Int(), 3004);
}
