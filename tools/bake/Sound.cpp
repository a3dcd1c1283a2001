/*
 * Synthesises short sounds from text recipes and saves them as Ogg Vorbis files. BakeSounds first
 * reads a whole family into clips and their voices, then renders, saves and reports them one by
 * one. Rendering mixes all notes into one channel, adds the room, closes the loop or trims the
 * end, and sets the loudness last. All chance comes from one generator seeded with the clip's
 * name, so one draw more or less, or another order of draws, changes what follows in that clip.
 */
#include "tools/bake/Sound.h"

#include <ogg/ogg.h>
#include <sndfile.h>

#include <fstream>
#include <numbers>
#include <numeric>
#include <random>

#include "tools/bake/Loudness.h"

static constexpr double TURN = 2 * std::numbers::pi;

void Fold(Samples& samples, std::size_t length) {
    // Wraps as often as needed: with a length of 100, sample 230 is added to sample 30. A sound
    // shorter than `length` is filled up with silence.
    for (std::size_t i = length; i < samples.size(); ++i) samples[i % length] += samples[i];
    samples.resize(length);
}

/// The library numbers each file by chance; with the same number, the same sound is the same file.
static void Renumber(const fs::path& path) {
    constexpr std::size_t HEADER = 27, NUMBER = 14, PIECES = 26;
    std::fstream file(path, std::ios::in | std::ios::out | std::ios::binary);
    // The whole file is held in memory; its size does not change, so it can be written back in
    // place.
    std::string bytes{std::istreambuf_iterator<char>(file), {}};
    for (std::size_t at = 0; at + HEADER <= bytes.size();) {
        unsigned char* page = reinterpret_cast<unsigned char*>(&bytes[at]);
        std::fill_n(page + NUMBER, 4, '\0');
        // The byte at PIECES tells how many length bytes follow the fixed header, and their sum is
        // the body. Three of them, 255, 255 and 10, make a header of 30 bytes and a body of 520.
        const std::size_t header = HEADER + page[PIECES], body = std::accumulate(page + HEADER, page + header, std::size_t(0));
        ogg_page whole{page, long(header), page + header, long(body)};
        // The checksum covers the number just cleared, so without a new one decoders would reject
        // the page.
        ogg_page_checksum_set(&whole);
        at += header + body;
    }
    // Reading to the end set the stream's end flag, and while it stands no write goes through.
    file.clear();
    file.seekp(0);
    file.write(bytes.data(), std::streamsize(bytes.size()));
}

