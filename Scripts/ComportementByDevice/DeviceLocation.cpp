#include "Scripts/ComportementByDevice/DeviceLocation.h"

// A computer has no service that tells where it is: the answer is that of a device whose owner switched it off.
Task<DeviceLocation> DeviceLocation::GetLocation(float, float, float) { co_return DeviceLocation{0, 0, "LOCATION_DISABLED"}; }
