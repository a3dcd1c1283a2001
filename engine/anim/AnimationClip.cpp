/*
 * Reads clips from notation and plays them over time. Named looks in the shared cache before it
 * reads a file; Read takes each entry as a setting or a track, and Finish then settles the length
 * and the order of events. Curves are built from a track's keys when first asked for and are kept
 * in the track. A Playhead holds its own time and place among the events, so many can play one
 * clip.
 */
#include "engine/anim/AnimationClip.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>

#include "engine/core/Declarations.h"
#include "engine/core/EnumNames.h"
#include "engine/data/Asset.h"
#include "engine/files/Resources.h"
#include "engine/math/Color.h"
#include "engine/math/Easing.h"
#include "engine/math/Vector.h"

using Notation::Entry;
using Notation::Value;

static struct { std::map<std::string, Shared<AnimationClip>, std::less<>> loaded; } state;

PROGRAM_LOAD(AnimationClip) {
    state = {};
    // A count of 1 means that only this map still holds the clip, so clips in use elsewhere stay.
    Assets::AddCache([] { std::erase_if(state.loaded, [](const auto& entry) { return entry.second.Users() == 1; }); });
}

Shared<AnimationClip> AnimationClip::Named(std::string_view name) {
    if (auto found = state.loaded.find(name); found != state.loaded.end()) return found->second;
    std::string path = Resources::Path("clips/" + std::string(name), {".clip"});
    if (path.empty()) return {};
    try {
        // The right side of an assignment is evaluated first, so a file that throws leaves no
        // empty entry under its name.
        return state.loaded[std::string(name)] = Read(Notation::ReadFile(path), std::string(name));
    } catch (const Notation::Error& error) {
        Notation::Report(error);
        return {};
    }
}

// Reading

static bool IsManner(const Value& value) {
    return value.kind == Value::Word && (value.text == "smooth" || value.text == "linear" || value.text == "hold" ||
                                         EnumValue<Easing>(value.text));
}

Shared<AnimationClip> AnimationClip::Read(const Entry& entries, std::string name) {
    auto clip = Shared<AnimationClip>::Make();
    clip->name = std::move(name);
    for (const Entry& entry : entries.entries) {
        // An entry that fails is reported and left out, while the rest of the clip is still read.
        try {
            if (!clip->ReadSetting(entry)) clip->ReadTrack(entry);
        } catch (const Notation::Error& error) {
            Notation::Report(error);
        }
    }
    clip->Finish();
    return clip;
}

bool AnimationClip::ReadSetting(const Entry& entry) {
    // An entry with others below it is a track, even if it is named like a setting.
    if (!entry.entries.empty()) return false;
    if (entry.Name() == "loop") {
        entry.Expect(1, 1);
        loops = true;
    } else if (entry.Name() == "length") {
        entry.Expect(2, 2);
        length = entry.At(1).Float();
        if (length <= 0) entry.Fail("a length is more than 0");
    } else if (entry.Name() == "at") {
        entry.Expect(3, 4);
        // "end" is kept as infinity because the length may not be known yet; Finish brings it down
        // to the length.
        Event event{entry.At(1).Is("end") ? INFINITY : entry.At(1).Float(), entry.At(2).Text(), {}};
        if (entry.Count() == 4) {
            const Value& value = entry.At(3);
            event.argument = value.kind == Value::Numeric ? Argument(value.number) : Argument(value.Text());
        }
        events.push_back(std::move(event));
    } else {
        return false;
    }
    return true;
}

