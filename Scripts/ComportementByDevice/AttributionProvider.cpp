#include "Scripts/ComportementByDevice/AttributionProvider.h"

#include "engine/core/Statics.h"

int AttributionProvider::iOSTrackingStatus = AtLoad(iOSTrackingStatus);
bool AttributionProvider::UseSingular = AtLoad(UseSingular), AttributionProvider::LogIOSPurchases = AtLoad(LogIOSPurchases),
     AttributionProvider::LogAndroidPurchases = AtLoad(LogAndroidPurchases);

void AttributionProvider::SendEvent(const std::string&) {}
void AttributionProvider::SetIOSConversionValue(int) {}
