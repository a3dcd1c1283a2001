/*
 * Stands in for a location service with a place read from the environment. It is parsed anew at
 * each question, so status, switch and reading follow the variable, while Start and Stop change
 * nothing.
 */
#include "engine/device/Location.h"

#include <charconv>
#include <cmath>
#include <optional>
#include <string_view>

#include "engine/core/Statics.h"

std::shared_ptr<LocationService> LocationService::Device = AtLoad(Device, std::make_shared<LocationService>());

static std::optional<LocationService::Place> GivenPlace() {
    const char* given = getenv("PUSHER_LOCATION");
    const std::string_view text = given ? given : "";
    const char* end = text.data() + text.size();
    LocationService::Place place;
    auto latitude = std::from_chars(text.data(), end, place.latitude);
    // For "48.86,2.35" the first number must stop at the comma. The end is checked before the
    // character is read.
    if (latitude.ec != std::errc() || latitude.ptr == end || *latitude.ptr != ',') return {};
    auto longitude = std::from_chars(latitude.ptr + 1, end, place.longitude);
    // A value that is not a number fails these comparisons too.
    bool onEarth = std::abs(place.latitude) <= 90 && std::abs(place.longitude) <= 180;
    // Text left over after the second number makes the whole place invalid.
    return longitude.ec == std::errc() && longitude.ptr == end && onEarth ? std::optional(place) : std::nullopt;
}

Task<bool> LocationService::AskPermission() { co_return true; }
bool LocationService::IsSwitchedOn() { return GivenPlace().has_value(); }
void LocationService::Start(float, float) {}
void LocationService::Stop() {}
LocationService::Status LocationService::GetStatus() { return IsSwitchedOn() ? Status::Running : Status::Failed; }
LocationService::Place LocationService::LastReading() { return GivenPlace().value_or(Place()); }
