#pragma once
#include <vector>

#include "Scripts/CoinPusher/GainSlotCP.h"
#include "Scripts/Utilities/Json.h"
#include "engine/core/Ref.h"

class MachineCoinPusher;

/// What the server says of one pusher level between two launches.
struct ParamsNiveauCoinPusher {
    int numNiveau = 0;
    int nbBillesNiveau = 0;  ///< waiting in the level's launcher
    bool HasJackpot = false;
    std::vector<GainSlotCP> GainsBonusEnAttente;  ///< still to be paid
    int billesDansTirelire = 0, GainGoldTirelire = 0;
    int billesDansSortie = 0;
    int NbBillesSortiePourCollecte = 0;  ///< the exit tray needs so many
    int BillesCollectables = 0;          ///< and would now give so many

    /// From an object, or from a list of at least seven values; only the list tells of a jackpot.
    static ParamsNiveauCoinPusher FromServerData(const Json& data);

    bool IsSortieCollectable() const;

    // Tells each machine of the level its level number, then its own parameters

    void InitNumMachines(const std::vector<Ref<MachineCoinPusher>>& machines) const;
    void InitMachines(const std::vector<Ref<MachineCoinPusher>>& machines) const;

private:
    Json _paramsElements;  ///< by machine id
};
