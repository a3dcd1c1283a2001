/*
 * Runs one step of the flat physics and answers circle casts; Step moves the bodies first, so that
 * Overlaps::Update looks at the shapes where they have come to lie.
 */
#include "engine/physics/Physics.h"

#include "engine/core/Declarations.h"
#include "engine/core/Time.h"
#include "engine/physics/Overlaps.h"
#include "engine/physics/Solver.h"
#include "engine/scene/Scene.h"

namespace {
bool automatic = true;
}

PROGRAM_LOAD(Physics) {
    automatic = true;
    Solver::Reset();
}

void Physics::Step(float seconds) {
    Solver::Step(seconds);
    Overlaps::Update();
}

void Physics::SetAutomatic(bool on) { automatic = on; }

void Physics::FixedStep() {
    if (automatic) Step(Time::FixedStep());
}

Physics::Hit Physics::CastCircle(Vec2 from, float radius, Vec2 direction, unsigned layers, float length) {
    Hit first;
    first.distance = length;
    direction = direction.Unit();
    for (Collider* collider : Overlaps::All()) {
        // Layer 3 is let through by the bit of value 8.
        if (!collider->IsRunning() || !(layers >> collider->Object().layer & 1)) continue;
        for (const Convex& piece : collider->Pieces()) {
            std::optional<float> distance = Shape::CastCircle(piece, from, radius, direction);
            // A hit at exactly the full length still counts, but of two equally near hits the
            // first found stays.
            if (!distance || *distance > first.distance || (first && *distance == first.distance)) continue;
            first = {collider, Shape::ClosestPoint(piece, from + direction * *distance), *distance};
        }
    }
    return first;
}
