#pragma once
#include <string>

/// One view of an advert.
struct AdViewInfo {
    std::string Network = "N/A";
    bool Complete = false;  ///< watched to the end
    int NbClicks = 0;
    std::string Type;       ///< "Interstitial" or "Rewarded"
    double eCPM = 0, Revenus = 0;
    std::string RevenusCurrency;
    std::string UserID;     ///< the player's public id
};
