#pragma once
#include "Scripts/Comportements/Notifs/INotifImplementation.h"

/// Push messages through the device's service. A message that the player opens can lead to a place in the game.
class NotifPushImpl : public INotifImplementation {
public:
    void Initialize(const Action<bool, std::string>& OnTokenReceived) override;
};
