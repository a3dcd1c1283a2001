#include "Scripts/Caverne/MapCoinPusher.h"

#include "Scripts/CoinPusher/InfoNiveauPusher.h"
#include "engine/data/Describe.h"

DESCRIBE(MapCoinPusher, AsyncBehaviour) { REQUIRED(infoNiveau); }

Task<> MapCoinPusher::AffichageMap(bool sameNiveau, Action<> onComplete) {
    onComplete();
    co_return;
}
