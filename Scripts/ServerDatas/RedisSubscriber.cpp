/*
 * Keeps one subscription to a Redis channel and hands its messages to the callback given to
 * StartServer. The state is a single struct in this file, shared by the static methods and the
 * component, whose FrameStep drains the link's events and starts a reconnection when it is due. A
 * closed link goes through RetryConnection, which sets the time of the next try, and Connect
 * clears that time again.
 */
#include "Scripts/ServerDatas/RedisSubscriber.h"

#include <fmt/format.h>

#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/SingleInstance.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/net/Link.h"

DESCRIBE(RedisSubscriber, Component) {}

bool RedisSubscriber::EnableLogs = AtLoad(EnableLogs, true);

static constexpr double ATTENTE = 0.5;  // seconds before the first retry, and more before each further one

static struct Abonnement {
    std::string redisHost, channelName;
    Action<const std::string&> OnMessageAction;
    Link link;
    int NbRetry = 0;        // since the channel last was open
    double nextRetry = -1;  // real time; negative while there is a connection
} abonnement = AtLoad(abonnement);
static Abonnement& a = abonnement;

static void LogEvent(const std::string& event) {
    if (RedisSubscriber::EnableLogs) Hey::LOGSTD("[RedisSubscriber] " + event);
}

void RedisSubscriber::StartServer(const std::string& host, const std::string& channel, const Action<const std::string&>& onMessage) {
    SingleInstance::Get<RedisSubscriber>("_Extern_RedisSubscriber");
    // Replaces the whole state, so the former link goes and the retry count starts again from 0.
    a = {host, channel, onMessage};
    Connect();
}

// The reset also puts nextRetry back to -1, so a pending retry is dropped with the link.
void RedisSubscriber::StopServer() { a = {}; }

void RedisSubscriber::Connect() {
    LogEvent("SUBSCRIBE TO CHANNEL " + a.channelName);
    a.nextRetry = -1;
    a.link = Link::ToRedis(a.redisHost, a.channelName);
}

void RedisSubscriber::RetryConnection() {
    // The count is raised inside the argument, which is evaluated even when EnableLogs is off. The
    // wait below depends on it.
    LogEvent(fmt::format("RECONNECT ATTEMPT {}", ++a.NbRetry));
    // The waits are 0.5 s, 1 s, 1.5 s and so on, until an Opened event sets the count back to 0.
    a.nextRetry = Time::SinceStart() + a.NbRetry * ATTENTE;
}

void RedisSubscriber::FrameStep() {
    while (auto event = a.link.Next()) {
        using enum Link::Event::Kind;
        switch (event->kind) {
            case Opened:
                a.NbRetry = 0;
                LogEvent("OnSubscribe channel:" + a.channelName);
                break;
            case Message:
                LogEvent(fmt::format("OnMessage from channel '{}', {} bytes", a.channelName, event->text.size()));  // it names players
                Guarded("a real-time message", [&] { a.OnMessageAction(event->text); });
                break;
            // Only logged: the next try is scheduled by Closed, not by this event.
            case Failed: Hey::LOGError("[RedisSubscriber] " + event->text); break;
            case Closed: RetryConnection(); break;
        }
    }
    if (a.nextRetry >= 0 && Time::SinceStart() >= a.nextRetry) Connect();
}
