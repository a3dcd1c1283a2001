#pragma once
#include <cstdint>
#include <memory>
#include <vector>

class AudioClip;

/// Decodes a clip piece by piece. The clip must outlive it.
class AudioReader {
public:
    explicit AudioReader(const AudioClip& clip);
    ~AudioReader();

    /// A frame is one sample of every channel.
    void Seek(std::int64_t frame);
    std::int64_t Place() const;
    /// Fewer frames than asked for at the end, then none.
    std::vector<float> Read(std::int64_t frames);

    /// What the bytes hold; no channels when they hold no sound.
    struct Format {
        std::int64_t frames = 0;
        int channels = 0, rate = 0;
    };
    const Format& GetFormat() const { return format; }

private:
    struct File;
    std::unique_ptr<File> file;
    Format format;
};
