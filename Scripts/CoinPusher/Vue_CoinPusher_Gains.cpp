// Gains that fly over the home view.
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/AnimationGainBonus.h"

void Vue_CoinPusher::FxGain(FXGains::TypeGain typeGain, int gain, const Vec3& position, bool ignoreInterActions, const Action<>& onStart,
                            const Action<>& onComplete) {
    onStart();
    onComplete();
}
void Vue_CoinPusher::FxGainBilles(std::vector<int> nbBilles, const Vec3& position, bool ignoreInterActions, const Action<>& onStart,
                                  const Action<>& onComplete) {
    onStart();
    onComplete();
}
Task<> Vue_CoinPusher::AffichageAnimGainGold(int montant) { co_return; }

// What the jackpot's shows are copied from

Ref<AnimationGainBonus> Vue_CoinPusher::GetPrefabGainBonusBille(int nb) {
    if (!InstanceVueCoinPusher) return {};
    return nb == 20 ? InstanceVueCoinPusher->gainBillesX20 : InstanceVueCoinPusher->gainBillesX10;
}
Ref<AnimationGainBonus> Vue_CoinPusher::GetPrefabGainBonus(int type) {
    if (!InstanceVueCoinPusher || type < 0 || type >= int(InstanceVueCoinPusher->gainMerge.size())) return {};
    return InstanceVueCoinPusher->gainMerge[type];
}
Ref<AnimationGainBonus> Vue_CoinPusher::GetPrefabGainBouclier() {
    return InstanceVueCoinPusher ? InstanceVueCoinPusher->gainBouclier : Ref<AnimationGainBonus>();
}
Ref<AnimationGainBonus> Vue_CoinPusher::GetPrefabGainAttaque() {
    return InstanceVueCoinPusher ? InstanceVueCoinPusher->gainAttaque : Ref<AnimationGainBonus>();
}
