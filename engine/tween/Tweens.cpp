/*
 * Keeps the list of running tweens, defines the kinds that need more than a getter and a setter,
 * and moves them on. Add ties a run to its target, notes its birth and puts it in the list; Step
 * advances it by the time since then and finishes it at its end. Killed and finished runs stay in
 * the list, inactive, until Step sweeps them out, so callbacks may kill or add tweens while the
 * list is walked. Parts of a sequence stay listed too, but take their time from the sequence.
 */
#include "engine/tween/Tweens.h"

#include <algorithm>
#include <random>

#include "engine/core/Declarations.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"

namespace {

// Walk it by index: a callback may add a tween and move the storage. The runs themselves stay
// where they are, as the list holds only pointers to them.
std::vector<std::shared_ptr<TweenRun>> live;  // oldest first
std::minstd_rand dice;

// Callbacks may make tweens: those are not walked.
template <class F>
void ForEachOf(const Ref<const Tracked>& target, F&& call) {
    // Without a target the count is 0 and no run matches.
    for (size_t i = 0, count = target ? live.size() : 0; i < count; ++i)
        if (TweenRun& run = *live[i]; run.active && run.target == target) call(run);
}

// One axis of a place or scale: the others may have tweens of their own.
template <float Vec3::* axis>
auto AxisTween(SceneObject& object, const Vec3& (SceneObject::*get)() const, void (SceneObject::*set)(const Vec3&), float to,
               float seconds) {
    return Tweens::To(
        object, [get](SceneObject& o) { return (o.*get)().*axis; },
        [get, set](SceneObject& o, float value) {
            // Read anew at each step, so that what another tween did to the other two axes in the
            // meantime is kept.
            Vec3 all = (o.*get)();
            all.*axis = value;
            (o.*set)(all);
        },
        to, seconds);
}

constexpr void (SceneObject::*setScale)(const Vec3&) = &SceneObject::SetLocalScale;

// Moves along the straight line between two places and adds a parabola to the height for each
// jump.
struct JumpRun final : TweenRun {
    SceneObject& object;
    bool local;
    Vec3 from, to;
    float height;
    int jumps;
    JumpRun(SceneObject& object, bool local, const Vec3& to, float height, int jumps)
        : object(object), local(local), to(to), height(height), jumps(std::max(jumps, 1)) {}
    // Read when the delay is over, not when the tween is made, so it sets out from wherever the
    // object is by then.
    void Begin() override { from = local ? object.LocalPosition() : object.Position(); }
    void Put(float share) override {
        // With 2 jumps, a share of 0.25 gives an arc of 0.5, the top of the first jump, where 4 *
        // 0.5 * 0.5 yields the full height. At 0.5 the arc is back to 0 and the object on the
        // line. The clamp keeps an easing that overshoots from beginning another jump.
        float arc = Clamp01(share) * jumps;
        arc -= std::floor(arc);
        Vec3 place = share == 1 ? to : Lerp(from, to, share) + Vec3{0, 4 * height * arc * (1 - arc)};
        local ? object.SetLocalPosition(place) : object.SetPosition(place);
    }
};

struct RotationRun final : TweenRun {
    SceneObject& object;
    bool local, shortest;
    Vec3 from, to, way;
    RotationRun(SceneObject& object, bool local, bool shortest, const Vec3& to)
        : object(object), local(local), shortest(shortest), to(to) {}

    static float Shortest(float from, float to) {
        float way = DeltaAngle(from, to);
        // Half a turn is as long one way as the other, and rounding would choose between them.
        // Here the sign comes from the plain difference instead: from 0 to 180 turns upwards, from
        // 90 to -90 downwards.
        if (std::abs(way) < 179.9f) return way;
        return std::copysign(way, to - DeltaAngle(0, from));
    }
    void Begin() override {
        from = local ? object.LocalAngles() : object.Angles();
        // Without the shortest way whole turns count: from 0 to 720 spins twice.
        way = shortest ? Vec3{Shortest(from.x, to.x), Shortest(from.y, to.y), Shortest(from.z, to.z)} : to - from;
    }
    void Put(float share) override {
        // The end is set as it was given: from 350 to 10 the way is 20, which would otherwise
        // leave the angle at 370.
        Vec3 angles = share == 1 ? to : from + way * share;
        local ? object.SetLocalAngles(angles) : object.SetAngles(angles);
    }
};

// Swings from one random offset to the next around the place or angles that the object had at the
// start. Each offset depends on the direction of the one before, so they are made in order, as
// time reaches them.
struct ShakeRun final : TweenRun {
    SceneObject& object;
    bool rotates;
    Tweens::Shake shake;
    Vec3 rest, from, to;
    float direction = 0;
    int swing = -1;
    ShakeRun(SceneObject& object, bool rotates, const Tweens::Shake& shake)
        : object(object), rotates(rotates), shake(shake) {
        // The swings are to take equal times; each is eased on its own in Put.
        easing = Easing::Linear;
    }
    void Begin() override { rest = rotates ? object.LocalAngles() : object.LocalPosition(); }

