#pragma once
#include <array>
#include <vector>

#include "engine/core/Action.h"

/// The music of the game, by number. The server tells where each lies and how loud it is; MusicManager_Mobile plays it.
class MusicManager {
public:
    static constexpr int MUSIC_HOME = 1, MUSIC_CATCHED = 11, MUSIC_ATTAQUE = 12, MUSIC_CAVERNE = 13, MUSIC_VIDAGE = 14,
                         MUSIC_UNLOCK_LEVEL = 14, MUSIC_FORGE = 15, MUSIC_RANKING = 16, MUSIC_WINBOX = 17;
    static constexpr std::array MUSICS_LEVELS = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10};  ///< by level, from 0
    /// Not used yet.
    static constexpr bool IsMusicLevel(int id) { return id >= MUSICS_LEVELS.front() && id <= MUSICS_LEVELS.back(); }

    /// Fades the current music out over FADETIME seconds, and this one in after FADEDELAY, from its second OFFSET on. All
    /// fades take half the time that they are given.
    static void PlayMusic(int id, float fadeTime = 2, float fadeDelay = 1, float offset = 0);
    /// ONCOMPLETE is called after the music's length, unless another was asked for meanwhile.
    static void PlayMusicOnce(int id, const Action<>& onComplete = {}, float fadeTime = 2, float fadeDelay = 0, float offset = 0);
    static void ReplayLast();           ///< what played before the current music
    static void ReplayLoop();           ///< what was interrupted by a music that plays once
    static void StopMusic();            ///< at once
    static void PauseMusic();           ///< not used yet
    static void ResumeMusic();          ///< not used yet
    static void FadeOutCurrentMusic();  ///< not used yet
    static void FadeInCurrentMusic();   ///< not used yet
    static int CurrentLoop();           ///< the music to come back to: the last one that was to go on and on; -1: none
    static int CurrentPlayingMusic();   ///< also while it is still on its way; -1: none; only tests use it yet

    /// Fetches them ahead of their time.
    static void PreloadMusics(const std::vector<int>& ids, const Action<float>& onPreloadProgress = {},
                              const Action<>& onPreloadComplete = {});

    static void SetVolume(float volume);  ///< the player's, from 0 to 1
    static float Volume();                ///< not used yet
    static void Mute();
    static void Unmute();
    static void SetVolumesMusiques(const std::vector<int>& pourcents);  ///< of each music, by number
    static void Init();  ///< silence, and volumes of which none is above 1
};
