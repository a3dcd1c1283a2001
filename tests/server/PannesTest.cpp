/*
 * Breaks things between the game and its server: the server dies and comes back, replies are cut
 * short or make no sense, a refusal's callback throws. The fixture replaces the usual address with
 * that of its own server, made when first asked for and restarted by Redemarrer from the same
 * file.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include "Scripts/Actions/ActionsPusher.h"
#include "Scripts/Models/FromServer/FromLogin.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Models/ToServer/RequetesSession.h"
#include "engine/files/Files.h"
#include "tests/EnJeu.h"


/// What goes wrong between the game and its server, with one that keeps its players in a file.
class Pannes : public EnJeu {
protected:
    // The constructor runs before SetUp, so no saved player is left over when the game starts.
    Pannes() { Files::Empty(Files::DataFolder()); }
    std::string Adresse() override {
        if (!durable) Redemarrer();
        return durable->Adresse();
    }
    // At the same place, from what the file says.
    void Redemarrer() {
        // The port is read while the old server still exists, and the old one is gone before the
        // new one takes its port and file.
        int port = durable ? durable->Port() : 0;
        durable.reset();
        durable = std::make_unique<ServeurLocal>(ServeurLocal::Options{Files::CacheFolder() + "/durable.json", port});
    }
    void TearDown() override {
        // The game is shut down while its server still answers; the file goes last, once nobody
        // keeps it any more.
        EnJeu::TearDown();
        durable.reset();
        Files::Delete(Files::CacheFolder() + "/durable.json");
    }
    std::unique_ptr<ServeurLocal> durable;
};

TEST_F(Pannes, ServerThatDiesInTheMiddleOfALaunchCountsItOnce) {
    for (const char* moment : {"delai:service_pusher", "coupe:service_pusher"}) {
        int joues = ModelJoueur::nb_billes_jouees;
        durable->Ordonner(moment, "1");
        bool fini = false;
        ActionsPusher::LancerBille(0, true, Action<>(Unowned{[&] { fini = true; }}));
        for (int frame = 0; frame < 20; ++frame, usleep(1000)) Frame::Step(0.001);  // the request has arrived
        Redemarrer();
        EXPECT_TRUE(Attendre([&] { return fini; })) << moment;
        // Exactly one more: this rules out both a launch lost with the server and one counted
        // again when the request is repeated.
        EXPECT_EQ(ModelJoueur::nb_billes_jouees, joues + 1) << moment;
        EXPECT_FALSE(ModelPusher::SequencesLanceBille.empty());
    }
}

TEST_F(Pannes, UnreadableRepliesLeaveThePlayerWhoHeIs) {
    const int joueur = PreferencesJoueur::no_joueur();
    const std::string mdp = PreferencesJoueur::mdp;
    // A text cut short, a whole login under another xml_id, an array in place of an object, and a
    // page that is no JSON. None of them may turn the player into number 5.
    for (const char* corps : {
             R"({"status":"OK","xml_id":"a","login":{"idj":5,"mdp_client":"x")",
             R"({"status":"OK","xml_id":"other","login":{"idj":5,"mdp_client":"x"}})",
             R"([1,2,{"login":{"idj":5,"mdp_client":"x"}}])", "<html>502</html>"}) {
        durable->Ordonner("corps:login", corps);
        ComportementLogin::Start({});
        Attendre([&] { return durable && !requetes.actionActu; });
        EXPECT_EQ(PreferencesJoueur::no_joueur(), joueur) << corps;
        EXPECT_EQ(std::string(PreferencesJoueur::mdp), mdp) << corps;
    }
    // After all that, the kept identity still has to open the same account.
    Entrer();
    EXPECT_EQ(ModelJoueur::IDJoueur, joueur);
}

TEST_F(Pannes, ALoginWithoutAWholeIdentityLeavesThePlayerWhoHeIs) {
    const int joueur = PreferencesJoueur::no_joueur();
    const std::string mdp = PreferencesJoueur::mdp;
    for (const char* login : {R"({"idj":null,"mdp_client":"x"})", R"({"idj":0,"mdp_client":"x"})", R"({"idj":-3,"mdp_client":"x"})",
                              R"({"idj":5,"mdp_client":""})", R"({"idj":5})", R"({"idj":5,"mdp_client":{}})"}) {
        // Handed straight to the parser, without the server: a number that is null, zero or
        // negative, then a password that is empty, absent or of the wrong type.
        FromLogin::PaseDatas(Json::Object({{"login", Json::Read(login)}}), "");
        EXPECT_EQ(PreferencesJoueur::no_joueur(), joueur) << login;
        EXPECT_EQ(ModelJoueur::IDJoueur, joueur) << login;
        EXPECT_EQ(std::string(PreferencesJoueur::mdp), mdp) << login;
    }
}

TEST_F(Pannes, PasswordsOfAnyFormStayOutOfLogs) {
    // Every password here holds a 3 or a 5 and nothing else does, so a single digit left over
    // gives it away. The last reply stops before the value.
    for (const char* reponse : {R"({"mdp_client":"s3\"cret","a":1})", R"({"mdp_client" : 5301, "a":1})", R"({"mdp_client":5301})",
                                R"({"mdp_client":"s3cret)", R"({"mdp_client":53)", R"("{\"nouveau_mdp\":\"s3cret\"}")", R"({"mdp_client":)"}) {
        const std::string montre = ControllerExternalData::SansMotsDePasse(reponse);
        EXPECT_EQ(montre.find_first_of("35"), montre.npos) << montre;
    }
    // Only the value goes: the key and the neighbouring field stay, even if the result is no
    // longer valid JSON.
    EXPECT_EQ(ControllerExternalData::SansMotsDePasse(R"({"mdp_client":5301,"a":1})"), R"({"mdp_client":,"a":1})");
}

TEST_F(Pannes, ARefusalWhoseCallbackFailsEndsLikeAnyOther) {
    auto achat = std::make_shared<PHP_RefreshSession>();
    // The exception must not keep callback_fail from being called, or whoever waits for the answer
    // would wait on.
    achat->callback_fail_status = [](int, const std::string&) -> bool { throw std::runtime_error("broken"); };
    bool echec = false;
    achat->callback_fail = Unowned{[&] { echec = true; }};
    durable->Ordonner("erreur", "4001");
    ControllerExternalData::SendAction(achat);
    EXPECT_TRUE(Attendre([&] { return echec; }));
}
