#pragma once
#include <string>

#include "engine/core/Action.h"

struct AppleSignInUser {
    std::string UserId, Email, FirstName, LastName;
};

/// The account with Apple that a player can tie to his own.
class ConnectWithApple {
public:
    static bool IsSupported();
    static bool IsConnected;  ///< the last sign-in succeeded
    static AppleSignInUser User;  ///< who it was; his data belong in no log
    /// ONCOMPLETE is called unless the account turned out to be another player's: then the game starts again as him.
    static void Connect(const Action<>& OnComplete, const std::string& appleID = {});
    static void Disconnect(const Action<>& OnComplete);
};
