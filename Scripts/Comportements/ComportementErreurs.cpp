#include "Scripts/Comportements/ComportementErreurs.h"

#include <fmt/format.h>

#include "Scripts/Mains/GameController.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Statics.h"

bool ComportementErreurs::PreventResetGame = AtLoad(PreventResetGame);

void ComportementErreurs::ResetGameFromError(RetourServeur cas, const std::string& message_debug, int IDError, const std::string&) {
    Hey::LOGError(fmt::format("[ComportementErreur] ResetGameFromError : cas:{} - message:{} - {}", EnumName(cas), message_debug, IDError));
    if (std::exchange(PreventResetGame, true)) return;
    GameController::DoDeco(true);
}

void ComportementErreurs::ResetGameFromError(const std::string& message_dev, ListeErreurs erreur) {
    ResetGameFromError(RetourServeur::ERREUR, message_dev, int(erreur));
}
