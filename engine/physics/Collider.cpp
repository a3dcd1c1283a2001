/*
 * Turns each kind of collider into convex pieces, first in its object's space by Outline, then in
 * the world by Pieces. ClosestPoint works on these world pieces, and Switched keeps the collider
 * in Overlaps while it runs.
 */
#include "engine/physics/Collider.h"

#include <algorithm>

#include "engine/data/Describe.h"
#include "engine/physics/Body.h"
#include "engine/physics/Overlaps.h"
#include "engine/scene/Scene.h"

DESCRIBE(Collider, Component) {
    FIELD(sensor);
    FIELD(friction);
    FIELD(bounciness);
}

DESCRIBE(CircleCollider, Collider) {
    FIELD(center);
    FIELD(radius);
}

DESCRIBE(BoxCollider, Collider) {
    FIELD(center);
    FIELD(size);
}

DESCRIBE(PolygonCollider, Collider) { FIELD(points); }

// A circle is a single point with a radius round it.
void CircleCollider::Outline(std::vector<Convex>& pieces) const {
    pieces.resize(1);
    pieces[0].points.assign({center});
    pieces[0].radius = radius;
}

void BoxCollider::Outline(std::vector<Convex>& pieces) const {
    Vec2 a = center - size / 2, b = center + size / 2;
    pieces.resize(1);
    // Corners in anticlockwise order: size 1 by 1 about the origin starts at (-0.5, -0.5), then
    // (0.5, -0.5).
    pieces[0].points.assign({a, {b.x, a.y}, b, {a.x, b.y}});
}

void PolygonCollider::Outline(std::vector<Convex>& pieces) const {
    pieces.clear();
    Shape::Cut(points, pieces);
}

// Worked out anew at each call in the same memory, so the next call overwrites what the returned
// reference shows.
const std::vector<Convex>& Collider::Pieces() const {
    Outline(pieces_);
    const Affine& place = Object().World();
    // A circle stays round under uneven scaling: with scales 2 and 1 a radius of 0.5 becomes 1.
    float scale = std::max(place.x.xy().Length(), place.y.xy().Length());
    for (Convex& piece : pieces_) {
        piece.radius *= scale;
        for (Vec2& point : piece.points) point = place.Point(point).xy();
        // A mirroring parent turns the order of the corners round, which makes the area negative;
        // reversing restores it.
        if (piece.points.size() > 1 && Shape::Area(piece.points) < 0) std::reverse(piece.points.begin(), piece.points.end());
    }
    return pieces_;
}

Vec2 Collider::ClosestPoint(Vec2 world) const {
    // The object's own position is the answer when there are no pieces.
    Vec2 best = Object().Position().xy();
    float distance = 1e30f;
    for (const Convex& piece : Pieces()) {
        Vec2 near = Shape::ClosestPoint(piece, world);
        if (float d = (near - world).Length(); d < distance) best = near, distance = d;
    }
    return best;
}

Ref<Body> Collider::CarryingBody() const { return Object().GetInParents<Body>(); }

void Collider::Switched(bool running) {
    if (running) number_ = Overlaps::Add(*this);
    else Overlaps::Remove(*this);
}

const std::string& Contact::Tag() const { return other.Object().tag; }
