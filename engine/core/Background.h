#pragma once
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

/// Does work that takes longer than a frame on a thread of its own. It must own all it uses.
template <class Work>
Task<std::invoke_result_t<Work>> InBackground(Work work) {
    Loading loading;
    auto result = std::async(std::launch::async, std::move(work));
    while (result.wait_for(std::chrono::seconds(0)) != std::future_status::ready) co_await NextFrame();
    co_return result.get();
}
