/*
 * Steps a swinging phase, and turns down durations that are not above zero.
 */
#include "Scripts/Effets/Cadence.h"

#include <fmt/format.h>

#include "engine/core/Log.h"
#include "engine/scene/Scene.h"

void AllerRetour(float& phase, bool& up, float step, float end) {
    phase += up ? step : -step;
    // What goes past an end is cut off: 0.9 plus 0.3 with END 1 gives 1, and the next step 0.7.
    if (up ? phase < end : phase > 0) return;
    phase = up ? end : 0;
    up = !up;
}

bool PeutDurer(const Component& who, const char* field, float seconds) {
    if (seconds > 0) return true;
    Log::Warning(fmt::format("{} of {}: {} {} is no time to run in", who.TypeOf().name, who.Object().name, field, seconds));
    return false;
}
