#pragma once
#include <string>

/// Reports events to the attribution service, which this machine does not have.
class AttributionProvider {
public:
    static void SendEvent(const std::string& name);
    static void SetIOSConversionValue(int value);
};
