#include "Scripts/Comportements/Notifs/ServicesInitializer.h"

#include "engine/core/Statics.h"

bool ServicesInitializer::IsReady = AtLoad(IsReady);

Task<bool> ServicesInitializer::Initialize() { co_return IsReady; }
void ServicesInitializer::MajConsent() {}
