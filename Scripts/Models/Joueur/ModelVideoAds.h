#pragma once
class Json;

/// Which adverts may show, and what rewarded ones give.
class ModelVideoAds {
public:
    static void FromServer(const Json& infos);
    static void JetonsAdsFromServer(const Json& infos);
    static void PreloadVideoIntersticielle();  ///< when one is due soon

    static bool RewardedFree;          ///< rewards come without a video
    static bool IntersticialDisabled;
    static bool IsVIP;
    static int JetonEtape;  ///< the step of the day's ladder of rewarded videos
    static int JetonsRestantPossibles() { return 0; }  ///< tokens that videos still give today
};
