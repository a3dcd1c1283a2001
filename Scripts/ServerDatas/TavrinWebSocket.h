#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/scene/Component.h"

/// Messages that the server pushes to the player over a WebSocket. While it is wanted a lost one is opened again.
class TavrinWebSocket : public Component {
    COMPONENT(TavrinWebSocket)
public:
    /// Nothing happens without a login or without an address from the server.
    static void ConnectZM(const Action<const std::string&>& onMessage);
    static void Disconnect();

    void FrameStep() override;
};
