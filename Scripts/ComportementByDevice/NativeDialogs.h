#pragma once
#include <string>

#include "engine/core/Action.h"

/// Messages above everything that wait for an answer; the game goes on behind them. One shows at a time, the others wait.
/// FORCEAFFICHAGE: at once, and all others are closed without an answer. PREVENTRESET: while it waits, coming back late
/// to the game does not restart it.
class NativeDialogs {
public:
    static void AfficheDialog(const std::string& titre, const std::string& texte, const std::string& bouton, const Action<>& action,
                              bool forceAffichage = true, bool preventReset = true);
    static void AfficheDialogueOuiNon(const std::string& titre, const std::string& texte, const std::string& bouton_oui,
                                      const std::string& bouton_non, const Action<>& action_oui, const Action<>& action_non,
                                      bool forceAffichage = true, bool preventReset = true);
    /// An empty text counts as no.
    static void AfficheDialogueInput(const std::string& titre, const std::string& texte, const std::string& bouton_oui,
                                     const std::string& bouton_non, const std::string& placeholder,
                                     const Action<std::string>& action_oui, const Action<>& action_non, bool forceAffichage = true,
                                     bool preventReset = true);
    static void CloseDialogs();
};
