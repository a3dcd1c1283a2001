/*
 * Checks how sounds are decoded, how sources advance without an output device, and what a device
 * really puts out. Tones are computed, encoded by libsndfile where a file is needed, and handed to
 * AudioClip. For the device tests Recorder makes OpenAL Soft write its output to a wave file,
 * which must be closed by Audio::Close before it is read back and measured. Without a device no
 * real time passes: Step moves the sources by the frame times it passes to Audio::Update.
 */
#include "engine/audio/Audio.h"

#include <gmock/gmock.h>
#include <sndfile.h>
#include <unistd.h>

#include <complex>
#include <numbers>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/files/Files.h"

using namespace testing;

namespace {

constexpr int RATE = 44100;
constexpr int OGG = SF_FORMAT_OGG | SF_FORMAT_VORBIS, MPEG = SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III;

// The sine peaks at 0.5, the loudness that the tests expect back. Three seconds give 132300 mono
// samples.
std::vector<float> Tone(double pitch, double seconds) {
    std::vector<float> samples(size_t(seconds * RATE));
    for (size_t i = 0; i < samples.size(); ++i)
        samples[i] = 0.5f * float(std::sin(2 * std::numbers::pi * pitch * double(i) / RATE));
    return samples;
}

std::string Encoded(int format, const std::vector<float>& samples) {
    std::string path = Files::DataFolder() + "/sound";
    // The empty write comes first because it makes the folder too, and libsndfile can then open
    // the path. Each call reuses that path and replaces the sound before it.
    Files::Write(path, "");
    SF_INFO info{.samplerate = RATE, .channels = 1, .format = format};
    SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
    sf_write_float(file, samples.data(), sf_count_t(samples.size()));
    // Closing completes the headers and flushes the data, so the bytes are read back only after
    // it.
    sf_close(file);
    return *Files::Read(path);
}

/// How loud a pitch is in a piece of sound, about 0.5 for a tone as above.
double Loudness(const std::vector<float>& samples, int channels, int rate, double pitch) {
    // One term of a Fourier transform: sound of other pitches nearly cancels out, while a sine of
    // height 0.5 sums to about 0.25 per frame, hence the factor 2 below. Only the first channel is
    // looked at, and there must be at least one frame, since the sum is divided by their number.
    std::complex<double> sum;
    size_t frames = samples.size() / size_t(channels);
    for (size_t i = 0; i < frames; ++i)
        sum += double(samples[i * size_t(channels)]) * std::polar(1., -2 * std::numbers::pi * pitch * double(i) / rate);
    return 2 * std::abs(sum) / double(frames);
}

/// The file to which a device that is opened now writes what it plays. The library reads its settings only once.
std::string Recorder() {
    // Static, so that later calls name the same recording; the library would not follow a change.
    // Each device opened replaces what the one before it recorded.
    static const std::string heard = Files::DataFolder() + "/heard.wav", settings = Files::DataFolder() + "/settings";
    Files::Write(settings, "[general]\nsample-type=float32\n[wave]\nfile=" + heard + "\n");
    setenv("ALSOFT_CONF", settings.c_str(), 1);
    setenv("ALSOFT_DRIVERS", "wave", 1);
    return heard;
}

// Sixty frames make one second of playing, without waiting for it.
void Step(int frames) {
    for (int i = 0; i < frames; ++i) Audio::Update(1 / 60.f);
}

}  // namespace

