#pragma once
#include "Scripts/CoinPusher/InfoBulleGainsJackpot.h"

/// The same table for the money box's slot machine, whose symbols win gold.
class InfoBulleGainsCashMode : public InfoBulleGains {
    COMPONENT(InfoBulleGainsCashMode)
public:
    void AfficherBulleInfo() { Montrer(1.3f); }
    void CacherBulleInfo() { Cacher(); }

private:
    std::vector<std::string> Gains() const override;
};
