#pragma once
#include <string>

#include "Scripts/Models/FromServer/FromServicesRecompenses.h"
#include "engine/core/Action.h"

/// Rewards from outside the game. The reply shows itself what they give.
class ActionsRecompensesExternes {
public:
    static void RecupererRecompenseExterneID(const std::string& id_recompense, const Action<ResultatRecolteRecompense>& OnComplete);
    static void RecupererRecompenseExterneCode(const std::string& code_recompense, const Action<ResultatRecolteRecompense>& OnComplete);
};
