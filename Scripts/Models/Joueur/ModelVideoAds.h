#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/core/Task.h"

class Json;

/// Which adverts the player sees, and the tokens that watching them brings.
class ModelVideoAds {
public:
    static void FromServer(const Json& infos_video_ads);  ///< without infos there are no adverts
    static void JetonsAdsFromServer(const Json& infos_jetons_gratuits_ads);
    static void ResetModel();

    static bool IsVIP;      ///< sees no adverts
    static bool AdPlaying;  ///< one covers the game

    // Adverts between two launches, after so many balls

    static bool AfficheInterstitials, IntersticialDisabled;
    static int NbBillesNextInterstitial;
    static bool MustShowInterstitialPusher();
    static void PreloadVideoIntersticielle();  ///< when one is due soon
    static void ShowInterstitialPusher(const Action<bool>& onComplete);

    // Videos for tokens: each of the day gives what its step of a ladder says

    static bool AfficheRewarded;
    static bool RewardedFree;  ///< the tokens come without a video
    static int NextRewarded;   ///< server time of the next video; 0: now, negative: none
    static int JetonEtape;     ///< negative: no step is left
    static int JetonHeureNext;  ///< server time at which the ladder begins anew
    static bool JetonActif() { return JetonEtape >= 0; }
    static int ResetDans();
    static int JetonsRestantPossibles();  ///< tokens that videos still give today
    static bool CanShowRewarded();
    static bool CanShowRewardedJetons();  ///< and a video is there
    static Task<bool> CanShowRewardedJetonsAsync(float maxWaitSeconds);
    static void PreloadVideoRewardedJetons();
    static void ShowRewardedJetons(const Action<bool>& onComplete);  ///< then FromServicesVideosAds tells what it gave

    // What adverts may know of the player

    static bool CanShowGDPR();
    static bool MustForceShowGDPR();  ///< before the first advert
    static bool UserConsentedMin();
    static bool UserConsentedSingular();
    static void ShowGDPRConsentForm(const Action<bool>& onComplete);

    // What the adverts' service tells

    static void OnAdPreStart();  ///< the player waits for it
    static void OnAdStart();
    static void OnAdStop();
};
