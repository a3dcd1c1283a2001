/*
 * Writes log lines to standard error and keeps the newest 50 entries for crash reports. Write and
 * Unhandled both end in Put, which adds the calls if asked for, hands the text to the sink, and
 * merges a line with a recent equal one. One mutex guards the entries, the facts and the sink,
 * since lines may come from different threads.
 */
#include "engine/core/Log.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <algorithm>
#include <atomic>
#include <bit>
#include <cstdio>
#include <deque>
#include <exception>
#include <map>
#include <memory>
#include <mutex>

#include <fmt/format.h>

#include "engine/core/Declarations.h"
#include "engine/core/Failure.h"

namespace {
constexpr size_t RECENT_LINES = 50;

struct Line {
    std::string text;
    int times = 1;
    std::string Text() const { return times > 1 ? fmt::format("({} times) {}", times, text) : text; }
};

std::mutex mutex;
std::deque<Line> recent;
std::map<std::string, std::string> facts;
void (*sink)(Log::Level, std::string_view) = nullptr;
std::atomic<int> unhandled = 0;
std::atomic<Log::Calls> ofErrors = Log::Calls::None, ofFailures = Log::Calls::None;

// A line for each call, the innermost first, without those inside the log itself.
std::string CallsHere(Log::Calls which) {
    if (which == Log::Calls::None) return {};
    Dl_info program{}, call{};
    // Finds the module that holds this code; a frame with the same base address counts as the
    // program's own.
    dladdr(reinterpret_cast<void*>(&CallsHere), &program);
    std::string lines;
    void* places[64];
    const int count = backtrace(places, int(std::size(places)));
    for (int i = 0; i < count; ++i) {
        if (!dladdr(places[i], &call) || !call.dli_fname) continue;
        const bool own = call.dli_fbase == program.dli_fbase;
        if (!own && which == Log::Calls::Program) continue;
        // The demangler allocates with malloc, hence free. It gives null for a plain C symbol,
        // whose raw name is used then.
        std::unique_ptr<char, void (*)(void*)> name(
            call.dli_sname ? abi::__cxa_demangle(call.dli_sname, nullptr, nullptr, nullptr) : nullptr, std::free);
        const std::string_view text = name ? name.get() : call.dli_sname ? call.dli_sname : "";
        if (text.starts_with("Log::")) {
            // Frames run from the innermost outwards, so what was gathered up to here lies inside
            // the log: drop it and begin again with the caller.
            lines.clear();
            continue;
        }
        // Functions that only their own file knows have no name here: their place in the file helps addr2line.
        if (text.empty() && own) lines += fmt::format("\n    at +{:#x}", std::uintptr_t(places[i]) - std::uintptr_t(call.dli_fbase));
        else lines += fmt::format("\n    at {}", text.empty() ? std::string_view(call.dli_fname) : text);
    }
    return lines;
}

void Put(Log::Level level, std::string_view text, Log::Calls which) {
    const std::string calls = CallsHere(which);
    std::lock_guard lock(mutex);
    // Runs under the mutex, so a sink that logs would deadlock. It gets repeats too, and the text
    // without the calls.
    if (sink) sink(level, text);
    // What fails in every frame would push out all else: it is counted, and told less and less often.
    constexpr int NEAR = 4;
    // The calls are part of what is compared, so equal texts from different places count apart
    // when calls are told.
    std::string whole = std::string(text) + calls;
    // Searches the last four entries at most, so a few failures that take turns in every frame
    // still merge.
    auto end = recent.rbegin() + std::min<std::ptrdiff_t>(NEAR, std::ssize(recent));
    auto line = std::find_if(recent.rbegin(), end, [&](const Line& near) { return near.text == whole; });
    if (line != end) {
        ++line->times;
        // Prints at 2, 4, 8, 16 times and so on; a third or fifth time is just counted.
        if (!std::has_single_bit(unsigned(line->times))) return;
    } else {
        recent.push_back({std::move(whole)});
        if (recent.size() > RECENT_LINES) recent.pop_front();
        line = recent.rbegin();
    }
    std::fprintf(stderr, "%s\n", line->Text().c_str());
}
}  // namespace

PROGRAM_LOAD(Log) {
    std::lock_guard lock(mutex);
    recent.clear();
    facts.clear();
    unhandled = 0;
    ofErrors = ofFailures = Log::Calls::None;
}

void Log::Write(Level level, std::string_view text) { Put(level, text, level == Level::Error ? ofErrors.load() : Calls::None); }

void Log::TellCalls(Calls errors, Calls failures) {
    ofErrors = errors;
    ofFailures = failures;
}

void Log::Unhandled(std::string_view where, std::string_view what) {
    ++unhandled;
    Put(Level::Error, "Unhandled failure in " + std::string(where) + ": " + std::string(what), ofFailures);
}

void Log::UnhandledException(std::string_view where) {
    try {
        // Throws the current exception again to learn its type; outside a catch this would end the
        // program.
        throw;
    } catch (const Cancelled&) {  // the end of a method, not a failure
    } catch (const std::exception& e) {
        Unhandled(where, e.what());
    } catch (...) {
        Unhandled(where, "something that is no exception");
    }
}

int Log::UnhandledCount() { return unhandled; }

void Log::SetFact(const std::string& name, std::string value) {
    std::lock_guard lock(mutex);
    facts[name] = std::move(value);
}

std::string Log::Recent() {
    std::lock_guard lock(mutex);
    std::string all;
    for (const auto& [name, value] : facts) all += name + ": " + value + '\n';
    for (const Line& line : recent) all += line.Text() + '\n';
    return all;
}

void Log::SetSink(void (*to)(Level, std::string_view)) {
    std::lock_guard lock(mutex);
    sink = to;
}
