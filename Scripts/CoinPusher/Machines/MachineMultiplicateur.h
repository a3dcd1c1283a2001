#pragma once
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"

class AnimationMultiplicateur;

/// Makes several balls of one; the distributor behind it then takes them out, one after the other.
class MachineMultiplicateur : public MachineCoinPusher {
    COMPONENT(MachineMultiplicateur)
public:
    void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) override;
    void SetParam(const Json&) override { InitNbBillesMachine(0, true); }  ///< nothing stays in it after a launch

    // Asked by the distributor

    Ref<BilleCoinPusher> GetBille();  ///< the next one; after the last the distributor asks no more
    Task<> AnimLancementBille();      ///< it is about to leave
    void StopAnimation();             ///< the last one has arrived

protected:
    void MajTextBilles(bool isStart) override;  ///< those to come; nothing when there is none

private:
    Task<> Entrer(EtapeBille etape, Action<> onComplete);

    Ref<AnimationMultiplicateur> _animationMultiplicateur;
};
