/*
 * Finds the pairs of running shapes that overlap and tells their objects what began, goes on and
 * ended. Update builds a fresh sorted pair list, compares it with the one kept from the step
 * before, and sends the callbacks last. Those may switch shapes off and so lead back into Remove,
 * which is why the new shared list is stored before the first callback goes out.
 */
#include "engine/physics/Overlaps.h"

#include <algorithm>

#include "engine/core/Guard.h"
#include "engine/physics/Body.h"
#include "engine/physics/Solver.h"
#include "engine/scene/Scene.h"

namespace {

/// Two shapes that overlap, the older one first.
struct Pair {
    Collider *a, *b;
    Vec2 point;
    // Set once OverlapBegan goes out for the pair; without it no OverlapEnded is sent.
    bool told = false;

    std::pair<unsigned, unsigned> Key() const { return {a->Number(), b->Number()}; }
    bool operator<(const Pair& o) const { return Key() < o.Key(); }
};

/// A shape as it lies in the world in this step.
struct Placed {
    Collider* collider;
    const std::vector<Convex>* pieces;
    Vec2 low, high;
    const Body* body;
};

struct State {
    std::vector<Collider*> all;
    std::vector<Pair> pairs;  // sorted
    std::vector<Placed> placed;
    unsigned lastNumber = 0;
} overlaps;

Placed Place(Collider& collider) {
    // The bounds start inside out, so a shape without pieces keeps low.x at 1e30 and pairs with
    // nothing. A circle at x = 2 with radius 0.5 gets 1.5 to 2.5.
    Placed placed{&collider, &collider.Pieces(), {1e30f, 1e30f}, {-1e30f, -1e30f}, collider.CarryingBody().Get()};
    for (const Convex& piece : *placed.pieces)
        for (Vec2 p : piece.points) {
            placed.low = {std::min(placed.low.x, p.x - piece.radius), std::min(placed.low.y, p.y - piece.radius)};
            placed.high = {std::max(placed.high.x, p.x + piece.radius), std::max(placed.high.y, p.y + piece.radius)};
        }
    return placed;
}

bool CanOverlap(const Placed& a, const Placed& b) {
    if (a.body == b.body) return false;  // also when neither has one
    if (a.collider->sensor || b.collider->sensor) return true;
    // A solid pair with a dynamic body in it is left to the Solver, which reports it through
    // Collided.
    auto isDynamic = [](const Body* body) { return body && !body->kinematic; };
    return !isDynamic(a.body) && !isDynamic(b.body);
}

std::optional<Vec2> Meet(const Placed& a, const Placed& b) {
    for (const Convex& one : *a.pieces)
        for (const Convex& other : *b.pieces)
            if (std::optional<Vec2> point = Shape::Overlap(one, other)) return point;
    return {};
}

std::vector<Pair> FindPairs() {
    overlaps.placed.clear();
    for (Collider* collider : overlaps.all)
        if (collider->IsRunning()) overlaps.placed.push_back(Place(*collider));
    auto& placed = overlaps.placed;
    // Ordered by left edge, the inner loop can stop at the first shape that starts beyond the
    // right edge of shape i: if i spans 0 to 2, one starting at 3 ends the search, as the rest
    // start no earlier.
    std::sort(placed.begin(), placed.end(), [](const Placed& a, const Placed& b) { return a.low.x < b.low.x; });

    std::vector<Pair> pairs;
    for (size_t i = 0; i < placed.size(); ++i)
        for (size_t j = i + 1; j < placed.size() && placed[j].low.x <= placed[i].high.x; ++j) {
            const Placed &a = placed[i], &b = placed[j];
            if (a.low.y > b.high.y || b.low.y > a.high.y || !CanOverlap(a, b)) continue;
            std::optional<Vec2> point = Meet(a, b);
            if (!point) continue;
            bool inOrder = a.collider->Number() < b.collider->Number();
            pairs.push_back({inOrder ? a.collider : b.collider, inOrder ? b.collider : a.collider, *point});
        }
    std::sort(pairs.begin(), pairs.end());
    return pairs;
}

void TellObject(const Ref<SceneObject>& object, const Contact& contact, void (Component::*callback)(const Contact&)) {
    for (Component* component : object->Components())
        if (component->IsRunning()) Guarded("a contact", [&] { (component->*callback)(contact); });
}

}  // namespace

unsigned Overlaps::Add(Collider& collider) {
    overlaps.all.push_back(&collider);
    return ++overlaps.lastNumber;
}

void Overlaps::Remove(Collider& collider) {
    std::erase(overlaps.all, &collider);
    // The pairs are taken out of the shared list before anyone is told, since a callback may
    // change that list.
    std::vector<Pair> ended;
    std::erase_if(overlaps.pairs, [&](const Pair& pair) {
        if (pair.a != &collider && pair.b != &collider) return false;
        if (pair.told) ended.push_back(pair);
        return true;
    });
    for (const Pair& pair : ended) Tell(*pair.a, *pair.b, pair.point, &Component::OverlapEnded);
}

const std::vector<Collider*>& Overlaps::All() { return overlaps.all; }

void Overlaps::Tell(Collider& a, Collider& b, Vec2 point, void (Component::*callback)(const Contact&)) {
    for (const Contact& contact : {Contact{a, b, point}, Contact{b, a, point}}) {
        SceneObject& object = contact.own.Object();
        TellObject(object, contact, callback);
        Ref<Body> body = contact.own.CarryingBody();
        // When shape and body sit on the same object, it is told only once.
        if (body && &body->Object() != &object) TellObject(body->Object(), contact, callback);
    }
}

void Overlaps::Update() {
    // Two shapes pair only when their bodies differ, so without bodies there can be no new pair;
    // older ones still need one pass to end.
    if (!Solver::HasBodies() && overlaps.pairs.empty()) return;
    std::vector<Pair> now = FindPairs(), before = std::exchange(overlaps.pairs, {});
    if (now.empty() && before.empty()) return;
    std::vector<Pair> ended;
    std::set_difference(before.begin(), before.end(), now.begin(), now.end(), std::back_inserter(ended));
    for (Pair& pair : now) {
        auto known = std::lower_bound(before.begin(), before.end(), pair);
        pair.told = known != before.end() && !(pair < *known) && known->told;
    }
    overlaps.pairs = now;

    // What is told may switch shapes off: then the rest of what concerns them is no longer true.
    struct Notice {
        Ref<Collider> a, b;
        Pair pair;
    };
    std::vector<Notice> notices;
    for (auto* list : {&ended, &now})
        for (const Pair& pair : *list) notices.push_back({pair.a, pair.b, pair});
    for (size_t i = 0; i < notices.size(); ++i) {
        const auto& [a, b, pair] = notices[i];
        if (!a || !b) continue;
        if (i < ended.size()) {
            if (pair.told) Tell(*a, *b, pair.point, &Component::OverlapEnded);
            continue;
        }
        if (!a->IsRunning() || !b->IsRunning()) continue;
        // An earlier callback may have removed the pair from the shared list, so it is looked up
        // again.
        auto known = std::lower_bound(overlaps.pairs.begin(), overlaps.pairs.end(), pair);
        if (known == overlaps.pairs.end() || pair < *known) continue;
        // Set before the call: if the callback itself removes a shape, Remove finds the flag and
        // sends OverlapEnded. The notice holds its own copy, so the choice between began and
        // stayed still goes by the old value.
        known->told = true;
        Tell(*a, *b, pair.point, pair.told ? &Component::OverlapStayed : &Component::OverlapBegan);
    }
}
