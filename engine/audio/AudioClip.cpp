/*
 * Makes clips from files, bytes or plain samples and decodes them with libsndfile. Load finds the
 * bytes and remembers the clip, and FromBytes accepts them only after a trial by an AudioReader.
 * Each AudioReader opens the clip's bytes anew with a place of its own, so several can read one
 * clip at once. The reader refers to the bytes and does not copy them.
 */
#include "engine/audio/AudioClip.h"

#include <sndfile.h>

#include "engine/audio/AudioReader.h"
#include "engine/core/Declarations.h"
#include "engine/core/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"

// Weak pointers, so that remembering a clip does not keep it in memory.
static std::map<std::string, std::weak_ptr<const AudioClip>> loaded;

PROGRAM_LOAD(AudioClip) { loaded.clear(); }

std::shared_ptr<const AudioClip> AudioClip::Load(const std::string& name) {
    // A new name gets an empty entry here, and the reference stays valid as a map does not move
    // its entries. After a failure the entry is still empty, so the next call reads the file and
    // logs again.
    std::weak_ptr<const AudioClip>& known = loaded[name];
    if (auto clip = known.lock()) return clip;
    std::optional<std::string> bytes = Files::Read(Resources::Path(name, {".ogg", ".mp3", ".wav"}));
    auto clip = bytes ? FromBytes(name, std::move(*bytes)) : nullptr;
    if (!clip) Log::Error("No sound " + name);
    known = clip;
    return clip;
}

/// A damaged file can claim to last for years. Ten times too long is allowed: some MP3s do not tell, and it is guessed.
static bool LastsAsLongAsItSays(AudioReader& reader) {
    // A clip that claims 1,000,000 frames must let one be read at 100,000. If only 50,000 are
    // there, that fails and the clip is refused. Below 10 frames the place is 0, and it is enough
    // that the first one decodes.
    const std::int64_t early = reader.GetFormat().frames / 10;
    reader.Seek(early);
    return reader.Place() == early && !reader.Read(1).empty();
}

std::shared_ptr<const AudioClip> AudioClip::FromBytes(std::string name, std::string bytes) {
    std::shared_ptr<AudioClip> clip(new AudioClip);
    clip->name = std::move(name);
    clip->bytes = std::move(bytes);
    // The bytes must be in the clip by now, as the reader works on them directly.
    AudioReader reader(*clip);
    const AudioReader::Format& format = reader.GetFormat();
    constexpr int HIGHEST_RATE = 192'000;  // of any device; a few bytes can claim one that takes all memory
    const bool known = format.frames > 0 && format.frames < SF_COUNT_MAX;  // not in a file that was cut
    if (!known || format.channels < 1 || format.channels > 2 || format.rate < 1 || format.rate > HIGHEST_RATE) return nullptr;
    if (!LastsAsLongAsItSays(reader)) return nullptr;
    // Taken over only after all checks, so Length and Rate have numbers above 0 to work with.
    clip->frames = format.frames;
    clip->channels = format.channels;
    clip->rate = format.rate;
    return clip;
}

std::shared_ptr<const AudioClip> AudioClip::FromSamples(std::string name, const std::vector<float>& samples,
                                                        int channels, int rate) {
    std::shared_ptr<AudioClip> clip(new AudioClip);
    clip->name = std::move(name);
    clip->bytes.assign(reinterpret_cast<const char*>(samples.data()), samples.size() * sizeof(float));
    clip->raw = true;
    // The count of channels must not be 0. An incomplete last frame is not counted: 5 samples in 2
    // channels make 2 frames.
    clip->frames = std::int64_t(samples.size()) / channels;
    clip->channels = channels;
    clip->rate = rate;
    return clip;
}

// Decodes the whole clip at once with a reader of its own, so one that is playing keeps its place.
std::vector<float> AudioClip::Samples() const { return AudioReader(*this).Read(frames); }

/// The library reads the clip's bytes through these.
struct AudioReader::File {
    const std::string& bytes;
    sf_count_t at = 0;
    SNDFILE* sound = nullptr;

    static File& Of(void* file) { return *static_cast<File*>(file); }
    static sf_count_t Size(void* file) { return sf_count_t(Of(file).bytes.size()); }
    static sf_count_t Tell(void* file) { return Of(file).at; }
    static sf_count_t Seek(sf_count_t to, int from, void* file) {
        sf_count_t base = from == SEEK_SET ? 0 : from == SEEK_CUR ? Tell(file) : Size(file);
        // Held between 0 and the size: in 100 bytes, -10 from the end leads to 90, and 200 from
        // the start to 100. Read relies on this, as it would otherwise get a negative count of
        // bytes left.
        return Of(file).at = std::clamp<sf_count_t>(base + to, 0, Size(file));
    }
    static sf_count_t Read(void* to, sf_count_t size, void* file) {
        size = std::min(size, Size(file) - Tell(file));
        memcpy(to, Of(file).bytes.data() + Tell(file), size_t(size));
        Of(file).at += size;
        return size;
    }
    // The table of functions has a place for it, but the sound is opened for reading only.
    static sf_count_t Write(const void*, sf_count_t, void*) { return 0; }
};

AudioReader::AudioReader(const AudioClip& clip) : file(new File{clip.bytes}) {
    static SF_VIRTUAL_IO access{File::Size, File::Seek, File::Read, File::Write, File::Tell};
    SF_INFO info{};
    // Plain samples have no header, so libsndfile has to be told their format. For the rest it
    // finds out by itself and fills in info.
    if (clip.raw) {
        info.format = SF_FORMAT_RAW | SF_FORMAT_FLOAT;
        info.channels = clip.channels;
        info.samplerate = clip.rate;
    }
    // The library hands the File back to the functions above, so it must stay at one address for
    // as long as the sound is open. If opening fails, sound stays null and format stays zero; Seek
    // then does nothing and Read gives no samples.
    file->sound = sf_open_virtual(&access, SFM_READ, &info, file.get());
    if (file->sound) format = {info.frames, info.channels, info.samplerate};
}

AudioReader::~AudioReader() {
    if (file->sound) sf_close(file->sound);
}

void AudioReader::Seek(std::int64_t frame) {
    if (file->sound) sf_seek(file->sound, std::clamp<std::int64_t>(frame, 0, format.frames), SEEK_SET);
}

// Moving by 0 from the current place is how the library tells that place, in frames.
std::int64_t AudioReader::Place() const { return file->sound ? sf_seek(file->sound, 0, SEEK_CUR) : 0; }

std::vector<float> AudioReader::Read(std::int64_t frames) {
    std::vector<float> samples(size_t(frames * format.channels));
    std::int64_t read = file->sound ? sf_readf_float(file->sound, samples.data(), frames) : 0;
    // The buffer was made for all that was asked for and is cut to what was decoded. An error
    // counts as nothing read.
    samples.resize(size_t(std::max<std::int64_t>(read, 0) * format.channels));
    return samples;
}