// Needs at least one channel, and all of them as long as the first, whose length counts for all.
void SaveOgg(const std::vector<Samples>& channels, const fs::path& path) {
    SF_INFO info{
        .samplerate = SAMPLE_RATE, .channels = int(channels.size()), .format = SF_FORMAT_OGG | SF_FORMAT_VORBIS};
    std::unique_ptr<SNDFILE, decltype(&sf_close)> file(sf_open(path.c_str(), SFM_WRITE, &info), sf_close);
    if (!file) throw std::runtime_error(sf_strerror(nullptr));
    double quality = .5;
    sf_command(file.get(), SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
    std::vector<float> frames;
    for (std::size_t start = 0; start < channels[0].size();
         start += 4096) {  // the encoder's stack bears small pieces only
        frames.clear();
        // The library wants the channels interleaved: one sample of each, then the next of each.
        for (std::size_t i = start; i < std::min(start + 4096, channels[0].size()); ++i)
            for (const Samples& channel : channels) frames.push_back(channel[i]);
        sf_writef_float(file.get(), frames.data(), sf_count_t(frames.size() / channels.size()));
    }
    // Closing writes out the encoder's last pages, so it must come before Renumber opens the file.
    file.reset();
    Renumber(path);
}

int Key(const std::string& note) {
    static const std::map<char, int> steps{{'C', 0}, {'D', 2}, {'E', 4}, {'F', 5}, {'G', 7}, {'A', 9}, {'B', 11}};
    auto step = steps.find(note.empty() ? ' ' : note[0]);
    if (step == steps.end()) throw std::runtime_error("no note: " + note);
    int key = step->second;
    std::size_t at = 1;
    if (note[at] == '#')
        ++key, ++at;
    else if (note[at] == 'b')
        --key, ++at;
    // "C4" gives 0 + 12 * 5 = 60 and "Bb5" gives 11 - 1 + 12 * 6 = 82. A note without an octave
    // makes stoi throw.
    return key + 12 * (std::stoi(note.substr(at)) + 1);
}

// A leading digit means plain hertz, anything else a note. A4 is key 69 and gives 440; twelve keys
// more double it.
static double Hertz(const std::string& pitch) {
    return std::isdigit(pitch[0]) ? std::stod(pitch) : 440 * std::pow(2, (Key(pitch) - 69) / 12.);
}

struct Voice {
    std::string wave;
    std::vector<std::pair<double, double>> pitches;  // hertz at the beginning and the end
    double seconds = 0;
    std::map<std::string, double> settings;
    // `vibrato` is its rate in hertz, `depth` the part of the pitch it sways by: .01 is one
    // percent up and down.
    double vibrato = 0, depth = 0;

    double Setting(const std::string& name, double otherwise) const {
        auto found = settings.find(name);
        return found == settings.end() ? otherwise : found->second;
    }
};

/// How loud each kind of sound is in its strongest moment: what is heard often stays below what is rare.
static const std::map<std::string, double> KINDS{
    {"interface", -22},  // buttons, panels, cards
    {"machine", -21},    // what balls, machines and figures do
    {"ball", -25},       // its way through the machines: ten can be on it together
    {"loop", -23},       // what goes on and on
    {"gain", -19},       // small ones, often several a second
    {"gold1", -17},     {"gold2", -16}, {"gold3", -13}, {"gold4", -11},
    {"event", -16},      // something new opens, fills or is lost
    {"win", -12},        // jackpots and victories
    {"title", -9},       // played far lower, before the server tells its volumes
    {"voice", -21},     {"breath", -46}};

// A `loop` of 0 means the clip plays once, a `room` of 0 that it has no echo.
struct Clip {
    std::string name;
    double loudness = 0, loop = 0, room = 0;
    std::vector<Voice> voices;
};

static Voice ReadVoice(const std::vector<std::string>& words) {
    Voice voice{words.at(0), {}, std::stod(words.at(2)), {}};
    // The added comma lets the loop find the last pitch just like the others.
    std::string pitches = words[1] + ",";
    for (std::size_t start = 0, end; (end = pitches.find(',', start)) != std::string::npos; start = end + 1) {
        std::string pitch = pitches.substr(start, end - start);
        std::size_t glide = pitch.find('>');
        double from = Hertz(pitch.substr(0, glide));
        // Without a '>' the note ends on the pitch it began with.
        voice.pitches.emplace_back(from, glide == std::string::npos ? from : Hertz(pitch.substr(glide + 1)));
    }
    for (std::size_t i = 3; i < words.size(); ++i) {
        std::size_t equals = words[i].find('=');
        if (equals == std::string::npos) throw std::runtime_error("not a setting: " + words[i]);
        std::string name = words[i].substr(0, equals), value = words[i].substr(equals + 1);
        // In `vibrato=6,.01` stod stops at the comma and yields the rate; the depth is read from
        // behind it.
        if (name == "vibrato")
            voice.vibrato = std::stod(value), voice.depth = std::stod(value.substr(value.find(',') + 1));
        else
            voice.settings[name] = std::stod(value);
    }
    return voice;
}

/// One note of a voice, added to the samples from `start` seconds on.
static void Play(Samples& out, const Voice& voice, double from, double to, double start, double volume,
                 std::mt19937& chance) {
    double attack = voice.Setting("attack", .003), hold = voice.Setting("hold", 0), q = voice.Setting("q", 3);
    // The note must last longer than attack and hold together, as the fade is divided by what
    // remains.
    std::size_t first = std::size_t(start * SAMPLE_RATE), count = std::size_t(voice.seconds * SAMPLE_RATE);
    if (out.size() < first + count) out.resize(first + count);
    std::uniform_real_distribution<double> hiss(-1, 1);
    double phase = 0, low = 0, band = 0;
    for (std::size_t i = 0; i < count; ++i) {
        double t = double(i) / SAMPLE_RATE, part = t / voice.seconds;
        // The glide is even to the ear, not in hertz: halfway from 200 to 800 it is at 400. Both
        // pitches must be above 0.
        double hertz = from * std::pow(to / from, part) * (1 + voice.depth * std::sin(TURN * voice.vibrato * t));
        // The phase is summed up sample by sample, so a changing pitch bends the wave without a
        // jump.
        phase += TURN * hertz / SAMPLE_RATE;
        double fade = std::max(0., t - attack - hold) / (voice.seconds - attack - hold);
        // The fade falls to exp(-5.5), about 0.004, which is not yet silence; the last 6 ms go
        // down to 0 so that the end does not click.
        double loud = std::min(1., t / attack) * std::exp(-5.5 * fade) * std::min(1., (voice.seconds - t) / .006);
        double value = 0;
        if (voice.wave == "sine")
            value = std::sin(phase);
        else if (voice.wave == "soft")
            value = std::sin(phase) + .28 * std::sin(2 * phase) + .16 * std::sin(3 * phase);
        else if (voice.wave == "reed")
            for (int n = 1; n <= 9 && n * hertz < 14000; ++n) value += std::sin(n * phase) / (n + .15 * n * n);
        else if (voice.wave == "bell")
            value = std::sin(phase + 1.6 * std::exp(-7 * part) * std::sin(3.53 * phase)) +
                    .35 * std::exp(-4 * part) * std::sin(2.76 * phase);
        else if (voice.wave == "wood")
            value = std::sin(phase) + .55 * std::exp(-40 * t) * std::sin(3.93 * phase) +
                    .25 * std::exp(-90 * t) * std::sin(9.2 * phase);
        else if (voice.wave == "noise") {
            // A resonant filter around the pitch, with `low` and `band` as its memory between
            // samples. It grows unstable at high frequencies, hence the cap at 7000.
            double f = 2 * std::sin(std::numbers::pi * std::min(hertz, 7000.) / SAMPLE_RATE);
            low += f * band;
            band += f * (hiss(chance) - low - band / q);
            // A narrower band rings stronger, and the root of q evens that out.
            value = band * 1.2 / std::sqrt(q);
        } else
            throw std::runtime_error("no wave " + voice.wave);
        out[first + i] += float(value * loud * volume);
    }
}

/// Four echoes that feed themselves, smoothed: a small room.
static void AddRoom(Samples& samples, double amount) {
    // 0.7 s more for the echoes to die away in; Render later folds or trims this tail.
    samples.resize(samples.size() + SAMPLE_RATE * 7 / 10);
    Samples wet(samples.size());
    // Delays of 25 to 37 ms, all different, so that the echoes do not fall together.
    for (int delay : {1116, 1277, 1422, 1617}) {
        Samples line(delay);
        float dull = 0;
        for (std::size_t i = 0; i < samples.size(); ++i) {
            float& echo = line[i % delay];
            wet[i] += echo / 4;
            // Each round loses some of its treble and is fed back at .78, so the echo grows duller
            // and dies out.
            dull += (echo - dull) * .6f;
            echo = samples[i] + dull * .78f;
        }
    }
    // Two all-pass stages: they smear the echoes into each other and leave the balance of high and
    // low as it was.
    for (int delay : {556, 225}) {
        Samples line(delay);
        for (std::size_t i = 0; i < wet.size(); ++i) {
            float& old = line[i % delay];
            float passed = old - wet[i] * .5f;
            old = wet[i] + passed * .5f;
            wet[i] = passed;
        }
    }
    for (std::size_t i = 0; i < samples.size(); ++i) samples[i] += float(amount) * wet[i];
}

/// What is left of a sound that nobody hears any more. How long a clip lasts does not hang on its loudness.
static void CutSilence(Samples& samples) {
    float highest = 0;
    for (float sample : samples) highest = std::max(highest, std::abs(sample));
    while (samples.size() > 1 && std::abs(samples.back()) < 2e-3f * highest) samples.pop_back();
    // At most 20 ms are faded, down to 0 at the very last sample, since the cut may fall in the
    // middle of a wave.
    std::size_t fade = std::min<std::size_t>(samples.size(), SAMPLE_RATE / 50);
    for (std::size_t i = 0; i < fade; ++i) samples[samples.size() - 1 - i] *= float(i) / float(fade);
}

static std::vector<Samples> Render(const Clip& clip) {
    std::seed_seq seed(clip.name.begin(), clip.name.end());  // the same clip sounds the same in every bake
    std::mt19937 chance(seed);
    Samples samples(std::size_t(clip.loop * SAMPLE_RATE));
    // A clip that plays once ends with the voice that stops last, counting its `at` and `over`.
    double end = clip.loop;
    if (end == 0)
        for (const Voice& voice : clip.voices)
            end = std::max(end, voice.Setting("at", 0) + voice.Setting("over", 0) + voice.seconds);
    for (const Voice& voice : clip.voices) {
        double volume = voice.Setting("vol", 1), vary = voice.Setting("vary", 0);
        int times = int(voice.Setting("times", 1));
        for (int n = 0; n < times; ++n) {
            double at = voice.Setting("at", 0),
                   shift = 1 + vary * std::uniform_real_distribution<double>(-1, 1)(chance);
            // In a clip that plays once, the voice's own length is taken off, so that the last
            // copy still has time to sound.
            double span = voice.Setting("over", end - at - (clip.loop > 0 ? 0 : voice.seconds));
            // Each copy falls by chance within its own slot. Three copies over 1.5 s have slots of
            // 0.5 s, so the second starts between 0.5 and 1.
            if (times > 1) at += span * (n + std::uniform_real_distribution<double>(0, 1)(chance)) / times;
            for (auto [from, to] : voice.pitches) {
                Play(samples, voice, from * shift, to * shift, at, volume, chance);
                // A step of 0 leaves all pitches at the same moment, as a chord.
                at += voice.Setting("step", 0);
            }
        }
    }
    // The room comes before the fold, so that the echo at the end of a loop rings on into its
    // beginning.
    if (clip.room > 0) AddRoom(samples, clip.room);
    if (clip.loop > 0) Fold(samples, std::size_t(clip.loop * SAMPLE_RATE));
    if (clip.loop == 0) CutSilence(samples);
    std::vector<Samples> mono{std::move(samples)};
    Loudness::Bring(mono, clip.loudness, Loudness::Loudest);
    return mono;
}

void BakeSounds(Batch& batch, const std::string& family) {
    for (const char* source : {"Sound.cpp", "Loudness.cpp"}) batch.Use(fs::path("tools/bake") / source);
    std::string recipe = "assets/sounds/" + family + ".txt";
    std::vector<Clip> clips;
    std::size_t open = 0;  // the clips that the next voices belong to begin here
    for (const Line& line : Lines(batch.Text(recipe))) try {
            std::vector<std::string> words = Words(line.text);
            // A voice goes to every clip that the last line at the margin opened.
            if (line.text[0] == ' ') {
                for (std::size_t i = open; i < clips.size(); ++i) clips[i].voices.push_back(ReadVoice(words));
                continue;
            }
            Clip clip;
            auto kind = KINDS.find(words.at(1));
            if (kind == KINDS.end()) throw std::runtime_error("no kind of sound: " + words[1]);
            clip.loudness = kind->second;
            for (std::size_t i = 2; i < words.size(); ++i) {
                std::size_t equals = words[i].find('=');
                double value = std::stod(words[i].substr(equals + 1));
                // The names point into this clip, and `at` throws for any other name.
                std::map<std::string, double*> settings{{"loop", &clip.loop}, {"room", &clip.room}};
                *settings.at(words[i].substr(0, equals)) = value;
            }
            open = clips.size();
            // Each variant is a copy under its own name, and the name seeds its chance, so
            // variants differ where chance plays a part.
            for (const std::string& name : Variants(words[0])) clips.push_back(clip), clips.back().name = name;
        } catch (const std::exception& e) {
            throw std::runtime_error(recipe + ":" + std::to_string(line.number) + ": " + e.what());
        }
    // Reached only when every line has been read, so a mistake in the recipe stops the bake before
    // any sound is saved.
    for (const Clip& clip : clips) {
        const std::vector<Samples> samples = Render(clip);
        SaveOgg(samples, batch.Write("sounds/" + family + "/" + clip.name + ".ogg"));
        batch.Tell(clip.name, Loudness::Loudest(samples));
    }
}
