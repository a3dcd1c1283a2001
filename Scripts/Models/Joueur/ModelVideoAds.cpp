#include "Scripts/Models/Joueur/ModelVideoAds.h"

#include "engine/core/Statics.h"

bool ModelVideoAds::RewardedFree = AtLoad(RewardedFree), ModelVideoAds::IntersticialDisabled = AtLoad(IntersticialDisabled),
     ModelVideoAds::IsVIP = AtLoad(IsVIP);
int ModelVideoAds::JetonEtape = AtLoad(JetonEtape);

void ModelVideoAds::FromServer(const Json&) {}
void ModelVideoAds::JetonsAdsFromServer(const Json&) {}
void ModelVideoAds::PreloadVideoIntersticielle() {}
