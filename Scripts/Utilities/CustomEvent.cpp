/*
 * Keeps a list of listeners and calls them in the order they were added. While Invoke walks the
 * list, removals are only noted, and they are carried out when the pass ends.
 */
#include "Scripts/Utilities/CustomEvent.h"

#include <algorithm>

#include "engine/core/Failure.h"
#include "engine/core/Guard.h"

void CustomEvent::AddListener(const Action<>& listener) {
    // Growing the vector could move its items under the loop in Invoke.
    if (invoking_) throw Failure("a listener was added while the event was being called");
    if (std::find(events_.begin(), events_.end(), listener) == events_.end()) events_.push_back(listener);
}

void CustomEvent::RemoveListener(const Action<>& listener) {
    // The listener stays in the list for now, so it is still called if its turn in this pass has
    // yet to come.
    if (invoking_) return toRemove_.push_back(listener);
    std::erase(events_, listener);
}

void CustomEvent::RemoveAllListeners() {
    if (invoking_) mustClear_ = true;
    else events_.clear();
}

void CustomEvent::Invoke() {
    if (invoking_) return;
    invoking_ = true;
    AtExit end([this] {  // also when a listener fails
        invoking_ = false;
        if (std::exchange(mustClear_, false)) events_.clear();
        // The exchange empties the notes, so the next pass starts without them.
        for (const Action<>& gone : std::exchange(toRemove_, {})) std::erase(events_, gone);
    });
    for (const Action<>& listener : events_) {
        if (mustClear_) break;
        if (listener.OwnerExists()) listener();
        else toRemove_.push_back(listener);
    }
}
