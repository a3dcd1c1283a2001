#pragma once
#include "Scripts/Models/Params/ListeParams.h"

class SectionParams;

class ParamsAnimsGains {
public:
    static ListeParams<int> PalierAnimsGainsGold;  ///< gold, rising
    static int GetNumAnimForGainGold(int gain);    ///< the size of the animation; -1 when there are none

    static SectionParams section;
};
