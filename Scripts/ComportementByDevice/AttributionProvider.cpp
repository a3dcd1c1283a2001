#include "Scripts/ComportementByDevice/AttributionProvider.h"

void AttributionProvider::SendEvent(const std::string&) {}
void AttributionProvider::SetIOSConversionValue(int) {}
