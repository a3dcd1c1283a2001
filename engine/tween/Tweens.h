#pragma once
#include <functional>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/tween/TweenRun.h"

class SceneObject;

/// Makes and stops tweens. The target of a tween is one thing: the scene object for place, scale and rotation, the
/// sprite or the text for colours. Several may run on one property: they are updated oldest first, so the newest shows.
/// They go on while their target is inactive, and end without callbacks when it is destroyed.
namespace Tweens {

// Place

Tween Move(SceneObject& object, const Vec3& world, float seconds);
Tween MoveX(SceneObject& object, float world, float seconds);
Tween MoveY(SceneObject& object, float world, float seconds);
Tween MoveLocal(SceneObject& object, const Vec3& local, float seconds);
Tween MoveLocalX(SceneObject& object, float local, float seconds);
Tween MoveLocalY(SceneObject& object, float local, float seconds);
/// To a place in the world in arcs as high as HEIGHT.
Tween Jump(SceneObject& object, const Vec3& world, float height, int jumps, float seconds);
Tween JumpLocal(SceneObject& object, const Vec3& local, float height, int jumps, float seconds);

// Scale

Tween Scale(SceneObject& object, float uniform, float seconds);
Tween Scale(SceneObject& object, const Vec3& local, float seconds);
Tween ScaleX(SceneObject& object, float local, float seconds);
Tween ScaleY(SceneObject& object, float local, float seconds);
void Vanish(SceneObject& object, float seconds);  ///< shrinks to nothing, instead of all other tweens, and is switched off

// Rotation, in degrees

/// The shortest way; half a turn goes the way the sign of the angle says.
Tween Rotate(SceneObject& object, const Vec3& world, float seconds);
Tween RotateLocal(SceneObject& object, const Vec3& local, float seconds);
/// From the angles as they read back, 0 to 360, to these, with every full turn on the way: -1080 is three turns and more.
Tween SpinLocal(SceneObject& object, const Vec3& local, float seconds);

// Shaking about the place or the rotation it has at the start, and back there at the end

struct Shake {
    Vec3 strength;          ///< the farthest it goes, for each axis
    float vibrato = 10;     ///< swings a second
    float randomness = 90;  ///< degrees by which a swing may miss the way straight back
    bool fadeOut = true;
};
Tween ShakePlace(SceneObject& object, float seconds, const Shake& shake);
Tween ShakeRotation(SceneObject& object, float seconds, const Shake& shake);

// Any value that can be added and multiplied

/// With what reads and writes it: To(*gauge, &Gauge::Fill, &Gauge::SetFill, 1.f, 0.5f).
template <class Target, class Get, class Set, class V>
Tween To(Target& target, Get get, Set set, V to, float seconds);
/// Of a thing that is drawn: a sprite, a text, a screen image.
template <class Target>
Tween Fade(Target& drawn, float alpha, float seconds);
template <class Target>
Tween Recolor(Target& drawn, const Color& color, float seconds);
/// Hands the values from one to another to a callback, while the owner exists.
template <class V, class Set>
Tween Value(const Tracked& owner, V from, V to, float seconds, Set set);

/// One after the other, under one easing over the whole; linear unless said otherwise. Its target is the first one's.
Tween Sequence(const std::vector<Tween>& tweens);

// All tweens of a target

void Kill(Ref<const Tracked> target);      ///< in place: their OnKill runs, their OnEnd does not
void Complete(Ref<const Tracked> target);  ///< jumps to their ends first and runs both; endless ones stop in place

// The frame loop's side

void Step();
int Count();

Tween Add(std::shared_ptr<TweenRun> run, const Tracked& target, float seconds);

// What the templates above do

template <class Target, class Get, class Set, class V>
Tween To(Target& target, Get get, Set set, V to, float seconds) {
    struct ValueRun final : TweenRun {
        Target& thing;
        Get get;
        Set set;
        V from, to;
        ValueRun(Target& thing, Get get, Set set, V to) : thing(thing), get(get), set(set), from(to), to(to) {}
        void Begin() override { from = std::invoke(get, thing); }
        void Put(float share) override { std::invoke(set, thing, share == 1 ? to : Lerp(from, to, share)); }
    };
    return Add(std::make_shared<ValueRun>(target, get, set, to), target, seconds);
}

template <class Target>
Tween Fade(Target& drawn, float alpha, float seconds) {
    return To(drawn, [](Target& t) { return t.color.a; }, [](Target& t, float a) { t.color.a = a; }, alpha, seconds);
}

template <class Target>
Tween Recolor(Target& drawn, const Color& color, float seconds) {
    return To(drawn, [](Target& t) { return t.color; }, [](Target& t, const Color& c) { t.color = c; }, color, seconds);
}

template <class V, class Set>
Tween Value(const Tracked& owner, V from, V to, float seconds, Set set) {
    return To(owner, [from](const Tracked&) { return from; }, [set](const Tracked&, const V& v) { set(v); }, to, seconds);
}

}  // namespace Tweens
