/*
 * Passes each event on to two independent services, and some adverts' figures to the game's server
 * too. Attribution starts in InitSingular, once the component exists, the server has switched it
 * on and Init was called; until then events and purchases go to a buffer on the device, which is
 * emptied at the start. Analytics has no such buffer: before ServicesInitializer is ready its
 * events are dropped, except the login, which a flag remembers. Since the conditions may come true
 * in any order, most entry points try InitSingular again.
 */
#include "Scripts/ComportementByDevice/AttributionProvider.h"

#include <optional>

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/ComportementByDevice/AdViewInfo.h"
#include "Scripts/ComportementByDevice/AttributionInfosBeforeSDKInitialisation.h"
#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/Comportements/Notifs/ServicesInitializer.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ToServer/RequetesJetonsGratuits.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/device/Measurements.h"

using A = AttributionProvider;
using Buffer = AttributionInfosBeforeSDKInitialisation;

DESCRIBE(AttributionProvider, Component) {}

int A::iOSTrackingStatus = AtLoad(iOSTrackingStatus);
bool A::UseSingular = AtLoad(UseSingular), A::LogIOSPurchases = AtLoad(LogIOSPurchases), A::LogAndroidPurchases = AtLoad(LogAndroidPurchases);

static Ref<A> Instance = AtLoad(Instance);
static bool CanInitialize = AtLoad(CanInitialize);              // the game allows attribution
static bool SingularIsInit = AtLoad(SingularIsInit);            // attribution has started: nothing waits in the buffer any more
// A login came before analytics was ready; the callback given in Created sends it later.
static bool AnalyticsLoginWaiting = AtLoad(AnalyticsLoginWaiting);
static std::optional<Buffer> WaitingDatas = AtLoad(WaitingDatas);

static AttributionService& Attribution() { return *AttributionService::Device; }

// The file is read at the first use only; from then on this one object is the truth and writes
// itself back.
static Buffer& EnAttente() {
    if (!WaitingDatas) WaitingDatas = Buffer::ReadFromFile();
    return *WaitingDatas;
}

// What the service does with an event must not stop the game.
template <class F>
static void Analytics(const char* operation, F&& dire) {
    // Not ready means not sent, and nothing is kept here for later.
    if (ServicesInitializer::IsReady) Guarded(operation, [&] { dire(*AnalyticsService::Device); });
}

// The passthrough wins when it holds more than white space, otherwise the link is used: " " and
// "abc" give a deep link ending in "_p=abc". When both are blank, nothing is opened.
static void OnSingularLinkResolved(const std::string& passthrough, const std::string& lien) {
    auto estVide = [](const std::string& texte) { return texte.find_first_not_of(" \t\r\n") == texte.npos; };
    const std::string& texte = estVide(passthrough) ? lien : passthrough;
    if (!estVide(texte)) DeepLinking::OnDeferredDeepLink("zm://singular/?_p=" + texte);
}

// The player's consent goes before anything that is told of him.
static void InitSingular() {
    // Any caller may come too early or too often: with a condition missing nothing changes, and
    // after the first success the flag makes further calls do nothing.
    if (SingularIsInit || !Instance || !A::UseSingular || !CanInitialize) return;
    // Set before the rest, because SetGDPRResult returns at once while it is false and the consent
    // would not reach the service.
    SingularIsInit = true;
    Attribution().Start(&OnSingularLinkResolved, [](int value) { ModelJoueur::ios_conversion = value; });
    A::SetGDPRResult(ModelVideoAds::UserConsentedSingular());
    EnAttente().SendWaitingDatas(Attribution());
}

static void SendLoginAnalytics() {
    // Worked out anew at each call: a login told too early raises the flag, and the repeat from
    // the callback, made when the services are ready, lowers it, so that one login is not sent
    // again.
    AnalyticsLoginWaiting = !ServicesInitializer::IsReady;
    Analytics("SendLogin", [](AnalyticsService& service) {
        service.SetPlayer(ModelJoueur::IDJPublic);
        service.Log("login");
        if (ModelPrincipal::IsInscription) service.Log("first_login");
    });
}

void A::Created() {
    Instance = this;
    InitSingular();
    ServicesInitializer::Initialize([](int) {
        // A player who has logged out in the meantime is not reported as logged in.
        if (ServicesInitializer::IsReady && AnalyticsLoginWaiting && !GameController::IsDeco) SendLoginAnalytics();
    });
}

