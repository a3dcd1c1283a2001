/*
 * Finds what each finger or the mouse is over and tells that object's components of entering,
 * pressing, clicking and leaving. TellObjects reads the Input snapshot and sends each pointer
 * through Follow, which asks TargetAt for covers first and then for the nearest area, and compares
 * the answer with what the pointer was over and had pressed. Lifted fingers then go through Lose.
 * Areas join the shared list when switched on, covers when constructed; Touch::Find tests the
 * areas against a ray with Enter.
 */
#include "engine/input/Touch.h"

#include <optional>

#include "engine/core/Declarations.h"
#include "engine/core/Guard.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"

DESCRIBE(TouchArea, Component) {
    FIELD(center);
    FIELD(size);
}

namespace {

// Stands in the same list as the fingers, so it must differ from their ids.
constexpr int MOUSE = -1;

/// What one finger, or the mouse, is doing.
struct Pointer {
    int id = MOUSE;
    Ref<SceneObject> over, pressed;
    Vec2 pressPosition;
};

struct State {
    std::vector<TouchArea*> areas;  // those that run
    std::vector<TouchCover*> covers;
    std::vector<Pointer> pointers;
} touch;

using Callback = void (Component::*)(const PointerEvent&);

// Where the ray enters the box, or nothing. A box seen from inside is not there.
std::optional<float> Enter(const TouchArea& area, const Ray& ray) {
    const Affine& place = area.Object().World();
    Vec3 axes[] = {place.x * (area.size.x / 2), place.y * (area.size.y / 2), place.z * (area.size.z / 2)};
    if (Cross(axes[0], axes[1]) == Vec3()) return {};  // scaled away
    // A flat box gets a sliver of depth. With a zero axis, a ray meeting it head-on would leave in
    // at 0 and count as a miss.
    if (axes[2] == Vec3()) axes[2] = Cross(axes[0], axes[1]).Unit() * 1e-6f;

    Vec3 toCenter = place.Point(area.center) - ray.origin;
    float in = 0, out = Touch::FAR;
    for (const Vec3& axis : axes) {
        float reach = Dot(axis, axis), away = Dot(axis, toCenter), along = Dot(axis, ray.direction);
        if (along == 0) {
            if (std::abs(away) > reach) return {};
            continue;
        }
        // The axes need no unit length, as it cancels out. With a half axis of 2 along x, the
        // center 10 ahead and direction x, reach is 4, away 20 and along 2: the ray enters at 8
        // and leaves at 12.
        float a = (away - reach) / along, b = (away + reach) / along;
        in = std::max(in, std::min(a, b)), out = std::min(out, std::max(a, b));
    }
    // A ray that starts inside the box, or beyond it, leaves in at 0.
    return in > 0 && in <= out ? std::optional(in) : std::nullopt;
}

void AddPath(const SceneObject& object, std::vector<int>& path) {
    if (Ref<SceneObject> parent = object.Parent()) AddPath(*parent, path);
    path.push_back(object.SiblingIndex());
}

// Of two things equally near, this one is drawn over the other.
bool IsDrawnLater(const SceneObject& a, const SceneObject& b) {
    int placeA = Renderer::PlaceOf(a), placeB = Renderer::PlaceOf(b);
    if (placeA >= 0 && placeB >= 0) return placeA > placeB;
    // Unless both have a drawing place, the tree decides: path 0, 2, 1 is greater than 0, 2, so a
    // child lies over its parent and a later sibling over an earlier one.
    std::vector<int> pathA, pathB;
    AddPath(a, pathA), AddPath(b, pathB);
    return pathA > pathB;
}

/// What lies under a pixel for pointer events: a cover, or the nearest area.
struct Target {
    Ref<SceneObject> object;
    Vec3 point;
};

Target TargetAt(Vec2 pixel) {
    for (auto cover = touch.covers.rbegin(); cover != touch.covers.rend(); ++cover)
        if ((*cover)->Covers(pixel)) {
            if (TouchHit own = (*cover)->Within(pixel)) return {own.Object(), own.point};
            auto* component = dynamic_cast<Component*>(*cover);
            // A cover that is no component still ends the search: the empty object keeps the event
            // from what lies below.
            return {component ? Ref<SceneObject>(component->Object()) : nullptr, {}};
        }
    TouchHit hit = Touch::Find(pixel);
    return {hit ? Ref<SceneObject>(hit.Object()) : nullptr, hit.point};
}

void Tell(const Ref<SceneObject>& object, Callback callback, const PointerEvent& event) {
    if (!object) return;
    for (Component* component : object->Components())
        if (component->IsRunning()) Guarded("a pointer event", [&] { (component->*callback)(event); });
}

enum class Change { None, Down, Up, Lost };

void Follow(Pointer& pointer, Vec2 position, Change change) {
    Target target = TargetAt(position);
    if (change == Change::Down) pointer.pressPosition = position;
    PointerEvent event{pointer.pressPosition, position, target.point};

    if (target.object != pointer.over) {
        Tell(pointer.over, &Component::PointerLeft, event);
        pointer.over = target.object;
        Tell(pointer.over, &Component::PointerEntered, event);
    }
    if (change == Change::Down) {
        pointer.pressed = target.object;
        Tell(pointer.pressed, &Component::PointerDown, event);
    } else if (change != Change::None) {
        // Emptied before the callbacks, so a LetGo called from one of them sends no second
        // PointerUp. The release goes to the object where the press began, wherever the pointer is
        // now; a click also needs it to be over that object.
        Ref<SceneObject> pressed = std::exchange(pointer.pressed, {});
        Tell(pressed, &Component::PointerUp, event);
        if (change == Change::Up && pressed == target.object) Tell(pressed, &Component::PointerClicked, event);
    }
}

Pointer& PointerOf(int id) {
    for (Pointer& pointer : touch.pointers)
        if (pointer.id == id) return pointer;
    return touch.pointers.emplace_back(Pointer{id});
}

// The finger is lifted, or someone else has the mouse.
void Lose(int id) {
    for (size_t i = 0; i < touch.pointers.size(); ++i)
        if (touch.pointers[i].id == id) {
            // Taken out of the list before anyone is told. After a normal lift Follow has already
            // emptied pressed, so only PointerLeft is sent; otherwise PointerUp comes first,
            // without a click.
            Pointer pointer = std::move(touch.pointers[i]);
            touch.pointers.erase(touch.pointers.begin() + long(i));
            PointerEvent event{pointer.pressPosition, pointer.pressPosition, {}};
            Tell(pointer.pressed, &Component::PointerUp, event);
            return Tell(pointer.over, &Component::PointerLeft, event);
        }
}

}  // namespace

