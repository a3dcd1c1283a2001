/*
 * Takes the game's requests for adverts and follows them to their end, while
 * MediationImplementation does the loading and showing. Initialize waits for the consent law, or
 * for a time limit, and then starts the mediation once. Demander puts a request on a shared list;
 * Afficher waits for loading and the consent form, Montrer shows the advert and Terminer tells the
 * game. When the game starts again, ToutFermer ends what is still on the list.
 */
#include "Scripts/ComportementByDevice/AdImplementation.h"

#include "Scripts/ComportementByDevice/AdViewInfo.h"
#include "Scripts/ComportementByDevice/AdsAsyncUtils.h"
#include "Scripts/ComportementByDevice/MediationImplementation.h"
#include "Scripts/ServerDatas/BuildSettings.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/device/Adverts.h"
#include "engine/files/Files.h"
#include "engine/files/Store.h"

using Ads = AdImplementation;

bool Ads::AutoLoadAds = AtLoad(AutoLoadAds, true), Ads::UserConsentManagedExternaly = AtLoad(UserConsentManagedExternaly);
float Ads::MaxTimeLoadingBeforeShowAds = AtLoad(MaxTimeLoadingBeforeShowAds);
std::string Ads::UserId = AtLoad(UserId), Ads::ConsentType = AtLoad(ConsentType), Ads::ConsentResponse = AtLoad(ConsentResponse, "UNKNOWN");
Action<> Ads::OnAdWaitToStart = AtLoad(OnAdWaitToStart), Ads::OnAdOpen = AtLoad(OnAdOpen), Ads::OnAdClose = AtLoad(OnAdClose);
Action<std::string, bool> Ads::OnAdClicked = AtLoad(OnAdClicked);
Action<const AdViewInfo&, const Action<>&> Ads::OnAdViewInfo = AtLoad(OnAdViewInfo);
Action<const ImpressionDatas&> Ads::OnImpressionDatas = AtLoad(OnImpressionDatas);
Action<const Action<bool>&> Ads::ShowGDPRPopup = AtLoad(ShowGDPRPopup);
bool (*Ads::MustShowGDPRPopup)() = AtLoad(MustShowGDPRPopup);

// The first Initialize sets IsInIt; IsInIt2 follows when the mediation is started, which may be
// seconds later.
static bool IsInIt = AtLoad(IsInIt), IsInIt2 = AtLoad(IsInIt2);
// Holds a value just while the wait for the law runs; PrivacyConsentRequired cancels and empties
// it.
static std::optional<CancelSource> Init2Cancellation = AtLoad(Init2Cancellation);

namespace {

/// An advert that the game asked for, until its one end.
struct Demande {
    bool rewarded;
    std::string zone, tag;
    Action<bool> OnComplete;
    bool annoncee = false;  // the game did something for it that OnAdClose undoes
    // Set by Terminer. Afficher and Montrer test it, because a demand may end while they wait for
    // loading or for the form.
    bool finie = false;
};
using Demandes = std::vector<std::shared_ptr<Demande>>;

}  // namespace

// Shared pointers, since the coroutine and the callbacks still hold a demand after it has left the
// list.
static Demandes demandes = AtLoad(demandes);

static void Terminer(const std::shared_ptr<Demande>& demande, bool ok) {
    // The mediation's answer and ToutFermer may both come here for one demand: the first wins, the
    // second does nothing.
    if (std::exchange(demande->finie, true)) return;
    // Off the list before the game is told, so a callback may ask for another advert at once.
    std::erase(demandes, demande);
    if (demande->annoncee) Guarded("OnAdClose", [] { Ads::OnAdClose(); });
    Guarded("what follows an advert", [&] { demande->OnComplete(ok); });
}

// The game starts again: nobody waits for the adverts of the session before.
static void ToutFermer() {
    // Emptied before Close, so the old session's continuation is not run whether a demand ends
    // there or in the loop below.
    for (const auto& demande : demandes) demande->OnComplete = {};
    MediationImplementation::Close();
    // Terminer erases from demandes, so the loop goes over a copy, which also keeps the demands
    // alive meanwhile.
    for (const auto& demande : Demandes(demandes)) Terminer(demande, false);
}

PROGRAM_LOAD(AdImplementation) { StaticManager::AddResetStaticAction(&ToutFermer); }

// Set-up

