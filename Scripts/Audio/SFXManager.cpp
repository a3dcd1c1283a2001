#include "Scripts/Audio/SFXManager.h"

void SFXManager::SetVolume(float) {}
