#pragma once
#include <string>
#include <vector>

#include "engine/core/Action.h"
#include "engine/scene/Component.h"

enum class ConsentStatus { UNKNOWN, NOT_REQUIRED, REQUIRED, OBTAINED };

/// The form in which players of some countries say what adverts and measurements may know of them, and their answers.
/// The device keeps these, whoever plays on it.
class GoogleUserMessagingPlatform : public Component {
    COMPONENT(GoogleUserMessagingPlatform)
public:
    enum VendorsIds { Google = 755 };
    enum ExternalIds {
        AppLovin = 1301, Liftoff = 1423, AdColony = 2710, Chartboost = 2898, Mediation = 2900, EngineAds = 3234, Singular = 1046
    };

    static void Initialize(const Action<::ConsentStatus>& OnComplete);
    static void SetOnStatusChangedListener(const Action<::ConsentStatus>& listener);  ///< not used yet

    // The form. Whoever asked for it is told once it is gone, however that came, and also when it never shows

    static bool IsFormAvailable();
    static bool IsFormRequired();
    static void ShowForm(const Action<>& onClosed = {});
    static void ShowFormIfRequired(const Action<bool>& onComplete);  ///< whether it was shown; not used yet

    // What was answered

    static bool IsGDPRRequired();  ///< the law of the player's country asks for the form
    static bool CanShowAds();
    static bool CanShowPersonalizedAds();
    static bool GetCanRequestAds();  ///< not used yet
    static bool GetConsentForVendor(int id);
    static bool GetConsentForAdditional(int id);
    static bool UserConsentedAll(const std::vector<int>& vendorIds, const std::vector<int>& externalIds);  ///< not used yet
    static bool GetAnalyticsAdStorage();
    static bool GetAnalyticsAdUserData();
    static bool GetAnalyticsAdPersonalization();

    static std::string GetPurposeConsent();             ///< not used yet
    static std::string GetPurposeLegitimateInterest();  ///< not used yet
    static std::string GetVendorConsent();
    static std::string GetVendorLegitimateInterest();  ///< not used yet
    static std::string GetAddtlConsent();

    static ::ConsentStatus ConsentStatus;

    void FrameStep() override;
};
