/*
 * Holds the gold gains for sets of items, filled from the section cashmode.
 */
#include "Scripts/Models/Params/ParamsCashmode.h"

#include "Scripts/Models/Params/SectionParams.h"
#include "engine/core/Statics.h"

std::vector<GainCashmode> ParamsCashmode::liste_gains = AtLoad(liste_gains);

SectionParams ParamsCashmode::section("cashmode", {{"liste_gains", liste_gains}});
