/*
 * Makes the unscaled delay and runs the animation behind EasingTask. Handles and coroutine share
 * one Run, so dropping the handle does not stop it, and Cancel only sets flags that Start reads at
 * its next step.
 */
#include "Scripts/Utilities/AsyncUtils.h"

#include "engine/core/Time.h"
#include "engine/math/Vector.h"

Wait AsyncUtils::Delay(int milisecondsDelay) {
    if (milisecondsDelay > 0) return UnscaledSeconds(milisecondsDelay / 1000.0).Unbound();
    // A signal that has already fired gives a Wait that is over at once.
    Signal past;
    past.Fire();
    return Until(past);
}

struct EasingTask::Run {
    CustomEase ease;
    double from, to;
    float duration, overshoot;
    Action<double> OnUpdate, OnComplete;
    bool cancelled = false, CompleteOnCancel = false, CallOnCompleteIfCanceled = false;

    static Task<> Start(std::shared_ptr<Run> run) {
        co_await NextFrame();
        // The last update can fall short of the end: 0.25 s in steps of 0.1 gives updates at 0,
        // 0.1 and 0.2, and OnComplete then brings the exact end value.
        for (float tt = 0; tt <= run->duration; tt += Time::Delta()) {
            if (run->cancelled && !run->CompleteOnCancel) break;
            if (run->cancelled) tt = run->duration;
            if (!run->OnUpdate.OwnerExists() || !run->OnComplete.OwnerExists()) co_return;
            // A duration of 0 still gets one update, at the end value, without a division by zero.
            float t = run->duration > 0 ? Clamp01(tt / run->duration) : 1;
            if (!run->cancelled) run->OnUpdate(Lerp(run->from, run->to, Ease(run->ease, t, run->overshoot)));
            co_await NextFrame();
        }
        if ((!run->cancelled || run->CallOnCompleteIfCanceled) && run->OnComplete.OwnerExists()) run->OnComplete(run->to);
    }
};

EasingTask::EasingTask(CustomEase ease, double from, double to, float duration, Action<double> OnUpdate,
                       Action<double> OnComplete, float overshoot)
    : run_(std::make_shared<Run>(Run{ease, from, to, duration, overshoot, std::move(OnUpdate), std::move(OnComplete)})) {
    Run::Start(run_);
}

void EasingTask::Cancel(bool completeAnim, bool callOnComplete) {
    run_->cancelled = true;
    run_->CompleteOnCancel = completeAnim;
    run_->CallOnCompleteIfCanceled = callOnComplete;
}
