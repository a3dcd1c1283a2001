/*
 * Gathers facts about a Linux machine from its system files and from system calls. A file that
 * cannot be read gives an empty text, for which the identifier and the system's name have
 * substitutes.
 */
#include "engine/device/Device.h"

#include <unistd.h>

#include <fstream>

#include "engine/core/Digest.h"
#include "engine/files/Files.h"

// Gives what follows START in the first line that begins with it; an empty START takes the very
// first line.
static std::string FirstLine(const char* file, std::string_view start = {}) {
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);)
        if (line.starts_with(start)) return line.substr(start.size());
    return {};
}

std::string Device::Identifier() {
    std::string machine = FirstLine("/etc/machine-id");
    if (machine.empty()) machine = Name();
    // Each data folder is a game, and a player, of its own.
    return Digest::Sha256("pusher/" + machine + "/" + std::to_string(getuid()) + "/" + Files::DataFolder()).substr(0, 32);
}

std::string Device::System() {
    std::string name = FirstLine("/etc/os-release", "PRETTY_NAME=");
    std::erase(name, '"');
    return name.empty() ? "Linux" : name;
}

std::string Device::Model() { return FirstLine("/sys/class/dmi/id/product_name"); }

std::string Device::Name() {
    char name[256] = "";
    gethostname(name, sizeof name - 1);
    return name;
}

// Dividing between the factors keeps the product small: 4194304 pages of 4096 bytes give 4096 *
// 4096 / 1024 = 16384.
int Device::Megabytes() { return int(sysconf(_SC_PHYS_PAGES) / 1024 * sysconf(_SC_PAGESIZE) / 1024); }
