#include "engine/core/Log.h"

#include <atomic>
#include <cstdio>
#include <deque>
#include <exception>
#include <map>
#include <mutex>

#include "engine/core/Declarations.h"
#include "engine/core/Failure.h"

namespace {
constexpr size_t RECENT_LINES = 50;

std::mutex mutex;
std::deque<std::string> recent;
std::map<std::string, std::string> facts;
void (*sink)(Log::Level, std::string_view) = nullptr;
std::atomic<int> unhandled = 0;
}  // namespace

PROGRAM_LOAD(Log) {
    std::lock_guard lock(mutex);
    recent.clear();
    facts.clear();
    unhandled = 0;
}

void Log::Write(Level level, std::string_view text) {
    std::lock_guard lock(mutex);
    recent.emplace_back(text);
    if (recent.size() > RECENT_LINES) recent.pop_front();
    std::fprintf(stderr, "%.*s\n", int(text.size()), text.data());
    if (sink) sink(level, text);
}

void Log::Unhandled(std::string_view where, std::string_view what) {
    ++unhandled;
    Error("Unhandled failure in " + std::string(where) + ": " + std::string(what));
}

void Log::UnhandledException(std::string_view where) {
    try {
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
    for (const std::string& line : recent) all += line + '\n';
    return all;
}

void Log::SetSink(void (*to)(Level, std::string_view)) {
    std::lock_guard lock(mutex);
    sink = to;
}
