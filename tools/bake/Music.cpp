/*
 * Turns a written score into a music file with FluidSynth. ReadScore parses the text, Perform lays
 * it out as timed key events for each line of the score, and Render plays one such track at a time
 * on a shared synthesizer and levels it. BakeMusic adds the tracks up, folds the ringing end over
 * the beginning unless the tune ends, and brings the mix to its loudness. Several threads may bake
 * at once, so the calls that load, choose or give back samples hold bankInUse.
 */
#include "tools/bake/Music.h"

#include <fluidsynth.h>

#include <mutex>
#include <random>

#include "tools/bake/Loudness.h"

// Program numbers of General MIDI, counted from 0.
static const std::map<std::string, int> INSTRUMENTS{
    {"piano", 0},      {"celesta", 8},    {"bells", 9},      {"musicbox", 10}, {"vibes", 11},   {"marimba", 12},
    {"xylophone", 13}, {"organ", 16},     {"accordion", 21}, {"guitar", 24},   {"jazz", 26},    {"acoustic", 32},
    {"bass", 33},      {"violin", 40},    {"pluck", 45},     {"harp", 46},     {"strings", 48}, {"choir", 52},
    {"trumpet", 56},   {"trombone", 57},  {"tuba", 58},      {"horn", 60},     {"brass", 61},   {"sax", 66},
    {"bassoon", 70},   {"clarinet", 71},  {"piccolo", 72},   {"flute", 73},    {"pan", 75},     {"whistle", 78},
    {"synth", 80},     {"synthbass", 38}, {"pad", 89},       {"sitar", 104},   {"banjo", 105},  {"kalimba", 108},
    {"steel", 114}};

// Drums are keys of one channel in General MIDI, not programs: 36 is a bass drum.
static const std::map<std::string, int> DRUMS{{"kick", 36},    {"stick", 37},   {"snare", 38},    {"clap", 39},
                                              {"hat", 42},     {"open", 46},    {"tomlow", 45},   {"tom", 47},
                                              {"tomhigh", 50}, {"crash", 49},   {"ride", 51},     {"tambourine", 54},
                                              {"cowbell", 56}, {"bongo", 60},   {"bongolow", 61}, {"shaker", 70},
                                              {"wood", 76},    {"woodlow", 77}, {"triangle", 81}};

// One line of the score as read; a drum line gives one part for each of its drums, all with the
// same line number.
struct Part {
    std::size_t line;  // the drums of a line are one track
    std::string section, kind, instrument;
    int octave = 4, volume = 100;
    std::vector<std::vector<std::string>> bars;  // the steps of each bar; a pattern has one bar, played over and over
};

// The whole score as read. A section's length is the number of its bars of chords, and form may
// name a section repeatedly.
struct Score {
    double tempo = 120, swing = 0;
    bool once = false;
    std::vector<std::string> form;
    std::map<std::string, std::vector<std::vector<std::string>>> chords;  // by section: a bar's chords
    std::vector<Part> parts;
};

// A key going down or up, in seconds from the beginning of the music.
struct Event {
    double time;
    int key, velocity;  // velocity 0 ends the note
};

/// What one line of the score plays.
struct Track {
    std::string instrument;
    int volume;
    std::vector<Event> events;
};

// "C | Am F | G7" gives {C}, {Am, F}, {G7}. There is one bar even without a '|', and a '|' at the
// end opens an empty one.
static std::vector<std::vector<std::string>> Bars(const std::vector<std::string>& words, std::size_t from) {
    std::vector<std::vector<std::string>> bars(1);
    for (std::size_t i = from; i < words.size(); ++i)
        if (words[i] == "|")
            bars.emplace_back();
        else
            bars.back().push_back(words[i]);
    return bars;
}

// One string a sign, so that Perform can walk patterns and tunes alike.
static std::vector<std::string> Steps(const std::string& pattern) {
    std::vector<std::string> steps;
    for (char sign : pattern) steps.emplace_back(1, sign);
    return steps;
}

