/*
 * Decides when adverts may be shown, loads them ahead and passes on the reward. Interstitials
 * between launches are paced by the number of balls played, rewarded ones by a server time.
 * Loading an advert also records its zone, and showing uses that recorded zone. While an advert
 * runs, OnAdStart and OnAdStop hold and release the inactivity check, the overlay and the music.
 * The last part turns the consent form's answers into yes or no and hands them to the services.
 */
#include "Scripts/Models/Joueur/ModelVideoAds.h"

#include <algorithm>
#include <numeric>

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/Audio/MusicManager.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/ComportementByDevice/AdImplementation.h"
#include "Scripts/ComportementByDevice/AttributionProvider.h"
#include "Scripts/ComportementByDevice/GoogleUserMessagingPlatform.h"
#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Comportements/Notifs/ServicesInitializer.h"
#include "Scripts/Models/FromServer/FromServicesVideosAds.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Models/Params/ParamsJetonsGratuits.h"
#include "Scripts/Models/ToServer/RequetesJetonsGratuits.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"

using M = ModelVideoAds;
using X = ExtensionsDico;
using Ads = AdImplementation;
using Consentement = GoogleUserMessagingPlatform;

bool M::AfficheInterstitials, M::AfficheRewarded, M::IsVIP, M::RewardedFree, M::IntersticialDisabled, M::AdPlaying;
int M::NbBillesNextInterstitial, M::NextRewarded, M::JetonEtape, M::JetonHeureNext;

// Where adverts go: as the server last told, and where the one stands that was last loaded.
static struct {
    // The zone to show follows the zone to load only when a load is requested. An advert already
    // loaded can thus still be found after the server names another zone.
    std::string interALoad, interAMontrer, rewardALoad, rewardAMontrer;
} zones;

PROGRAM_LOAD(ModelVideoAds) {
    ModelVideoAds::ResetModel();
    StaticManager::AddResetStaticAction(&ModelVideoAds::ResetModel);
}

void M::ResetModel() {
    AfficheInterstitials = AfficheRewarded = IsVIP = RewardedFree = IntersticialDisabled = AdPlaying = false;
    // -1 means not told yet: below 0 no interstitial is preloaded and no rewarded advert is
    // allowed.
    NbBillesNextInterstitial = NextRewarded = JetonEtape = JetonHeureNext = -1;
    zones = {};
}

void M::FromServer(const Json& infos) {
    AfficheInterstitials = X::GetIntBool(infos, "affiche_interstitials");
    AfficheRewarded = X::GetIntBool(infos, "affiche_rewarded");
    IsVIP = X::GetIntBool(infos, "is_vip");
    NbBillesNextInterstitial = X::GetInt(infos, "next_interstitial");
    NextRewarded = X::GetInt(infos, "next_rewarded");
    // One zone from the server serves both kinds of advert.
    zones.interALoad = zones.rewardALoad = X::GetString(infos, "ad_zone_interstitial_android");
    Ads::SetIds(zones.rewardALoad, zones.interALoad);
    // Tried at once, since the new count may already be due; the ids are set before it because it
    // may start a load.
    PreloadVideoIntersticielle();
}

void M::JetonsAdsFromServer(const Json& infos) {
    JetonEtape = X::GetInt(infos, "jetons_etape");
    JetonHeureNext = X::GetInt(infos, "jetons_heure_next");
}

// Between two launches

bool M::MustShowInterstitialPusher() {
    // Due from the exact count on: with 20 as the next one, 19 balls give false and 20 true. An
    // advert that has not finished loading also gives false, so the game does not wait for it.
    return !IsVIP && AfficheInterstitials && !IntersticialDisabled && NbBillesNextInterstitial >= 1 &&
           ModelJoueur::nb_billes_jouees >= NbBillesNextInterstitial && Ads::HasInterstitialAvailableForZone(zones.interAMontrer);
}

