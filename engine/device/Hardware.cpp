/*
 * Measures the memory once, at first use; other fields keep their defaults.
 */
#include "engine/device/Hardware.h"

#include <unistd.h>

Hardware& Hardware::Machine() {
    static Hardware machine{.memory = int(sysconf(_SC_PHYS_PAGES) / 1024 * sysconf(_SC_PAGESIZE) / 1024)};
    return machine;
}