TEST(AudioTest, ClipsKnowTheirLengthAndSamples) {
    for (int format : {OGG, MPEG}) {
        auto clip = AudioClip::FromBytes("music", Encoded(format, Tone(440, 3)));
        ASSERT_TRUE(clip);
        // Lossy formats may pad the sound. The margin holds two MPEG frames of 1152 samples, about
        // 0.026 s each.
        EXPECT_NEAR(clip->Length(), 3, 0.06);
        EXPECT_NEAR(Loudness(clip->Samples(), 1, RATE, 440), 0.5, 0.05);
    }
    auto built = AudioClip::FromSamples("CombinedAudioClip", {0, 0.25f, -1, 1});
    EXPECT_THAT(built->Samples(), ElementsAre(0, 0.25f, -1, 1));
    EXPECT_EQ(AudioClip::FromBytes("page", "<html>not found</html>"), nullptr);
    EXPECT_EQ(AudioClip::FromBytes("empty", ""), nullptr);
    // A hundred bytes end before the Vorbis headers are complete, so there is nothing to decode
    // with.
    EXPECT_EQ(AudioClip::FromBytes("cut", Encoded(OGG, Tone(440, 3)).substr(0, 100)), nullptr);
    EXPECT_EQ(AudioClip::Load("No/Such/Sound"), nullptr);

    const std::string whole = Encoded(OGG, Tone(440, 3));
    // A cut file may be refused or give a shorter clip, but must not claim to be longer than the
    // whole. Steps of 97 bytes let the cuts fall at varied places within the pages.
    for (size_t end = 0; end < whole.size(); end += 97)
        if (auto cut = AudioClip::FromBytes("cut", whole.substr(0, end))) EXPECT_LE(cut->Length(), 3.1) << "no music would follow it";
    std::string wave = Encoded(SF_FORMAT_WAV | SF_FORMAT_PCM_16, Tone(440, 0.1));
    EXPECT_TRUE(AudioClip::FromBytes("wave", wave));
    // Bytes 24 to 27 of a plain WAV header hold the sample rate, lowest byte first, here made
    // 2147483647. The replacement changes the string itself, so the intact file is checked before.
    EXPECT_EQ(AudioClip::FromBytes("fast", wave.replace(24, 4, "\xFF\xFF\xFF\x7F")), nullptr) << "more samples a second than memory holds";

    // Offsets of a big-endian count: MPEG frames eight bytes after the start of the Xing tag, or
    // the low 32 bits of the sample count in FLAC's first block.
    const struct {
        int format;
        size_t length;  // where the file tells it
    } damaged[] = {{MPEG, Encoded(MPEG, Tone(440, 3)).find("Xing") + 8}, {SF_FORMAT_FLAC | SF_FORMAT_PCM_16, 22}};
    for (const auto& [format, length] : damaged) {
        // Overwriting the two high bytes makes the count at least 2147418112. As samples at 44100
        // a second that is over 13 hours, although three seconds of data follow.
        const std::string years = Encoded(format, Tone(440, 3)).replace(length, 2, "\x7F\xFF");
        EXPECT_EQ(AudioClip::FromBytes("years", years), nullptr) << "no music would follow it";
    }
}

TEST(AudioTest, WithoutADeviceSourcesFollowTheFrames) {
    auto music = AudioClip::FromSamples("music", Tone(220, 10)),
         effect = AudioClip::FromSamples("effect", Tone(880, 1));
    AudioSource first, second;
    first.SetClip(music);
    first.SetLoop(true);
    // Half a second before the end of a ten second loop, so one second later it has wrapped round
    // to 0.5.
    first.SetPosition(9.5f);
    first.Play();
    second.SetClip(effect);
    second.Play();
    // The effect lasts 60 frames: it still plays after 59, and the next one ends it and puts its
    // position back to 0.
    Step(59);
    EXPECT_TRUE(second.IsPlaying());
    Step(1);
    EXPECT_FALSE(second.IsPlaying());
    EXPECT_EQ(second.Position(), 0);
    EXPECT_NEAR(first.Position(), 0.5, 1e-3);

    second.Play();
    Step(30);
    second.Pause();
    EXPECT_FALSE(second.IsPlaying());
    // The pause is as long as the effect itself. Only the 30 and 29 frames around it may count,
    // which leaves one frame to play.
    Step(60);
    second.Resume();
    Step(29);
    EXPECT_TRUE(second.IsPlaying());
    second.Play();  // again from the start
    Step(59);
    EXPECT_TRUE(second.IsPlaying());
    // A new clip stops the source and leaves nothing paused, so Resume does not start it.
    second.SetClip(music);
    EXPECT_FALSE(second.IsPlaying());
    second.Resume();
    EXPECT_FALSE(second.IsPlaying());
}

