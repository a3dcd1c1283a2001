#include "Scripts/ComportementByDevice/GoogleUserMessagingPlatform.h"

#include "engine/core/Statics.h"

using Plateforme = GoogleUserMessagingPlatform;

ConsentStatus Plateforme::ConsentStatus = AtLoad(ConsentStatus);

void Plateforme::Initialize(const Action<::ConsentStatus>& OnComplete) { OnComplete(ConsentStatus = ConsentStatus::NOT_REQUIRED); }
void Plateforme::SetOnStatusChangedListener(const Action<::ConsentStatus>&) {}
bool Plateforme::IsFormAvailable() { return false; }
bool Plateforme::IsFormRequired() { return ConsentStatus == ConsentStatus::REQUIRED; }
void Plateforme::ShowForm(const Action<>& onClosed) { onClosed(); }
void Plateforme::ShowFormIfRequired(const Action<bool>& onComplete) { onComplete(false); }
bool Plateforme::IsGDPRRequired() { return false; }
bool Plateforme::CanShowAds() { return true; }
bool Plateforme::CanShowPersonalizedAds() { return true; }
bool Plateforme::GetCanRequestAds() { return true; }
bool Plateforme::GetConsentForVendor(int) { return true; }
bool Plateforme::GetConsentForAdditional(int) { return true; }
bool Plateforme::UserConsentedAll(const std::vector<int>&, const std::vector<int>&) { return true; }
bool Plateforme::GetAnalyticsAdStorage() { return true; }
bool Plateforme::GetAnalyticsAdUserData() { return true; }
bool Plateforme::GetAnalyticsAdPersonalization() { return true; }
