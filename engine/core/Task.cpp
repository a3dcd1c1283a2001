/*
 * Keeps track of coroutine methods from start to end. A TaskState enters the running list when it
 * is made; once the body is over, the final suspension destroys the frame and calls Finish, which
 * resumes whoever awaits it. Stopping is a resumption too: the wait throws Cancelled and the
 * method leaves through its scopes. A failure stays in the state until Rethrow passes it on or it
 * is logged.
 */
#include "engine/core/Task.h"

#include <algorithm>

#include "engine/core/Log.h"

namespace {

// Both lists are never destroyed: static objects may hold methods until the process ends.

// Running methods, in the order in which they started.
std::vector<TaskState*>& Running() {
    static auto* const running = new std::vector<TaskState*>;
    return *running;
}

// Methods that failed since the last look, and that nobody awaited.
std::vector<TaskState*>& Failed() {
    static auto* const failed = new std::vector<TaskState*>;
    return *failed;
}

// Marks the failure as seen before logging it, so that TellFailures and the destructor cannot both
// log it.
void TellFailure(TaskState& state) {
    if (!state.failure || std::exchange(state.failureSeen, true)) return;
    try {
        std::rethrow_exception(state.failure);
    } catch (...) {
        Log::UnhandledException("a method that nobody awaited");
    }
}

template <class Test>
void StopWhere(Test&& test) {
    // Stopping one may end others, or start new ones: look again from the start each time.
    for (;;) {
        auto& running = Running();
        // A method that is executing stands nowhere, so Stop would do nothing to it; matching it
        // here would loop forever.
        auto found = std::find_if(running.begin(), running.end(), [&](TaskState* s) { return s->standsAt && test(*s); });
        if (found == running.end()) return;
        (*found)->Stop();
    }
}

}  // namespace

void Suspension::Resume(bool asCancelled) {
    cancelled = asCancelled;
    task_->standsAt = nullptr;
    Detach();
    // Must come last: the suspension lives in the method's frame, which may be destroyed before
    // resume() returns.
    method_.resume();
}

bool Suspension::OwnerIsGone() const { return task_ && task_->owner && task_->owner->gone; }

TaskState::TaskState() { Running().push_back(this); }

TaskState::~TaskState() {
    std::erase(Running(), this);
    std::erase(Failed(), this);
    TellFailure(*this);
}

void TaskState::Finish(TaskStatus how) {
    // Set before the waiters go on, because they call Rethrow, which refuses a state that still
    // runs.
    status = how;
    standsAt = nullptr;
    std::erase(Running(), this);
    // Resumed methods may drop the last handle; the caller's holds this state until we are through.
    while (!awaiting.empty()) awaiting.front()->Resume(false);
    // Asked only now, since a waiter resumed above may have taken the failure.
    if (failure && !failureSeen) Failed().push_back(this);
}

// Only this method ends: if it awaits another, it leaves that one's list and the other runs on.
void TaskState::Stop() {
    if (status == TaskStatus::Running && standsAt) standsAt->Resume(true);
}

void TaskState::Rethrow() {
    if (status == TaskStatus::Cancelled) throw Cancelled();
    if (status == TaskStatus::Failed) {
        failureSeen = true;
        std::rethrow_exception(failure);
    }
    if (status == TaskStatus::Running) throw Failure("the result of a method that still runs was asked for");
}

MethodPromise::MethodPromise(const Tracked& owner) : keep_(&owner) { ++keep_.LifeOf()->running; }

MethodPromise::~MethodPromise() {
    if (keep_.LifeOf()) --keep_.LifeOf()->running;
}

void MethodPromise::StandAt(Suspension& place, std::coroutine_handle<> method) {
    place.method_ = method;
    place.task_ = state_.get();
    state_->standsAt = &place;
}

void MethodPromise::unhandled_exception() noexcept {
    try {
        throw;
    } catch (const Cancelled&) {
        cancelled_ = true;
    } catch (...) {
        state_->failure = std::current_exception();
    }
}

Task<> All(std::vector<Task<>> tasks) {
    struct ToTheEnd : TaskAwaiter<void> {
        using TaskAwaiter::TaskAwaiter;
        void await_resume() const {
            if (cancelled) throw Cancelled();  // this method was stopped, not the one it waits for
        }
    };
    // Marks all the tasks as awaited, so that TellFailures passes them over: if the second fails
    // while the first still runs, its failure is kept for the loop over the results. The
    // destructor lowers the counts also when All itself is cancelled.
    struct Later {
        std::vector<std::shared_ptr<TaskResult<void>>> states;
        explicit Later(const std::vector<Task<>>& tasks) {
            for (const Task<>& task : tasks)
                if (auto state = task.operator co_await().task) ++state->awaitedLater, states.push_back(state);
        }
        ~Later() {
            for (const auto& state : states) --state->awaitedLater;
        }
    } later(tasks);
    for (const Task<>& task : tasks) {
        ToTheEnd end(task.operator co_await().task);
        co_await end;
    }
    // Throws for the first in the order of the list, not of time.
    for (const Task<>& task : tasks) task.Result();
}

void Tasks::StopAllOf(const Tracked& owner) {
    StopWhere([life = owner.LifeOf()](const TaskState& state) { return state.owner == life; });
}

void Tasks::StopAll() {
    StopWhere([](const TaskState&) { return true; });
}

void Tasks::TellFailures() {
    std::vector<TaskState*>& failed = Failed();
    for (size_t i = failed.size(); i-- > 0;) {
        if (failed[i]->awaitedLater > 0) continue;
        TellFailure(*failed[i]);
        failed.erase(failed.begin() + std::ptrdiff_t(i));
    }
}

int Tasks::RunningCount() { return int(Running().size()); }
