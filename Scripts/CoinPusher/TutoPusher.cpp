#include "Scripts/CoinPusher/TutoPusher.h"

#include "engine/data/Describe.h"

DESCRIBE(TutoPusher, AsyncBehaviour) {}
