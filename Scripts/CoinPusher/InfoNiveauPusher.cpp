#include "Scripts/CoinPusher/InfoNiveauPusher.h"

#include "engine/data/Describe.h"

DESCRIBE(InfoNiveauPusher, AsyncBehaviour) {}
