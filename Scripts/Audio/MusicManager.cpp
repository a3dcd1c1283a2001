#include "Scripts/Audio/MusicManager.h"

void MusicManager::Init() {}
void MusicManager::SetVolumesMusiques(const std::vector<int>&) {}
void MusicManager::SetVolume(float) {}
void MusicManager::Mute() {}
void MusicManager::Unmute() {}
