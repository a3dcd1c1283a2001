#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Shared.h"
#include "engine/data/Call.h"
#include "engine/data/Notation.h"
#include "engine/math/Curve.h"

/// Keyframes for a figure, from `assets/clips/NAME.clip`; assets/clips/README.md tells how they are written.
class AnimationClip {
public:
    /// None when there is no such clip. All who name it have the same one.
    static Shared<AnimationClip> Named(std::string_view name);
    static Shared<AnimationClip> Read(const Notation::Entry& entries, std::string name);

    /// One value of the figure over time.
    struct Track {
        enum class Base { Absolute, Added, Multiplied };  ///< to what the value is when the clip begins

        std::string path;  ///< see Member.h
        Base base = Base::Absolute;
        struct Key {
            float time;
            std::string manner;  ///< how it is arrived at: smooth, linear, hold or the name of an easing
            Notation::Entry values;
        };
        std::vector<Key> keys;
        float end = 0;          ///< the last key's time; pictures of a flip-book stay as long as each other
        float later = 0;        ///< runs behind the clip, round and round when it loops
        bool mirrored = false;  ///< turned about its first key
        bool opposite = false;  ///< with the other sign
        Notation::Place place;
        mutable bool missed = false;  ///< a figure without this value was told of

        /// For a value of so many numbers, a curve each. One that no key sets is empty.
        const std::vector<Curve>& Curves(int numbers, const AnimationClip& clip) const;

    private:
        mutable std::vector<Curve> curves_;
    };

    /// A method of the figure's components that is called when its time has come.
    struct Event {
        float time;
        std::string method;
        Argument argument;
    };

    std::string name;
    float length = 0;
    bool loops = false;
    std::vector<Track> tracks;
    std::vector<Event> events;  ///< by time

    /// The time on the clip at a time since its start: round and round, or held at the end.
    float TimeAt(double time) const;

private:
    bool ReadSetting(const Notation::Entry& entry);
    void ReadTrack(const Notation::Entry& entry);
    void Finish();
};

/// How far a clip has played. It tells each event once, however long a frame was.
class Playhead {
public:
    void Start(Shared<AnimationClip> clip, double time);
    void Advance(double seconds, const std::function<void(const AnimationClip::Event&)>& tell);

    const Shared<AnimationClip>& Clip() const { return clip_; }
    double Time() const { return time_; }  ///< since its start: grows on after the end, and while it loops
    float NormalizedTime() const;          ///< in lengths of the clip
    bool HasEnded() const { return !clip_ || (!clip_->loops && time_ >= clip_->length); }

private:
    Shared<AnimationClip> clip_;
    double time_ = 0;
    long round_ = 0;
    size_t nextEvent_ = 0;
};
