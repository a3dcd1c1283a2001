#include <gtest/gtest.h>
#include <httplib.h>

#include <atomic>
#include <thread>

#include "Scripts/Mains/GameController.h"
#include "Scripts/Mains/VueLogin.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/Json.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/data/Templates.h"
#include "engine/device/Dialogs.h"
#include "engine/files/Store.h"
#include "engine/net/Http.h"

/// The whole game from its start, with a server that only knows the login.
class Login : public testing::Test {
protected:
    httplib::Server server;
    std::string address = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
    std::thread thread;
    std::atomic<bool> muet = false;  // logins get no answer
    std::string etat = "actif";
    std::vector<std::string> requests;

    void SetUp() override {
        server.Post(".*", [this](const httplib::Request& request, httplib::Response& response) { Answer(request, response); });
        thread = std::thread([this] { server.listen_after_bind(); });
        Store::DeleteAll();
        Program::Load({&engineDeclarations, &gameDeclarations});
        ParamServeur::SetService(address);
    }
    void TearDown() override {
        muet = false;
        Program::Unload();
        server.stop();
        thread.join();
    }

    void Answer(const httplib::Request& request, httplib::Response& response) {
        std::string name = request.path.substr(request.path.rfind('/') + 1);
        requests.push_back(name);
        Json reply = Json::Object();
        reply.Set("status", "OK").Set("xml_id", request.get_param_value("xml_id"));
        if (name == "CLIENT__init.php")
            reply.Set("init", Json::Read(R"({"assets":{},"urls":{},"services":{"login":"login","service_get_textes_jeu":"textes"}})"));
        if (name == "login") {
            while (muet) std::this_thread::sleep_for(std::chrono::milliseconds(1));
            reply.Set("login", Json::Read(R"({"idj":12,"mdp_client":"x","data_joueur":{"etat":")" + etat + "\"}}"));
        }
        response.set_content(reply.Write(), "text/plain");
    }

    /// Game time stands still while an answer is on its way.
    void Play(float seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) {
            for (; !muet && Http::Running() > 0; std::this_thread::sleep_for(std::chrono::milliseconds(1))) Frame::Step(0);
            Frame::Step();
        }
    }
    long Starts() const { return std::count(requests.begin(), requests.end(), "CLIENT__init.php"); }
};

TEST_F(Login, LeadsFromTheTermsToTheLoginView) {
    Templates::Instantiate("Jeu");
    Play(4);
    EXPECT_EQ(requests, (std::vector<std::string>{"CLIENT__init.php", "textes", "login", "textes"}));
    EXPECT_FALSE(GameController::IsDeco);
    EXPECT_TRUE(GameController::CurVue().As<VueLogin>());
    EXPECT_EQ(ModelJoueur::IDJoueur, 12);

    GameController::ResetGame();
    Play(5);
    EXPECT_EQ(requests.size(), 7u) << "the terms are accepted once and for all";
    EXPECT_TRUE(GameController::IsLoginOK);
}

TEST_F(Login, ThatTakesTooLongStartsAgain) {
    PreferencesJoueur::Accepted_CGU = 1;
    muet = true;
    Templates::Instantiate("Jeu");
    Play(24);
    EXPECT_EQ(Starts(), 1);
    Play(2);
    muet = false;
    Play(5);
    EXPECT_TRUE(GameController::IsLoginOK);
    EXPECT_FALSE(Dialogs::Shown());
    EXPECT_EQ(Starts(), 2);
}

TEST_F(Login, IsRefusedToASuspendedPlayer) {
    PreferencesJoueur::Accepted_CGU = 1;
    etat = "suspendu";
    Templates::Instantiate("Jeu");
    Play(3);
    EXPECT_TRUE(GameController::IsDeco);
    ASSERT_TRUE(Dialogs::Shown());
    EXPECT_EQ(Dialogs::Shown()->title, "Account suspended");
}
