#pragma once
#include <memory>

#include "engine/core/Action.h"
#include "engine/core/Wait.h"

/// Runs a callback once: when somebody asks for it, or when the time is up.
///
///     auto limite = std::make_shared<TimeoutHandler>(fini, 0.25f);
///     machine->PlayTrajet(sequence, {limite, &TimeoutHandler::InvokeCallback});
///     limite->ExecuteWithTimeout();
class TimeoutHandler : public std::enable_shared_from_this<TimeoutHandler> {
public:
    TimeoutHandler(Action<> callback, float timeoutDuration) : TimeoutDuration(timeoutDuration), Callback(std::move(callback)) {}

    void InvokeCallback() {
        Action<> once = std::exchange(Callback, {});
        once();
        pending_.Cancel();
    }
    Task<> ExecuteWithTimeout() {
        auto keep = shared_from_this();
        if (co_await Seconds(TimeoutDuration).Unless(pending_)) InvokeCallback();
    }

private:
    float TimeoutDuration;  ///< seconds of game time
    Action<> Callback;
    CancelSource pending_;
};
