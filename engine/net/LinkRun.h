#pragma once
#include <condition_variable>
#include <deque>
#include <mutex>

#include "engine/net/Link.h"

/// One connection from its opening to its end: what its thread does, and what the main thread shares with it.
struct Link::Run {
    virtual ~Run() = default;

    /// On the thread: connects, reports and returns when the connection has ended or is no longer wanted.
    virtual void Work() = 0;
    /// On the main thread, under the lock: gets the thread out of a call that blocks.
    virtual void Wake() = 0;

    void Report(Event::Kind kind, std::string text = {});
    bool Wanted();

    std::mutex mutex;
    std::condition_variable changed;
    std::deque<Event> events;
    State state = State::Connecting;
    bool wanted = true, over = false;
};
