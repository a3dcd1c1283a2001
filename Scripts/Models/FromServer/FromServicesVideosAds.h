#pragma once
#include <vector>

#include "Scripts/Models/ModelPrincipal.h"

/// Reads the replies about adverts, and keeps what the last video brought.
class FromServicesVideosAds {
public:
    static RetourServeur PaseDatas(const Json& reply);

    static bool StatusRewardJeton;
    static int TotalGainsJetons;
    static std::vector<int> GainsJetons;  ///< one by one
};
