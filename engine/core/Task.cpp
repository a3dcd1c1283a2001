#include "engine/core/Task.h"

#include <algorithm>

#include "engine/core/Log.h"

namespace {

// Running methods, in the order in which they started.
std::vector<TaskState*>& Running() {
    static std::vector<TaskState*> running;
    return running;
}

template <class Test>
void StopWhere(Test&& test) {
    // Stopping one may end others, or start new ones: look again from the start each time.
    for (;;) {
        auto& running = Running();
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
    method_.resume();
}

TaskState::TaskState() { Running().push_back(this); }

TaskState::~TaskState() {
    std::erase(Running(), this);
    if (!failure || failureSeen) return;
    try {
        std::rethrow_exception(failure);
    } catch (...) {
        Log::UnhandledException("a method that nobody awaited");
    }
}

void TaskState::Finish(TaskStatus how) {
    status = how;
    standsAt = nullptr;
    std::erase(Running(), this);
    // Resumed methods may drop the last handle; the caller's holds this state until we are through.
    while (!awaiting.empty()) awaiting.front()->Resume(false);
}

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
    for (const Task<>& task : tasks) {
        ToTheEnd end(task.operator co_await().task);
        co_await end;
    }
    for (const Task<>& task : tasks) task.Result();
}

void Tasks::StopAllOf(const Tracked& owner) {
    StopWhere([life = owner.LifeOf()](const TaskState& state) { return state.owner == life; });
}

void Tasks::StopAll() {
    StopWhere([](const TaskState&) { return true; });
}

int Tasks::RunningCount() { return int(Running().size()); }
