#include "Scripts/CoinPusher/Machines/MachineTirelire.h"

#include "engine/data/Describe.h"

DESCRIBE(MachineTirelire, MachineCoinPusher) { FIELD(posCochon); }
