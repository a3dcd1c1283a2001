#pragma once
#include <memory>

class AudioClip;
class AudioVoice;

/// Plays one clip at a time. A source that has ended is at the start of its clip again.
class AudioSource {
public:
    AudioSource();
    AudioSource(const AudioSource&) = delete;
    AudioSource& operator=(const AudioSource&) = delete;
    ~AudioSource();

    /// Another clip than before stops the source.
    void SetClip(std::shared_ptr<const AudioClip> clip);
    const std::shared_ptr<const AudioClip>& Clip() const { return clip; }

    void SetVolume(float volume);  ///< from 0 to 1
    float Volume() const { return volume; }
    void SetLoop(bool loop);
    bool Loop() const { return loop; }

    /// From the place that was set or paused at; from the start when it plays already.
    void Play();
    void Stop();
    void Pause();
    void Resume();  ///< only after Pause
    bool IsPlaying() const { return playing; }

    void SetPosition(float seconds);
    float Position() const;

private:
    friend struct AudioSources;
    void Update(float seconds);
    void Sound();  ///< on the device, when there is one

    std::shared_ptr<const AudioClip> clip;
    std::unique_ptr<AudioVoice> voice;  ///< none in silence and while it does not play
    double position = 0;                ///< while there is no voice
    float volume = 1;
    bool loop = false, playing = false, paused = false;
};
