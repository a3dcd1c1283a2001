#pragma once
#include <string>

#include "engine/core/Task.h"

/// One coarse position of the device.
struct DeviceLocation {
    float latitude = 0, longitude = 0;  ///< degrees
    std::string error;                  ///< a code when there is no position

    static Task<DeviceLocation> GetLocation(float desiredAccuracyInMeters = 500, float updateDistanceInMeters = 500,
                                            float timeout = 15);
};
