#pragma once
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"

/// An accumulator: each ball lights a lamp or takes a place, and a full one lets all its balls go.
class AccuCoinPusher : public MachineCoinPusher {
    COMPONENT(AccuCoinPusher)
public:
    /// Balls that were delivered: the count goes up one by one.
    virtual Task<> RemplissageRapideAsync(int nbAvant, int nbApres, Action<> onComplete);
};
