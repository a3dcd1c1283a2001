/*
 * Keeps a list of delayed actions and runs them from a component's frame pass. Adding or removing
 * first makes sure that a host component exists, because only its FrameStep moves the two clocks
 * and looks at the list. The clocks and the list are static, so entries do not hang on the host
 * itself.
 */
#include "Scripts/Utilities/SetTimeout.h"

#include <algorithm>

#include "Scripts/Utilities/SingleInstance.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/input/Input.h"

DESCRIBE(SetTimeout, Component) {}

namespace {

struct CallPropertiesEmpty {
    Action<> method;
    double delay;  // the value that its clock must reach
    int cnt;      // passes at which it was already due
    int minFrames;
    bool unscaled, mouseUpOnly;
};

struct Timers {
    std::vector<CallPropertiesEmpty> scheduled;  // in the order in which they were first added
    double current = 0, currentUnscaled = 0;  // a float would stand still after a few days
    double tPrev = -1;
    bool firstUpdate = true, hasInstance = false, destroyed = false;
} timers = AtLoad(timers);

auto FindEntry(const Action<>& method) {
    return std::find_if(timers.scheduled.begin(), timers.scheduled.end(),
                        [&](const CallPropertiesEmpty& entry) { return entry.method == method; });
}

}  // namespace

void SetTimeout::Created() { timers.hasInstance = true; }

void SetTimeout::Destroyed() {
    timers.hasInstance = false;
    // From here on no new host is made, so a late Add cannot bring one back after this one has
    // gone.
    timers.destroyed = true;
}

void SetTimeout::MakeSureOfHost() {
    if (!timers.hasInstance && !timers.destroyed) SingleInstance::Get<SetTimeout>(SingleInstance::UTILS);
}

void SetTimeout::Add(const Action<>& method, float delay, int minFrames, bool unscaled, bool mouseUpOnly) {
    MakeSureOfHost();
    // The due time is fixed on the chosen clock: with that clock at 10, a delay of 2 comes due at
    // 12, however often the game is paused in between.
    double due = (unscaled ? timers.currentUnscaled : timers.current) + delay;
    CallPropertiesEmpty entry{method, due, 0, minFrames, unscaled, mouseUpOnly};
    // An equal action is overwritten in place: it keeps its position in the list, but its count of
    // due passes starts again at 0.
    if (auto old = FindEntry(method); old != timers.scheduled.end()) *old = entry;
    else timers.scheduled.push_back(entry);
}

void SetTimeout::Remove(const Action<>& method) {
    MakeSureOfHost();
    if (auto old = FindEntry(method); old != timers.scheduled.end()) timers.scheduled.erase(old);
}

void SetTimeout::ResetStatic() {
    timers.firstUpdate = true;
    timers.tPrev = -1;
}

void SetTimeout::FrameStep() {
    double now = Time::SinceStart();
    if (timers.firstUpdate || timers.tPrev < 0) {
        timers.tPrev = now;
        timers.firstUpdate = false;
        return;
    }
    double dt = now - timers.tPrev;
    timers.tPrev = now;
    timers.current += dt * Time::Scale();
    timers.currentUnscaled += dt;
    // The clocks have already moved by now; they must run on while nothing is scheduled, since Add
    // measures from them.
    if (timers.scheduled.empty()) return;

    // What is due leaves the list before any of it runs: an action may schedule itself again.
    std::vector<CallPropertiesEmpty> due;
    bool busy = Input::AnythingWentDown() || !Input::Fingers().empty() || Input::IsHeld(Key::MouseLeft);
    for (auto entry = timers.scheduled.begin(); entry != timers.scheduled.end();) {
        bool reached = (entry->unscaled ? timers.currentUnscaled : timers.current) >= entry->delay;
        // The count rises only on passes that find the entry due. With minFrames 1 the first such
        // pass compares 0 and waits, and the second compares 1 and runs it. Passes held up by a
        // pressed button count too.
        if (reached && entry->cnt++ >= entry->minFrames && !(entry->mouseUpOnly && busy)) {
            due.push_back(*entry);
            entry = timers.scheduled.erase(entry);
        } else {
            ++entry;
        }
    }
    for (const CallPropertiesEmpty& entry : due)
        if (entry.method.OwnerExists()) entry.method();
}
