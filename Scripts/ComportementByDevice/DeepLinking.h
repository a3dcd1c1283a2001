#pragma once
#include <string>

/// Links into the game, from outside or from the server.
class DeepLinking {
public:
    static bool HasFocus;  ///< the game's window has the player's attention
    static void OnDeepLinkUrl(const std::string& link);
    static void StartListening(bool (*handler)(const std::string& link)) {}
    static void StopListening() {}
    static void Pause() {}
    static void Resume() {}
    static void OnResumeActivity() {}
};
