#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/scene/Component.h"

/// Messages that the server pushes to the player over a Redis channel. A lost connection is opened again, each time after
/// a longer wait.
class RedisSubscriber : public Component {
    COMPONENT(RedisSubscriber)
public:
    static void StartServer(const std::string& host, const std::string& channel, const Action<const std::string&>& onMessage);
    static void StopServer();
    static bool EnableLogs;

    void FrameStep() override;

private:
    static void Connect();
    static void RetryConnection();
};