    Vec3 Next(int swing, int swings) {
        // The last swing leads back to rest.
        if (swing >= swings - 1) return {};
        auto random = [](float reach) { return std::uniform_real_distribution<float>(-reach, reach)(dice); };
        // The first direction is any; each later one points the opposite way, give or take the
        // randomness in degrees.
        direction = swing == 0 ? random(180) : direction + 180 + random(shake.randomness);
        // With 10 swings, the one numbered 5 has half the strength left if the shake fades out.
        float side = swing % 2 ? 1 : -1, fade = shake.fadeOut ? 1 - float(swing) / swings : 1;
        Vec3 to{std::cos(direction * DEG), std::sin(direction * DEG), side * (1 - std::abs(random(shake.randomness)) / 180)};
        return to * shake.strength * fade;
    }
    void Put(float share) override {
        // Vibrato is in swings per second. It takes at least two: one away and one back.
        int swings = std::max(2, int(shake.vibrato * duration));
        float at = Clamp01(share) * swings;
        // Makes up for swings that a long frame skipped. From -1 the first pass sets out from no
        // offset; at a share of 1 the last swing stays the current one.
        for (; swing < std::min(int(at), swings - 1); ++swing) {
            from = to;
            to = Next(swing + 1, swings);
        }
        Vec3 offset = share == 1 ? Vec3{} : Lerp(from, to, Ease(Easing::OutQuad, at - swing));
        rotates ? object.SetLocalAngles(rest + offset) : object.SetLocalPosition(rest + offset);
    }
};

// Plays its parts one after the other on its own clock. A part that reaches its end is not
// finished yet, so that it can still be moved back; Leave finishes them all together.
struct SequenceRun final : TweenRun {
    struct Part {
        std::shared_ptr<TweenRun> run;
        double start;
        bool ended = false;
    };
    std::vector<Part> parts;
    size_t current = 0;

    SequenceRun() { easing = Easing::Linear; }
    void Reach(Part& part, double elapsed) {
        if (!part.run->active || !part.run->target) return;
        // A part that has ended stays ready: an easing may swing back past the seam.
        if (part.run->Advance(elapsed) && !std::exchange(part.ended, true)) part.run->onEnd();
    }
    void Put(float share) override {
        double time = share * double(duration);
        // Each part that time has passed is first brought to its end, even if a single frame skips
        // it. With lengths of 0.2 and 0.3, a share of 0.5 is time 0.25: the first part gets its
        // whole 0.2, the second 0.05.
        while (current + 1 < parts.size() && time >= parts[current + 1].start) {
            Reach(parts[current], parts[current].run->Length());
            ++current;
        }
        while (current > 0 && time < parts[current].start) {
            // Put directly, because Advance leaves the target alone at or before the start and
            // would not take the part back there.
            if (parts[current].run->active) parts[current].run->Put(0);
            --current;
        }
        Reach(parts[current], time - parts[current].start);
    }
    void Leave() override {
        // This calls their OnKill and lets the next sweep of the list take them out.
        for (Part& part : parts)
            if (part.run->active) part.run->Finish(false);
    }
};

}  // namespace

PROGRAM_LOAD(Tweens) {
    live.clear();
    dice.seed(1);
}

Tween Tweens::Add(std::shared_ptr<TweenRun> run, const Tracked& target, float seconds) {
    // Step compares against this reference to notice that the target is gone.
    run->target = target;
    run->duration = std::max(seconds, 0.f);
    run->born = Time::Now();
    // The list owns the run as well: a tween goes on when its handle is dropped.
    live.push_back(run);
    return Tween(std::move(run));
}

Tween Tweens::Move(SceneObject& object, const Vec3& world, float seconds) {
    return To(object, &SceneObject::Position, &SceneObject::SetPosition, world, seconds);
}
Tween Tweens::MoveX(SceneObject& object, float world, float seconds) {
    return To(object, [](SceneObject& o) { return o.Position().x; }, &SceneObject::SetX, world, seconds);
}
Tween Tweens::MoveY(SceneObject& object, float world, float seconds) {
    return To(object, [](SceneObject& o) { return o.Position().y; }, &SceneObject::SetY, world, seconds);
}
Tween Tweens::MoveLocal(SceneObject& object, const Vec3& local, float seconds) {
    return To(object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, local, seconds);
}
Tween Tweens::MoveLocalX(SceneObject& object, float local, float seconds) {
    return AxisTween<&Vec3::x>(object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, local, seconds);
}
Tween Tweens::MoveLocalY(SceneObject& object, float local, float seconds) {
    return AxisTween<&Vec3::y>(object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, local, seconds);
}
Tween Tweens::Jump(SceneObject& object, const Vec3& world, float height, int jumps, float seconds) {
    return Add(std::make_shared<JumpRun>(object, false, world, height, jumps), object, seconds);
}
Tween Tweens::JumpLocal(SceneObject& object, const Vec3& local, float height, int jumps, float seconds) {
    return Add(std::make_shared<JumpRun>(object, true, local, height, jumps), object, seconds);
}

