#include "Scripts/ComportementByDevice/AdImplementation.h"

#include "engine/core/Statics.h"

std::string AdImplementation::ConsentType = AtLoad(ConsentType), AdImplementation::ConsentResponse = AtLoad(ConsentResponse, "UNKNOWN");
