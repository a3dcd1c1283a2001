#include "Scripts/ComportementByDevice/AttributionProvider.h"

#include "Scripts/ComportementByDevice/AdViewInfo.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"

DESCRIBE(AttributionProvider, Component) {}

int AttributionProvider::iOSTrackingStatus = AtLoad(iOSTrackingStatus);
bool AttributionProvider::UseSingular = AtLoad(UseSingular), AttributionProvider::LogIOSPurchases = AtLoad(LogIOSPurchases),
     AttributionProvider::LogAndroidPurchases = AtLoad(LogAndroidPurchases);

void AttributionProvider::Init() {}
void AttributionProvider::SendLogin() {}
void AttributionProvider::SendEvent(const std::string&) {}
void AttributionProvider::SendPurchase(const std::string&, float) {}
void AttributionProvider::MajPushID(const std::string&) {}
void AttributionProvider::SetGDPRResult(bool) {}
void AttributionProvider::SetIOSConversionValue(int) {}
std::string AttributionProvider::GetSingularLinksAppend() { return ""; }
void AttributionProvider::OnAdImpressionData(const ImpressionDatas&) {}
void AttributionProvider::OnAdViewInfo(const AdViewInfo&) {}
void AttributionProvider::OnAdClicked(const std::string&, bool) {}
