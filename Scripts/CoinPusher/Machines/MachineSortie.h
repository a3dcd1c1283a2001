#pragma once
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"

/// The exit tray: gathers balls for the next level until there are enough to collect.
class MachineSortie : public MachineCoinPusher {
    COMPONENT(MachineSortie)
public:
    void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) override { onComplete(); }
    /// Sends balls on. ONCOMPLETEBILLE: one has reached the end of the exit pipe. Ends when all have.
    Task<> PlayAnimSortie(int nb, Action<> onCompleteBille) { co_return; }
    void DisplaySurOverlay(bool active) {}
    void AllumerTuyau(bool active) {}
};
