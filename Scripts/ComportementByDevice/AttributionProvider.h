#pragma once
#include <string>

/// Reports events to the attribution service, which this machine does not have.
class AttributionProvider {
public:
    static void Init() {}
    static void SendLogin() {}
    static void SendEvent(const std::string& name);
    static void SetIOSConversionValue(int value);
    static void SetGDPRResult(bool consented) {}
    static std::string GetSingularLinksAppend() { return ""; }  ///< what ends a link to another game of the maker

    static int iOSTrackingStatus;  ///< the device's answer to the question whether the player may be tracked
    // Set by the server
    static bool UseSingular, LogIOSPurchases, LogAndroidPurchases;
};
