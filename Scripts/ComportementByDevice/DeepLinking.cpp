#include "Scripts/ComportementByDevice/DeepLinking.h"

#include "engine/core/Statics.h"

bool DeepLinking::HasFocus = AtLoad(HasFocus, true);

void DeepLinking::OnDeepLinkUrl(const std::string&) {}
