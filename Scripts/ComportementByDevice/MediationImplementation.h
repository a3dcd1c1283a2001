#pragma once
#include <string>
#include <vector>

#include "engine/core/Action.h"

/// What stands between the game's adverts and the device's service: it loads zones, again after a failure, and gives each
/// advert that is shown one end. An empty zone is the first one of its kind.
class MediationImplementation {
public:
    static void SetIds(const std::string& appId, const std::vector<std::string>& rewardedIds, const std::vector<std::string>& interstitialIds);
    static void Initialize();  ///< once a run
    static void SetUserID(const std::string& id);
    static void SetCanRequestAds(bool can);

    static bool IsAvailable(bool rewarded, const std::string& zone);
    static bool IsLoading(bool rewarded, const std::string& zone);
    static void Load(bool rewarded, const std::string& zone);  ///< before the start: as soon as that is done

    /// ONCOMPLETE: whether it was seen to its end.
    static void Show(bool rewarded, const std::string& zone, const Action<bool>& OnComplete, const std::string& tag);
    static void Close();  ///< the game starts again: the advert that is shown ends now
};
