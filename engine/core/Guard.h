#pragma once
#include <utility>

#include "engine/core/Log.h"

/// Runs a callback of the game: what it throws is logged, and the caller goes on.
template <class F>
void Guarded(const char* where, F&& callback) {
    try {
        callback();
    } catch (...) {
        Log::UnhandledException(where);
    }
}

/// Runs a function when the scope is left, on every way out.
template <class F>
class AtExit {
public:
    explicit AtExit(F f) : f_(std::move(f)) {}
    ~AtExit() { f_(); }
    AtExit(const AtExit&) = delete;

private:
    F f_;
};
