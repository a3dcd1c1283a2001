#include "Scripts/ComportementByDevice/AdImplementation.h"

#include "Scripts/ComportementByDevice/AdViewInfo.h"
#include "engine/core/Statics.h"

using Ads = AdImplementation;

bool Ads::AutoLoadAds = AtLoad(AutoLoadAds, true), Ads::UserConsentManagedExternaly = AtLoad(UserConsentManagedExternaly);
float Ads::MaxTimeLoadingBeforeShowAds = AtLoad(MaxTimeLoadingBeforeShowAds);
std::string Ads::UserId = AtLoad(UserId), Ads::ConsentType = AtLoad(ConsentType), Ads::ConsentResponse = AtLoad(ConsentResponse, "UNKNOWN");
Action<> Ads::OnAdWaitToStart = AtLoad(OnAdWaitToStart), Ads::OnAdOpen = AtLoad(OnAdOpen), Ads::OnAdClose = AtLoad(OnAdClose);
Action<std::string, bool> Ads::OnAdClicked = AtLoad(OnAdClicked);
Action<const AdViewInfo&> Ads::OnAdViewInfo = AtLoad(OnAdViewInfo);
Action<const ImpressionDatas&> Ads::OnImpressionDatas = AtLoad(OnImpressionDatas);
Action<Action<bool>> Ads::ShowGDPRPopup = AtLoad(ShowGDPRPopup);
bool (*Ads::MustShowGDPRPopup)() = AtLoad(MustShowGDPRPopup);

void Ads::SetIds(const std::string& rewardedId, const std::string& interstitialId) {
    SetIds(std::vector{rewardedId}, std::vector{interstitialId});
}
void Ads::SetIds(const std::vector<std::string>&, const std::vector<std::string>&) {}
void Ads::SetUserID(const std::string& userId) { UserId = userId; }
void Ads::Initialize() {}
void Ads::SetPrivacyConsentResponse(const std::string& response) {
    ConsentResponse = response == "OK" || response == "NON" ? response : "UNKNOWN";
}
void Ads::SetCanRequestAds(bool) {}

bool Ads::HasInterstitialAvailableForZone(const std::string&) { return false; }
bool Ads::HasRewardedAvailableForZone(const std::string&) { return false; }
bool Ads::HasInterstitialLoadingForZone(const std::string&) { return false; }
bool Ads::HasRewardedLoadingForZone(const std::string&) { return false; }
void Ads::LoadInterstitial(const std::string&) {}
void Ads::LoadRewarded(const std::string&) {}
void Ads::ShowInterstitial(const std::string&, const Action<bool>& OnComplete, const std::string&) { OnComplete(false); }
void Ads::ShowRewarded(const std::string&, const Action<bool>& OnComplete, const std::string&) { OnComplete(false); }