/// "Pince.y" for "Pince.position.y", and a lone "angle" for the figure's own.
static std::string FullPath(std::string_view path) {
    static constexpr std::pair<std::string_view, std::string_view> shortcuts[] = {
        {"x", "position.x"}, {"y", "position.y"}, {"z", "position.z"}, {"scaleX", "scale.x"}, {"scaleY", "scale.y"}, {"alpha", "color.a"}};
    size_t dot = path.rfind('.');
    std::string_view object = dot == path.npos ? std::string_view() : path.substr(0, dot), value = path.substr(dot + 1);
    // Shortcuts apply only to a plain object name or none: "x" becomes ".position.x", while a
    // value whose object part has a dot or colon stays as written.
    if (object.find('.') == object.npos && object.find(':') == object.npos)
        for (auto [shortcut, full] : shortcuts)
            if (value == shortcut) value = full;
    return fmt::format("{}.{}", object, value);
}

//     Pince.angle: 0 0, 0.2 40 OutBack, 0.5 0
//     sprite every 0.1: marche/1, marche/2, marche/3
//     JambeG.angle as JambeD.angle later 0.5 mirrored
void AnimationClip::ReadTrack(const Entry& entry) {
    Track track;
    track.place = entry.place;
    std::string_view path = entry.At(0).Text();
    if (path.starts_with('+')) track.base = Track::Base::Added;
    if (path.starts_with('*')) track.base = Track::Base::Multiplied;
    track.path = FullPath(path.substr(track.base == Track::Base::Absolute ? 0 : 1));

    std::string manner = "smooth";
    float every = 0;
    for (size_t i = 1; i < entry.Count(); ++i) {
        const Value& word = entry.At(i);
        if (word.Is("as")) {
            // Takes the next word as the other track's path, which must stand above. Keys, base
            // and end are copied, so the base replaces one given by + or *; the other's later,
            // mirrored and opposite are not taken over.
            std::string other = FullPath(entry.At(++i).Text());
            auto found = std::find_if(tracks.begin(), tracks.end(), [&](const Track& t) { return t.path == other; });
            if (found == tracks.end()) entry.Fail(fmt::format("there is no track '{}' above", entry.At(i).text));
            track.keys = found->keys;
            track.base = found->base;
            track.end = found->end;
        } else if (word.Is("later")) track.later = entry.At(++i).Float();
        else if (word.Is("mirrored")) track.mirrored = true;
        else if (word.Is("opposite")) track.opposite = true;
        else if (word.Is("every")) every = entry.At(++i).Float();
        else if (IsManner(word)) manner = word.text;
        else throw Notation::Error(word.place, fmt::format("'{}' cannot stand here", word.text));
    }

    for (const Entry& written : entry.entries) {
        // With "every 0.1" the third key gets 0.2. Otherwise the key's first value is its time,
        // which is taken out below so that only values remain.
        Track::Key key{every * float(track.keys.size()), manner, written};
        std::vector<Value>& values = key.values.values;
        if (every == 0) {
            key.time = written.At(0).Float();
            values.erase(values.begin());
        }
        // A lone word is kept as the value, even when it reads like a manner.
        if (values.size() > 1 && IsManner(values.back())) {
            key.manner = values.back().text;
            values.pop_back();
        }
        if (values.empty()) written.Fail("a key needs a value after its time");
        // Equal times are refused too, which keeps the divisions by the time between two keys in
        // Curves from being by zero.
        if (!track.keys.empty() && key.time <= track.keys.back().time) written.Fail("keys stand in order of time");
        track.keys.push_back(std::move(key));
    }
    if (track.keys.empty()) entry.Fail("a track needs keys after a colon");
    if (!entry.entries.empty()) {
        // The last picture needs a duration of its own: three pictures every 0.1 have their last
        // key at 0.2 but end at 0.3.
        bool flipBook = every > 0 && track.keys.back().values.values[0].kind != Value::Numeric;
        track.end = track.keys.back().time + (flipBook ? every : 0);
    }
    tracks.push_back(std::move(track));
}

