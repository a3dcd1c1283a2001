#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"

class Les3Slots;

/// What the jackpot shows when its reels have won something. A copy is made for each gain, and goes when it is over.
class AnimationGainBonus : public AsyncBehaviour {
    COMPONENT(AnimationGainBonus)
public:
    /// RESULTATJACKPOT: what the reels show. NBBILLES: won balls, 0 for other gains.
    Task<> PlayAnimation(std::vector<int> resultatJackpot, Ref<Les3Slots> jackpot, int nbBilles = 0) { co_return; }
    Task<> PlayAnimationBouclier(std::vector<int> resultatJackpot, int nbBouclier, Ref<Les3Slots> jackpot) { co_return; }
    void PlayAnimationFinBille() {}  ///< the last won ball has come
    virtual Task<> DisparitionAttaque() { co_return; }
    void DestroyAnimation();
};