Tween Tweens::Scale(SceneObject& object, float uniform, float seconds) {
    return Scale(object, Vec3{uniform, uniform, uniform}, seconds);
}
Tween Tweens::Scale(SceneObject& object, const Vec3& local, float seconds) {
    return To(object, &SceneObject::LocalScale, setScale, local, seconds);
}
Tween Tweens::ScaleX(SceneObject& object, float local, float seconds) {
    return AxisTween<&Vec3::x>(object, &SceneObject::LocalScale, setScale, local, seconds);
}
Tween Tweens::ScaleY(SceneObject& object, float local, float seconds) {
    return AxisTween<&Vec3::y>(object, &SceneObject::LocalScale, setScale, local, seconds);
}
void Tweens::Vanish(SceneObject& object, float seconds) {
    const Ref<SceneObject> gone(object);
    // Otherwise an older tween could go on changing the scale while it shrinks.
    Kill(gone);
    if (seconds > 0 && object.IsActive()) {
        // If this tween is killed on its way, OnEnd is not called and the object stays active.
        Scale(object, 0, seconds).OnEnd({&object, [gone] { gone->SetActive(false); }});
    } else {
        object.SetLocalScale(0);
        object.SetActive(false);
    }
}

Tween Tweens::Rotate(SceneObject& object, const Vec3& world, float seconds) {
    return Add(std::make_shared<RotationRun>(object, false, true, world), object, seconds);
}
Tween Tweens::RotateLocal(SceneObject& object, const Vec3& local, float seconds) {
    return Add(std::make_shared<RotationRun>(object, true, true, local), object, seconds);
}
Tween Tweens::SpinLocal(SceneObject& object, const Vec3& local, float seconds) {
    return Add(std::make_shared<RotationRun>(object, true, false, local), object, seconds);
}

Tween Tweens::ShakePlace(SceneObject& object, float seconds, const Shake& shake) {
    return Add(std::make_shared<ShakeRun>(object, false, shake), object, seconds);
}
Tween Tweens::ShakeRotation(SceneObject& object, float seconds, const Shake& shake) {
    return Add(std::make_shared<ShakeRun>(object, true, shake), object, seconds);
}

Tween Tweens::Sequence(const std::vector<Tween>& tweens) {
    auto sequence = std::make_shared<SequenceRun>();
    double length = 0;
    for (const Tween& tween : tweens) {
        // Default handles and tweens that are over take no time in the sequence.
        if (!tween.IsActive()) continue;
        // From here on Step leaves it to the sequence, and its own time of birth no longer
        // matters.
        tween.Run()->driven = true;
        sequence->parts.push_back({tween.Run(), length});
        // Delays, durations and repeats must be set before this call: the length is read once, and
        // the next part starts where it ends.
        length += tween.Run()->Length();
    }
    if (sequence->parts.empty()) return {};
    // The sequence goes by the target of its first part: killing the tweens of that target ends
    // the sequence and, through Leave, the other parts.
    return Add(sequence, *sequence->parts[0].run->target, float(length));
}

void Tweens::Kill(Ref<const Tracked> target) {
    ForEachOf(target, [](TweenRun& run) { run.Finish(false); });
}
void Tweens::Complete(Ref<const Tracked> target) {
    // Endless ones have no end to jump to and are only stopped.
    ForEachOf(target, [](TweenRun& run) { run.JumpToEnd(); });
}
// Includes parts of sequences, and killed tweens until the next step.
int Tweens::Count() { return int(live.size()); }

void Tweens::Step() {
    // The count is fixed before the walk, so a tween made by a callback gets its first step in the
    // next call.
    for (size_t i = 0, count = live.size(); i < count; ++i) {
        TweenRun& run = *live[i];
        if (!run.target) run.Forget();
        if (!run.active || run.driven) continue;
        // Measured from birth, not summed over frames, so rounding errors do not pile up.
        if (run.Advance(Time::Now() - run.born)) run.Finish(true);
    }
    // Methods that waited go on once the list is in order again: they may start and kill what they like.
    std::vector<Signal> over;
    // The signals are copied out because erasing a run may destroy it along with its own.
    std::erase_if(live, [&](const std::shared_ptr<TweenRun>& run) {
        if (!run->active && run->over) over.push_back(*run->over);
        return !run->active;
    });
    for (Signal& signal : over) signal.Fire();
}
