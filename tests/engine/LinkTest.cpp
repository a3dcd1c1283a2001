/*
 * Follows a Link from opening to closing against two real servers, a Redis server and a small
 * WebSocket server built here. Events are polled through Await and checked one by one with
 * EXPECT_NEXT, so one that is extra or out of order shows up at the next check. The WebSocket
 * server runs its library's loop on its own thread, and the test steers and watches it through
 * atomics.
 */
#include "engine/net/Link.h"

#include <gmock/gmock.h>
#include <libwebsockets.h>

#include <thread>

#include "tests/RedisServer.h"

using namespace testing;
using Kind = Link::Event::Kind;

namespace {

Link::Event Await(Link& link) {
    // Polls about once a millisecond, for ten seconds or more, before it gives up with an event
    // whose text says so.
    for (int i = 0; i < 10'000; ++i, usleep(1000)) {
        if (auto event = link.Next()) return *event;
    }
    return {Kind::Failed, "nothing happened"};
}

/// The next event must be of this kind.
#define EXPECT_NEXT(link, expected, matcher)                     \
    do {                                                         \
        Link::Event event = Await(link);                         \
        EXPECT_EQ(int(event.kind), int(expected)) << event.text; \
        EXPECT_THAT(event.text, matcher);                        \
    } while (false)

/// Greets each client with the headers it came with, sends a long text in two fragments, then hangs up if told to.
class WebSocketServer {
    const FreePort any;

public:
    // Read from any, which therefore has to be declared before it.
    const int port = any.port;
    std::atomic<bool> hangUp = false, running = true;
    std::atomic<int> clients = 0;

