/*
 * Runs each connection on a detached thread and hands what it reports to the main thread through a
 * queue under the run's mutex. The Link and its thread share ownership of the Run, so it lives
 * until both have let go. Report keeps the state and the counters in step with the queued events,
 * Next takes the events out, and Close withdraws the wish and wakes the thread.
 */
#include "engine/net/Link.h"

#include <atomic>
#include <csignal>
#include <thread>

#include "engine/net/LinkRun.h"

static std::atomic<int> connecting = 0, received = 0;

int Link::Connecting() { return connecting; }
int Link::Received() { return received; }

// Failed leaves the state alone; the Closed that follows Work ends it. A refused connection thus
// reports Failed, then Closed, and connecting drops once, from 1 to 0.
void Link::Run::Report(Event::Kind kind, std::string text) {
    std::lock_guard lock(mutex);
    if (kind == Event::Kind::Message) ++received;
    if (state == State::Connecting && (kind == Event::Kind::Opened || kind == Event::Kind::Closed)) --connecting;
    if (kind == Event::Kind::Opened) state = State::Open;
    if (kind == Event::Kind::Closed) state = State::Closed;
    events.push_back({kind, std::move(text)});
}

bool Link::Run::Wanted() {
    std::lock_guard lock(mutex);
    return wanted;
}

Link::Link(std::shared_ptr<Run> started) : run(std::move(started)) {
    signal(SIGPIPE, SIG_IGN);  // a server that hangs up is no reason to end
    // Counted before the thread starts, as its first report may already count down.
    ++connecting;
    std::thread([run = run] {
        run->Work();
        run->Report(Event::Kind::Closed);
        std::lock_guard lock(run->mutex);
        run->over = true;
        run->changed.notify_all();
    }).detach();
}

// Closes its own connection first: dropping the pointer alone would leave the thread running.
Link& Link::operator=(Link&& other) noexcept {
    Close();
    run = std::move(other.run);
    return *this;
}

Link::State Link::GetState() const {
    if (!run) return State::Closed;
    std::lock_guard lock(run->mutex);
    return run->state;
}

std::optional<Link::Event> Link::Next() {
    if (!run) return {};
    std::lock_guard lock(run->mutex);
    if (run->events.empty()) return {};
    Event event = std::move(run->events.front());
    run->events.pop_front();
    return event;
}

void Link::Close() {
    if (!run) return;
    {
        std::unique_lock lock(run->mutex);
        // Set under the same lock as Wake, so a thread about to block is either woken or sees that
        // it is no longer wanted.
        run->wanted = false;
        run->Wake();
        // The thread ends at once, except while it waits for a server that does not answer: that one is left to itself.
        run->changed.wait_for(lock, std::chrono::milliseconds(100), [this] { return run->over; });
    }
    run = nullptr;
}
