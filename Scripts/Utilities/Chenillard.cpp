/*
 * Runs a light pattern along a list of lamps, at most one step a frame. FrameStep keeps the time
 * and switches the lamps; when its count starts over, ProchainDiviseur may change the spacing.
 */
#include "Scripts/Utilities/Chenillard.h"

#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(Chenillard, AsyncBehaviour) {
    REQUIRED(LightsOn);
    FIELD(LightsOff);
    FIELD(EnableLightsOff);
    FIELD(Speed);
    FIELD(Divisor);
    FIELD(Cycle);
    FIELD(EnableCycle);
    FIELD(YoyoCycle);
}

void Chenillard::FrameStep() {
    t += Time::Delta();
    if (t <= Speed) return;
    // Keeps the remainder, so late frames do not slow the average pace.
    t -= Speed;
    // Divisor 3 counts 0, 1, 2. Divisor 1 counts 0, 1: every i % 1 is 0, so step 1 lights no lamp,
    // which makes the blink.
    if (++allumeActu > std::max(Divisor - 1, 1)) {
        if (EnableCycle) ProchainDiviseur();
        allumeActu = 0;
    }
    for (size_t i = 0; i < LightsOn.size(); ++i) {
        bool lit = allumeActu == int(i) % std::max(Divisor, 1);
        LightsOn[i]->SetActive(lit);
        if (EnableLightsOff && i < LightsOff.size()) LightsOff[i]->SetActive(!lit);
    }
}

void Chenillard::ProchainDiviseur() {
    const int count = int(Cycle.size());
    if (count == 0) return;
    cycleActu += cycleSens;
    if (cycleActu < 0 || cycleActu >= count) {
        // With three entries the index goes 0, 1, 2, then 3 is turned into 1. A single entry is
        // kept out, as it would land on -1.
        if (YoyoCycle && count > 1) cycleSens = -cycleSens, cycleActu += 2 * cycleSens;
        else cycleActu = 0;
    }
    Divisor = Cycle[cycleActu];
}
