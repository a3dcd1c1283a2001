#pragma once
#include <functional>
#include <memory>

#include "engine/core/Action.h"
#include "engine/core/Ref.h"
#include "engine/core/Wait.h"
#include "engine/math/Easing.h"

struct TweenRun;

/// A change that runs over time: made by the functions of Tweens.h, then given its manner in one go. Copies are handles
/// to the same tween and may be asked after its end.
///
///     Tweens::MoveLocal(*couvercle, {0, 1, 0}, 0.3f).Ease(Easing::OutBack, 1.2f).Delay(0.1f).OnEnd({this, &Coffre::Fini});
///     co_await Tweens::Fade(*ombre, 0, 0.2f);
class Tween {
public:
    static constexpr int ENDLESS = -1;

    Tween() = default;
    explicit Tween(std::shared_ptr<TweenRun> run) : run_(std::move(run)) {}

    // Its manner: out-quad and game time unless said otherwise

    Tween& Ease(Easing easing, float overshoot = DEFAULT_OVERSHOOT);
    Tween& Ease(std::function<float(float)> curve);  ///< from the share of the time to the share of the way
    Tween& Delay(float seconds);                     ///< it reads the value it starts from when the delay ends
    Tween& BackAndForth(int ways = ENDLESS);         ///< 2: there and back
    Tween& Repeat(int times = ENDLESS);
    Tween& GoesOn();                                 ///< takes over from another movement: it moves in this very frame

    // Callbacks

    Tween& OnStart(Action<> callback);  ///< the delay is over
    Tween& OnStep(Action<> callback);   ///< it has just changed its target
    Tween& OnEnd(Action<> callback);    ///< it has reached its end
    Tween& OnKill(Action<> callback);   ///< it is over: after OnEnd, or stopped on its way

    // While it runs

    bool IsActive() const;  ///< also during its delay
    void Kill();            ///< stops it in place, without OnEnd

    /// Waits until it is over: ended, killed, or its target destroyed. The method goes on in the frame's tween step,
    /// never inside the call that killed it.
    Wait Over() const;
    Wait operator co_await() const { return Over(); }

    const std::shared_ptr<TweenRun>& Run() const { return run_; }

private:
    std::shared_ptr<TweenRun> run_;
};
