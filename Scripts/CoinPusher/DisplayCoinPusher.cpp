#include "Scripts/CoinPusher/DisplayCoinPusher.h"

#include "engine/data/Describe.h"

DESCRIBE(DisplayCoinPusher, Component) {}
