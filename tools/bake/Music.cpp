#include "tools/bake/Music.h"

#include <fluidsynth.h>

#include <random>

#include "tools/bake/Sound.h"

static const std::map<std::string, int> INSTRUMENTS{
    {"piano", 0},      {"celesta", 8},    {"bells", 9},      {"musicbox", 10}, {"vibes", 11},   {"marimba", 12},
    {"xylophone", 13}, {"organ", 16},     {"accordion", 21}, {"guitar", 24},   {"jazz", 26},    {"acoustic", 32},
    {"bass", 33},      {"violin", 40},    {"pluck", 45},     {"harp", 46},     {"strings", 48}, {"choir", 52},
    {"trumpet", 56},   {"trombone", 57},  {"tuba", 58},      {"horn", 60},     {"brass", 61},   {"sax", 66},
    {"bassoon", 70},   {"clarinet", 71},  {"piccolo", 72},   {"flute", 73},    {"pan", 75},     {"whistle", 78},
    {"synth", 80},     {"synthbass", 38}, {"pad", 89},       {"sitar", 104},   {"banjo", 105},  {"kalimba", 108},
    {"steel", 114}};

static const std::map<std::string, int> DRUMS{{"kick", 36},    {"stick", 37},   {"snare", 38},    {"clap", 39},
                                              {"hat", 42},     {"open", 46},    {"tomlow", 45},   {"tom", 47},
                                              {"tomhigh", 50}, {"crash", 49},   {"ride", 51},     {"tambourine", 54},
                                              {"cowbell", 56}, {"bongo", 60},   {"bongolow", 61}, {"shaker", 70},
                                              {"wood", 76},    {"woodlow", 77}, {"triangle", 81}};

struct Part {
    std::string section, kind, instrument;
    int octave = 4, volume = 90;
    std::vector<std::vector<std::string>> bars;  // the steps of each bar; a pattern has one bar, played over and over
};

struct Score {
    double tempo = 120, swing = 0;
    bool once = false;
    std::vector<std::string> form;
    std::map<std::string, std::vector<std::vector<std::string>>> chords;  // by section: a bar's chords
    std::vector<Part> parts;
};

struct Event {
    double time;
    int channel, key, velocity;  // velocity 0 ends the note
};

static std::vector<std::vector<std::string>> Bars(const std::vector<std::string>& words, std::size_t from) {
    std::vector<std::vector<std::string>> bars(1);
    for (std::size_t i = from; i < words.size(); ++i)
        if (words[i] == "|")
            bars.emplace_back();
        else
            bars.back().push_back(words[i]);
    return bars;
}

static std::vector<std::string> Steps(const std::string& pattern) {
    std::vector<std::string> steps;
    for (char sign : pattern) steps.emplace_back(1, sign);
    return steps;
}

static Score ReadScore(const std::string& text) {
    Score score;
    for (const Line& line : Lines(text)) try {
            std::vector<std::string> words = Words(line.text);
            if (words[0] == "tempo")
                score.tempo = std::stod(words.at(1));
            else if (words[0] == "swing")
                score.swing = std::stod(words.at(1));
            else if (words[0] == "once")
                score.once = true;
            else if (words[0] == "form")
                score.form.assign(words.begin() + 1, words.end());
            else if (words.at(1) == "chords")
                score.chords[words[0]] = Bars(words, 2);
            else if (words[1] == "drums")
                for (std::size_t i = 3; i < words.size(); ++i) {
                    std::size_t equals = words[i].find('=');
                    score.parts.push_back({words[0],
                                           "drums",
                                           words[i].substr(0, equals),
                                           0,
                                           std::stoi(words[2]),
                                           {Steps(words[i].substr(equals + 1))}});
                }
            else {
                Part part{words[0], words[1], words.at(2), std::stoi(words.at(3)), std::stoi(words.at(4)), {}};
                if (part.kind == "lead")
                    part.bars = Bars(words, 5);
                else
                    part.bars.push_back(Steps(words.at(5)));
                score.parts.push_back(part);
            }
        } catch (const std::exception& e) {
            throw std::runtime_error("line " + std::to_string(line.number) + ": " + e.what());
        }
    return score;
}

