/*
 * Checks an address's scheme, escapes what may not stand in it and hands it to an opener kept in a
 * function pointer: the system's, unless SetOpener has put another there. An address that fails
 * the check does not reach the opener. Both kinds of failure are logged and answered with false.
 */
#include "engine/device/Browser.h"

#include <SDL.h>

#include <fmt/format.h>

#include <algorithm>

#include "engine/core/Declarations.h"
#include "engine/core/Log.h"

namespace {

// Starts the system's opener with the address as its one argument; no shell reads it.
bool OpenWithSystem(const std::string& address) { return SDL_OpenURL(address.c_str()) == 0; }

bool (*open)(const std::string& address) = OpenWithSystem;

bool HasScheme(std::string_view address) {
    // Without a colon, find gives npos, npos + 1 wraps to 0, and the empty scheme matches neither
    // case below.
    std::string scheme(address.substr(0, address.find(':') + 1));
    std::transform(scheme.begin(), scheme.end(), scheme.begin(), [](unsigned char c) { return std::tolower(c); });
    return (scheme == "http:" || scheme == "https:") ? address.substr(scheme.size(), 2) == "//" : scheme == "mailto:";
}

// What may not stand in an address is written in its escaped form.
std::string Escaped(const std::string& address) {
    std::string escaped;
    for (unsigned char c : address) {
        // The percent sign passes, so what is escaped already is not escaped twice; a space
        // becomes %20.
        bool allowed = c < 128 && (std::isalnum(c) || std::string_view("-._~:/?#[]@!$&'()*+,;=%").find(char(c)) != std::string_view::npos);
        if (allowed) escaped += char(c);
        else escaped += fmt::format("%{:02X}", c);
    }
    return escaped;
}

}  // namespace

PROGRAM_LOAD(Browser) { open = OpenWithSystem; }

bool Browser::Open(const std::string& address) {
    if (!HasScheme(address)) {
        Log::Warning("this is no address to open: " + address);
        return false;
    }
    if (open(Escaped(address))) return true;
    Log::Warning("nothing on this system can open " + address);
    return false;
}

void Browser::SetOpener(bool (*opener)(const std::string& address)) { open = opener ? opener : OpenWithSystem; }
