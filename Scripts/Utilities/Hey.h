#pragma once
#include <source_location>
#include <string_view>

/// The game's logger: each line tells the frame and the source file, member and line that wrote it.
class Hey {
public:
    /// From now on errors tell which calls of the program led to them, and failures all calls.
    static void Init();

    using Place = std::source_location;
    static void LOGSTD(std::string_view message, Place place = Place::current());
    static void LOGWarning(std::string_view message, Place place = Place::current());
    static void LOGError(std::string_view message, Place place = Place::current());
};
