#pragma once
#include <concepts>
#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/Failure.h"
#include "engine/core/Tracked.h"

/// Awaitable methods. A method that returns Task starts at once, inside the caller, up to its first real wait, and
/// resumes on the main thread. The caller may co_await it, keep the handle, or drop it: it runs on. Once its object is
/// destroyed, a method ends as cancelled where it stands or, when it awaits another one, at that one's end.
///
///     Task<> Coffre::Ouvrir() {
///         animator->Play("ouvre");
///         co_await Seconds(0.5f);
///         co_await object.Move({0, 1, 0}, 0.3f);
///     }
///
/// Parameters go by value, and it is no lambda: what either refers to may be gone after a wait, so neither compiles.
/// What a running method takes it gives back with guard objects: a method that ends as cancelled leaves through its
/// scopes.

enum class TaskStatus { Running, Done, Cancelled, Failed };

struct TaskState;

/// A place where a method stands still: lives in its frame while it waits.
class Suspension {
public:
    /// Resumes the method; with CANCELLED it leaves its wait by a Cancelled.
    void Resume(bool cancelled);
    virtual void Detach() = 0;  ///< forget this suspension: it is about to be resumed
    bool cancelled = false;

protected:
    ~Suspension() = default;
    bool OwnerIsGone() const;  ///< the object whose method stood here was destroyed
    std::coroutine_handle<> method_;
    TaskState* task_ = nullptr;
    friend class MethodPromise;
};

/// What a running method and the handles to it share.
struct TaskState {
    TaskStatus status = TaskStatus::Running;
    std::exception_ptr failure;
    bool failureSeen = false;  ///< thrown on, or logged
    Suspension* standsAt = nullptr;
    Life* owner = nullptr;
    std::vector<Suspension*> awaiting;  ///< methods that wait for this one
    int awaitedLater = 0;               ///< methods that will, once others have ended
    TaskState();
    ~TaskState();
    void Finish(TaskStatus how);  ///< resumes the methods that await it
    void Stop();
    /// Ends as its method ended: throws its failure or its cancellation.
    void Rethrow();
};

class MethodPromise {
public:
    MethodPromise() = default;
    explicit MethodPromise(const Tracked& owner);
    ~MethodPromise();

    /// The object whose method this is, or none.
    Life* Owner() const { return keep_.LifeOf(); }
    void StandAt(Suspension& place, std::coroutine_handle<> method);

    std::suspend_never initial_suspend() noexcept { return {}; }
    struct End {
        bool await_ready() noexcept { return false; }
        template <class P>
        void await_suspend(std::coroutine_handle<P> method) noexcept {
            auto state = std::move(method.promise().state_);
            TaskStatus how = state->failure ? TaskStatus::Failed
                             : method.promise().cancelled_ ? TaskStatus::Cancelled : TaskStatus::Done;
            method.destroy();
            state->Finish(how);
        }
        void await_resume() noexcept {}
    };
    End final_suspend() noexcept { return {}; }
    void unhandled_exception() noexcept;

protected:
    std::shared_ptr<TaskState> state_;
    friend struct End;

private:
    Hold keep_;
    bool cancelled_ = false;
};

template <class T>
struct TaskResult : TaskState {
    std::optional<T> value;
};
template <>
struct TaskResult<void> : TaskState {};

template <class T>
struct TaskAwaiter : Suspension {
    std::shared_ptr<TaskResult<T>> task;
    explicit TaskAwaiter(std::shared_ptr<TaskResult<T>> task) : task(std::move(task)) {}
    bool await_ready() const { return !task || task->status != TaskStatus::Running; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> method) {
        method.promise().StandAt(*this, method);
        task->awaiting.push_back(this);
    }
    T await_resume() {
        if (cancelled || OwnerIsGone()) throw Cancelled();
        if (task) task->Rethrow();
        if constexpr (!std::is_void_v<T>) return *task->value;
    }
    void Detach() override { std::erase(task->awaiting, this); }
};

template <class T = void>
class Task {
public:
    struct promise_type;

    Task() = default;  ///< a task that has ended well, when T is void

    bool IsRunning() const { return state_ && state_->status == TaskStatus::Running; }
    TaskStatus Status() const { return state_ ? state_->status : TaskStatus::Done; }
    /// Ends the method as cancelled at the place where it stands. Nothing happens when it has ended.
    void Stop() const {
        if (auto keep = state_) keep->Stop();
    }
    /// What a method that ended well returned; throws its failure or cancellation otherwise.
    decltype(auto) Result() const {
        if (state_) state_->Rethrow();
        if constexpr (!std::is_void_v<T>) return static_cast<const T&>(*state_->value);
    }

    TaskAwaiter<T> operator co_await() const { return TaskAwaiter<T>(state_); }

private:
    explicit Task(std::shared_ptr<TaskResult<T>> state) : state_(std::move(state)) {}
    std::shared_ptr<TaskResult<T>> state_;
};

template <class T>
struct TaskPromise : MethodPromise {
    using MethodPromise::MethodPromise;
    template <std::convertible_to<T> V>
    void return_value(V&& v) {
        static_cast<TaskResult<T>&>(*state_).value.emplace(std::forward<V>(v));
    }
};
template <>
struct TaskPromise<void> : MethodPromise {
    using MethodPromise::MethodPromise;
    void return_void() {}
};

template <class T>
struct Task<T>::promise_type : TaskPromise<T> {
    promise_type() = default;
    /// A method of a tracked object belongs to it: its waits end when the object is destroyed. So does a function whose
    /// first parameter is one.
    template <class Self, class... A>
        requires std::derived_from<std::remove_cvref_t<Self>, Tracked>
    promise_type(Self& self, A&...) : TaskPromise<T>(self) {}

    Task get_return_object() {
        auto state = std::make_shared<TaskResult<T>>();
        state->owner = this->Owner();
        this->state_ = state;
        return Task(state);
    }
};

/// Whether a running method may refer to such a thing, as the object whose method it is. It outlives the call, so a
/// lambda's captures would dangle, and so would a text that the caller made for it.
template <class T>
consteval bool MayBeItsObject() {
    std::string_view name = __PRETTY_FUNCTION__;
    name.remove_prefix(name.find("T = ") + 4);
    return std::is_class_v<T> && !name.starts_with("(lambda") && !name.starts_with("std::");
}

template <class T, class... A>
struct std::coroutine_traits<Task<T>, A...> {
    using promise_type = typename Task<T>::promise_type;
};
template <class T, class First, class... A>
struct std::coroutine_traits<Task<T>, First, A...> {
    static_assert(!std::is_reference_v<First> || MayBeItsObject<std::remove_cvref_t<First>>(),
                  "an awaitable method is no lambda, and its parameters go by value");
    static_assert((!std::is_reference_v<A> && ...), "parameters of an awaitable method go by value");
    using promise_type = typename Task<T>::promise_type;
};

/// Waits for several methods, started already. Ends with the first failure or cancellation among them, after all.
Task<> All(std::vector<Task<>> tasks);

namespace Tasks {
/// Ends all running methods of an object, as cancelled.
void StopAllOf(const Tracked& owner);
/// Ends every running method: the program ends or starts again.
void StopAll();
int RunningCount();
/// Logs the failures that no method has waited for, also while somebody keeps their tasks. Once a frame.
void TellFailures();
}  // namespace Tasks
