#pragma once
#include <string>

#include "engine/core/Task.h"

/// One coarse position of the device, if the player lets the game know it.
struct DeviceLocation {
    float latitude = 0, longitude = 0;  ///< degrees
    /// Empty when there is a position. Else LOCATION_PERMISSION_NOT_GRANTED, LOCATION_DISABLED (switched off),
    /// SERVICE_START_TIMEOUT or SERVICE_START_FAIL.
    std::string error;

    /// TIMEOUT: seconds of game time for the first reading.
    static Task<DeviceLocation> GetLocation(float desiredAccuracyInMeters = 500, float updateDistanceInMeters = 500,
                                            float timeout = 15);
};