void A::Init() {
    CanInitialize = true;
    InitSingular();
}

void A::SetGDPRResult(bool consented) {
    // An answer given before the start is not lost: InitSingular asks ModelVideoAds for the
    // consent itself once the service runs.
    if (!SingularIsInit) return;
    Attribution().LimitSharing(!consented);
    if (consented) Attribution().OptIn();
}

// What players do

static void EvenementSingular(const std::string& name) {
    // Tried first, so that an event which finds all conditions met goes straight to the service,
    // after those that waited. With UseSingular off it is neither sent nor kept.
    InitSingular();
    if (!A::UseSingular) return;
    if (SingularIsInit) Attribution().SendEvent(name);
    else EnAttente().AddEvent(name);
}

void A::SendLogin() {
    InitSingular();
    // Needed here for a start that came before the login, when the player's ID was still empty and
    // SendWaitingDatas left it out.
    if (SingularIsInit) Attribution().SetPlayer(ModelJoueur::IDJPublic);
    EvenementSingular("login");
    SendLoginAnalytics();
}

void A::SendEvent(const std::string& name) {
    EvenementSingular(name);
    Analytics("SendEvent", [&](AnalyticsService& service) { service.Log(name); });
}

void A::SendPurchase(const std::string& currency, float revenue) {
    InitSingular();
    if (SingularIsInit) Attribution().SendPurchase(currency, revenue);
    else if (UseSingular) EnAttente().AddRevenue(currency, revenue);
    // The switch concerns analytics alone; attribution above hears of the purchase whatever its
    // value.
    if (LogAndroidPurchases)
        Analytics("SendPurchase", [&](AnalyticsService& service) {
            service.Log("purchase", {{"currency", currency}, {"value", double(revenue)}});
        });
}

// Here only another system's questions and numbers

void A::MajPushID(const std::string&) { InitSingular(); }
void A::SetIOSConversionValue(int) {}
bool A::CanAfficheDemandeTracking() {
    InitSingular();
    iOSTrackingStatus = -1;
    return false;
}
// Answers at once with the same -1 that CanAfficheDemandeTracking stores, so a caller waiting for
// the callback goes on.
void A::AfficherDemandeTracking(const Action<int>& callback) { callback(-1); }

std::string A::GetSingularLinksAppend() {
    std::string id = Attribution().AdvertisingId();
    // An ID that is empty or only spaces adds nothing to the link; "ab12" adds "&aifa=ab12".
    return id.find_first_not_of(' ') == id.npos ? "" : "&aifa=" + id;
}

// Adverts

void A::OnAdClicked(const std::string&, bool) {}

void A::OnAdViewInfo(const AdViewInfo& view, const Action<>& recue) {
    EnvoiServeur::Envoyer(std::make_shared<PHP_Video_Infos>(view), recue);
}

void A::OnAdImpressionData(const ImpressionDatas& datas) {
    constexpr char PLATEFORME[] = "AdMost";
    // One currency for all three receivers, so that their sums agree: USD when the advert names
    // none.
    const std::string currency = datas.CurrencyCode.empty() ? "USD" : datas.CurrencyCode;
    InitSingular();
    // Without a logged-in player the server is not told; the two services below still are.
    if (!GameController::IsDeco) {
        auto impression = std::make_shared<PHP_Video_Impression>();
        impression->impression_revenue = datas.ImpressionRevenue;
        impression->revenue_precision = datas.Precision;
        impression->revenue_currency = currency;
        impression->rewarded = datas.Rewarded;
        EnvoiServeur::Envoyer(impression);
    }
    // Advert revenue has no list in the buffer, so it goes to attribution only once that has
    // started.
    if (SingularIsInit)
        Attribution().SendAdvertRevenue(
            {PLATEFORME, currency, datas.ImpressionRevenue, datas.AdPlacementName, datas.AdGroupName, datas.AdSourceName});
    Analytics("OnAdImpressionData", [&](AnalyticsService& service) {
        service.Log("ad_impression", {{"ad_platform", PLATEFORME},
                                      {"ad_source", datas.AdSourceName},
                                      {"ad_unit_name", datas.AdPlacementName},
                                      {"ad_format", datas.Rewarded ? "rewarded" : "interstitial"},
                                      {"value", datas.ImpressionRevenue},
                                      {"currency", currency}});
    });
}