void AnimationClip::Finish() {
    // A length of 0 means that none was given, so the latest track end or event decides. Events at
    // "end" are passed over, as they would make it infinite.
    if (length == 0) {
        for (const Track& track : tracks) length = std::max(length, track.end);
        for (const Event& event : events)
            if (std::isfinite(event.time)) length = std::max(length, event.time);
    }
    for (Event& event : events) event.time = Clamp(event.time, 0, length);
    // Playhead walks the events in order of time; a stable sort keeps those of the same moment in
    // the order they were written.
    std::stable_sort(events.begin(), events.end(), [](const Event& a, const Event& b) { return a.time < b.time; });
    // A loop without length would divide by zero in Start and never leave the loop in
    // Playhead::Advance.
    if (length == 0) loops = false;
}

// Values over time

/// The numbers of one key; a single one stands for all.
static std::vector<float> Numbers(const Entry& key, int count) {
    std::vector<float> numbers;
    for (const Value& value : key.values) {
        // For one number, a word is read as a yes or no; for four, a first word may be a colour. A
        // single number is spread over all, so 2 for a scale of two gives 2, 2. Fewer numbers than
        // asked for are returned as they are, and Curves leaves the others empty.
        if (value.kind == Value::Numeric) numbers.push_back(value.Float());
        else if (count == 1) numbers.push_back(value.Bool());
        else if (auto color = Color::Parse(value.Text()); color && count == 4 && numbers.empty()) numbers = {color->r, color->g, color->b, color->a};
        else throw Notation::Error(value.place, fmt::format("a number is expected here, not '{}'", value.text));
    }
    if (numbers.size() == 1) numbers.resize(count, numbers[0]);
    if (int(numbers.size()) > count) key.Fail(fmt::format("{} numbers are expected here, not {}", count, numbers.size()));
    return numbers;
}

// Writes an easing between two keys as short pieces of curve.
static void AddEased(Curve& curve, const Curve::Key& from, const Curve::Key& to, Easing easing) {
    constexpr int PIECES = 24;
    float length = to.time - from.time, way = to.value - from.value;
    // The slope is in value per second, measured between two nearby points of the easing.
    auto slope = [&](float a, float b) { return way * (Ease(easing, b) - Ease(easing, a)) / (length * (b - a)); };
    constexpr float NEAR = 1e-2f / PIECES;
    // The key to start from is already in the curve; only its outgoing slope is replaced.
    curve.keys.back().out = slope(0, NEAR);
    for (int i = 1; i <= PIECES; ++i) {
        float t = float(i) / PIECES, before = slope(t - NEAR, t);
        // Slopes are taken separately before and after each point, so a sharp bend there is not
        // rounded off.
        curve.keys.push_back({from.time + length * t, from.value + way * Ease(easing, t), before, i < PIECES ? slope(t, t + NEAR) : before});
    }
    // The last piece gets the exact time and value of the target, free of rounding, and its
    // outgoing slope for what follows.
    curve.keys.back() = {to.time, to.value, curve.keys.back().in, to.out};
}

