/*
 * Keeps one WebSocket client connection with a libwebsockets context of its own, served on the
 * link's thread. Work reads the address, opens the connection and serves the context until the
 * connection ends or is no longer wanted. Meanwhile the library calls back into Handle on that
 * same thread, which reports events and clears the flag that keeps the loop going. Only the
 * context pointer is shared with the main thread, for Wake.
 */
#include <libwebsockets.h>

#include "engine/net/LinkRun.h"

namespace {

/// A server that is silent for this long is asked for a sign of life, and given up when none comes.
constexpr lws_retry_bo_t LIVELINESS{.secs_since_valid_ping = 30, .secs_since_valid_hangup = 40};

struct WebSocketRun : Link::Run {
    std::string url;
    std::vector<std::pair<std::string, std::string>> headers;
    // Collects the pieces of a message until its last one has come.
    std::string message;
    // True from the start, so that the loop also runs while the connection is still being opened.
    bool connected = true;
    lws_context* context = nullptr;  // under the lock

    // Makes a waiting lws_service return, after which the loop asks Wanted again.
    void Wake() override {
        if (context) lws_cancel_service(context);
    }

    void Work() override {
        const char *scheme = nullptr, *host = nullptr, *path = nullptr;
        int port = 0;
        // A copy, because lws_parse_uri writes into the text and leaves host and path pointing
        // into it. It must outlive the connecting below.
        std::string parts = url;
        if (lws_parse_uri(parts.data(), &scheme, &host, &port, &path)) scheme = "";
        bool secure = std::string_view(scheme) == "wss";
        if (!secure && std::string_view(scheme) != "ws")
            return Report(Link::Event::Kind::Failed, "no WebSocket address");

        // Static, since the context keeps using the list after its creation. Pieces of up to 4096
        // bytes are delivered at a time.
        static const lws_protocols protocols[] = {{"", Callback, 0, 4096}, {}};
        lws_context_creation_info info{};
        info.port = CONTEXT_PORT_NO_LISTEN;
        info.protocols = protocols;
        info.user = this;
        info.options = secure ? LWS_SERVER_OPTION_DO_SSL_GLOBAL_INIT : 0;
        info.fd_limit_per_thread = 16;
        info.retry_and_idle_policy = &LIVELINESS;
        lws_set_log_level(0, nullptr);  // its lines would show the headers
        SetContext(lws_create_context(&info));
        if (!context) return Report(Link::Event::Kind::Failed, "out of memory");

        std::string target = std::string("/") + path, hostHeader = std::string(host) + ":" + std::to_string(port);
        lws_client_connect_info to{};
        to.context = context;
        to.address = host;
        to.port = port;
        to.path = target.c_str();
        to.host = hostHeader.c_str();
        to.ssl_connection = secure ? LCCSCF_USE_SSL : 0;
        // The error callback may already have run inside this call and reported the reason;
        // connected is false then, and a second Failed is avoided.
        if (!lws_client_connect_via_info(&to) && connected) Fail("no connection");
        while (connected && Wanted() && lws_service(context, 0) >= 0) {
        }
        // The pointer is taken away under the lock before the context is destroyed, so Wake finds
        // either a living context or none.
        lws_context_destroy(SetContext(nullptr));
    }

    lws_context* SetContext(lws_context* now) {
        std::lock_guard lock(mutex);
        return std::exchange(context, now);
    }

    // The library takes a plain function, so the run is found again through the user pointer given
    // to the context.
    static int Callback(lws* socket, lws_callback_reasons reason, void*, void* in, size_t size) {
        auto* run = static_cast<WebSocketRun*>(lws_context_user(lws_get_context(socket)));
        return run->Handle(socket, reason, in, size);
    }

    int Handle(lws* socket, lws_callback_reasons reason, void* in, size_t size) {
        switch (reason) {
            case LWS_CALLBACK_CLIENT_APPEND_HANDSHAKE_HEADER:
                return AddHeaders(socket, static_cast<unsigned char**>(in), size);
            case LWS_CALLBACK_CLIENT_ESTABLISHED:
                Report(Link::Event::Kind::Opened);
                break;
            case LWS_CALLBACK_CLIENT_RECEIVE:
                message.append(static_cast<const char*>(in), size);
                // The exchange leaves message empty for the next one.
                if (lws_is_final_fragment(socket)) Report(Link::Event::Kind::Message, std::exchange(message, {}));
                break;
            case LWS_CALLBACK_CLIENT_CONNECTION_ERROR:
                Fail(in ? std::string(static_cast<const char*>(in), size) : "no connection");
                break;
            case LWS_CALLBACK_CLIENT_CLOSED:
                // An end without an error reports no Failed; the link's thread adds Closed once
                // Work returns.
                connected = false;
                break;
            default:
                break;
        }
        return 0;
    }

    void Fail(std::string why) {
        connected = false;
        Report(Link::Event::Kind::Failed, std::move(why));
    }

    // The library expects the name with its colon and moves the write position on with each
    // header. When one does not fit, the 1 returned through Handle gives up the handshake.
    int AddHeaders(lws* socket, unsigned char** to, size_t room) {
        unsigned char* end = *to + room;
        for (const auto& [name, value] : headers) {
            std::string label = name + ":";
            if (lws_add_http_header_by_name(socket, reinterpret_cast<const unsigned char*>(label.c_str()),
                                            reinterpret_cast<const unsigned char*>(value.data()), int(value.size()), to,
                                            end))
                return 1;
        }
        return 0;
    }
};

}  // namespace

Link Link::ToWebSocket(const std::string& url, std::vector<std::pair<std::string, std::string>> headers) {
    auto run = std::make_shared<WebSocketRun>();
    run->url = url;
    run->headers = std::move(headers);
    return Link(run);
}
