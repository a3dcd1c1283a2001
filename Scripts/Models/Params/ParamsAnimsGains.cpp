/*
 * Picks the size of a gain's animation from rising gold thresholds.
 */
#include "Scripts/Models/Params/ParamsAnimsGains.h"

#include "Scripts/Models/Params/SectionParams.h"
#include "engine/core/Statics.h"

ListeParams<int> ParamsAnimsGains::PalierAnimsGainsGold = AtLoad(PalierAnimsGainsGold, std::vector<int>());

SectionParams ParamsAnimsGains::section("anims_gains", {{"paliers_anim_gain_gold", PalierAnimsGainsGold}});

int ParamsAnimsGains::GetNumAnimForGainGold(int gain) {
    // Searched from the top: with 0, 100, 500 a gain of 120 gives 1. A gain under the first
    // threshold gives 0.
    int num = int(PalierAnimsGainsGold.size()) - 1;
    while (num > 0 && gain < PalierAnimsGainsGold[num]) --num;
    return num;
}
