/*
 * Runs the location service just long enough for one reading, after permission and the switch have
 * been checked, and returns a place or an error text.
 */
#include "Scripts/ComportementByDevice/DeviceLocation.h"

#include "engine/core/Guard.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/device/Location.h"

Task<DeviceLocation> DeviceLocation::GetLocation(float desiredAccuracyInMeters, float updateDistanceInMeters, float timeout) {
    using Status = LocationService::Status;
    const std::shared_ptr<LocationService> service = LocationService::Device;
    if (!co_await service->AskPermission()) co_return DeviceLocation{0, 0, "LOCATION_PERMISSION_NOT_GRANTED"};
    if (!service->IsSwitchedOn()) co_return DeviceLocation{0, 0, "LOCATION_DISABLED"};

    service->Start(desiredAccuracyInMeters, updateDistanceInMeters);
    // Stops the service on whichever way out the coroutine takes from here, failures included.
    AtExit stop([&] { service->Stop(); });
    while (service->GetStatus() == Status::Starting && timeout > 0) {
        timeout -= Time::Delta();
        co_await NextFrame();
    }
    // Time left over means that the loop ended because the status changed, so the start failed.
    if (service->GetStatus() != Status::Running)
        co_return DeviceLocation{0, 0, timeout > 0 ? "SERVICE_START_FAIL" : "SERVICE_START_TIMEOUT"};
    const LocationService::Place place = service->LastReading();
    co_return DeviceLocation{place.latitude, place.longitude, ""};
}
