#pragma once
#include <map>
#include <memory>
#include <string>

#include "engine/core/Action.h"

/// The device's service for messages that reach the player also when the game does not run. This one is a machine without it.
class PushService {
public:
    struct Message {
        bool opened = false;  ///< the player touched it among his notifications; else it came while he plays
        std::map<std::string, std::string> data;
    };

    virtual ~PushService() = default;
    virtual void AskPermission(const Action<>& ended) { ended(); }
    /// The device's address for messages; empty when it gets none.
    virtual void RequestToken(const Action<std::string>& received) { received(""); }
    virtual void ClearNotifications() {}

    Action<std::string> newToken;  ///< the address has changed
    Action<const Message&> message;

    static std::shared_ptr<PushService> Device;  ///< stand-ins and tests put another here
};
