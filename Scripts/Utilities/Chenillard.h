#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"

/// A chain of lamps with a light that runs along it.
class Chenillard : public AsyncBehaviour {
    COMPONENT(Chenillard)
public:
    std::vector<Ref<SceneObject>> LightsOn, LightsOff;  ///< each lamp as it looks lit, and unlit
    bool EnableLightsOff = false;  ///< unlit lamps are switched too
    float Speed = 0.1f;            ///< seconds a step
    int Divisor = 1;               ///< one lamp of so many is lit; 1: all blink together
    std::vector<int> Cycle{1};     ///< divisors, one for each pass
    bool EnableCycle = false;
    bool YoyoCycle = false;        ///< through them there and back

    void FrameStep() override;

private:
    void ProchainDiviseur();
    float t = 0;
    int allumeActu = 0, cycleActu = 0, cycleSens = 1;
};