/// The tones of a chord above C: "Am7" -> 9, 12, 16, 19.
static std::vector<int> Tones(const std::string& chord) {
    std::size_t end = chord.size() > 1 && (chord[1] == '#' || chord[1] == 'b') ? 2 : 1;
    int root = Key(chord.substr(0, end) + "0") - 12;
    std::string kind = chord.substr(end);
    static const std::map<std::string, std::vector<int>> kinds{
        {"", {0, 4, 7}},         {"m", {0, 3, 7}},    {"7", {0, 4, 7, 10}},  {"m7", {0, 3, 7, 10}},
        {"maj7", {0, 4, 7, 11}}, {"6", {0, 4, 7, 9}}, {"m6", {0, 3, 7, 9}},  {"sus", {0, 5, 7}},
        {"dim", {0, 3, 6}},      {"aug", {0, 4, 8}},  {"9", {0, 4, 10, 14}}, {"m7b5", {0, 3, 6, 10}}};
    auto found = kinds.find(kind);
    if (found == kinds.end()) throw std::runtime_error("no chord " + chord);
    std::vector<int> tones = found->second;
    for (int& tone : tones) tone += root;
    return tones;
}

/// The keys that one step of a pattern plays over a chord.
static std::vector<int> Keys(char sign, const std::vector<int>& tones, int octave) {
    int base = 12 * (octave + 1);
    if (sign == 'x') {  // kept within one octave, so that changing chords moves the hand little
        std::vector<int> keys;
        for (int tone : tones) keys.push_back(base + tone % 12);
        return keys;
    }
    int root = base + tones[0];
    switch (sign) {
        case '1':
            return {root};
        case '3':
            return {base + tones[1]};
        case '5':
            return {base + tones[2]};
        case '7':
            return {tones.size() > 3 ? base + tones[3] : root + 12};
        case '8':
            return {root + 12};
    }
    throw std::runtime_error(std::string("no such step: ") + sign);
}

static double Perform(const Score& score, std::vector<Event>& events, std::map<std::string, int>& channels) {
    std::mt19937 chance(7);
    std::uniform_real_distribution<double> slip(-1, 1);
    double bar = 240 / score.tempo, start = 0;
    for (const std::string& section : score.form) {
        auto chords = score.chords.find(section);
        if (chords == score.chords.end()) throw std::runtime_error("section " + section + " has no chords");
        std::size_t length = chords->second.size();
        for (const Part& part : score.parts) {
            if (part.section != "*" && part.section != section) continue;
            bool drums = part.kind == "drums", tune = part.kind == "lead";
            int channel = 9;
            if (!drums) {
                channel = int(channels.size()) + (channels.size() >= 9);
                channel = channels.emplace(part.instrument, channel).first->second;
            }
            std::vector<int> sounding;
            int octave = part.octave;
            auto release = [&](double time) {
                for (int key : sounding) events.push_back({time, channel, key, 0});
                sounding.clear();
            };
            for (std::size_t b = 0; b < length; ++b) {
                if (tune && b >= part.bars.size()) break;
                const std::vector<std::string>& steps = part.bars[b % part.bars.size()];
                const std::vector<std::string>& harmony = chords->second[b];
                for (std::size_t s = 0; s < steps.size(); ++s) {
                    double beat = 8. * double(s) / double(steps.size());  // in eighths
                    double late = int(beat) % 2 == 1 ? score.swing : 0;
                    double time = start + bar * (double(b) + (beat + late) / 8);
                    const std::string& step = steps[s];
                    if (step == "-") continue;
                    release(time - .004);
                    if (step == ".") continue;
                    if (drums)
                        sounding = {DRUMS.at(part.instrument)};
                    else if (tune) {
                        std::string note = step;
                        note[0] = char(std::toupper(note[0]));
                        if (std::isdigit(note.back())) octave = note.back() - '0', note.pop_back();
                        sounding = {Key(note + std::to_string(octave))};
                    } else
                        sounding = Keys(step[0], Tones(harmony[s * harmony.size() / steps.size()]), part.octave);
                    double accent = beat == 0 ? 1.08 : int(beat) % 2 ? .9 : 1;
                    if (step == "o") accent *= .55;
                    for (int key : sounding) {
                        int velocity = int(part.volume * accent + 4 * slip(chance));
                        events.push_back(
                            {std::max(0., time + .004 * slip(chance)), channel, key, std::clamp(velocity, 1, 127)});
                    }
                }
            }
            release(start + bar * double(length) - .004);
        }
        start += bar * double(length);
    }
    std::stable_sort(events.begin(), events.end(), [](const Event& a, const Event& b) { return a.time < b.time; });
    return start;
}

