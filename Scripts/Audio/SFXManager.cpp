#include "Scripts/Audio/SFXManager.h"

void SFXManager::SetVolume(float) {}
int SFXManager::PlayFX(CommonSFX, bool, float, bool) { return -1; }
