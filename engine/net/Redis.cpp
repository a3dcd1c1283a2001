/*
 * Listens to one Redis channel with blocking calls on the link's thread. Work connects, publishes
 * the socket for Wake and lets Listen turn replies into events until the connection breaks or is
 * shut down.
 */
#include <hiredis.h>
#include <sys/socket.h>

#include "engine/net/LinkRun.h"

namespace {

constexpr timeval CONNECT_LIMIT{10, 0};

struct RedisRun : Link::Run {
    std::string host, channel;
    int port = 6379;
    int socket = -1;  // under the lock

    // Shuts the socket down without closing it: the blocked read returns, while the descriptor
    // still belongs to the hiredis context.
    void Wake() override {
        if (socket >= 0) shutdown(socket, SHUT_RDWR);
    }

    /// False when the link is no longer wanted.
    bool SetSocket(int now) {
        std::lock_guard lock(mutex);
        socket = now;
        return wanted;
    }

    void Work() override {
        std::unique_ptr<redisContext, void (*)(redisContext*)> redis(
            redisConnectWithTimeout(host.c_str(), port, CONNECT_LIMIT), redisFree);
        if (!redis || redis->err) return Report(Link::Event::Kind::Failed, redis ? redis->errstr : "out of memory");
        if (SetSocket(redis->fd)) Listen(redis.get());
        // Withdrawn before redisFree closes the descriptor, or Wake could shut down a number that
        // has since been given to another socket.
        SetSocket(-1);
    }

    void Listen(redisContext* redis) {
        redisEnableKeepAlive(redis);
        // With %b the length is passed along, so a channel name with blanks stays one argument.
        // The command is only queued here; the first redisGetReply sends it.
        redisAppendCommand(redis, "SUBSCRIBE %b", channel.data(), channel.size());
        void* next = nullptr;
        while (redisGetReply(redis, &next) == REDIS_OK) {
            std::unique_ptr<redisReply, void (*)(void*)> reply(static_cast<redisReply*>(next), freeReplyObject);
            if (reply->type == REDIS_REPLY_ERROR) return Report(Link::Event::Kind::Failed, reply->str);
            // What a subscription sends has three elements: kind, channel and content.
            if (reply->type != REDIS_REPLY_ARRAY || reply->elements != 3) continue;
            auto text = [&](size_t i) {
                const redisReply& part = *reply->element[i];
                return part.str ? std::string(part.str, size_t(part.len)) : std::string();
            };
            if (text(0) == "subscribe") Report(Link::Event::Kind::Opened);
            if (text(0) == "message") Report(Link::Event::Kind::Message, text(2));
        }
        // After Close the shutdown ends the loop as well, and that is no failure.
        if (Wanted()) Report(Link::Event::Kind::Failed, redis->errstr);
    }
};

}  // namespace

Link Link::ToRedis(const std::string& server, const std::string& channel) {
    auto run = std::make_shared<RedisRun>();
    size_t colon = server.find(':');
    bool withPort = colon != server.npos && server.find(':', colon + 1) == server.npos;  // more colons: an IPv6 address
    run->host = withPort ? server.substr(0, colon) : server;
    // "host:7000" gives port 7000; "::1" has a second colon, so it stays whole and keeps 6379.
    if (withPort) run->port = atoi(server.c_str() + colon + 1);
    run->channel = channel;
    return Link(run);
}
