#pragma once
#include <string>
#include <vector>

/// One view of an advert.
struct AdViewInfo {
    std::string Network = "N/A";
    bool Complete = false;  ///< watched to the end
    int NbClicks = 0;
    std::string Type;       ///< "Interstitial" or "Rewarded"
    double eCPM = 0, Revenus = 0;
    std::string RevenusCurrency;
    std::string UserID;     ///< the player's public id
    bool Sent = false;      ///< handed to the game, which has not yet said that the server has it
    int Numero = 0;         ///< tells it from the others of this run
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

/// The views that the game's server does not have yet, on the device after every change: one that a crash or a lost line cut
/// short is reported at the next login.
class AdViewInfos {
public:
    static void Start(bool rewarded, const std::string& network, double ecpm);  ///< in hundredths
    static AdViewInfo* EnCours();  ///< the view under way, or null
    static void Save();
    static void Terminer();     ///< it is over: the game is told
    static void SendWaiting();  ///< after a login: all that the server has not said to have
};
