#pragma once
#include <algorithm>
#include <vector>

#include "engine/core/Action.h"
#include "engine/core/Guard.h"
#include "engine/data/Call.h"

/// A list of listeners: first those authored in the object's template, then those added by code, each in order.
/// A listener may add or remove listeners while the event runs; the change counts from the next run on. One whose object
/// was destroyed is dropped.
template <class... A>
class Event {
public:
    void Add(Action<A...> listener) { added_.push_back(std::move(listener)); }
    /// Adds it unless an equal one listens already.
    void AddOnce(const Action<A...>& listener) {
        if (std::find(added_.begin(), added_.end(), listener) == added_.end()) added_.push_back(listener);
    }
    void Remove(const Action<A...>& listener) {
        auto found = std::find(added_.begin(), added_.end(), listener);
        if (found != added_.end()) added_.erase(found);
    }
    void Clear() { added_.clear(); }

    void operator()(A... a) const {
        std::erase_if(added_, [](const Action<A...>& listener) { return !listener.OwnerExists(); });
        const auto authored = authored_;
        const auto added = added_;
        for (const Call& call : authored) Guarded("an authored listener", [&] { call(Argument::First(a...)); });
        for (const auto& listener : added)
            if (listener.OwnerExists()) Guarded("a listener", [&] { listener(a...); });
    }

    int AuthoredCount() const { return int(authored_.size()); }
    int Count() const { return int(authored_.size() + added_.size()); }
    /// What templates write and copies follow.
    std::vector<Call>& Authored() { return authored_; }

private:
    std::vector<Call> authored_;
    mutable std::vector<Action<A...>> added_;
};
