#include "Scripts/Chargement/ScreenLoader.h"

#include "engine/core/Statics.h"
#include "engine/data/Describe.h"

DESCRIBE(ScreenLoader, Component) {}

bool ScreenLoader::HasOverlayReseau = AtLoad(HasOverlayReseau);
bool ScreenLoader::FakeLoading = AtLoad(FakeLoading);

void ScreenLoader::ShowOverlay(bool, const std::string&, bool, bool, float) {}
void ScreenLoader::HideOverlay(const std::string&) {}
void ScreenLoader::ShowOverlayReseau() {}
void ScreenLoader::HideOverlayReseau() {}

void ScreenLoader::ShowLoadingMain(bool) {}
void ScreenLoader::HideLoadingMain() {}
void ScreenLoader::RemoveLoaders() {}
void ScreenLoader::PrepareInit() {}
int ScreenLoader::StepActuLoading() { return 0; }
void ScreenLoader::SetStepActuLoading(int) {}
void ScreenLoader::SetProgressActu(float) {}
void ScreenLoader::SetProgress(float) {}
float ScreenLoader::TempAnim() { return 0; }