// Starts two balls early, to give the load some time: for an interstitial due at 20, 17 balls
// return and 18 load.
void M::PreloadVideoIntersticielle() {
    constexpr int AVANCE = 2;  // balls before it is due
    if (IsVIP || !AfficheInterstitials || IntersticialDisabled || NbBillesNextInterstitial < 0 ||
        ModelJoueur::nb_billes_jouees < NbBillesNextInterstitial - AVANCE)
        return;
    Ads::LoadInterstitial(zones.interALoad);
    zones.interAMontrer = zones.interALoad;
}

void M::ShowInterstitialPusher(const Action<bool>& onComplete) {
    // A last attempt when nothing is loaded or on its way. The preload may still decline, and the
    // service is then asked with the zone recorded before.
    if (!Ads::HasInterstitialAvailableForZone(zones.interAMontrer) && !Ads::HasInterstitialLoadingForZone(zones.interAMontrer))
        PreloadVideoIntersticielle();
    Ads::ShowInterstitial(zones.interAMontrer, onComplete, "inter_pusher");
}

// For tokens

int M::ResetDans() { return JetonActif() ? 0 : ModelPrincipal::GetTempsRestantTo(JetonHeureNext); }

int M::JetonsRestantPossibles() {
    const auto& gains = ParamsJetonsGratuits::liste_offres_videos;
    // Adds the gains from the current stage on: with gains of 3, 2 and 1, stage 1 leaves 2 + 1 = 3
    // and stage 3 leaves 0. The limit keeps the start within the list; a stage of -1 turns into a
    // huge size_t and so also gives 0.
    return JetonActif() ? std::accumulate(gains.begin() + std::min<size_t>(JetonEtape, gains.size()), gains.end(), 0) : 0;
}

bool M::CanShowRewarded() {
    // 0 means no wait, a positive value is the server time from which an advert is allowed, and a
    // negative one means no.
    return AfficheRewarded && (NextRewarded == 0 || (NextRewarded > 0 && ModelPrincipal::GetTempsRestantTo(NextRewarded) < 1));
}
bool M::CanShowRewardedJetons() { return CanShowRewarded() && Ads::HasRewardedAvailableForZone(zones.rewardAMontrer); }

Task<bool> M::CanShowRewardedJetonsAsync(float maxWaitSeconds) {
    // These players are rewarded without an advert, so there is nothing to wait for.
    if (IsVIP || RewardedFree || CanShowRewardedJetons()) co_return true;
    if (!Ads::HasRewardedAvailableForZone(zones.rewardAMontrer) && !Ads::HasRewardedLoadingForZone(zones.rewardAMontrer)) {
        PreloadVideoRewardedJetons();
        // Leaves the service a frame to report the load as running; the loop below would otherwise
        // end at once.
        co_await NextFrame();
    }
    const double fin = Time::SinceStart() + maxWaitSeconds;
    // Ends when the load stops, the advert is ready or the time is up: started at 10 with 3
    // seconds allowed, it gives up after 13. The answer is then worked out once more, so an advert
    // that became ready in the last frame still counts.
    while (Ads::HasRewardedLoadingForZone(zones.rewardAMontrer) && Time::SinceStart() <= fin && !CanShowRewardedJetons())
        co_await NextFrame();
    co_return CanShowRewardedJetons();
}

void M::PreloadVideoRewardedJetons() {
    if (IsVIP || RewardedFree) return;
    Ads::LoadRewarded(zones.rewardALoad);
    zones.rewardAMontrer = zones.rewardALoad;
}

static constexpr char VALIDATION[] = "valider_rewarded_jetons";

static void Recompenser(bool regardee, const Action<bool>& onComplete) {
    // The advert for the next time is requested first, whether or not this one was watched to the
    // end.
    M::PreloadVideoRewardedJetons();
    // Captures by value, because the closing step may run after this function has returned.
    Action<> fin = Unowned{[regardee, onComplete] {
        ScreenLoader::HideOverlay(VALIDATION);
        onComplete(regardee);
    }};
    // A watched advert is reported to the server first, and the caller hears of it only through
    // the closing step handed to that request. An unwatched one sends nothing and closes at once.
    if (regardee) EnvoiServeur::Envoyer(std::make_shared<PHP_Video_RewardJetons>(), fin);
    else fin();
}

