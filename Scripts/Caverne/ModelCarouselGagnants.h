#pragma once
#include <vector>

#include "Scripts/Caverne/ModelGagnantCaverne.h"
#include "engine/core/Action.h"

/// The winners of gifts, as they pass by on the login view and in the cave, and what all gifts together come to.
class ModelCarouselGagnants {
public:
    static void FromPHPDatas(const Json& datas);
    static void Get(const Action<>& onComplete);  ///< asks the server for them

    static std::string TexteTotal();   ///< 72 gifts won
    static std::string TexteValeur();  ///< and what they are worth

    static int StartActu, Total;  ///< TOTAL: gifts won in all
    static float PrixTotal;
    static std::vector<ModelGagnantCaverne> Gagnants;
};
