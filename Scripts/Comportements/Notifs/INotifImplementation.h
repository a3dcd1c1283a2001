#pragma once
#include <string>

#include "engine/core/Action.h"

/// Where the device's address for push messages comes from.
class INotifImplementation {
public:
    virtual ~INotifImplementation() = default;
    /// Asks the player's permission when that is needed. OnTokenReceived(success, token) can come more than once.
    virtual void Initialize(const Action<bool, std::string>& OnTokenReceived) = 0;
};
