#include "Scripts/CoinPusher/Machines/AccuCoinPusher.h"

#include "engine/data/Describe.h"

DESCRIBE(AccuCoinPusher, MachineCoinPusher) {}

Task<> AccuCoinPusher::RemplissageRapideAsync(int nbAvant, int nbApres, Action<> onComplete) {
    for (int nb = nbAvant; nb <= nbApres; ++nb) {
        InitNbBillesMachine(nb, true);
        co_await AsyncDelay(0.15f);
    }
    onComplete();
}