TEST(AudioTest, AStoppedSoundDoesNotClick) {
    const std::string heard = Recorder();
    AudioSource source;
    source.SetClip(AudioClip::FromSamples("tone", Tone(330, 5)));
    Audio::Open();
    source.Play();
    // The device plays by the clock, so each frame sleeps for 16 ms. Stopping at frame 15 leaves
    // about a quarter of a second in which the sound can fade out before the device closes.
    for (int frame = 0; frame < 30; ++frame, usleep(16'000)) {
        if (frame == 15) source.Stop();
        Audio::Update(1 / 60.f);
    }
    Audio::Close();
    auto recorded = AudioClip::FromBytes("heard", *Files::Read(heard));
    ASSERT_TRUE(recorded);
    const std::vector<float> samples = recorded->Samples();
    const size_t channels = size_t(recorded->Channels());
    float loudest = 0, jump = 0;
    // Starts at the second frame, so that each sample has one before it in the same channel to be
    // compared with.
    for (size_t i = channels; i < samples.size(); ++i) {
        loudest = std::max(loudest, std::abs(samples[i]));
        jump = std::max(jump, std::abs(samples[i] - samples[i - channels]));
    }
    EXPECT_GT(loudest, 0.2);
    // At 44100 samples a second a 330 Hz sine moves by at most 0.047 of its peak per sample.
    // Cutting it off near a peak would jump by almost the whole peak.
    EXPECT_LT(jump, 0.08 * loudest) << "a tone of this height moves by 0.05 between two samples";
    EXPECT_LT(std::abs(samples.back()), 0.001);
}

TEST(AudioTest, ManySoundsAtOnceDoNotClip) {
    const std::string heard = Recorder();
    std::array<AudioSource, 8> sources;
    Audio::Open();
    // Eight equal tones of height 0.5 could add up to 4, far above the full scale of 1.
    for (AudioSource& source : sources) {
        source.SetClip(AudioClip::FromSamples("tone", Tone(330, 5)));
        source.Play();
    }
    for (int frame = 0; frame < 20; ++frame, usleep(16'000)) Audio::Update(1 / 60.f);
    Audio::Close();
    const std::vector<float> samples = AudioClip::FromBytes("heard", *Files::Read(heard))->Samples();
    ASSERT_THAT(samples, Not(IsEmpty()));
    EXPECT_GT(std::ranges::max(samples), 0.5);
    // Peaks below 1 count as 1, so this fails only for louder ones. The line before it rules out
    // silence.
    EXPECT_FLOAT_EQ(std::max(1.f, std::ranges::max(samples)), 1) << "but for the last digit, which the limiter rounds";
}

TEST(AudioTest, ADevicePlaysTwoMusicsAtTheirVolumes) {
    const std::string heard = Recorder();
    std::vector<float> halves = Tone(330, 1), end = Tone(1000, 0.15);
    // The clip is 1.15 s long and starts at 1, so the 1000 Hz end is heard first and the 330 Hz
    // part follows after the loop.
    halves.insert(halves.end(), end.begin(), end.end());
    AudioSource first, second, brief;
    first.SetClip(AudioClip::FromBytes("first", Encoded(OGG, Tone(550, 20))));
    second.SetClip(AudioClip::FromSamples("second", halves));
    brief.SetClip(AudioClip::FromSamples("brief", Tone(2000, 0.2)));
    second.SetPosition(1);
    second.SetLoop(true);
    second.SetVolume(0.5f);
    Audio::Open();
    first.Play();
    second.Play();
    brief.Play();
    // The bound on the frames ends the test after some 16 seconds if the device never advances.
    for (int i = 0; i < 1000 && (brief.IsPlaying() || first.Position() < 0.5); ++i, usleep(16'000))
        Audio::Update(1 / 60.f);
    EXPECT_FALSE(brief.IsPlaying());
    // Half a second after starting at 1 the loop should stand near 0.35. A source that had not
    // wrapped round would be at 1 or more.
    EXPECT_GT(second.Position(), 0.1);
    EXPECT_LT(second.Position(), 1);
    Audio::Close();
    EXPECT_TRUE(first.IsPlaying());
    float before = first.Position();
    // With the device gone the source goes on from where it was, by frame time again.
    Step(60);
    EXPECT_NEAR(first.Position(), before + 1, 1e-3);

    auto recorded = AudioClip::FromBytes("heard", *Files::Read(heard));
    ASSERT_TRUE(recorded);
    std::vector<float> samples = recorded->Samples();
    /// Where in the recording a pitch is loudest.
    auto peak = [&](double pitch) {
        std::pair<double, size_t> best;
        // A twentieth of a second in samples of all channels, for instance 4410 for stereo at
        // 44100.
        size_t window = size_t(recorded->Channels() * recorded->Rate() / 20);
        for (size_t at = 0; at + window <= samples.size(); at += window) {
            std::vector<float> piece(samples.begin() + long(at), samples.begin() + long(at + window));
            // Pairs compare by loudness first, so the position only decides between equal ones.
            best = std::max(best, {Loudness(piece, recorded->Channels(), recorded->Rate(), pitch), at});
        }
        return best;
    };
    EXPECT_GT(peak(550).first, 0.2);
    // The ratio of the volumes, 0.5 to 1, holds however loud the device mixes the whole.
    EXPECT_NEAR(peak(330).first / peak(550).first, 0.5, 0.1);
    EXPECT_NEAR(peak(1000).first / peak(550).first, 0.5, 0.1);
    EXPECT_LT(peak(1000).second, peak(330).second);  // it started near its end
}
