#include "Scripts/Navigation/MainTuto.h"

bool MainTuto::IsShown() { return false; }
void MainTuto::ShowMain(std::optional<Vec3>, bool, bool, bool) {}
