#pragma once
#include <string>
#include <utility>

#include "engine/core/Action.h"

/// The handshake between a transition, which covers the screen, and whoever exchanges what lies behind it. Both share it.
struct AnimTransitionInfo {
    const int id = ID++;      ///< tells transitions apart in logs
    Action<> OnTransition;    ///< once: the screen is covered
    Action<> OnComplete;      ///< once: the cover has gone
    Action<> OnCancel;        ///< instead: a newer transition took over
    bool VueLoaded = false;   ///< set when the new screen stands behind the cover, which then goes
    bool VueReady = true;     ///< false while a screen that was loaded needs more time
    bool ScreenshotReady = false;  ///< for transitions that begin with a picture of the old screen
    bool OnTransitionCalled = false, OnCompleteCalled = false;

    static int ID;

    void CallOnTransition() {
        if (!std::exchange(OnTransitionCalled, true)) OnTransition();
    }
    void CallOnComplete() {
        if (!std::exchange(OnCompleteCalled, true)) OnComplete();
    }
    std::string ToString() const;  ///< not used yet
};
