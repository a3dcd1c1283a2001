#include "Scripts/CoinPusher/Machines/MachineSortie.h"

#include "engine/data/Describe.h"

DESCRIBE(MachineSortie, MachineCoinPusher) {}
