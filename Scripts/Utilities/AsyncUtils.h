#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/core/Wait.h"
#include "engine/math/Easing.h"

/// Waits that go on after the destruction of the object whose method waits, until the game starts anew.
class AsyncUtils {
public:
    static Wait Delay(int milisecondsDelay);  ///< of unscaled time; none or less does not wait at all
    static Wait DelayTimeScaled(int milisecondsDelay) { return Seconds(milisecondsDelay / 1000.0).Unbound(); }
    /// Game time. Yields false as soon as the token is cancelled, true when the wait was whole.
    static Wait Delay(int milisecondsDelay, CancelToken token) {
        return DelayTimeScaled(milisecondsDelay).Unless(std::move(token));
    }
};

/// A running method together with what cancels it.
struct CancellableTask {
    Task<> task;
    CancelSource cancellationTokenSource;
    std::string info;  ///< the name of the clip that it plays
    void Cancel() { cancellationTokenSource.Cancel(); }
};

/// Asks an animation to stop at its next step. Copies are the same token. Not used yet.
class AsyncToken {
public:
    void StopAction() { source_.Cancel(); }
    bool ActionCanceled() const { return source_.IsCancelled(); }

private:
    CancelSource source_;
};

using CustomEase = Easing;

/// Hands a value that runs from one number to another to a callback, once a frame from the next frame on. It starts when
/// it is made, and ends when the callbacks' object is destroyed. Copies are handles to the same run. Only tests use it yet.
class EasingTask {
public:
    EasingTask(CustomEase ease, double from, double to, float duration, Action<double> OnUpdate,
               Action<double> OnComplete = {}, float overshoot = DEFAULT_OVERSHOOT);

    /// No update any more. COMPLETEANIM ends it a frame later; CALLONCOMPLETE still hands over the end value.
    void Cancel(bool completeAnim, bool callOnComplete);

private:
    struct Run;
    std::shared_ptr<Run> run_;
};
