#pragma once
#include <string>

#include "Scripts/Models/ModelPrincipal.h"

/// Reports an error to the player and restarts the game from login.
class ComportementErreurs {
public:
    enum class ListeErreurs { UNDEFINED = 10001 };

    static bool PreventResetGame;  ///< a restart is under way, or must not happen now

    static void ResetGameFromError(RetourServeur cas, const std::string& message_debug, int IDError = -1,
                                   const std::string& message_client = {});
    static void ResetGameFromError(const std::string& message_dev, ListeErreurs erreur = ListeErreurs::UNDEFINED);
};
