#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// A sound that sources can play. It stays compressed in memory and is decoded while it plays; it goes when nothing
/// holds it any more.
class AudioClip {
public:
    /// A sound resource by its name without the ending (ogg, mp3 or wav); the same name gives the same clip as long as
    /// something holds it. None, and a line in the log, when there is no such sound.
    static std::shared_ptr<const AudioClip> Load(const std::string& name);
    /// For fields of templates.
    static std::shared_ptr<const AudioClip> Named(std::string_view name) { return Load(std::string(name)); }
    /// From the bytes of an OGG Vorbis, MPEG or WAV file. None when they hold no sound.
    static std::shared_ptr<const AudioClip> FromBytes(std::string name, std::string bytes);
    /// From samples between -1 and 1, those of the channels in turn.
    static std::shared_ptr<const AudioClip> FromSamples(std::string name, const std::vector<float>& samples,
                                                        int channels = 1, int rate = 44100);

    const std::string& Name() const { return name; }
    float Length() const { return float(double(frames) / rate); }  ///< in seconds
    int Channels() const { return channels; }
    int Rate() const { return rate; }  ///< samples a second, of each channel
    std::vector<float> Samples() const;

private:
    friend class AudioReader;
    AudioClip() = default;
    std::string name, bytes;
    std::int64_t frames = 0;
    int channels = 0, rate = 0;
    bool raw = false;  ///< the bytes are plain samples
};
