/*
 * Checks the channels by which the server speaks first: the Redis subscription alone against a
 * RedisServer started here, then the WebSocket, then what a login opens and a logout closes. In
 * the first two, messages land in recus by way of noter, in the order they come.
 */
#include <gmock/gmock.h>

#include "Scripts/Models/Joueur/ModelClassementMondial.h"
#include "Scripts/ServerDatas/RedisSubscriber.h"
#include "Scripts/ServerDatas/TavrinWebSocket.h"
#include "tests/EnJeu.h"
#include "tests/RedisServer.h"

using namespace testing;

/// What the server pushes to a player, over both of its channels.
class MessagesTest : public EnJeu {
protected:
    std::vector<std::string> recus;
    const ::Action<const std::string&> noter = Unowned{[this](const std::string& message) { recus.push_back(message); }};

    /// Here the clock of the game runs ten times as fast as the servers.
    template <class Condition>
    static bool Guetter(Condition condition) {
        for (int frame = 0; frame < 10'000 && !condition(); ++frame, usleep(1000)) Frame::Step(0.01);
        return condition();
    }
};

TEST_F(MessagesTest, LostChannelIsOpenedAgain) {
    auto redis = std::make_unique<RedisServer>();
    const int port = redis->port;
    auto abonnes = [&] { return redis->Ask("PUBSUB NUMSUB joueur_gz_42"); };
    RedisSubscriber::StartServer("127.0.0.1:" + std::to_string(port), "joueur_gz_42", noter);
    // Redis keeps nothing for those who are not listening, so publishing has to wait for the
    // subscription.
    ASSERT_TRUE(Guetter([&] { return abonnes() == 1; }));
    redis->Ask("PUBLISH joueur_gz_42 un");
    redis->Ask("PUBLISH joueur_gz_42 deux");
    EXPECT_TRUE(Guetter([&] { return recus.size() == 2; }));
    EXPECT_THAT(recus, ElementsAre("un", "deux"));

    redis->Stop();
    // Lets frames go by without a server. The countdown reaches 0 at the 300th call; the result is
    // dropped, as Guetter asks once more and gets false.
    Guetter([frames = 300]() mutable { return --frames == 0; });
    redis = std::make_unique<RedisServer>(port);
    ASSERT_TRUE(Guetter([&] { return abonnes() == 1; }));
    redis->Ask("PUBLISH joueur_gz_42 trois");
    EXPECT_TRUE(Guetter([&] { return recus.size() == 3; }));

    RedisSubscriber::StopServer();
    EXPECT_TRUE(Guetter([&] { return abonnes() == 0; }));
}

TEST_F(MessagesTest, WebSocketIsKeptWhileThePlayerIsLoggedIn) {
    TavrinWebSocket::ConnectZM(noter);
    EXPECT_TRUE(Guetter([&] {
        if (recus.empty()) serveur.Ordonner("voler");
        return !recus.empty();
    }));
    EXPECT_THAT(recus[0], HasSubstr("atk_recue"));

    GameController::DoDeco(true);
    recus.clear();
    TavrinWebSocket::ConnectZM(noter);
    serveur.Ordonner("voler");
    // The wait ends at a message or at the 100th call, so recus itself has to tell which it was.
    EXPECT_FALSE(Guetter([&, frames = 100]() mutable { return !recus.empty() || --frames == 0; }) && !recus.empty());
}

TEST_F(MessagesTest, ALoginOpensThemForTheGameAndALogoutClosesThem) {
    // frames is a copy for each call, so every wait counts down from its own number.
    auto promu = [&](int grade, int frames) {
        return Guetter([&, grade]() {
            serveur.Ordonner("grade", std::to_string(grade));
            return ModelClassementMondial::GradeNEW == grade || --frames == 0;
        }) && ModelClassementMondial::GradeNEW == grade;
    };
    EXPECT_TRUE(promu(3, 5000));
    GameController::DoDeco(true);
    EXPECT_FALSE(promu(4, 100));
}
