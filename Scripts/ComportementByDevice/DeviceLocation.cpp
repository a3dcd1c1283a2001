#include "Scripts/ComportementByDevice/DeviceLocation.h"

Task<DeviceLocation> DeviceLocation::GetLocation(float, float, float) { co_return DeviceLocation{0, 0, "LOCATION_DISABLED"}; }