static Score ReadScore(const std::string& text) {
    Score score;
    // The try block is the loop's whole body, so that a missing word or a bad number is told with
    // its line.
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
                    // "kick=x...x..." becomes the drum "kick" with eight steps. A drum has no
                    // octave, hence the 0 below.
                    std::size_t equals = words[i].find('=');
                    score.parts.push_back({std::size_t(line.number),
                                           words[0],
                                           "drums",
                                           words[i].substr(0, equals),
                                           0,
                                           std::stoi(words[2]),
                                           {Steps(words[i].substr(equals + 1))}});
                }
            else {
                // The first five words are section, kind, instrument, octave and volume. A tune
                // takes all words after them, a pattern just the sixth.
                Part part{std::size_t(line.number), words[0], words[1], words.at(2), std::stoi(words.at(3)), std::stoi(words.at(4)), {}};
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
    // A '#' or 'b' in second place belongs to the root: "Bb7" is "Bb" and "7". What remains must
    // match a kind exactly.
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
    // MIDI counts C of octave 4 as key 60, which is 12 * (4 + 1).
    int base = 12 * (octave + 1);
    if (sign == 'x') {  // kept within one octave, so that changing chords moves the hand little
        std::vector<int> keys;
        // Am7 in octave 4 has the tones 9, 12, 16, 19 and becomes the keys 69, 60, 64, 67.
        for (int tone : tones) keys.push_back(base + tone % 12);
        return keys;
    }
    // The signs pick tones by their place in the chord's list and are not folded into the octave,
    // so '3' over a sus chord plays its fourth. A chord of three tones answers '7' with the root
    // an octave up.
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

constexpr int DRUM_CHANNEL = 9;
constexpr int VELOCITY = 92;

/// The tracks by their lines in the score, and how many seconds they last.
static double Perform(const Score& score, std::map<std::size_t, Track>& tracks) {
    // A fixed seed, so that baking the same score again gives the same small slips of time and
    // strength.
    std::mt19937 chance(7);
    std::uniform_real_distribution<double> slip(-1, 1);
    // A bar has four beats of 60 / tempo seconds: 2 seconds at tempo 120.
    double bar = 240 / score.tempo, start = 0;
    for (const std::string& section : score.form) {
        auto chords = score.chords.find(section);
        if (chords == score.chords.end()) throw std::runtime_error("section " + section + " has no chords");
        std::size_t length = chords->second.size();
        for (const Part& part : score.parts) {
            if (part.section != "*" && part.section != section) continue;
            bool drums = part.kind == "drums", tune = part.kind == "lead";
            // The first part of a line makes its track. Its other drums, and the section when it
            // comes again, add their events to that one.
            std::vector<Event>& events =
                tracks.try_emplace(part.line, Track{drums ? "drums" : part.instrument, part.volume, {}}).first->second.events;
            std::vector<int> sounding;
            // Starts anew with each pass through a section, so an octave written late in a tune
            // does not carry over into its repeat.
            int octave = part.octave;
            auto release = [&](double time) {
                for (int key : sounding) events.push_back({time, key, 0});
                sounding.clear();
            };
            // The chords set the length. A shorter pattern starts over, while a shorter tune falls
            // silent after its last bar.
            for (std::size_t b = 0; b < length; ++b) {
                if (tune && b >= part.bars.size()) break;
                const std::vector<std::string>& steps = part.bars[b % part.bars.size()];
                const std::vector<std::string>& harmony = chords->second[b];
                for (std::size_t s = 0; s < steps.size(); ++s) {
                    // With eight steps and a swing of .2, step 1 falls on 1.2 eighths instead of
                    // 1: at tempo 120 that is .3 seconds into the bar instead of .25.
                    double beat = 8. * double(s) / double(steps.size());  // in eighths
                    double late = int(beat) % 2 == 1 ? score.swing : 0;
                    double time = start + bar * (double(b) + (beat + late) / 8);
                    const std::string& step = steps[s];
                    // Leaving before the release is what lets a held note ring on.
                    if (step == "-") continue;
                    // New strokes slip by at most 4 milliseconds, so the old keys are let go no
                    // later than the new ones are struck. Otherwise a repeated key could be cut
                    // off by its own release.
                    release(time - .004);
                    if (step == ".") continue;
                    if (drums)
                        sounding = {DRUMS.at(part.instrument)};
                    else if (tune) {
                        std::string note = step;
                        // The first letter alone is raised, so that "bb" becomes "Bb" and keeps
                        // its flat sign.
                        note[0] = char(std::toupper(note[0]));
                        // "c6" plays C in octave 6, and the notes after it stay there until
                        // another digit comes.
                        if (std::isdigit(note.back())) octave = note.back() - '0', note.pop_back();
                        sounding = {Key(note + std::to_string(octave))};
                    } else
                        sounding = Keys(step[0], Tones(harmony[s * harmony.size() / steps.size()]), part.octave);
                    // The bar's first step is struck hardest and the odd eighths lighter: 92
                    // becomes about 99 and 83, give or take 4.
                    double accent = beat == 0 ? 1.08 : int(beat) % 2 ? .9 : 1;
                    if (step == "o") accent *= .55;
                    for (int key : sounding) {
                        int velocity = int(VELOCITY * accent + 4 * slip(chance));
                        // A time below 0 could not be turned into a sample's place, and a velocity
                        // of 0 would end the note instead of striking it.
                        events.push_back({std::max(0., time + .004 * slip(chance)), key, std::clamp(velocity, 1, 127)});
                    }
                }
            }
            // No key sounds on into the next section, whose parts start with an empty list of
            // sounding keys.
            release(start + bar * double(length) - .004);
        }
        start += bar * double(length);
    }
    // Events were added part by part, but Render moves forward in time only. A stable sort keeps a
    // release ahead of a stroke at the same moment.
    for (auto& [line, track] : tracks) std::ranges::stable_sort(track.events, {}, &Event::time);
    return start;
}

/// All synthesizers share the samples of the bank, and the library counts their users wrongly when two threads choose at once.
static std::mutex bankInUse;

// Giving back a synthesizer also gives back its samples, so this takes the same lock as choosing
// an instrument.
static void Delete(fluid_synth_t* synth) {
    const std::lock_guard lock(bankInUse);
    delete_fluid_synth(synth);
}

using Synth = std::unique_ptr<fluid_synth_t, decltype(&Delete)>;

/// Everything falls silent, and the channel plays this instrument.
static void Choose(fluid_synth_t* synth, int channel, int program) {
    const std::lock_guard lock(bankInUse);
    // The reset comes first, because it would undo the program change. With samples loaded on
    // demand, that change loads them, hence the lock.
    fluid_synth_system_reset(synth);
    fluid_synth_program_change(synth, channel, program);
}

/// How much harder each key wants to be struck, that no note of a tune stands out: the bank's keys differ by 10 decibels.
static std::map<int, double> Hands(fluid_synth_t* synth, int channel, int program, const std::vector<Event>& events) {
    std::map<int, double> level;
    double sum = 0;
    int strokes = 0;
    for (const Event& event : events) {
        if (event.velocity == 0) continue;
        // A key is heard once, for a quarter of a second, but counts in the mean as often as it is
        // struck.
        auto [heard, first] = level.emplace(event.key, 0);
        if (first) {
            std::vector<Samples> sides(2, Samples(SAMPLE_RATE / 4));
            fluid_synth_noteon(synth, channel, event.key, VELOCITY);
            fluid_synth_write_float(synth, int(sides[0].size()), sides[0].data(), 0, 1, sides[1].data(), 0, 1);
            // Silences the key, so that it does not ring into the measurement of the next one.
            Choose(synth, channel, program);
            // Keeps the logarithm finite for a key that makes no sound.
            double power = 1e-12;
            for (const Samples& side : sides)
                for (float sample : side) power += double(sample) * double(sample);
            heard->second = 10 * std::log10(power);
        }
        sum += heard->second, ++strokes;
    }
    // A key 10 decibels below the mean is struck 10^(10/40), about 1.78 times, as hard. Without
    // strokes the map is empty and nothing is divided.
    for (auto& [key, hand] : level) hand = std::pow(10, (sum / strokes - hand) / 40);  // twice the strength is 12 decibels
    return level;
}

/// Both sides of what the track sounds like, as loud as its line says.
static std::vector<Samples> Render(fluid_synth_t* synth, const Track& track, int seat, std::size_t length) {
    const bool drums = track.instrument == "drums";
    const int channel = drums ? DRUM_CHANNEL : 0;
    const auto found = INSTRUMENTS.find(track.instrument);
    if (!drums && found == INSTRUMENTS.end()) throw std::runtime_error("no instrument " + track.instrument);
    const int program = drums ? 0 : found->second;
    Choose(synth, channel, program);
    std::map<int, double> hands;
    if (!drums) {
        // Hands resets the synthesizer after each key it tries, so the place on the stage must be
        // set after it.
        hands = Hands(synth, channel, program, track.events);
        // 64 is the middle. Seats 0 to 4 get 64, 71, 50, 85 and 36, then the distances start over.
        fluid_synth_cc(synth, channel, 10, 64 + (seat % 2 ? 1 : -1) * 7 * (seat % 5));  // spread over the stage
    }
    std::vector<Samples> sides(2, Samples(length));
    std::size_t done = 0;
    // Plays on up to this sample and no further than the end. Events that fall on the same sample
    // or earlier add nothing.
    auto render = [&](std::size_t until) {
        const std::size_t to = std::min(length, until);
        if (to <= done) return;
        fluid_synth_write_float(synth, int(to - done), sides[0].data(), int(done), 1, sides[1].data(), int(done), 1);
        done = to;
    };
    for (const Event& event : track.events) {
        // The sound before an event is written first, so that the key changes from this sample on.
        render(std::size_t(event.time * SAMPLE_RATE));
        if (event.velocity > 0)
            fluid_synth_noteon(synth, channel, event.key,
                               drums ? event.velocity : std::clamp(int(event.velocity * hands[event.key]), 1, 127));
        else
            fluid_synth_noteoff(synth, channel, event.key);
    }
    render(length);

    // Instruments differ by 20 decibels at the same strength of the hand.
    constexpr double TUNE = -20;
    // Volume 100 gives -20 and 50 gives -30, as each halving takes 10 decibels off. A volume of 0
    // gives minus infinity and thus a gain of 0.
    const double wanted = TUNE + 10 * std::log2(track.volume / 100.);
    const float gain = float(std::pow(10, (wanted - Loudness::Whole(sides)) / 20));
    for (Samples& side : sides)
        for (float& sample : side) sample *= gain;
    return sides;
}

void PrepareMusic() {
    std::unique_ptr<fluid_settings_t, decltype(&delete_fluid_settings)> settings(new_fluid_settings(), delete_fluid_settings);
    // Made and dropped in one statement: filling the library's tables is all that is wanted of it.
    Synth(new_fluid_synth(settings.get()), Delete);
}

void BakeMusic(Batch& batch, const std::string& name) {
    // Noted as sources of the product, so that a change of this code bakes the music again.
    for (const char* source : {"Music.cpp", "Sound.cpp", "Loudness.cpp"}) batch.Use(fs::path("tools/bake") / source);
    Score score = ReadScore(batch.Text("assets/music/" + name + ".txt"));
    std::map<std::size_t, Track> tracks;
    const double seconds = Perform(score, tracks);

    // Declared before the synthesizer, which uses the settings and therefore has to be destroyed
    // first.
    std::unique_ptr<fluid_settings_t, decltype(&delete_fluid_settings)> settings(new_fluid_settings(),
                                                                                 delete_fluid_settings);
    fluid_settings_setnum(settings.get(), "synth.sample-rate", SAMPLE_RATE);
    fluid_settings_setint(settings.get(), "synth.dynamic-sample-loading", 1);  // the whole bank is 140 MB
    fluid_settings_setnum(settings.get(), "synth.gain", .4);
    Synth synth(new_fluid_synth(settings.get()), Delete);
    // Joining an absolute path to the project's root gives the absolute path itself, so the bank
    // is noted like the other sources.
    fs::path bank = batch.Use("/usr/share/sounds/sf2/FluidR3_GM.sf2");
    {
        const std::lock_guard lock(bankInUse);
        if (fluid_synth_sfload(synth.get(), bank.c_str(), 1) < 0) throw std::runtime_error("cannot read " + bank.string());
    }

    constexpr double TAIL = 4;  // seconds in which the last notes ring out, over the beginning of the loop
    std::vector<Samples> sides(2, Samples(std::size_t((seconds + TAIL) * SAMPLE_RATE)));
    std::map<std::string, int> seats;
    for (const auto& [line, track] : tracks) {
        // An instrument keeps one seat even if several lines play it. Seats are given in the order
        // of the lines.
        const int seat = seats.emplace(track.instrument, int(seats.size())).first->second;
        const std::vector<Samples> played = Render(synth.get(), track, seat, sides[0].size());
        for (std::size_t side = 0; side < 2; ++side)
            std::ranges::transform(sides[side], played[side], sides[side].begin(), std::plus());
    }
    // A loop carries its last notes over into its beginning; a tune that ends keeps them as its
    // end, 4 seconds longer than the score.
    if (!score.once)
        for (Samples& side : sides) Fold(side, std::size_t(seconds * SAMPLE_RATE));
    constexpr double LOUDNESS = -18;
    // Done after mixing and folding, since both add sounds up and can raise the peaks.
    Loudness::Bring(sides, LOUDNESS, Loudness::Whole);
    SaveOgg(sides, batch.Write("music/" + name + ".ogg"));

    // Its sections as well, that none stands out.
    double start = 0;
    for (const std::string& section : score.form) {
        // The same sum as in Perform, so the cuts fall on the sections' first beats. Perform has
        // already thrown if a section lacks chords.
        const double end = start + 240 / score.tempo * double(score.chords.at(section).size());
        std::vector<Samples> piece;
        for (const Samples& side : sides)
            piece.emplace_back(side.begin() + std::ptrdiff_t(start * SAMPLE_RATE), side.begin() + std::ptrdiff_t(end * SAMPLE_RATE));
        batch.Tell(section, Loudness::Whole(piece));
        start = end;
    }
}