AdImplementationSettings AdImplementationSettings::Get() {
    auto valeur = [](const char* cle) { return BuildSettings::Service("AdImplementationSettings", cle); };
    // The struct is filled by position: this order must stay that of its declaration.
    return {valeur("AndroidAppId"), valeur("IOSAppId"), valeur("AppLovinSDKKey"), valeur("AndroidAdmobId"), valeur("IOSAdmobId")};
}
bool AdImplementationSettings::IsValide() const {
    return !AndroidAppId.empty() && !IOSAppId.empty() && !AppLovinSDKKey.empty() && !AndroidAdmobId.empty() && !IOSAdmobId.empty();
}

void Ads::SetIds(const std::string& rewardedId, const std::string& interstitialId) {
    SetIds(std::vector{rewardedId}, std::vector{interstitialId});
}
void Ads::SetIds(const std::vector<std::string>& rewardedIds, const std::vector<std::string>& interstitialIds) {
    MediationImplementation::SetIds(AdImplementationSettings::Get().AndroidAppId, rewardedIds, interstitialIds);
}

void Ads::SetUserID(const std::string& userId) {
    // Kept here too, because AdViewInfos::Start writes it into the views.
    UserId = userId;
    MediationImplementation::SetUserID(userId);
}

// The answer about consent stays on the device twice: the file outlives a change of account.

static constexpr char CONSENTEMENT[] = "admostgdpr";
static std::string Fichier() { return Files::DataFolder() + "/" + CONSENTEMENT; }

// The file wins over the Store; with neither, the answer is "UNKNOWN".
static std::string GetGDPRStatus() {
    std::optional<std::string> garde = Files::Read(Fichier());
    return garde ? *garde : Store::GetText(CONSENTEMENT, "UNKNOWN");
}

void Ads::SetPrivacyConsentResponse(const std::string& response) {
    // Exact match: "ok" in small letters, for instance, is kept as "UNKNOWN", which counts as no
    // answer.
    ConsentResponse = response == "OK" || response == "NON" ? response : "UNKNOWN";
    Store::SetText(CONSENTEMENT, ConsentResponse);
    if (Files::Read(Fichier()) == ConsentResponse) return;  // each login tells it again, and writing waits for the disk
    // The variable and the Store already have the answer, so a failed write is logged and does not
    // stop the caller.
    try {
        Files::Write(Fichier(), ConsentResponse);
    } catch (const std::exception& e) {
        Hey::LOGError("Error writing status to file " + ConsentResponse + " " + e.what());
    }
}

void Ads::SetCanRequestAds(bool can) { MediationImplementation::SetCanRequestAds(can); }

// Starting

static void PrivacyConsentRequired(const std::string& consentType) {
    if (Init2Cancellation) Init2Cancellation->Cancel();
    Init2Cancellation.reset();
    Ads::ConsentResponse = GetGDPRStatus();
    Ads::ConsentType = consentType;
    if (!std::exchange(IsInIt2, true)) MediationImplementation::Initialize();
}

void Ads::Initialize() {
    // Stands before the early return because it must run after later logins too, when the rest is
    // already done.
    AdViewInfos::SendWaiting();
    if (std::exchange(IsInIt, true)) return;
    // This component's FrameStep empties the queue that the law's answer goes through, so it must
    // exist first.
    AdsAsyncUtils::SetInstance();
    // The game has given ConsentType itself: there is nothing to ask and no time limit.
    if (UserConsentManagedExternaly) return PrivacyConsentRequired(std::string(ConsentType));
    constexpr int PATIENCE = 10'000;  // milliseconds
    Init2Cancellation.emplace();
    // Without an answer after ten seconds "GDPR" is assumed, and a player who has not answered is
    // then asked.
    AdsAsyncUtils::DelayCall([] { PrivacyConsentRequired("GDPR"); }, PATIENCE, *Init2Cancellation);
    AdvertService::Device->FindLaw([](std::string type) {
        // The type is copied into the action, which runs later, from the queue.
        AdsAsyncUtils::CallOnMainThread([type] { PrivacyConsentRequired(type); });
    });
}

// Adverts

