#pragma once
#include <string>

/// The application controller: starts the game, logs out and in again, and keeps the run together.
class GameController {
public:
    static bool IsDeco;  ///< logged out

    static void ResetGame();                ///< the soft restart from login
    static void DoDeco(bool unloadScene);   ///< disconnects and brings all session state back
    static void QuitApp();

    static void SeVolumeMusique(int percent);
    static void SeVolumeSFX(int percent);
    static std::string GetOfflineTextLang(const std::string& lang);  ///< the built-in text table, as JSON text

    static void UpdateView();  ///< the current view and pop-up read the models again
    static void UpdateViewApresAchat(bool majCompteurs);
};
