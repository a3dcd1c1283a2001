#pragma once
#include <string>

/// The system's browser.
namespace Browser {

/// Opens an address of the web or of a mailbox (http, https, mailto). False when it is neither, or nothing can open it.
bool Open(const std::string& address);

/// For tests: someone else is told the address instead. None: the system again.
void SetOpener(bool (*opener)(const std::string& address));

}  // namespace Browser
