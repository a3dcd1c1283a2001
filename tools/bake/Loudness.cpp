/*
 * Measures loudness with libebur128 and turns sounds up or down to a wanted loudness. Loudest and
 * Whole each feed the channels to a new Meter; Bring calls one of them again after each try, with
 * Limit in between to hold the peaks. The length is read from the first channel, so there must be
 * one and the others must be as long.
 */
#include "tools/bake/Loudness.h"

#include <ebur128.h>

namespace {

// libebur128 reports silence as minus infinity. This floor keeps the gains in Bring finite, so
// that silent samples times the gain stay 0 instead of becoming NaN.
constexpr double SILENCE = -70;

class Meter {
public:
    explicit Meter(const std::vector<Samples>& channels)
        : state(ebur128_init(unsigned(channels.size()), SAMPLE_RATE, EBUR128_MODE_M | EBUR128_MODE_I)) {
        if (!state) throw std::runtime_error("no room for a loudness meter");
        // The library wants the channels interleaved: sample i of channel c lies at i * channels +
        // c.
        for (std::size_t i = 0; i < channels[0].size(); ++i)
            for (const Samples& channel : channels) frames.push_back(channel[i]);
    }
    ~Meter() { ebur128_destroy(&state); }

    /// Hears the next samples of the sound, then silence.
    void Hear(std::size_t count) {
        // place counts samples of one channel, the buffer those of all. Growing it appends zeros,
        // which are the silence after the sound.
        frames.resize(std::max(frames.size(), (place + count) * state->channels));
        ebur128_add_frames_float(state, &frames[place * state->channels], count);
        place += count;
    }
    double Momentary() const {
        double loudness = SILENCE;
        ebur128_loudness_momentary(state, &loudness);
        return std::max(loudness, SILENCE);
    }
    double Integrated() const {
        double loudness = SILENCE;
        ebur128_loudness_global(state, &loudness);
        return std::max(loudness, SILENCE);
    }

private:
    ebur128_state* state;
    std::vector<float> frames;
    std::size_t place = 0;
};

/// Holds the samples below the highest one that a compressed file bears, by turning the sound down around each stroke.
void Limit(std::vector<Samples>& channels) {
    constexpr float HIGHEST = .84f;
    // 4 milliseconds to either side of a stroke.
    constexpr std::size_t REACH = SAMPLE_RATE / 250;
    const std::size_t length = channels[0].size();
    std::vector<float> least(length, 1), gain(length, 1);
    for (std::size_t i = 0; i < length; ++i) {
        float peak = 0;
        for (const Samples& channel : channels) peak = std::max(peak, std::abs(channel[i]));
        if (peak <= HIGHEST) continue;
        // A peak of 1.68 asks for a gain of .5 all around it. Where strokes overlap, the lower
        // gain wins. The inner min keeps the unsigned index from wrapping below 0.
        for (std::size_t j = i - std::min(i, REACH); j < std::min(i + REACH + 1, length); ++j)
            least[j] = std::min(least[j], HIGHEST / peak);
    }
    double sum = 0;  // over as many samples as a stroke turned down, so that the sound is never above its stroke's gain
    // The mean of 2 * REACH + 1 values belongs to the sample in their middle, so gain lags REACH
    // behind and the loop runs that much past the end.
    for (std::size_t i = 0; i < length + REACH; ++i) {
        sum += i < length ? least[i] : least.back();
        if (i >= 2 * REACH + 1) sum -= least[i - 2 * REACH - 1];
        if (i >= REACH) gain[i - REACH] = float(sum / double(std::min(i + 1, 2 * REACH + 1)));
    }
    for (Samples& channel : channels)
        for (std::size_t i = 0; i < length; ++i) channel[i] *= gain[i];
}

}  // namespace

double Loudness::Loudest(const std::vector<Samples>& channels) {
    constexpr std::size_t MOMENT = SAMPLE_RATE / 50, WINDOW = SAMPLE_RATE * 2 / 5;
    Meter meter(channels);
    double loudest = SILENCE;
    // The meter hears 20 milliseconds at a time and goes on through 0.4 seconds of silence, so a
    // sound shorter than the window is measured too.
    for (std::size_t heard = 0; heard < channels[0].size() + WINDOW; heard += MOMENT) {
        meter.Hear(MOMENT);
        loudest = std::max(loudest, meter.Momentary());
    }
    return loudest;
}

double Loudness::Whole(const std::vector<Samples>& channels) {
    Meter meter(channels);
    meter.Hear(channels[0].size());
    return meter.Integrated();
}

void Loudness::Bring(std::vector<Samples>& channels, double to, double (*measure)(const std::vector<Samples>&)) {
    const std::vector<Samples> before = channels;
    double decibels = to - measure(before);
    // Each try starts from the untouched sound, so limiting never piles up. If 6 decibels were
    // added and Limit left .5 missing, the next try adds 6.5. The fourth try stands, however near
    // it came.
    for (int i = 0; i < 4; ++i) {  // what the strokes lose is given back
        const float gain = float(std::pow(10, decibels / 20));
        channels = before;
        for (Samples& channel : channels)
            for (float& sample : channel) sample *= gain;
        Limit(channels);
        const double missing = to - measure(channels);
        if (std::abs(missing) < .1) break;
        decibels += missing;
    }
}
