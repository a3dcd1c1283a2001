#pragma once
#include "engine/core/Action.h"

/// The form in which players of some countries say what adverts may know of them. A computer has none.
class GoogleUserMessagingPlatform {
public:
    static bool IsFormAvailable() { return false; }
    static bool IsFormRequired() { return false; }
    static bool IsGDPRRequired() { return false; }
    static bool CanShowAds() { return false; }
    static bool CanShowPersonalizedAds() { return false; }
    static bool GetConsentForAdditional(int provider) { return false; }
    static void ShowForm(const Action<>& onClosed) { onClosed(); }
};

/// Counts what players do, as far as they agreed to it. There is no such service here.
class AnalyticsInitializer {
public:
    static void MajConsent() {}
};
