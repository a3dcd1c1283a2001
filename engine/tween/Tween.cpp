/*
 * Fills in the manner of a tween through its handle and turns elapsed time into changes of its
 * target. Advance takes off the delay, starts the run once, and sends the share from ShareAt to
 * Put by way of Change. It only reports that the end is reached: the caller decides whether to
 * call Finish, which lets the run leave, calls the last callbacks and drops them all.
 */
#include "engine/tween/Tween.h"

#include "engine/core/Guard.h"
#include "engine/core/Time.h"
#include "engine/tween/TweenRun.h"

// As for waits: a tween of whole frames must not take one more for a rounding error.
static constexpr double TOLERANCE = 5e-4;

static void Call(const Action<>& callback) {
    if (callback) Guarded("a tween's callback", [&] { callback(); });
}

// Every function of a tween made by default does nothing: it stands for one that never was.
#define SET(what)         \
    if (run_) run_->what; \
    return *this

Tween& Tween::Ease(Easing easing, float overshoot) {
    // ShareAt prefers a curve to an easing, so an earlier curve has to go.
    if (run_) run_->curve = nullptr, run_->overshoot = overshoot;
    SET(easing = easing);
}
Tween& Tween::Ease(std::function<float(float)> curve) { SET(curve = std::move(curve)); }
Tween& Tween::Delay(float seconds) { SET(delay = std::max(seconds, 0.f)); }
Tween& Tween::BackAndForth(int ways) {
    Repeat(ways);
    SET(backAndForth = true);
}
Tween& Tween::Repeat(int times) { SET(ways = times); }
// Born one frame earlier, it has already run for a frame at its next step.
Tween& Tween::GoesOn() { SET(born -= Time::Delta()); }
Tween& Tween::OnStart(Action<> callback) { SET(onStart = std::move(callback)); }
Tween& Tween::OnStep(Action<> callback) { SET(onStep = std::move(callback)); }
Tween& Tween::OnEnd(Action<> callback) { SET(onEnd = std::move(callback)); }
Tween& Tween::OnKill(Action<> callback) { SET(onKill = std::move(callback)); }

bool Tween::IsActive() const { return run_ && run_->active && run_->target; }
void Tween::Kill() {
    if (IsActive()) run_->Finish(false);
}

Wait Tween::Over() const {
    if (!run_ || !run_->active) {
        // No later step would fire a signal for a tween that is over, so this one is fired
        // beforehand.
        Signal over;
        over.Fire();
        return Until(over);
    }
    if (!run_->over) run_->over.emplace();
    return Until(*run_->over);
}

float TweenRun::ShareAt(double turns) const {
    double way = std::floor(turns), t = turns - way;
    // The end belongs to the last way: with 2 ways back and forth, turns of 2 become way 1 at t =
    // 1, which is turned round to 0, the start.
    if (ways != Tween::ENDLESS && way >= ways) way = ways - 1, t = 1;
    if (backAndForth && long(way) % 2) t = 1 - t;
    return curve ? curve(float(t)) : Ease(easing, float(t), overshoot);
}

void TweenRun::Start() {
    begun = true;
    Guarded("a tween's start", [&] { Begin(); });
    Call(onStart);
}

void TweenRun::Change(float share) {
    Guarded("a tween's step", [&] { Put(share); });
    Call(onStep);
}

bool TweenRun::Advance(double elapsed) {
    elapsed -= delay;
    if (elapsed < -TOLERANCE) return false;
    if (!begun) Start();
    // The start callback may have killed it.
    if (!active) return false;
    bool ends = ways != Tween::ENDLESS && elapsed + TOLERANCE >= double(duration) * ways;
    if (elapsed <= 0 && !ends) return false;  // nothing has moved yet
    // The lower bound keeps an endless tween without duration from dividing by zero.
    Change(ShareAt(ends ? ways : elapsed / std::max(duration, 1e-3f)));
    // A step callback may have killed it, and then it must not be finished a second time.
    return ends && active;
}

void TweenRun::JumpToEnd() {
    if (ways == Tween::ENDLESS) return Finish(false);
    if (!begun) Start();
    if (active) Change(ShareAt(ways));
    if (active) Finish(true);
}

void TweenRun::Finish(bool whole) {
    // Cleared first, so that a callback that calls Kill does not come back in here.
    active = false;
    Leave();
    if (whole) Call(onEnd);
    Call(onKill);
    Forget();
}

void TweenRun::Forget() {
    active = false;
    onStart = onStep = onEnd = onKill = nullptr;  // a handle that somebody keeps must not keep their owners
}
