/*
 * Runs jobs on up to four threads, started on demand and kept until the program ends. Add queues a
 * job and wakes a worker; Run takes jobs in order of arrival and works without the lock. One mutex
 * guards the queue, the idle count and the thread list.
 */
#include "engine/core/Background.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace {

class Workers {
public:
    ~Workers() {
        {
            std::lock_guard lock(mutex);
            ending = true;
        }
        changed.notify_all();
        for (std::thread& thread : threads) thread.join();
    }

    void Add(std::function<void()> job) {
        constexpr size_t MOST = 4;
        std::lock_guard lock(mutex);
        jobs.push_back(std::move(job));
        // A woken worker counts as idle until it takes its job, so idle is compared with the whole
        // queue: one idle worker and two jobs start another thread.
        if (idle < jobs.size() && threads.size() < MOST) threads.emplace_back(&Workers::Run, this);
        changed.notify_one();
    }

    bool IsIdle() {
        std::lock_guard lock(mutex);
        return jobs.empty() && idle == threads.size();
    }

private:
    void Run() {
        std::unique_lock lock(mutex);
        while (true) {
            ++idle;
            changed.wait(lock, [this] { return ending || !jobs.empty(); });
            --idle;
            if (ending) return;  // nobody waits for what is left
            auto job = std::move(jobs.front());
            jobs.pop_front();
            lock.unlock();
            job();
            // Frees what the job captured before the lock is taken again, so a destructor that
            // adds work cannot deadlock.
            job = {};
            lock.lock();
        }
    }

    std::mutex mutex;
    std::condition_variable changed;
    std::deque<std::function<void()>> jobs;
    size_t idle = 0;
    bool ending = false;
    std::vector<std::thread> threads;
};

}  // namespace

static Workers& AllWorkers() {
    static Workers workers;
    return workers;
}

void RunInBackground(std::function<void()> work) { AllWorkers().Add(std::move(work)); }
bool BackgroundIsIdle() { return AllWorkers().IsIdle(); }
