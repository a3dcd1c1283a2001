#pragma once
#include <string>

#include "Scripts/Models/ModelPrincipal.h"

/// Where a failed exchange with the server, unusable data or a refused player ends: logs out, tells the player why, and
/// restarts the game from login. Of a burst of errors only the first shows.
class ComportementErreurs {
public:
    enum class ListeErreurs { UNDEFINED = 10001 };

    static bool PreventResetGame;  ///< an error is being dealt with: further ones are only logged

    static void ResetGameFromError(RetourServeur cas, const std::string& message_debug, int IDError = -1,
                                   const std::string& message_client = {});
    static void ResetGameFromError(const std::string& message_dev, ListeErreurs erreur = ListeErreurs::UNDEFINED);
    static void ResetGameFromError(int erreur) { ResetGameFromError(RetourServeur::ERREUR, {}, erreur); }
};