void BakeMusic(Batch& batch, const std::string& name) {
    for (const char* source : {"Music.cpp", "Sound.cpp"}) batch.Use(fs::path("tools/bake") / source);
    Score score = ReadScore(batch.Text("assets/music/" + name + ".txt"));
    std::vector<Event> events;
    std::map<std::string, int> channels;
    double length = Perform(score, events, channels);

    std::unique_ptr<fluid_settings_t, decltype(&delete_fluid_settings)> settings(new_fluid_settings(),
                                                                                 delete_fluid_settings);
    fluid_settings_setnum(settings.get(), "synth.sample-rate", SAMPLE_RATE);
    fluid_settings_setint(settings.get(), "synth.dynamic-sample-loading", 1);  // the whole bank is 140 MB
    fluid_settings_setnum(settings.get(), "synth.gain", .4);
    std::unique_ptr<fluid_synth_t, decltype(&delete_fluid_synth)> synth(new_fluid_synth(settings.get()),
                                                                        delete_fluid_synth);
    fs::path bank = batch.Use("/usr/share/sounds/sf2/FluidR3_GM.sf2");
    if (fluid_synth_sfload(synth.get(), bank.c_str(), 1) < 0) throw std::runtime_error("cannot read " + bank.string());
    for (auto& [instrument, channel] : channels) {
        auto program = INSTRUMENTS.find(instrument);
        if (program == INSTRUMENTS.end()) throw std::runtime_error("no instrument " + instrument);
        fluid_synth_program_change(synth.get(), channel, program->second);
        fluid_synth_cc(synth.get(), channel, 10,
                       64 + (channel % 2 ? 1 : -1) * 7 * (channel % 5));  // spread over the stage
    }

    fluid_synth_cc(synth.get(), 9, 7, 127);  // drums

    constexpr double TAIL = 4;  // seconds in which the last notes ring out, over the beginning of the loop
    std::vector<Samples> sides(2, Samples(std::size_t((length + TAIL) * SAMPLE_RATE)));
    std::size_t done = 0;
    auto render = [&](double until) {
        std::size_t to = std::min(sides[0].size(), std::size_t(until * SAMPLE_RATE));
        if (to <= done) return;
        fluid_synth_write_float(synth.get(), int(to - done), sides[0].data(), int(done), 1, sides[1].data(), int(done),
                                1);
        done = to;
    };
    for (const Event& event : events) {
        render(event.time);
        if (event.velocity > 0)
            fluid_synth_noteon(synth.get(), event.channel, event.key, event.velocity);
        else
            fluid_synth_noteoff(synth.get(), event.channel, event.key);
    }
    render(length + TAIL);

    // All musics are equally loud, but for those whose strokes would clip then.
    constexpr double LOUDNESS = .09, PEAK = .85;
    double highest = 1e-6, power = 0;
    for (Samples& side : sides) {
        if (!score.once) Fold(side, std::size_t(length * SAMPLE_RATE));
        for (float sample : side)
            highest = std::max<double>(highest, std::abs(sample)), power += sample * sample / double(2 * side.size());
    }
    double gain = std::min(PEAK / highest, LOUDNESS / std::sqrt(power));
    for (Samples& side : sides)
        for (float& sample : side) sample *= float(gain);
    SaveOgg(sides, batch.Write("music/" + name + ".ogg"));
}
