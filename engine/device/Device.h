#pragma once
#include <string>

/// The machine that the program runs on, as it tells servers. Texts may be empty.
namespace Device {

/// Always the same for one user of one machine and one data folder, and tells nothing about them.
std::string Identifier();
std::string System();  ///< the operating system with its version
std::string Model();
std::string Name();
int Megabytes();       ///< of memory

}  // namespace Device
