#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/core/Task.h"

/// The login, from the first request to the player's texts: INIT, the terms on a first run, LOGIN, texts.
class ComportementLogin {
public:
    /// ONCOMPLETE is called once, when an active player is logged in and the texts are there.
    static void Start(const Action<bool>& OnComplete);
    static std::string GetDeviceLang();  ///< for texts before the login

    // Links from outside. They may accept an invitation, collect a reward, confirm an e-mail address, or open a screen or a
    // page; nothing else, whoever wrote them

    /// Whether the link is done with; otherwise DeepLinking is told later.
    static bool OnDeepLinkReceived(const std::string& link);
    static Task<> ValideEmailInApp(std::string link, Action<> OnComplete);

    // Updates from the store, offered at most every MINTIME seconds

    static void AndroidUpdateReadyToDownload(float mintime);
    static void AndroidUpdateReadyToInstall(float mintime);
    static void TryUpdateFlex();  ///< not used yet
    static Task<> DoInstallUpdateWaiting();
};
