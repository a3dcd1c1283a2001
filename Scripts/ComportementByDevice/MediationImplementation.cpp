/*
 * Loads adverts by zone, shows one at a time and reports their course to AdImplementation and
 * AdViewInfos. SetIds must come before Initialize, which starts the service; zones asked for
 * before the start has succeeded are only noted, and Demarre loads them. The service's events are
 * handed to the main thread, where Recevoir sorts them: load results update the zone, the others
 * concern the advert in AdPlaying, which ends in AdComplete. All of this shares etat.
 */
#include "Scripts/ComportementByDevice/MediationImplementation.h"

#include <map>
#include <optional>

#include "Scripts/ComportementByDevice/AdImplementation.h"
#include "Scripts/ComportementByDevice/AdViewInfo.h"
#include "Scripts/ComportementByDevice/AdsAsyncUtils.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/device/Adverts.h"

using M = MediationImplementation;
using Ads = AdImplementation;
using Service = AdvertService;
using Kind = Service::Event::Kind;

namespace {

/// A zone that was asked for.
struct Emplacement {
    // Network and eCPM come with the Loaded event and are kept for the record that starts at
    // Shown.
    std::string NetworkName;
    double eCPM = 0;
    int NbFail = 0;  // in a row
    // Set while a retry waits or until the next Charger, which cancels it.
    std::optional<CancelSource> prochainEssai;
};

// The advert now on screen. complete gathers whether it was watched to its end, which is what the
// caller learns at Dismissed.
struct Affichage {
    std::string zone;
    bool rewarded = false, complete = false;
    Action<bool> OnAdPlayComplete;
};

struct Etat {
    std::string AppID;
    std::vector<std::string> zones[2];  // interstitial, rewarded
    std::map<std::pair<bool, std::string>, Emplacement> ads;
    bool IsInit = false, IsInitComplete = false;
    // Empty until SetCanRequestAds is called; a value given before the start is passed on in
    // Demarre.
    std::optional<bool> CanRequestAds;
    std::optional<Affichage> AdPlaying;

    bool AdSupported() const { return !AppID.empty() && !(zones[0].empty() && zones[1].empty()); }
    const std::string& Zone(bool rewarded, const std::string& zone) const {
        // An empty name stands for the first zone of its kind, and stays empty if there is none.
        // The result refers to the argument or to the list, so it must not outlive either.
        return zone.empty() && !zones[rewarded].empty() ? zones[rewarded].front() : zone;
    }
} etat = AtLoad(etat);

void Charger(bool rewarded, const std::string& zone) {
    Emplacement& ad = etat.ads[{rewarded, zone}];
    // A load asked for directly replaces the waiting retry, so the two do not both run.
    if (ad.prochainEssai) ad.prochainEssai->Cancel();
    ad.prochainEssai.reset();
    // A zone that is Loading or Loaded is left alone.
    if (Service::Device->StateOf(zone, rewarded) == Service::State::New) Service::Device->Load(zone, rewarded);
}

void ChargerTout() {
    for (bool rewarded : {true, false})
        for (const std::string& zone : etat.zones[rewarded]) M::Load(rewarded, zone);
}

void Reessayer(const Service::Event& event, Emplacement& ad) {
    constexpr int PAS = 5, MAX = 60;  // seconds
    ad.prochainEssai.emplace();
    // The wait grows by 5 seconds with each failure in a row: 5, 10, 15, and from the twelfth on
    // 60. Charger leaves NbFail as it is; only a Loaded event sets it back to 0.
    AdsAsyncUtils::DelayCall([rewarded = event.rewarded, zone = event.zone] { Charger(rewarded, zone); },
                             1000 * std::min(PAS * ++ad.NbFail, MAX), *ad.prochainEssai);
}

// The one end of an advert, whatever brought it.
void AdComplete(bool ok) {
    // Needs an advert in AdPlaying; the callers check this. It is moved out and cleared before the
    // callback, so that the callback can already show another advert.
    Affichage fini = std::move(*etat.AdPlaying);
    etat.AdPlaying.reset();
    Guarded("the end of an advert", [&] { fini.OnAdPlayComplete(ok); });
    AdViewInfos::Terminer();
    // Fetches the next advert for the same zone.
    if (Ads::AutoLoadAds) M::Load(fini.rewarded, fini.zone);
}

void OnAdImpression(const Service::Event& event) {
    if (AdViewInfo* vue = AdViewInfos::EnCours()) {
        vue->Revenus = event.revenue;
        vue->RevenusCurrency = event.currency;
        AdViewInfos::Save();
    }
    Ads::OnImpressionDatas({.ImpressionRevenue = event.revenue,
                            .Rewarded = event.rewarded,
                            .CurrencyCode = event.currency,
                            .AdSourceName = event.network,
                            .AdPlacementName = event.zone,
                            .AdGroupName = event.space});
}

void OnAdClick() {
    std::string network;
    // Without a record under way the click is still reported, with an empty network.
    if (AdViewInfo* vue = AdViewInfos::EnCours()) {
        ++vue->NbClicks;
        network = vue->Network;
        AdViewInfos::Save();
    }
    Ads::OnAdClicked(network, false);
}

void Recevoir(const Service::Event& event) {
    auto found = etat.ads.find({event.rewarded, event.zone});
    // Events for a zone that was not asked for are dropped.
    if (found == etat.ads.end()) return;
    Emplacement& ad = found->second;
    if (event.kind == Kind::Loaded) {
        ad.NetworkName = event.network;
        ad.eCPM = event.ecpm;
        ad.NbFail = 0;
        return;
    }
    // Load results are dealt with before the check for a playing advert, since they come mostly
    // when none is on screen.
    if (event.kind == Kind::FailedToLoad) return Reessayer(event, ad);

    std::optional<Affichage>& playing = etat.AdPlaying;
    // A late event of an advert that has already ended, or of another zone, must not touch the one
    // now playing.
    if (!playing || playing->rewarded != event.rewarded || playing->zone != event.zone) return;
    switch (event.kind) {
        case Kind::Shown: return AdViewInfos::Start(event.rewarded, ad.NetworkName, ad.eCPM);
        case Kind::Earned: return OnAdImpression(event);
        case Kind::Clicked: return OnAdClick();
        // Completed only sets the flag; the advert goes on until Dismissed.
        case Kind::Completed: playing->complete = true; break;
        // An interstitial counts as complete once it is dismissed. A rewarded one needs Completed
        // first: left early, it ends with false.
        case Kind::Dismissed: playing->complete |= !event.rewarded; break;
        // Other kinds, FailedToShow among them, end the advert as a failure.
        default: return AdComplete(false);
    }
    // The record must be written before AdComplete, which closes it.
    if (AdViewInfo* vue = AdViewInfos::EnCours()) vue->Complete = playing->complete;
    if (event.kind == Kind::Dismissed) AdComplete(playing->complete);
}

void Demarre(bool success, const std::string& error) {
    if (!success) return Hey::LOGSTD("[MediationImplementation] no adverts: " + error);
    // User and permission are handed over before the first load below.
    if (!Ads::UserId.empty()) Service::Device->SetUser(Ads::UserId);
    if (etat.CanRequestAds) Service::Device->SetMayAsk(*etat.CanRequestAds);
    etat.IsInitComplete = true;
    // Runs over a copy, so that changes to etat.ads on the way do not disturb the loop.
    // IsInitComplete is already true here, as M::Load in ChargerTout would otherwise only note the
    // zones.
    for (const auto& [ad, _] : std::map(etat.ads)) Charger(ad.first, ad.second);
    if (Ads::AutoLoadAds) ChargerTout();
}

}  // namespace

