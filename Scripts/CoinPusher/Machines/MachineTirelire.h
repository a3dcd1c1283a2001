#pragma once
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"

/// The money box: each ball becomes gold, which flies up its pipe to the counter.
class MachineTirelire : public MachineCoinPusher {
    COMPONENT(MachineTirelire)
public:
    void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) override { onComplete(); }
    void DisplaySurOverlay(bool active, bool tuyauGold) {}
    void AllumerTuyau(bool active) {}
    Ref<SceneObject> GetPosCochon() const { return posCochon; }

    bool hasSequenceTirelire = false;  ///< balls of this launch come here

private:
    Ref<SceneObject> posCochon;  ///< where the mascot stands
};
