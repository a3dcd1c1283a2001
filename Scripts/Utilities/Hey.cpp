/*
 * Writes log lines such as "[042] [ImageLoader.Charger:434] text". The three LOG methods differ
 * only in the level they hand to Write. Their Place default is evaluated at the call, so a wrapper
 * must pass on its own caller's place to keep it.
 */
#include "Scripts/Utilities/Hey.h"

#include <fmt/format.h>

#include "engine/core/Log.h"
#include "engine/core/Time.h"

// "Task<> ComportementLogin::Start(int)" gives Start; a lambda gives the member that it stands in.
static std::string_view Member(std::string_view function) {
    function = function.substr(0, function.find('('));
    if (size_t lambda = function.find("::<lambda"); lambda != function.npos) function = function.substr(0, lambda);
    size_t start = function.find_last_of(": ");
    return start == function.npos ? function : function.substr(start + 1);
}

static void Write(Log::Level level, std::string_view message, const Hey::Place& place) {
    std::string_view file = place.file_name();
    // Without a slash find_last_of gives npos, and adding 1 wraps to 0, so nothing is cut.
    file.remove_prefix(file.find_last_of("/\\") + 1);
    file = file.substr(0, file.rfind('.'));
    // The modulo keeps the frame to three digits: frame 12042 shows as 042.
    Log::Write(level, fmt::format("[{:03}] [{}.{}:{}] {}", Time::FrameCount() % 1000, file, Member(place.function_name()),
                                  place.line(), message));
}

void Hey::Init() { Log::TellCalls(Log::Calls::Program, Log::Calls::All); }

void Hey::LOGSTD(std::string_view message, Place place) { Write(Log::Level::Info, message, place); }
void Hey::LOGWarning(std::string_view message, Place place) { Write(Log::Level::Warning, message, place); }
void Hey::LOGError(std::string_view message, Place place) { Write(Log::Level::Error, message, place); }
