#pragma once
#include <utility>

#include "engine/core/Time.h"

/// For what moves by physics steps before the player's eyes. Stepped in each frame as well, it is drawn where it is by then;
/// otherwise it would stand still in every sixth frame.
class PasVisible {
public:
    // How many seconds to go on

    float FixedStep() { return Time::Delta() - std::exchange(avance_, 0.f); }
    float FrameStep() {
        const float avance = Time::SinceFixedStep();
        return avance - std::exchange(avance_, avance);
    }

private:
    float avance_ = 0;  ///< beyond the last physics step
};
