#pragma once
#include <tuple>
#include <vector>

class SectionParams;

struct GainCashmode {
    int item = 0, nb = 0;  ///< so many of this item
    int gain = 0;          ///< in gold
    auto Valeurs() { return std::tie(item, nb, gain); }
};

class ParamsCashmode {
public:
    static std::vector<GainCashmode> liste_gains;
    static SectionParams section;
};
