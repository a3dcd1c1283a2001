#pragma once
#include <string>
#include <vector>

#include "engine/core/Action.h"

struct AdViewInfo;
struct ImpressionDatas;

/// The ids of the adverts' services, from the build's settings; all may be empty: then there are no adverts.
struct AdImplementationSettings {
    std::string AndroidAppId, IOSAppId, AppLovinSDKKey, AndroidAdmobId, IOSAdmobId;
    bool IsValide() const;  ///< not used yet
    static AdImplementationSettings Get();
};

/// The adverts. There are two kinds, interstitials between two launches and rewarded videos; each is loaded for a zone and
/// shown from there. The game sets all this up once, and calls Initialize after each login.
class AdImplementation {
public:
    // Set-up

    static void SetIds(const std::string& rewardedId, const std::string& interstitialId);
    static void SetIds(const std::vector<std::string>& rewardedIds, const std::vector<std::string>& interstitialIds);
    static void SetUserID(const std::string& userId);  ///< the player's public id
    static void SetAutoLoadAds(bool autoLoad) { AutoLoadAds = autoLoad; }
    static void SetMaxTimeLoadingBeforeShowAd(float seconds) { MaxTimeLoadingBeforeShowAds = seconds; }
    static void Initialize();

    // What the game is told, on the main thread

    static void SetOnAdWaitToStart(const Action<>& action) { OnAdWaitToStart = action; }  ///< the advert is still loading
    static void SetOnAdOpen(const Action<>& action) { OnAdOpen = action; }
    static void SetOnAdClose(const Action<>& action) { OnAdClose = action; }  ///< also after a wait that found none
    static void SetOnAdClicked(const Action<std::string, bool>& action) { OnAdClicked = action; }  ///< network
    /// Of each view, with what to call once the game's server has it.
    static void SetOnAdViewInfos(const Action<const AdViewInfo&, const Action<>&>& action) { OnAdViewInfo = action; }
    static void SetImpressionDataHandler(const Action<const ImpressionDatas&>& action) { OnImpressionDatas = action; }

    // What the player agreed to

    static void SetPrivacyConsentType(const std::string& type) { ConsentType = type; }
    static void SetPrivacyConsentResponse(const std::string& response);  ///< stays on the device
    static void SetCanRequestAds(bool can);
    static void SetGDPRFormFunction(const Action<const Action<bool>&>& show) { ShowGDPRPopup = show; }
    static void SetMustShowGDPRFormFunction(bool (*must)()) { MustShowGDPRPopup = must; }

    // Adverts. All answers are no while one is shown

    static bool HasInterstitialAvailableForZone(const std::string& zone);
    static bool HasRewardedAvailableForZone(const std::string& zone);
    static bool HasInterstitialLoadingForZone(const std::string& zone);
    static bool HasRewardedLoadingForZone(const std::string& zone);
    static void LoadInterstitial(const std::string& zone);
    static void LoadRewarded(const std::string& zone);

    /// ONCOMPLETE is always called, once: with true when the advert was seen to its end. TAG tells where in the game it is.
    static void ShowInterstitial(const std::string& zone, const Action<bool>& OnComplete, const std::string& tag);
    static void ShowRewarded(const std::string& zone, const Action<bool>& OnComplete, const std::string& tag);

    static bool AutoLoadAds;  ///< every zone is loaded at the start and again after each advert
    static bool UserConsentManagedExternaly;  ///< the game finds out which law applies
    static float MaxTimeLoadingBeforeShowAds;
    static std::string UserId;
    static std::string ConsentType;      ///< "GDPR", "CCPA" or "None"; empty until it is known
    static std::string ConsentResponse;  ///< "OK", "NON" or "UNKNOWN"
    static Action<> OnAdWaitToStart, OnAdOpen, OnAdClose;
    static Action<std::string, bool> OnAdClicked;
    static Action<const AdViewInfo&, const Action<>&> OnAdViewInfo;
    static Action<const ImpressionDatas&> OnImpressionDatas;
    static Action<const Action<bool>&> ShowGDPRPopup;
    static bool (*MustShowGDPRPopup)();
};