const std::vector<Curve>& AnimationClip::Track::Curves(int numbers, const AnimationClip& clip) const {
    // The curves are kept for one count of numbers. Another count builds them anew and replaces
    // what earlier references show; later changes to keys, length or loops are not noticed.
    if (int(curves_.size()) == numbers) return curves_;
    std::vector<Curve> curves(numbers);
    for (const Key& key : keys) {
        std::vector<float> values = Numbers(key.values, numbers);
        for (size_t i = 0; i < values.size(); ++i) curves[i].keys.push_back({key.time, values[i]});
    }
    for (Curve& curve : curves) {
        if (curve.keys.size() != keys.size()) {
            curve.keys.clear();  // not given with every key
            continue;
        }
        // Values 10 and 30 become 10 and -10. This comes before the change of sign, which would
        // make them -10 and 10.
        if (mirrored)
            for (size_t i = curve.keys.size(); i-- > 0;) curve.keys[i].value = 2 * curve.keys[0].value - curve.keys[i].value;

        if (opposite)
            for (Curve::Key& key : curve.keys) key.value = -key.value;

        // A loop runs smoothly over its seam.
        Curve smooth = curve;
        auto& all = smooth.keys;
        // For keys at 0, 0.5 and 1 in a loop of length 1, copies of the middle key are set at -0.5
        // and 1.5, so both ends are smoothed with the same neighbours.
        bool seam = clip.loops && all.size() > 2 && all[0].time == 0 && all.back().time == clip.length && all[0].value == all.back().value;
        if (seam) {
            Curve::Key before = all[all.size() - 2], after = all[1];
            before.time -= clip.length, after.time += clip.length;
            all.insert(all.begin(), before);
            all.push_back(after);
        }
        for (size_t i = 0; i < all.size(); ++i) smooth.Smooth(i);
        // The copies go once the slopes are set, so all[i] belongs to keys[i] again.
        if (seam) all = {all.begin() + 1, all.end() - 1};

        curve.keys = {all[0]};
        for (size_t i = 1; i < all.size(); ++i) {
            const Curve::Key &from = all[i - 1], &to = all[i];
            const Value& written = keys[i].values.values[0];
            // A manner tells how its own key is reached, so holding changes the key before it: an
            // infinite outgoing slope keeps the old value until this time. Words for a single
            // number are held too, as there is nothing between them.
            bool holds = keys[i].manner == "hold" || (numbers == 1 && written.kind != Value::Numeric);
            if (auto easing = EnumValue<Easing>(keys[i].manner); easing && !holds) {
                AddEased(curve, from, to, *easing);
                continue;
            }
            curve.keys.push_back(to);
            if (holds) curve.keys[curve.keys.size() - 2].out = INFINITY;
            if (keys[i].manner == "linear")
                curve.keys[curve.keys.size() - 2].out = curve.keys.back().in = (to.value - from.value) / (to.time - from.time);
        }
    }
    return curves_ = std::move(curves);
}

float AnimationClip::TimeAt(double time) const {
    // In a loop of length 1, time 2.5 gives 0.5 and time 1 gives 0; without a loop both give 1.
    return float(loops ? std::fmod(std::max(time, 0.), double(length)) : std::clamp(time, 0., double(length)));
}

// Playing

void Playhead::Start(Shared<AnimationClip> clip, double time) {
    clip_ = std::move(clip);
    time_ = time;
    // Starting a loop of length 1 at 2.5 sets round 2. Events before that moment are passed over
    // untold, but one exactly at it is still to come.
    round_ = clip_ && clip_->loops ? long(std::floor(time / clip_->length)) : 0;
    nextEvent_ = 0;
    if (!clip_) return;
    while (nextEvent_ < clip_->events.size() && round_ * double(clip_->length) + clip_->events[nextEvent_].time < time) ++nextEvent_;
}

void Playhead::Advance(double seconds, const std::function<void(const AnimationClip::Event&)>& tell) {
    if (!clip_) return;
    // As for waits: whole frames must not take one more for a rounding error.
    constexpr double TOLERANCE = 5e-4;
    double length = clip_->length;
    time_ += seconds;
    // With length 1, a time of 0.9997 becomes 1, so that HasEnded is true in this frame already.
    if (seconds > 0 && time_ < length && time_ > length - TOLERANCE) time_ = length;
    const auto& events = clip_->events;
    // A long frame may cover several rounds: with length 1 and an event at 0.5, going from 0.4 to
    // 2.6 tells it three times.
    while (!events.empty()) {
        if (nextEvent_ == events.size()) {
            if (!clip_->loops) break;
            nextEvent_ = 0, ++round_;
        }
        if (round_ * length + events[nextEvent_].time > time_ + 1e-6) break;
        tell(events[nextEvent_++]);
    }
}

float Playhead::NormalizedTime() const {
    // No clip, or one without length, counts as played through.
    if (!clip_ || clip_->length == 0) return 1;
    return float(time_ / clip_->length);
}
