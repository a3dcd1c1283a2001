#include "Scripts/CoinPusher/CompteurBouclier.h"

#include "engine/data/Describe.h"

DESCRIBE(CompteurBouclier, AsyncBehaviour) {}