bool Ads::HasInterstitialAvailableForZone(const std::string& zone) { return MediationImplementation::IsAvailable(false, zone); }
bool Ads::HasRewardedAvailableForZone(const std::string& zone) { return MediationImplementation::IsAvailable(true, zone); }
bool Ads::HasInterstitialLoadingForZone(const std::string& zone) { return MediationImplementation::IsLoading(false, zone); }
bool Ads::HasRewardedLoadingForZone(const std::string& zone) { return MediationImplementation::IsLoading(true, zone); }
void Ads::LoadInterstitial(const std::string& zone) { MediationImplementation::Load(false, zone); }
void Ads::LoadRewarded(const std::string& zone) { MediationImplementation::Load(true, zone); }

static void ShowGdprIfRequired(const Action<>& then) {
    // "GDPR" with "UNKNOWN" gives true, "CCPA" with "NON" gives false. A type that is still empty
    // counts as one that needs an answer.
    bool sansReponse = Ads::ConsentType != "None" && Ads::ConsentResponse != "OK" && Ads::ConsentResponse != "NON";
    // A function set by the game replaces this test altogether.
    if (!(Ads::MustShowGDPRPopup ? Ads::MustShowGDPRPopup() : sansReponse)) return then();
    if (!Ads::ShowGDPRPopup) {
        Hey::LOGError("NO FORM TO SHOW, PLEASE CONFIGURE THE PLUGIN");
        return then();
    }
    // A refusal is stored like an agreement, and the advert goes on after both.
    Ads::ShowGDPRPopup(Unowned{[then](bool accepte) {
        Ads::SetPrivacyConsentResponse(accepte ? "OK" : "NON");
        then();
    }});
}

static void Montrer(const std::shared_ptr<Demande>& demande) {
    // The form may stay open for long, and the game may have started again meanwhile.
    if (demande->finie) return;
    // Set before the mediation is called, so that OnAdClose follows OnAdOpen even when Show ends
    // the demand at once.
    demande->annoncee = true;
    Guarded("OnAdOpen", [] { Ads::OnAdOpen(); });
    MediationImplementation::Show(demande->rewarded, demande->zone, Unowned{[demande](bool ok) { Terminer(demande, ok); }}, demande->tag);
}

static Task<> Afficher(const AdsAsyncUtils&, std::shared_ptr<Demande> demande) {
    bool remise = false;  // someone else ends it
    // Covers the early returns below and exceptions: unless the demand was handed on, it ends here
    // with false.
    AtExit fin([&] {
        if (!remise) Terminer(demande, false);
    });
    const std::string nom = demande->rewarded ? "ShowRewarded" : "ShowInterstitial";
    auto disponible = [&] { return MediationImplementation::IsAvailable(demande->rewarded, demande->zone); };
    Hey::LOGSTD(nom + " " + demande->zone);
    // Waits just for an advert that is already loading; nothing is loaded from here. With a limit
    // of 5 at second 100, the wait lasts until 105 at the latest.
    if (!disponible() && Ads::MaxTimeLoadingBeforeShowAds > 0 && MediationImplementation::IsLoading(demande->rewarded, demande->zone)) {
        // The game may now show a waiting screen, so OnAdClose is owed even if no advert opens.
        demande->annoncee = true;
        Guarded("OnAdWaitToStart", [] { Ads::OnAdWaitToStart(); });
        const double limite = Time::SinceStart() + Ads::MaxTimeLoadingBeforeShowAds;
        while (!demande->finie && !disponible() && Time::SinceStart() < limite) co_await NextFrame();
    }
    if (demande->finie) co_return;
    // Asked again, since the wait may have ended by its time limit.
    if (!disponible()) {
        Hey::LOGSTD(nom + " NOT AVAILABLE");
        co_return;
    }
    ShowGdprIfRequired(Unowned{[demande] { Montrer(demande); }});
    // Set last: if the call above throws, fin still ends the demand. If the demand has ended
    // already, Terminer ignores a second call.
    remise = true;
}

static void Demander(Demande demande) {
    // Listed before Afficher starts, so that ToutFermer can find it from the beginning.
    demandes.push_back(std::make_shared<Demande>(std::move(demande)));
    Afficher(*AdsAsyncUtils::SetInstance(), demandes.back());
}
void Ads::ShowInterstitial(const std::string& zone, const Action<bool>& OnComplete, const std::string& tag) {
    // The braces follow the order of Demande, where the tag comes before OnComplete.
    Demander({false, zone, tag, OnComplete});
}
void Ads::ShowRewarded(const std::string& zone, const Action<bool>& OnComplete, const std::string& tag) {
    Demander({true, zone, tag, OnComplete});
}
