#include "Scripts/ComportementByDevice/AutoUpdater.h"

#include "engine/core/Statics.h"

bool AutoUpdater::UpdateAvailable = AtLoad(UpdateAvailable), AutoUpdater::InstallAvailable = AtLoad(InstallAvailable);
Action<> AutoUpdater::OnInstalAvailable = AtLoad(OnInstalAvailable), AutoUpdater::OnInstalReady = AtLoad(OnInstalReady);

void AutoUpdater::Init() {}
void AutoUpdater::ProposeUpdateFlexible() {}
Task<bool> AutoUpdater::StartUpdateImmediate() { co_return false; }
Task<bool> AutoUpdater::CompleteUpdate() { co_return false; }
