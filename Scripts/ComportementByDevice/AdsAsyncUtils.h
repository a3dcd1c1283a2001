#pragma once
#include <functional>

#include "engine/scene/Component.h"

/// Brings what the adverts' service tells to the main thread, in order. Its waits go on when the game starts again.
class AdsAsyncUtils : public Component {
    COMPONENT(AdsAsyncUtils)
public:
    static Ref<AdsAsyncUtils> SetInstance();  ///< the one there is, or a new one

    /// From any thread. What an action throws ends the frame's share; the others follow in the next frame.
    static void CallOnMainThread(std::function<void()> action);
    /// True when the time has passed, false when the wait was cancelled.
    static Task<bool> Delay(int milliseconds, CancelToken token = {}) { return SetInstance()->Attendre(milliseconds, token); }
    static void DelayCall(std::function<void()> action, int milliseconds, CancelToken token = {}) {
        SetInstance()->Appeler(std::move(action), milliseconds, token);
    }

    void FrameStep() override;

private:
    Task<bool> Attendre(int milliseconds, CancelToken token);
    Task<> Appeler(std::function<void()> action, int milliseconds, CancelToken token);
};
