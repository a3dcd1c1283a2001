#pragma once
#include <utility>

#include "engine/core/Action.h"

/// The handshake between a transition, which covers the screen, and whoever exchanges what lies behind it. Both share it.
struct AnimTransitionInfo {
    Action<> OnTransition;    ///< once: the screen is covered
    Action<> OnComplete;      ///< once: the cover has gone
    bool VueLoaded = false;   ///< set when the new screen stands behind the cover, which then goes
    bool VueReady = true;     ///< false while a screen that was loaded needs more time
    bool OnTransitionCalled = false, OnCompleteCalled = false;

    void CallOnTransition() {
        if (!std::exchange(OnTransitionCalled, true)) OnTransition();
    }
    void CallOnComplete() {
        if (!std::exchange(OnCompleteCalled, true)) OnComplete();
    }
};
