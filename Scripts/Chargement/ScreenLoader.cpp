#include "Scripts/Chargement/ScreenLoader.h"

void ScreenLoader::ShowOverlay(bool, const std::string&, bool, bool, float) {}
void ScreenLoader::HideOverlay(const std::string&) {}
void ScreenLoader::ShowOverlayReseau() {}
void ScreenLoader::HideOverlayReseau() {}
