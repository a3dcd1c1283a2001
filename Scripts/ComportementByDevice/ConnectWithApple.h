#pragma once
#include <string>

#include "engine/core/Action.h"

/// The account with Apple that a player can tie to his own. A computer offers none: every sign-in ends unconnected.
class ConnectWithApple {
public:
    static constexpr bool IsSupported = false, IsConnected = false;
    static std::string User() { return ""; }  ///< a description of who signed in
    static void Connect(const Action<>& OnComplete, const std::string& appleID = {}) { OnComplete(); }
};