PROGRAM_LOAD(Touch) { touch.pointers.clear(); }

void TouchArea::Switched(bool running) {
    if (running) {
        place_ = int(touch.areas.size());
        return touch.areas.push_back(this);
    }
    // The last area fills the gap, so removal needs no search. If this is the last one, it gets
    // its own place back here, which is why -1 must be set at the end.
    touch.areas.back()->place_ = place_;
    std::swap(touch.areas[place_], touch.areas.back());
    touch.areas.pop_back();
    place_ = -1;
}

// Listed for as long as it exists, shown or not, so only Covers can tell that it is out of the
// way.
TouchCover::TouchCover() { touch.covers.push_back(this); }
TouchCover::~TouchCover() { std::erase(touch.covers, this); }
TouchHit TouchCover::Within(Vec2) const { return {}; }

Ref<SceneObject> Touch::ObjectUnder(Vec2 pixel) { return TargetAt(pixel).object; }

TouchHit Touch::Find(const Ray& ray, unsigned layers, float length) {
    const TouchArea* nearest = nullptr;
    float distance = length;
    for (const TouchArea* area : touch.areas) {
        if (!area->IsRunning() || !(layers >> area->Object().layer & 1)) continue;
        std::optional<float> entry = Enter(*area, ray);
        // Within this margin, 0.001 at a distance of 100, two boxes count as equally near and the
        // one drawn later wins. The first hit gets no margin beyond length.
        float same = distance * 1e-5f;
        if (!entry || *entry > distance + (nearest ? same : 0)) continue;
        if (area->within && !Enter(*area->within, ray)) continue;
        if (nearest && *entry > distance - same && !IsDrawnLater(area->Object(), nearest->Object())) continue;
        nearest = area, distance = *entry;
    }
    if (!nearest) return {};
    return {const_cast<TouchArea*>(nearest), ray.At(distance), distance};
}

TouchHit Touch::Find(Vec2 pixel, unsigned layers, float length) { return Find(Camera::Main().RayThrough(pixel), layers, length); }

void Touch::LetGo() {
    for (Pointer& pointer : touch.pointers) {
        const PointerEvent event{pointer.pressPosition, pointer.pressPosition, {}};
        // What the pointer is over stays, so nobody hears PointerLeft; with pressed empty, the
        // later lift makes no click.
        Tell(std::exchange(pointer.pressed, {}), &Component::PointerUp, event);
    }
}

void Touch::TellObjects() {
    if (Input::IsDiverted()) {
        while (!touch.pointers.empty()) Lose(touch.pointers.front().id);
        return;
    }
    for (const Finger& finger : Input::Fingers()) {
        Change change = finger.phase == Finger::Phase::Began ? Change::Down
                        : finger.phase == Finger::Phase::Ended ? Change::Up
                        : finger.phase == Finger::Phase::Cancelled ? Change::Lost : Change::None;
        Follow(PointerOf(finger.id), finger.position, change);
        // Comes after Follow, so that leaving is told behind up and click.
        if (!finger.IsDown()) Lose(finger.id);
    }
    // A finger going down clears HasMouse, and the mouse then leaves what it was over.
    if (!Input::HasMouse()) return Lose(MOUSE);
    Follow(PointerOf(MOUSE), Input::Mouse(),
           Input::WentDown(Key::MouseLeft) ? Change::Down : Input::WentUp(Key::MouseLeft) ? Change::Up : Change::None);
}
