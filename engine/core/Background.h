#pragma once
#include <chrono>
#include <functional>
#include <future>

#include "engine/core/Wait.h"

/// Something is on its way that the screen will show: pictures of the screen and tests wait while one of these exists.
class Loading {
public:
    Loading() { ++count; }
    ~Loading() { --count; }
    Loading(const Loading&) = delete;
    static int Count() { return count; }

private:
    static inline int count = 0;  // not set back at a new start: loads that it ends count themselves down
};

/// A few threads for the whole run: the system keeps memory for every new one.
void RunInBackground(std::function<void()> work);
bool BackgroundIsIdle();

/// For work on the main thread that may take longer than a frame: over once its part of this one is used up.
class FrameShare {
public:
    explicit FrameShare(std::chrono::milliseconds length) : end_(Clock::now() + length) {}
    bool IsOver() const { return !endless && Clock::now() >= end_; }

    static inline bool endless = false;  ///< in frames that must be the same however fast the machine is

private:
    using Clock = std::chrono::steady_clock;
    Clock::time_point end_;
};

/// Does work that takes longer than a frame on another thread. It must own all it uses.
template <class Work>
Task<std::invoke_result_t<Work>> InBackground(Work work) {
    Loading loading;
    auto job = std::make_shared<std::packaged_task<std::invoke_result_t<Work>()>>(std::move(work));
    auto result = job->get_future();
    RunInBackground([job = std::move(job)] { (*job)(); });
    do co_await NextFrame();  // never inside the call that asks, however quick the thread is
    while (result.wait_for(std::chrono::seconds(0)) != std::future_status::ready);
    co_return result.get();
}
