#pragma once
#include <string>

/// One view of an advert. It is written down at every change: a view that a crash cuts short is reported at the next start.
struct AdViewInfo {
    std::string Network = "N/A";
    bool Complete = false;  ///< watched to the end
    int NbClicks = 0;
    std::string Type;       ///< "Interstitial" or "Rewarded"
    double eCPM = 0, Revenus = 0;
    std::string RevenusCurrency;
    std::string UserID;     ///< the player's public id
    bool Sent = false, Rewarded = false;
    bool Started = false;   ///< there was a view
};

/// What one showing of an advert earned.
struct ImpressionDatas {
    double ImpressionRevenue = 0;
    std::string Precision;
    bool Rewarded = false;
    std::string CurrencyCode;
    std::string AdSourceName;     ///< the network
    std::string AdPlacementName;  ///< the zone
    std::string AdGroupName;
};
