#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

#include "Scripts/Chargement/MusicLoader.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Component.h"

/// Plays music from the server: fetches it, and lets it take over from what plays.
class MusicManager_Mobile : public Component {
    COMPONENT(MusicManager_Mobile)
public:
    static Ref<MusicManager_Mobile> Instance;

    struct Lecture {
        bool loop = true;
        Action<> onComplete = {};
        float fadeTime = 2, fadeDelay = 1, offset = 0;
    };
    /// False when it is the current music already.
    bool PlayMusic(int id, const std::string& url, float volume, const Lecture& lecture);
    int GetCurrentPlaying() const { return isPlaying; }  ///< not used yet

    void Init();  ///< silence, and failed downloads are forgotten
    void StopMusic();
    void PauseMusic() { Courante().source.Pause(); }    ///< not used yet
    void ResumeMusic() { Courante().source.Resume(); }  ///< not used yet
    void FadeOutCurrentMusic();                         ///< it plays on unheard; not used yet
    void FadeInCurrentMusic();                          ///< not used yet
    void SetVolume(float value);
    Task<> PreloadMusics(std::vector<std::string> urls, Action<float> onPreloadProgress, Action<> onPreloadComplete);

    void Created() override;
    void FrameStep() override;

private:
    struct Fade {
        enum { None, In, Out, OutForStop } kind = None;
        float delay = 0, time = 0;
        float from = 0;  ///< volume at the start of a fade-out
        float elapsed = 0;
    };
    struct Piste {
        AudioSource source;
        Fade fade;
    };
    Piste& Courante() { return pistes[courante]; }

    void Telecharger(int id, const std::string& url, float volume, const Lecture& lecture, bool forceReload);
    void MusicLoaded(int id, const std::string& url, float volume, const Lecture& lecture, std::shared_ptr<const AudioClip> clip);
    void CrossFade(std::shared_ptr<const AudioClip> clip, float volume, const Lecture& lecture);
    void Avancer(Piste& piste, float delta);
    void OnComplete() { OnMusicCompleteAction(); }

    std::array<Piste, 3> pistes;  ///< the next music begins where least is heard: what fades out is not cut off
    int courante = 0;
    MusicLoader loader;
    std::map<int, int> retries;  ///< downloads without a usable clip, by music
    float _volume = 1;           ///< set from outside
    float _maxVolume = 1;        ///< of the current music
    int isPlaying = -1;          ///< the music that was last asked for, even while it is on its way
    std::string urlPlaying;
    Action<> OnMusicCompleteAction;
};
