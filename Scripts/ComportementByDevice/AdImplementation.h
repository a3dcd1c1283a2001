#pragma once
#include <string>

/// The adverts' service, and what the player agreed to.
class AdImplementation {
public:
    static std::string ConsentType;      ///< empty until the player was asked
    static std::string ConsentResponse;  ///< "OK", "NON" or "UNKNOWN"
};
