#pragma once
#include <functional>
#include <optional>

#include "engine/tween/Tween.h"

/// What a live tween consists of. A kind of tween says what it reads at its start and how it changes its target.
struct TweenRun {
    virtual ~TweenRun() = default;
    virtual void Begin() {}
    virtual void Put(float share) = 0;  ///< of the way: 0 the start, 1 the end, beyond both with some easings
    virtual void Leave() {}             ///< it is over, one way or the other

    Ref<const Tracked> target;
    float duration = 0, delay = 0, overshoot = DEFAULT_OVERSHOOT;
    Easing easing = DEFAULT_EASING;
    std::function<float(float)> curve;
    int ways = 1;
    bool backAndForth = false;
    Action<> onStart, onStep, onEnd, onKill;

    double born = 0;
    bool active = true, begun = false;
    bool driven = false;  ///< by a sequence, not by the clock
    std::optional<Signal> over;  ///< made for the first method that waits

    /// Brings it to a moment after its making; true once it has reached its end.
    bool Advance(double elapsed);
    void JumpToEnd();
    void Finish(bool whole);  ///< WHOLE: it has reached its end
    void Forget();            ///< ends it without a word: its target is gone
    double Length() const { return delay + double(duration) * ways; }

private:
    float ShareAt(double turns) const;
    void Start();
    void Change(float share);
};
