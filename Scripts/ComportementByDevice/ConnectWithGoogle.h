#pragma once
#include <string>

#include "engine/core/Action.h"

/// The account with Google that a player can tie to his own. A computer offers none: every sign-in ends unconnected.
class ConnectWithGoogle {
public:
    static constexpr bool IsConnected = false;
    static std::string User() { return ""; }  ///< a description of who signed in, without his tokens
    static void SignIn(const Action<>& OnComplete, bool silent = false, bool silentOnly = false) { OnComplete(); }
};
