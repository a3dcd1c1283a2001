/*
 * Plays clips through an AudioVoice when a device is open, and otherwise only counts the time, so
 * that sources end alike in both cases. All sources enter themselves in one shared list, which
 * Audio::Update goes through once a frame. While a source has a voice, the voice knows the place;
 * without one, position does. Whatever drops a voice and means to go on must therefore save its
 * place first.
 */
#include "engine/audio/AudioSource.h"

#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioVoice.h"
#include "engine/core/Declarations.h"
#include "engine/core/Log.h"

/// Every source there is. Never deleted: sources of static objects may end after everything else.
struct AudioSources {
    static std::vector<AudioSource*>& All() {
        static auto& all = *new std::vector<AudioSource*>;
        return all;
    }
    static void Update(float seconds) {
        for (AudioSource* source : All()) source->Update(seconds);
    }
    /// They play on in silence.
    static void Silence() {
        for (AudioSource* source : All()) {
            // Read while the voice still exists; afterwards Position would give the old number.
            // Playing stays true, so Update counts on from here.
            source->position = source->Position();
            source->voice = nullptr;
        }
    }
    static void Stop() {
        for (AudioSource* source : All()) source->Stop();
    }
};

PROGRAM_LOAD(Audio) {
    AudioSources::Stop();
    Audio::SetVolume(1);
    Audio::SetPaused(false);
}

void Audio::Open() {
    // Calling it again while the device is open does nothing. Sources that play already stay
    // silent until Play, SetLoop or SetPosition gives them a voice.
    if (!AudioDevice::IsOpen() && !AudioDevice::Open()) Log::Info("No sound device: playing in silence");
}

void Audio::Close() {
    // The voices go before the device, as ending one still turns down its sound there.
    AudioSources::Silence();
    AudioDevice::Close();
}

void Audio::Update(float seconds) {
    // Comes before the sources are updated, so they count this frame's time in silence instead of
    // feeding a lost device.
    if (AudioDevice::IsLost()) {
        Log::Warning("The sound device is gone: playing on in silence");
        Close();
    }
    AudioDevice::Update();
    AudioSources::Update(seconds);
}

void Audio::SetVolume(float volume) { AudioDevice::SetVolume(volume); }
void Audio::SetPaused(bool paused) { AudioDevice::SetPaused(paused); }

std::vector<const AudioSource*> Audio::Playing() {
    std::vector<const AudioSource*> playing;
    std::ranges::copy_if(AudioSources::All(), std::back_inserter(playing), &AudioSource::IsPlaying);
    return playing;
}

AudioSource::AudioSource() { AudioSources::All().push_back(this); }
AudioSource::~AudioSource() { std::erase(AudioSources::All(), this); }

void AudioSource::SetClip(std::shared_ptr<const AudioClip> other) {
    // Setting the same clip again does not interrupt it.
    if (other == clip) return;
    Stop();
    clip = std::move(other);
}

void AudioSource::SetVolume(float to) {
    volume = std::clamp(to, 0.f, 1.f);
    if (voice) voice->SetVolume(volume);
}

void AudioSource::SetLoop(bool to) {
    if (loop == to) return;
    loop = to;
    if (voice) SetPosition(Position());  // what was decoded ahead counted on the old value
}

void AudioSource::Play() {
    if (!clip || clip->Length() <= 0) return;
    // A source paused at 3 seconds has playing false and goes on from 3. Called once more while it
    // plays, it starts again from 0.
    if (playing) position = 0;
    playing = true;
    paused = false;
    Sound();
}

void AudioSource::Stop() {
    voice = nullptr;
    position = 0;
    playing = paused = false;
}

void AudioSource::Pause() {
    if (!playing) return;
    position = Position();
    voice = nullptr;
    playing = false;
    paused = true;
}

void AudioSource::Resume() {
    if (paused) Play();
}

void AudioSource::SetPosition(float seconds) {
    position = clip ? std::clamp(seconds, 0.f, clip->Length()) : 0;
    if (playing) Sound();
}

float AudioSource::Position() const { return float(voice ? voice->Position() : position); }

void AudioSource::Sound() {
    // The old voice goes first, so the source is not heard twice. Start can also give none, and
    // the source then plays on in silence.
    voice = nullptr;
    if (AudioDevice::IsOpen()) voice = AudioVoice::Start(clip, position, loop, volume);
}

void AudioSource::Update(float seconds) {
    if (!playing) return;
    if (voice) {
        // The voice decodes ahead and loops by itself. It returns false once all its pieces have
        // played, which puts the source back to the start.
        if (!voice->Feed()) Stop();
        return;
    }
    constexpr double ROUNDING = 1e-4;  // sixty sixtieths make a second
    position += seconds;
    if (position < clip->Length() - ROUNDING) return;
    if (loop) {
        // Keeps what ran over: in a clip of 2 seconds, 1.9 + 0.3 leads to 0.2. The length is above
        // 0, as Play refuses other clips and SetClip stops the source.
        position = std::fmod(position, clip->Length());
    } else {
        Stop();
    }
}