void M::SetIds(const std::string& appId, const std::vector<std::string>& rewardedIds, const std::vector<std::string>& interstitialIds) {
    etat.AppID = appId;
    // The index is the rewarded flag: false is 0, true is 1.
    etat.zones[0] = interstitialIds;
    etat.zones[1] = rewardedIds;
}

void M::Initialize() {
    // The exchange is reached only when ids are set, so a call made too early does not use up the
    // one start.
    if (!etat.AdSupported() || std::exchange(etat.IsInit, true)) return;
    // Set before Start, so that no early event is missed. The event is captured by value because
    // Recevoir may run after this call has returned.
    Service::Device->told = [](const Service::Event& event) { AdsAsyncUtils::CallOnMainThread([event] { Recevoir(event); }); };
    Service::Terms terms{.mayAsk = Ads::ConsentResponse != "UNKNOWN",
                         .gdpr = Ads::ConsentType == "GDPR",
                         .ccpa = Ads::ConsentType == "CCPA",
                         .agreed = Ads::ConsentResponse == "OK"};
    Service::Device->Start(etat.AppID, terms, [](bool success, std::string error) {
        AdsAsyncUtils::CallOnMainThread([success, error] { Demarre(success, error); });
    });
}

void M::SetUserID(const std::string& id) {
    // Before the start has succeeded the id is not kept here; Demarre takes it from Ads::UserId.
    if (etat.IsInitComplete) Service::Device->SetUser(id);
}

void M::SetCanRequestAds(bool can) {
    etat.CanRequestAds = can;
    if (etat.IsInitComplete) Service::Device->SetMayAsk(can);
}

static bool Est(Service::State state, bool rewarded, const std::string& zone) {
    const std::string& own = etat.Zone(rewarded, zone);
    // While an advert plays, no zone counts as loaded or loading. count looks the zone up without
    // creating an entry.
    return etat.IsInitComplete && !etat.AdPlaying && etat.ads.count({rewarded, own}) && Service::Device->StateOf(own, rewarded) == state;
}
bool M::IsAvailable(bool rewarded, const std::string& zone) { return Est(Service::State::Loaded, rewarded, zone); }
bool M::IsLoading(bool rewarded, const std::string& zone) { return Est(Service::State::Loading, rewarded, zone); }

void M::Load(bool rewarded, const std::string& zone) {
    const std::string& own = etat.Zone(rewarded, zone);
    if (own.empty()) return;
    // Until the start has succeeded the zone only gets its entry in ads, which Demarre goes
    // through later.
    if (etat.IsInitComplete) Charger(rewarded, own);
    else etat.ads[{rewarded, own}];
}

void M::Show(bool rewarded, const std::string& zone, const Action<bool>& OnComplete, const std::string& tag) {
    if (!IsAvailable(rewarded, zone)) return OnComplete(false);
    const std::string own = etat.Zone(rewarded, zone);
    // Must be set before the service is called, because Recevoir drops events that match no
    // playing advert.
    etat.AdPlaying = Affichage{own, rewarded, false, OnComplete};
    Service::Device->Show(own, rewarded, tag);
}

void M::Close() {
    if (!etat.AdPlaying) return;
    Service::Device->Close();
    // The caller is told false without waiting for the service. A Dismissed that still arrives for
    // this advert no longer matches a playing one and is dropped.
    AdComplete(false);
}
