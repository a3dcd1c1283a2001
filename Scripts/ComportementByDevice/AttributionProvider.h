#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/scene/Component.h"

struct AdViewInfo;
struct ImpressionDatas;

/// Tells the maker's services where players come from and what they bring: logins, events that the server names, purchases,
/// adverts. What happens before the player allowed it waits on the device.
class AttributionProvider : public Component {
    COMPONENT(AttributionProvider)
public:
    static void Init();  ///< from here on it may start
    static void SendLogin();
    static void SendEvent(const std::string& name);
    static void SendPurchase(const std::string& currency, float revenue);
    static bool CanAfficheDemandeTracking();                           ///< not used yet
    static void AfficherDemandeTracking(const Action<int>& callback);  ///< not used yet
    static void MajPushID(const std::string& token);
    static void SetGDPRResult(bool consented);
    static void SetIOSConversionValue(int value);
    static std::string GetSingularLinksAppend();  ///< what ends a link to another game of the maker

    // Told by the adverts

    static void OnAdImpressionData(const ImpressionDatas& datas);
    static void OnAdViewInfo(const AdViewInfo& view, const Action<>& recue);
    static void OnAdClicked(const std::string& network, bool rewarded);

    static int iOSTrackingStatus;  ///< the device's answer to the question whether the player may be tracked
    // Set by the server
    static bool UseSingular, LogIOSPurchases, LogAndroidPurchases;

    void Created() override;
};
