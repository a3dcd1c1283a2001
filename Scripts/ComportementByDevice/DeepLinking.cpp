#include "Scripts/ComportementByDevice/DeepLinking.h"

void DeepLinking::OnDeepLinkUrl(const std::string&) {}
