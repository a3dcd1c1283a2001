#pragma once
#include <string>

#include "engine/core/Action.h"

/// The adverts' service, and what the player agreed to. Places for adverts have names. No service offers any here.
class AdImplementation {
public:
    static std::string ConsentType;      ///< empty until the player was asked
    static std::string ConsentResponse;  ///< "OK", "NON" or "UNKNOWN"
    static void SetCanRequestAds(bool) {}
    static void SetUserID(const std::string& userId) {}
    static void Initialize() {}

    static void SetIds(const std::string& rewardedId, const std::string& interstitialId) {}
    static bool HasInterstitialAvailableForZone(const std::string& zone) { return false; }
    static bool HasRewardedAvailableForZone(const std::string& zone) { return false; }
    static bool HasInterstitialLoadingForZone(const std::string& zone) { return false; }
    static bool HasRewardedLoadingForZone(const std::string& zone) { return false; }
    static void LoadInterstitial(const std::string& zone) {}
    static void LoadRewarded(const std::string& zone) {}

    // ONCOMPLETE learns whether the advert was watched to its end

    static void ShowInterstitial(const std::string& zone, const Action<bool>& OnComplete, const std::string& tag) { OnComplete(false); }
    static void ShowRewarded(const std::string& zone, const Action<bool>& OnComplete, const std::string& tag) { OnComplete(false); }
};
