#pragma once
#include <string>

#include "engine/scene/Component.h"

/// Links into the game, from whatever source. One that comes too early waits until the game listens; what the link means
/// is for the game to say. A link that brought the player to install the game is kept until it has been used.
class DeepLinking : public Component {
    COMPONENT(DeepLinking)
public:
    static bool HasFocus;  ///< the game's window has the player's attention

    // The game listens. HANDLER answers whether the link is done with; otherwise ValideWaiting tells so later

    static void StartListening(bool (*handler)(const std::string& link));
    static void StopListening();
    static void ValideWaiting(const std::string& link);
    static void Pause();
    static void Resume();

    // Where links come from

    static void OnDeepLink(const std::string& link);  ///< the system opened the game with it
    static void OnDeepLinkUrl(const std::string& link);  ///< the game's server
    static void SetNotifDeeplink(const std::string& link);  ///< a notification: never takes another's place
    static void OnDeferredDeepLink(const std::string& link);  ///< led to the installation
    /// Only tests use it yet.
    static void OnInstallReferrer(const std::string& referrer);  ///< the store's text on how the player came
    static std::string GetDeferrerdDeeplink();
    static std::string GetInstallReferrerLink();

    /// What a log may show of a link: who reads a whole reward or e-mail link could use it.
    static std::string PourJournal(const std::string& link);

    void FrameStep() override;
    void FocusChanged(bool focused) override { HasFocus = focused; }
};
