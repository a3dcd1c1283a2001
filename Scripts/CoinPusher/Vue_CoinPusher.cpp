#include "Scripts/CoinPusher/Vue_CoinPusher.h"

#include "engine/core/Statics.h"
#include "engine/data/Describe.h"

DESCRIBE(Vue_CoinPusher, Abs_vue) {}

bool Vue_CoinPusher::BilleEnCours = AtLoad(BilleEnCours);
