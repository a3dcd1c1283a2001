#pragma once
#include "Scripts/ComportementByDevice/SignInWithAppleOrGoogle.h"

/// Ties the player's game account to his account with Google.
class ConnectWithGoogle {
public:
    static bool IsConnected;  ///< the last sign-in succeeded
    static GoogleSignInUser User;  ///< who it was; his data belong in no log
    /// ONCOMPLETE is called unless the account turned out to be another player's: then the game starts again as him.
    /// SILENT: without a window if that is possible; SILENTONLY: or else not at all.
    static void SignIn(const Action<>& OnComplete, bool silent = false, bool silentOnly = false);
    static void SignOut(const Action<>& OnComplete);
};