    WebSocketServer() {
        // The library keeps a pointer to this table, hence static. It sets aside an int for each
        // client, which Callback uses as its step. The empty entry ends the list.
        static const lws_protocols protocols[] = {{"", Callback, sizeof(int), 4096}, {}};
        lws_context_creation_info info{};
        info.port = port;
        info.protocols = protocols;
        info.user = this;
        lws_set_log_level(0, nullptr);
        context = lws_create_context(&info);
        thread = std::thread([this] {
            while (running) lws_service(context, 0);
        });
    }
    // The thread may sleep inside lws_service, so it is woken after running is cleared. The
    // context is destroyed after the join because the thread uses it until then.
    ~WebSocketServer() {
        running = false;
        lws_cancel_service(context);
        thread.join();
        lws_context_destroy(context);
    }

private:
    static int Callback(lws* socket, lws_callback_reasons reason, void* memory, void*, size_t) {
        auto& server = *static_cast<WebSocketServer*>(lws_context_user(lws_get_context(socket)));
        int* step = static_cast<int*>(memory);  // of this client; none for the server's own callbacks
        // The request's headers can still be read here, before the handshake is answered, so they
        // are kept for the greeting. One string serves the whole server, and the next client
        // replaces it.
        if (reason == LWS_CALLBACK_FILTER_PROTOCOL_CONNECTION) {
            server.headers.clear();
            // The library wants the colon as part of the name. A header that did not come leaves
            // its value empty.
            for (const char* name : {"no_joueur:", "passwd:"}) {
                char value[99] = "";
                lws_hdr_custom_copy(socket, value, sizeof value, name, int(strlen(name)));
                server.headers += std::string(name) + value + ";";
            }
        } else if (reason == LWS_CALLBACK_ESTABLISHED) {
            *step = 0;
            ++server.clients;
            lws_callback_on_writable(socket);
        } else if (reason == LWS_CALLBACK_CLOSED) {
            --server.clients;
        } else if (reason == LWS_CALLBACK_SERVER_WRITEABLE) {
            // Step 0 sends the headers, steps 1 and 2 the halves of the long text. From step 3 on
            // nothing is sent: -1 drops the connection, 0 leaves it open and idle.
            std::string text;
            if (*step == 0) {
                text = server.headers;
            } else if (*step < 3) {
                text = std::string(50'000, *step == 1 ? 'a' : 'b');
            } else {
                return server.hangUp ? -1 : 0;
            }
            // Indexed by step: a whole message, a first fragment that announces more, and the
            // fragment that ends it.
            const int KINDS[] = {LWS_WRITE_TEXT, LWS_WRITE_TEXT | LWS_WRITE_NO_FIN, LWS_WRITE_CONTINUATION};
            // The library writes its frame header into the LWS_PRE bytes before the text.
            std::string room = std::string(LWS_PRE, ' ') + text;
            lws_write(socket, reinterpret_cast<unsigned char*>(room.data()) + LWS_PRE, text.size(),
                      lws_write_protocol(KINDS[(*step)++]));
            lws_callback_on_writable(socket);
        }
        return 0;
    }

    lws_context* context;
    std::string headers;
    std::thread thread;
};

}  // namespace

TEST(LinkTest, RedisMessagesArriveInOrderUntilClosed) {
    RedisServer server;
    Link link = Link::ToRedis("127.0.0.1:" + std::to_string(server.port), "joueur_gz_42");
    EXPECT_NEXT(link, Kind::Opened, "");
    EXPECT_EQ(link.GetState(), Link::State::Open);
    // Redis does not store published messages, so Opened must not come before the subscription
    // stands. This channel's name is a mere prefix of the link's, and its message must not arrive.
    server.Ask("PUBLISH joueur_gz_4 other");
    server.Ask("PUBLISH joueur_gz_42 %s", "{\"é\": 1}");
    server.Ask("PUBLISH joueur_gz_42 second");
    EXPECT_NEXT(link, Kind::Message, "{\"é\": 1}");
    EXPECT_NEXT(link, Kind::Message, "second");

    Link replaced = Link::ToRedis("127.0.0.1:" + std::to_string(server.port), "joueur_gz_42");
    EXPECT_NEXT(replaced, Kind::Opened, "");
    EXPECT_EQ(server.Ask("PUBSUB NUMSUB joueur_gz_42"), 2);
    replaced = Link();  // wakes the read that blocks
    // The server notices the closed connection a little later, so its count is asked for again for
    // some five seconds.
    for (int i = 0; i < 5000 && server.Ask("PUBSUB NUMSUB joueur_gz_42") != 1; ++i) usleep(1000);
    EXPECT_EQ(server.Ask("PUBSUB NUMSUB joueur_gz_42"), 1);
    EXPECT_EQ(replaced.GetState(), Link::State::Closed);

    server.Stop();
    // Losing the server gives Failed with a reason and then Closed. A connection refused from the
    // start gives the same two, without an Opened.
    EXPECT_NEXT(link, Kind::Failed, Not(""));
    EXPECT_NEXT(link, Kind::Closed, "");
    EXPECT_EQ(link.GetState(), Link::State::Closed);
    link = Link::ToRedis("127.0.0.1:" + std::to_string(server.port), "joueur_gz_42");
    EXPECT_NEXT(link, Kind::Failed, Not(""));
    EXPECT_NEXT(link, Kind::Closed, "");
}

TEST(LinkTest, WebSocketSendsHeadersAndReceivesWholeTexts) {
    WebSocketServer server;
    std::string url = "ws://127.0.0.1:" + std::to_string(server.port) + "/live?x=1";
    std::vector<std::pair<std::string, std::string>> headers{
        {"no_joueur", "42"}, {"no_base", "3"}, {"passwd", "é secret"}};
    Link link = Link::ToWebSocket(url, headers);
    EXPECT_NEXT(link, Kind::Opened, "");
    EXPECT_EQ(link.GetState(), Link::State::Open);
    EXPECT_NEXT(link, Kind::Message, "no_joueur:42;passwd:é secret;");
    // The two fragments arrive as one message of 100,000 characters.
    EXPECT_NEXT(link, Kind::Message, std::string(50'000, 'a') + std::string(50'000, 'b'));
    link.Close();
    for (int i = 0; i < 5000 && server.clients > 0; ++i) usleep(1000);
    EXPECT_EQ(server.clients, 0);

    server.hangUp = true;
    link = Link::ToWebSocket(url, {});
    EXPECT_NEXT(link, Kind::Opened, "");
    // The greeting and the long text. After them the server's hanging up is a plain Closed, with
    // no Failed before it.
    Await(link), Await(link);
    EXPECT_NEXT(link, Kind::Closed, "");

    for (const char* wrong : {"ws://127.0.0.1:1/", "http://127.0.0.1/", "", "ws://"}) {
        link = Link::ToWebSocket(wrong, {});
        EXPECT_NEXT(link, Kind::Failed, Not(""));
        EXPECT_NEXT(link, Kind::Closed, "");
    }
}
