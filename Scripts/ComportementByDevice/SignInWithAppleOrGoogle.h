#pragma once
#include <string>

#include "engine/core/Action.h"

/// What the application is for both companies, from the build's settings; all may be empty.
struct SignInWithAppleOrGoogleSettings {
    std::string APP_URL_SCHEME, URL_APPLECONNECT_REDIRECT, APPLECONNECT_CLIENT_ID;
    std::string APPLECONNECT_SCOPE;  ///< words with blanks between them
    std::string Google_WebClientID, Google_IosClientID;
    std::string Google_IosClientScheme() const;  ///< the id's parts, the last one first; not used yet
    bool IsValide() const;                       ///< not used yet
    static SignInWithAppleOrGoogleSettings Get();
};

struct AppleSignInUser {
    std::string UserId, Email, FirstName, LastName;
};
struct GoogleSignInUser {
    std::string UserId, Email, DisplayName, GivenName, FamilyName, PhotoUrl;
};

/// Who the player is for Apple or Google. One sign-in with each is under way at a time: a new one ends the one before as
/// failed. Who it is belongs in no log, for the id alone opens his account here.
class SignInWithAppleOrGoogle {
public:
    static constexpr bool Apple_Supported = true;
    /// With an id that is already known nobody is asked.
    static void Apple_SignIn(const Action<bool, AppleSignInUser>& OnComplete, const std::string& AppleID = {});
    static void Apple_SignOut(const Action<>& OnComplete);  ///< Apple keeps who it was

    /// SILENT: without asking the player if that is possible; SILENTONLY: or else not at all.
    static void Google_SignIn(const Action<bool, GoogleSignInUser>& OnComplete, bool silent, bool silentOnly);
    static void Google_SignOut(const Action<>& OnComplete);
};
