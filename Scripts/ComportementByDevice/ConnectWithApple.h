#pragma once
#include "Scripts/ComportementByDevice/SignInWithAppleOrGoogle.h"

/// Ties the player's game account to his account with Apple.
class ConnectWithApple {
public:
    static bool IsSupported() { return SignInWithAppleOrGoogle::Apple_Supported; }
    static bool IsConnected;  ///< the last sign-in succeeded
    static AppleSignInUser User;  ///< who it was; his data belong in no log
    /// ONCOMPLETE is called unless the account turned out to be another player's: then the game starts again as him.
    static void Connect(const Action<>& OnComplete, const std::string& appleID = {});
    static void Disconnect(const Action<>& OnComplete);
};
