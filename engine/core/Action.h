#pragma once
#include <array>
#include <cstring>
#include <memory>
#include <type_traits>

#include "engine/core/Failure.h"
#include "engine/core/Tracked.h"

/// Marks a capturing lambda that belongs to no object: Action<>(Unowned{[text] { ... }}).
/// It must not capture `this` of anything that can be destroyed.
template <class F>
struct Unowned {
    F function;
};
template <class F>
Unowned(F) -> Unowned<F>;

void LogCallOfFinalised();
void LogUseByFinished(const MissingReference& what);

/// A callback with an owner and an identity. Two that name the same function on the same target are equal, and a copy
/// stays equal, so timers and listener lists can re-arm, de-duplicate and remove by it. It keeps its owner's memory
/// and always calls, also when the owner was destroyed; who wants to drop such calls asks OwnerExists first. Such a late
/// call ends without a failure where it uses what went with the owner.
///
///     Action<int>(this, &Panneau::Montrer)        a method
///     Action<int>(this, [this](int n) { ... })    a lambda that belongs to this; equal only to its copies
///     Action<int>(&Reglages::Remettre)            a function without an owner
///     Action<int>(Unowned{[texte](int n) { ... }})
template <class... A>
class Action {
public:
    Action() = default;
    Action(std::nullptr_t) {}

    template <class Owner, class R, class Base, class... B>
        requires std::is_base_of_v<Base, Owner> && std::is_base_of_v<Tracked, Owner>
    Action(Owner* owner, R (Base::*method)(B...)) {
        Make(owner, Bytes(method), [target = static_cast<Base*>(owner), method](A... a) { Call(target, method, a...); });
    }
    template <class Owner, class R, class Base, class... B>
        requires std::is_base_of_v<Base, Owner> && std::is_base_of_v<Tracked, Owner>
    Action(const Owner* owner, R (Base::*method)(B...) const) {
        Make(owner, Bytes(method), [target = static_cast<const Base*>(owner), method](A... a) { Call(target, method, a...); });
    }
    /// A method of a plain object that several share; the action shares it too.
    template <class Owner, class R, class Base, class... B>
        requires std::is_base_of_v<Base, Owner>
    Action(const std::shared_ptr<Owner>& owner, R (Base::*method)(B...)) {
        Make(nullptr, Bytes(method), [owner, method](A... a) { Call(static_cast<Base*>(owner.get()), method, a...); });
        call_->target = owner.get();
    }
    template <class F>
        requires std::is_invocable_v<F&, A...>
    Action(const Tracked* owner, F function) {
        Make(owner, {}, std::move(function));
    }
    template <class F>
        requires std::is_invocable_v<F&, A...>
    Action(Unowned<F> function) {
        Make(nullptr, {}, std::move(function.function));
    }
    /// A function or a static method; it may take fewer arguments than the action gives.
    template <class R, class... B>
    Action(R (*function)(B...)) {
        if (function) Make(nullptr, Bytes(function), [function](A... a) {
            if constexpr (std::is_invocable_v<R (*)(B...), A...>) function(a...);
            else function();
        });
    }
    /// A lambda that captures nothing.
    template <class F>
        requires std::is_class_v<F> && std::is_convertible_v<F, void (*)(A...)>
    Action(F function) : Action(static_cast<void (*)(A...)>(function)) {}

    explicit operator bool() const { return call_ != nullptr; }
    bool operator==(const Action& o) const {
        return call_ == o.call_ || (call_ && o.call_ && call_->named && o.call_->named &&
                                    call_->target == o.call_->target && call_->function == o.call_->function);
    }

    /// Nothing happens when there is no callback.
    void operator()(A... a) const {
        if (!call_) return;
        if (call_->owner.LifeOf() && !call_->owner.Kept()) return LogCallOfFinalised();
        auto keep = call_;  // the callback may replace the action that is running
        try {
            keep->Run(a...);
        } catch (const MissingReference& what) {
            if (!keep->owner.LifeOf() || !keep->owner.LifeOf()->gone) throw;
            LogUseByFinished(what);
        }
    }

    /// False only when the action belongs to an object that was destroyed.
    bool OwnerExists() const { return !call_ || !call_->owner.LifeOf() || !call_->owner.LifeOf()->gone; }
    /// The object it belongs to, or null.
    const Tracked* Owner() const { return call_ && call_->owner.LifeOf() ? call_->owner.LifeOf()->thing : nullptr; }

private:
    using Name = std::array<unsigned char, sizeof(void (Action::*)())>;

    struct Callable {
        Hold owner;
        const void* target = nullptr;
        Name function{};
        bool named = false;  // by function and target; others equal only their copies
        virtual ~Callable() = default;
        virtual void Run(A... a) = 0;
    };
    template <class F>
    struct CallableOf final : Callable {
        F f;
        explicit CallableOf(F f) : f(std::move(f)) {}
        void Run(A... a) override { f(a...); }
    };

    // Listeners may take fewer arguments than the action gives.
    template <class Target, class Method>
    static void Call(Target* target, Method method, A... a) {
        if constexpr (std::is_invocable_v<Method, Target*, A...>) (target->*method)(a...);
        else (target->*method)();
    }
    template <class F>
    static Name Bytes(F function) {
        Name name{};
        static_assert(sizeof function <= sizeof name);
        std::memcpy(name.data(), &function, sizeof function);
        return name;
    }
    template <class F>
    void Make(const Tracked* owner, Name name, F f) {
        auto call = std::make_shared<CallableOf<F>>(std::move(f));
        call->owner = Hold(owner);
        call->target = owner;
        call->function = name;
        call->named = name != Name{};
        call_ = std::move(call);
    }

    std::shared_ptr<Callable> call_;
};
