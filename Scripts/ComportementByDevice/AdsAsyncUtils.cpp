/*
 * Holds a locked queue of actions that other threads may fill and that FrameStep empties in order.
 * Delayed calls end in the same queue.
 */
#include "Scripts/ComportementByDevice/AdsAsyncUtils.h"

#include <deque>
#include <mutex>

#include "Scripts/Utilities/SingleInstance.h"
#include "engine/core/Declarations.h"
#include "engine/data/Describe.h"

DESCRIBE(AdsAsyncUtils, Component) {}

static std::mutex verrou;
static std::deque<std::function<void()>> ActionsToCallOnMainThread;

PROGRAM_LOAD(AdsAsyncUtils) {
    std::lock_guard seul(verrou);
    ActionsToCallOnMainThread.clear();
}

Ref<AdsAsyncUtils> AdsAsyncUtils::SetInstance() { return SingleInstance::Get<AdsAsyncUtils>("[AdsAsyncUtils]"); }

void AdsAsyncUtils::CallOnMainThread(std::function<void()> action) {
    std::lock_guard seul(verrou);
    ActionsToCallOnMainThread.push_back(std::move(action));
}

void AdsAsyncUtils::FrameStep() {
    for (;;) {
        // The lock is released before the action runs, so an action may itself call
        // CallOnMainThread; what it adds still runs in this frame.
        std::function<void()> action;
        {
            std::lock_guard seul(verrou);
            if (ActionsToCallOnMainThread.empty()) return;
            action = std::move(ActionsToCallOnMainThread.front());
            ActionsToCallOnMainThread.pop_front();
        }
        action();
    }
}

Task<bool> AdsAsyncUtils::Attendre(int milliseconds, CancelToken token) {
    // Unscaled time, so the game's time scale does not stretch the wait: 10000 becomes 10 seconds.
    bool entier = co_await UnscaledSeconds(milliseconds / 1000.0).Unless(token);
    co_return entier;
}

Task<> AdsAsyncUtils::Appeler(std::function<void()> action, int milliseconds, CancelToken token) {
    // A cancelled wait drops the action.
    if (co_await Attendre(milliseconds, token)) CallOnMainThread(std::move(action));
}
