#include "engine/audio/AudioVoice.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <fcntl.h>
#include <unistd.h>

#include "engine/audio/AudioClip.h"

namespace {

constexpr double PIECE = 0.1;        // seconds decoded at a time
constexpr size_t PIECES_AHEAD = 20;  // so that a slow frame is not heard
constexpr int PIECES_A_FRAME = 2;    // so that starting a music does not make one

ALCdevice* device = nullptr;
ALCcontext* context = nullptr;
float masterVolume = 1;

/// A source that was stopped in the middle of its wave. A cut is heard as a click, so the device turns it down first.
struct Leaving {
    unsigned source;
    std::vector<unsigned> buffers;
    int frames;  ///< until it is silent

    void Delete() const {
        alDeleteSources(1, &source);
        alDeleteBuffers(ALsizei(buffers.size()), buffers.data());
    }
};
std::vector<Leaving> leaving;

/// The sound libraries tell on standard error of every device that they do not find.
ALCdevice* OpenQuietly() {
    int errors = dup(STDERR_FILENO), nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC);
    dup2(nowhere, STDERR_FILENO);
    ALCdevice* found = alcOpenDevice(nullptr);
    dup2(errors, STDERR_FILENO);
    close(errors);
    close(nowhere);
    return found;
}

}  // namespace

bool AudioDevice::Open() {
    device = OpenQuietly();
    if (!device) return false;
    // A stand-in of the library's own that plays nowhere, by the clock of the wall.
    bool real = !strstr(alcGetString(device, ALC_ALL_DEVICES_SPECIFIER), "No Output");
    const ALCint settings[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};  // many sounds at once would clip
    context = real ? alcCreateContext(device, settings) : nullptr;
    if (!context || !alcMakeContextCurrent(context)) {
        Close();
        return false;
    }
    SetVolume(masterVolume);
    return true;
}

void AudioDevice::Close() {
    for (const Leaving& voice : std::exchange(leaving, {})) voice.Delete();
    alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(std::exchange(context, nullptr));
    if (device) alcCloseDevice(std::exchange(device, nullptr));
}

void AudioDevice::Update() {
    std::erase_if(leaving, [](Leaving& voice) {
        if (--voice.frames > 0) return false;
        voice.Delete();
        return true;
    });
}

bool AudioDevice::IsOpen() { return context; }

bool AudioDevice::IsLost() {
    ALCint connected = 1;
    if (context) alcGetIntegerv(device, ALC_CONNECTED, 1, &connected);
    return !connected;
}

void AudioDevice::SetVolume(float volume) {
    masterVolume = std::clamp(volume, 0.f, 1.f);
    if (context) alListenerf(AL_GAIN, masterVolume);
}

void AudioDevice::SetPaused(bool paused) {
    if (!context) return;
    static const auto pause = LPALCDEVICEPAUSESOFT(alcGetProcAddress(nullptr, "alcDevicePauseSOFT"));
    static const auto resume = LPALCDEVICERESUMESOFT(alcGetProcAddress(nullptr, "alcDeviceResumeSOFT"));
    if (pause && resume) (paused ? pause : resume)(device);
}

AudioVoice::AudioVoice(std::shared_ptr<const AudioClip> played, bool loop)
    : clip(std::move(played)), reader(*clip), loop(loop) {}

std::unique_ptr<AudioVoice> AudioVoice::Start(std::shared_ptr<const AudioClip> clip, double seconds, bool loop,
                                              float volume) {
    std::unique_ptr<AudioVoice> voice(new AudioVoice(std::move(clip), loop));
    alGetError();
    alGenSources(1, &voice->source);
    if (alGetError() != AL_NO_ERROR) return nullptr;
    voice->SetVolume(volume);
    alSourcei(voice->source, AL_SOURCE_RELATIVE, AL_TRUE);
    voice->reader.Seek(std::llround(seconds * voice->clip->Rate()));
    voice->Feed();
    return voice;
}

AudioVoice::~AudioVoice() {
    if (!source) return;
    constexpr int FRAMES = 5;  // more than the device mixes ahead
    Leaving voice{source, {}, FRAMES};
    for (const Piece& piece : pieces) voice.buffers.push_back(piece.buffer);
    if (pieces.empty()) {
        voice.Delete();
    } else {
        SetVolume(0);
        leaving.push_back(std::move(voice));
    }
}

bool AudioVoice::Feed() {
    ALint played = 0, state = 0;
    alGetSourcei(source, AL_BUFFERS_PROCESSED, &played);
    for (; played > 0; --played) {
        alSourceUnqueueBuffers(source, 1, &pieces.front().buffer);
        alDeleteBuffers(1, &pieces.front().buffer);
        pieces.pop_front();
    }
    for (int i = 0; i < PIECES_A_FRAME && pieces.size() < PIECES_AHEAD && !ended; ++i) Queue();
    if (pieces.empty()) return false;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    if (state != AL_PLAYING) alSourcePlay(source);  // the start, or the frames were too slow for it
    return true;
}

void AudioVoice::Queue() {
    std::int64_t start = reader.Place();
    std::vector<float> samples = reader.Read(std::int64_t(PIECE * clip->Rate()));
    if (samples.empty() && loop && start > 0) {
        reader.Seek(start = 0);
        samples = reader.Read(std::int64_t(PIECE * clip->Rate()));
    }
    if (samples.empty()) {
        ended = true;
        return;
    }
    Piece piece{0, start, std::int64_t(samples.size()) / clip->Channels()};
    alGenBuffers(1, &piece.buffer);
    alBufferData(piece.buffer, clip->Channels() == 1 ? AL_FORMAT_MONO_FLOAT32 : AL_FORMAT_STEREO_FLOAT32,
                 samples.data(), ALsizei(samples.size() * sizeof(float)), clip->Rate());
    alSourceQueueBuffers(source, 1, &piece.buffer);
    pieces.push_back(piece);
}

double AudioVoice::Position() const {
    ALint frames = 0;
    alGetSourcei(source, AL_SAMPLE_OFFSET, &frames);
    for (const Piece& piece : pieces) {
        if (frames < piece.frames) return double(piece.start + frames) / clip->Rate();
        frames -= ALint(piece.frames);
    }
    return clip->Length();
}

void AudioVoice::SetVolume(float volume) { alSourcef(source, AL_GAIN, volume); }
