#pragma once
#include <string>

#include "engine/core/Action.h"

/// One- and two-button dialogs above everything. The game goes on behind them.
class NativeDialogs {
public:
    static void AfficheDialog(const std::string& titre, const std::string& texte, const std::string& bouton, const Action<>& action,
                              bool forceAffichage = true, bool preventReset = true);
};