void M::ShowRewardedJetons(const Action<bool>& onComplete) {
    // A purse at most one token short of its cap shows no advert and sends no request: with a cap
    // of 30 this starts at 29. The caller still gets true, so StatusRewardJeton is what tells that
    // no tokens came.
    if (ModelJoueur::jetons >= ParamsGlobal::JetonsMax - 1) {
        FromServicesVideosAds::StatusRewardJeton = false;
        return onComplete(true);
    }
    // Stands before the time check, so NextRewarded does not hold these players back.
    if (IsVIP || RewardedFree) return Recompenser(true, onComplete);
    if (!CanShowRewarded()) return onComplete(false);
    // Stays up through the advert and the server's validation, until Recompenser hides it under
    // the same key. The early returns above come before it and leave no overlay behind.
    ScreenLoader::ShowOverlay(VALIDATION, 0.3f);
    if (!Ads::HasRewardedAvailableForZone(zones.rewardAMontrer) && !Ads::HasRewardedLoadingForZone(zones.rewardALoad))
        PreloadVideoRewardedJetons();
    Ads::ShowRewarded(zones.rewardAMontrer, Unowned{[onComplete](bool regardee) { Recompenser(regardee, onComplete); }}, "rw_jetons");
}

// What adverts may know of the player

static bool Accepte(bool reponse) {
    // Where the GDPR does not apply the answer is yes, whatever was stored. Where it does, a form
    // still to be filled in means no, even if reponse is true.
    return !Consentement::IsGDPRRequired() || (!Consentement::IsFormRequired() && reponse);
}

bool M::CanShowGDPR() { return Consentement::IsFormAvailable(); }
bool M::MustForceShowGDPR() { return Consentement::IsFormAvailable() && Consentement::IsFormRequired(); }
bool M::UserConsentedMin() { return Accepte(Consentement::CanShowPersonalizedAds()); }
bool M::UserConsentedSingular() {
    constexpr int SERVICE_ATTRIBUTION = 1046;
    return Accepte(Consentement::GetConsentForAdditional(SERVICE_ATTRIBUTION));
}

void M::ShowGDPRConsentForm(const Action<bool>& onComplete) {
    InactivityChecker::PauseInactivityCheck();
    Consentement::ShowForm(Unowned{[onComplete] {
        // If an advert is running, the check stays paused and OnAdStop resumes it.
        if (!AdPlaying) InactivityChecker::ResumeInactivityCheck();
        // The services learn the new choice before onComplete, so the caller goes on with it
        // already in force.
        Ads::SetCanRequestAds(!Consentement::IsFormRequired());
        ServicesInitializer::MajConsent();
        AttributionProvider::SetGDPRResult(UserConsentedSingular());
        onComplete(UserConsentedMin());
    }});
}

// What the adverts' service tells

static constexpr char PUB[] = "advideo", GARDE[] = "ads";

// Covers the screen before the advert opens, under the key that OnAdStart uses again and OnAdStop
// hides.
void M::OnAdPreStart() { ScreenLoader::ShowOverlay(PUB, 0.3f); }

void M::OnAdStart() {
    // Set for as long as the advert runs, so that a consent form closing meanwhile does not resume
    // the inactivity check. Each step below has its counterpart in OnAdStop: one added here needs
    // one there, or it outlasts the advert.
    AdPlaying = true;
    Hey::LOGSTD("Ad OPPENED -- pausing Inactivity check");
    InactivityChecker::PauseInactivityCheck();
    InactivityChecker::PreventResetAfterFocusIn(GARDE);
    ScreenLoader::ShowOverlay(PUB, 0.3f);
    MusicManager::Mute();
}

void M::OnAdStop() {
    // Does not touch the reward, which goes through the callback given to ShowRewarded.
    AdPlaying = false;
    Hey::LOGSTD("Ad CLOSED -- resuming Inactivity check");
    InactivityChecker::ResumeInactivityCheck();
    InactivityChecker::StopPreventResetAfterFocusIn(GARDE);
    ScreenLoader::HideOverlay(PUB);
    MusicManager::Unmute();
}
