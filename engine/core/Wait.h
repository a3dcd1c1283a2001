#pragma once
#include "engine/core/Action.h"
#include "engine/core/Task.h"

/// Cancels waits. A copy is the same source. One made with an owner counts as cancelled once the owner is destroyed.
class CancelSource {
public:
    CancelSource();
    explicit CancelSource(const Tracked& owner);
    void Cancel();
    bool IsCancelled() const;

private:
    struct State;
    std::shared_ptr<State> state_;
    friend class CancelToken;
};

/// The reading end of a CancelSource. An empty one is never cancelled.
class CancelToken {
public:
    CancelToken() = default;
    CancelToken(const CancelSource& source) : state_(source.state_) {}
    bool IsCancelled() const;
    explicit operator bool() const { return state_ != nullptr; }

private:
    std::shared_ptr<CancelSource::State> state_;
    friend class CancelSource;
};

class Wait;

/// Something that happens once and that methods can wait for: a tween's end, a file that arrived.
class Signal {
public:
    Signal();
    bool HasFired() const;
    void Fire();  ///< waiting methods go on inside this call
    /// Given as a callback, it fires when it is called.
    operator Action<>() const {
        return Unowned{[signal = *this]() mutable { signal.Fire(); }};
    }

private:
    struct State;
    std::shared_ptr<State> state_;
    friend class Wait;
    friend Wait Until(const Signal&);
};

/// A wait on the frame loop, made by the functions below. Inside a method of an object it ends, and the method with it,
/// when the object is destroyed; it goes on while the object is inactive.
class Wait final : public Suspension {
public:
    enum class Kind { Frame, Game, Unscaled, Fixed, Signal };

    /// Belongs to no object: goes on after the object's destruction, until the game starts anew.
    Wait Unbound() const;
    /// Ends the method as cancelled when the token is cancelled.
    Wait With(CancelToken token) const;
    /// Yields false at once when the token is cancelled, true when the wait was whole.
    Wait Unless(CancelToken token) const;

    Wait(const Wait& o);
    ~Wait();
    bool await_ready() const;
    template <class P>
    bool await_suspend(std::coroutine_handle<P> method) {
        return Begin(method.promise(), method);
    }
    bool await_resume();
    void Detach() override;

private:
    Wait(Kind kind, double seconds) : kind_(kind), seconds_(seconds) {}
    bool Begin(MethodPromise& promise, std::coroutine_handle<> method);
    bool IsCancelledNow() const;

    Kind kind_;
    double seconds_ = 0, due_ = 0;
    long frame_ = 0;
    bool bound_ = true, soft_ = false;
    Life* owner_ = nullptr;
    CancelToken token_;
    std::shared_ptr<Signal::State> signal_;
    Wait *next_ = nullptr, *previous_ = nullptr;
    class WaitList* list_ = nullptr;

    friend class WaitList;
    friend class Waits;
    friend class Signal;
    friend class CancelSource;
    friend Wait NextFrame();
    friend Wait Seconds(double);
    friend Wait UnscaledSeconds(double);
    friend Wait NextFixedStep();
    friend Wait Until(const Signal&);
};

Wait NextFrame();
Wait Seconds(double seconds);          ///< of game time
Wait UnscaledSeconds(double seconds);  ///< of time that no time scale changes
Wait NextFixedStep();
Wait Until(const Signal& signal);

/// The frame loop's side.
class Waits {
public:
    static void ResumeDue();       ///< next-frame and timed waits, in the order in which they began
    static void ResumeFixedStep();
    static void EndOrphans();      ///< cancels the waits of destroyed objects
    static void EndUnbound();      ///< cancels those that belong to none: the game starts anew
};
