/*
 * Numbers the transitions and renders one as a line of text, where its two callbacks appear only
 * as set or unset.
 */
#include "Scripts/Effets/AnimTransitionInfo.h"

#include <fmt/format.h>

#include "engine/core/Statics.h"

int AnimTransitionInfo::ID = AtLoad(ID);

std::string AnimTransitionInfo::ToString() const {
    return fmt::format("[AnimTransitionInfo] id: {}, VueLoaded: {}, VueReady: {}, ScreenshotReady: {}, OnComplete: {}, "
                       "OnTransition: {}", id, VueLoaded, VueReady, ScreenshotReady, bool(OnComplete), bool(OnTransition));
}
