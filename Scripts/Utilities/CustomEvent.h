#pragma once
#include <vector>

#include "engine/core/Action.h"

/// A listener list that may change while it is being called. A listener whose object was destroyed is dropped.
class CustomEvent {
public:
    void AddListener(const Action<>& listener);     ///< unless it listens already; never during a pass
    void RemoveListener(const Action<>& listener);  ///< only tests use it yet
    void RemoveAllListeners();                      ///< during a pass: no further listener is called
    void Invoke();                                  ///< ignored inside a pass
    int Count() const { return int(events_.size()); }

private:
    std::vector<Action<>> events_, toRemove_;
    bool invoking_ = false, mustClear_ = false;
};
