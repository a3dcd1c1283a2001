#pragma once
#include <deque>
#include <memory>

#include "engine/audio/AudioReader.h"

class AudioClip;

/// The sound device, as far as there is one.
namespace AudioDevice {
bool Open();
void Close();  ///< no voice may be left
bool IsOpen();
void Update();  ///< once a frame
bool IsLost();  ///< unplugged, or its service has ended
void SetVolume(float volume);
void SetPaused(bool paused);
}  // namespace AudioDevice

/// One clip that sounds on the device. It is decoded a little ahead, so it must be fed once a frame.
class AudioVoice {
public:
    /// None when the device has no room for it.
    static std::unique_ptr<AudioVoice> Start(std::shared_ptr<const AudioClip> clip, double seconds, bool loop,
                                             float volume);
    ~AudioVoice();

    bool Feed();  ///< false when it has ended
    double Position() const;
    void SetVolume(float volume);

private:
    AudioVoice(std::shared_ptr<const AudioClip> clip, bool loop);
    void Queue();

    struct Piece {
        unsigned buffer;
        std::int64_t start, frames;
    };
    std::shared_ptr<const AudioClip> clip;
    AudioReader reader;
    std::deque<Piece> pieces;  ///< what is queued on the device
    unsigned source = 0;
    bool loop, ended = false;
};
