#pragma once
#include <memory>

#include "engine/core/Task.h"

/// The device's service that tells where it is. A computer has none: here it tells the place that the environment names,
/// PUSHER_LOCATION="48.86,2.35", and counts as switched off without one.
class LocationService {
public:
    enum class Status { Stopped, Starting, Running, Failed };
    struct Place {
        float latitude = 0, longitude = 0;  ///< degrees
    };

    virtual ~LocationService() = default;
    virtual Task<bool> AskPermission();  ///< asks the player only as long as the answer is not known
    virtual bool IsSwitchedOn();
    virtual void Start(float accuracyInMeters, float updateDistanceInMeters);
    virtual void Stop();
    virtual Status GetStatus();
    virtual Place LastReading();  ///< while it runs

    static std::shared_ptr<LocationService> Device;  ///< tests put another here
};
