/*
 * Parks methods in three linked lists, for timed waits, fixed steps and signals, until the frame
 * loop or a signal resumes them. Begin puts a wait in its list; resuming or cancelling detaches
 * it, and await_resume then tells the two apart. Cancelling also searches the waits that are due
 * but not yet resumed. The links lie in the Wait objects themselves, so a listed wait must stay
 * where it is.
 */
#include "engine/core/Wait.h"

#include "engine/core/Ref.h"
#include "engine/core/Time.h"

/// Waits in the order in which they began. One that is resumed or cancelled leaves its list by itself.
class WaitList {
public:
    void Append(Wait& wait) {
        wait.list_ = this;
        wait.previous_ = last_;
        wait.next_ = nullptr;
        (last_ ? last_->next_ : first_) = &wait;
        last_ = &wait;
    }
    void Remove(Wait& wait) {
        (wait.previous_ ? wait.previous_->next_ : first_) = wait.next_;
        (wait.next_ ? wait.next_->previous_ : last_) = wait.previous_;
        // Tells Detach and the destructor that nothing is left to unlink.
        wait.list_ = nullptr;
    }
    template <class Test>
    Wait* Find(Test&& test) const {
        for (Wait* wait = first_; wait; wait = wait->next_)
            if (test(*wait)) return wait;
        return nullptr;
    }
    /// Resumes all that pass the test; those that begin meanwhile are left for the next time.
    template <class Test>
    void Resume(Test&& test) {
        // Due waits move here first, so that one begun by a resumed method joins the source list
        // and is not met in this pass. Linking this list into the resuming chain keeps its waits
        // within reach of Cancel, also when a resumed method fires a signal and Resume nests.
        WaitList ready;
        ready.below_ = std::exchange(resuming, &ready);
        for (Wait *wait = first_, *next; wait; wait = next) {
            next = wait->next_;
            if (!test(*wait)) continue;
            Remove(*wait);
            ready.Append(*wait);
        }
        while (ready.first_) ready.first_->Suspension::Resume(false);
        resuming = ready.below_;
    }
    /// Cancels all that pass the test in this list and those below it.
    template <class Test>
    void Cancel(Test&& test) {
        for (WaitList* list = this; list; list = list->below_)
            while (Wait* wait = list->Find(test)) wait->Suspension::Resume(true);
    }

    static inline WaitList* resuming = nullptr;  ///< those that were due but have not gone on yet; the latest first

private:
    Wait *first_ = nullptr, *last_ = nullptr;
    WaitList* below_ = nullptr;
};

namespace {

WaitList timed, fixedStep, signalled;

template <class Test>
void CancelWhere(Test&& test) {
    for (WaitList* list : {WaitList::resuming, &timed, &fixedStep, &signalled})
        if (list) list->Cancel(test);
}

}  // namespace

struct CancelSource::State {
    bool cancelled = false, linked = false;
    Ref<const Tracked> owner;
    bool IsCancelled() const { return cancelled || (linked && !owner); }
};

CancelSource::CancelSource() : state_(std::make_shared<State>()) {}
CancelSource::CancelSource(const Tracked& owner) : CancelSource() {
    state_->linked = true;
    state_->owner = owner;
}
bool CancelSource::IsCancelled() const { return state_->IsCancelled(); }
bool CancelToken::IsCancelled() const { return state_ && state_->IsCancelled(); }

void CancelSource::Cancel() {
    // The copy keeps the state alive if a resumed method destroys this source; the flag is set
    // before resuming because await_resume reads it for Unless waits.
    auto state = state_;
    state->cancelled = true;
    CancelWhere([&](const Wait& wait) { return wait.token_.state_ == state; });
}

struct Signal::State {
    bool fired = false;
};

Signal::Signal() : state_(std::make_shared<State>()) {}
bool Signal::HasFired() const { return state_->fired; }

void Signal::Fire() {
    auto state = state_;
    state->fired = true;
    signalled.Resume([&](const Wait& wait) { return wait.signal_ == state; });
}

