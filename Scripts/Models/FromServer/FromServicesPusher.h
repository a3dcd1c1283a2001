#pragma once
#include <memory>

#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Utilities/Json.h"

class HistoAttaque;

/// Reads the replies of the pusher's services, and keeps what the pusher's screen needs of them and no model holds.
class FromServicesPusher {
public:
    static RetourServeur PaseDatas(const Json& reply);
    static void ResetVars();

    static Json LastDatas;  ///< the last reply's block
    static std::shared_ptr<HistoAttaque> InfoAttaque;  ///< whom the player attacks, when the last reply tells
    static bool AffichePopupTirelire;  ///< the money box asks for a review of the game

    static int ForceSens;  ///< where the next launch must go: 1 right, -1 left, 0 anywhere

    // The last harvest of an exit tray

    static int AddBillesNextLevel, GainGoldNextLevel;
};
