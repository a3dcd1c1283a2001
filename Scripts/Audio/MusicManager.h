#pragma once
#include <vector>

/// The music of the game, by number.
class MusicManager {
public:
    static void Init();
    static void SetVolumesMusiques(const std::vector<int>& pourcents);
    static void SetVolume(float volume);
    static void StopMusic() {}
    static void Mute();
    static void Unmute();
};
