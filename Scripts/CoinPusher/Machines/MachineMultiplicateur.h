#pragma once
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"

/// Makes several balls of one; the distributor behind it then takes them out.
class MachineMultiplicateur : public MachineCoinPusher {
    COMPONENT(MachineMultiplicateur)
public:
    void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) override { onComplete(); }
    Ref<BilleCoinPusher> GetBille();  ///< the next one; after the last the distributor asks no more
    Task<> AnimLancementBille() { co_return; }
    void StopAnimation() {}
};