Wait NextFrame() { return {Wait::Kind::Frame, 0}; }
Wait Seconds(double seconds) { return {Wait::Kind::Game, seconds}; }
Wait UnscaledSeconds(double seconds) { return {Wait::Kind::Unscaled, seconds}; }
Wait NextFixedStep() { return {Wait::Kind::Fixed, 0}; }
Wait Until(const Signal& signal) {
    Wait wait(Wait::Kind::Signal, 0);
    wait.signal_ = signal.state_;
    return wait;
}

// Only waits that have not begun are copied.
Wait::Wait(const Wait& o)
    : kind_(o.kind_), seconds_(o.seconds_), bound_(o.bound_), soft_(o.soft_), token_(o.token_), signal_(o.signal_) {}

Wait::~Wait() {
    if (list_) list_->Remove(*this);
}

Wait Wait::Unbound() const {
    Wait wait = *this;
    wait.bound_ = false;
    return wait;
}

Wait Wait::With(CancelToken token) const {
    Wait wait = *this;
    wait.token_ = std::move(token);
    return wait;
}

Wait Wait::Unless(CancelToken token) const {
    Wait wait = With(std::move(token));
    wait.soft_ = true;
    return wait;
}

bool Wait::IsCancelledNow() const { return (bound_ && owner_ && owner_->gone) || token_.IsCancelled(); }

// A signal that has fired does not suspend the method at all. Other waits do unless cancelled, so
// even Seconds(0) lasts until a later frame.
bool Wait::await_ready() const { return signal_ && signal_->fired; }

bool Wait::Begin(MethodPromise& promise, std::coroutine_handle<> method) {
    owner_ = promise.Owner();
    // Returning false goes straight on into await_resume. A cancelled wait thus enters no list, so
    // a method that waits again after its cancellation cannot keep EndOrphans searching forever.
    if (IsCancelledNow()) {
        cancelled = true;
        return false;
    }
    promise.StandAt(*this, method);
    frame_ = Time::FrameCount();
    due_ = seconds_ + (kind_ == Kind::Unscaled ? Time::UnscaledNow() : Time::Now());
    (kind_ == Kind::Signal ? signalled : kind_ == Kind::Fixed ? fixedStep : timed).Append(*this);
    return true;
}

bool Wait::await_resume() {
    if (!cancelled) return true;
    bool ownerGone = bound_ && owner_ && owner_->gone;
    // Only a cancelled token makes an Unless wait yield false; a destroyed owner, or a Stop while
    // the token is not cancelled, still throws.
    if (soft_ && !ownerGone && token_.IsCancelled()) return false;
    throw Cancelled();
}

void Wait::Detach() {
    if (list_) list_->Remove(*this);
}

void Waits::ResumeDue() {
    // Half a millisecond of tolerance: a wait of whole frames must not take one more for a rounding error.
    timed.Resume([frame = Time::FrameCount(), game = Time::Now() + 5e-4, unscaled = Time::UnscaledNow() + 5e-4](
                     const Wait& wait) {
        // The frame test keeps a wait from ending in the frame in which it began. Seconds(0.5)
        // begun at 2.0 is due at 2.5 and resumes once game time reaches 2.4995.
        return wait.frame_ < frame && (wait.kind_ == Wait::Kind::Frame ||
                                       wait.due_ <= (wait.kind_ == Wait::Kind::Game ? game : unscaled));
    });
}

void Waits::ResumeFixedStep() {
    fixedStep.Resume([](const Wait&) { return true; });
}

void Waits::EndOrphans() {
    // Destruction only sets a flag, so this pass has to find the waits of destroyed objects and
    // those whose token is linked to one.
    CancelWhere([](const Wait& wait) { return wait.IsCancelledNow(); });
}

void Waits::EndUnbound() {
    CancelWhere([](const Wait& wait) { return !wait.bound_; });
}
