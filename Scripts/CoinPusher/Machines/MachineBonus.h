#pragma once
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"

/// The jackpot: each ball spins its reels, and then rolls back up to the launcher.
class MachineBonus : public MachineCoinPusher {
    COMPONENT(MachineBonus)
public:
    bool AnimEncours = false;  ///< a gain is being shown

    void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) override { onComplete(); }
    void DisplaySurOverlay(bool active) {}
    void AllumerTuyau(bool active) {}
    void ForceActionTuto(const Action<>& onClickTuto) {}  ///< the tutorial waits for a tap on its info button
    void DestroyAnimationGain() {}
    Task<> DestroyAnimationAttaque() { co_return; }
    void AnimationLumieres() {}  ///< also when a ball is multiplied
};
