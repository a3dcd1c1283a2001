#pragma once
#include <string>
#include <string_view>

/// The program's log. Main thread or any other; one line a call. A line that comes again and again is counted.
namespace Log {

enum class Level { Info, Warning, Error };

void Write(Level level, std::string_view text);
inline void Info(std::string_view text) { Write(Level::Info, text); }
inline void Warning(std::string_view text) { Write(Level::Warning, text); }
inline void Error(std::string_view text) { Write(Level::Error, text); }

/// A failure that nobody handled: logged as an error and counted, so that a run without a display can fail on it.
void Unhandled(std::string_view where, std::string_view what);
/// Logs the exception being handled as unhandled. Call it inside a catch.
void UnhandledException(std::string_view where);
int UnhandledCount();

/// The calls that led to a line, written below it.
enum class Calls {
    None,
    Program,  ///< without those of libraries
    All,
};
/// None for either, until this is called.
void TellCalls(Calls ofErrors, Calls ofFailures);

/// A fact that heads every crash report; a new value replaces the old. Never a secret.
void SetFact(const std::string& name, std::string value);
/// The facts, then the last lines written, oldest first, for crash reports.
std::string Recent();

/// Where lines go besides standard error; none to stop. The callback may run on any thread.
void SetSink(void (*sink)(Level, std::string_view));

}  // namespace Log
