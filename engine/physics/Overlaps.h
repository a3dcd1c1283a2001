#pragma once
#include <vector>

#include "engine/physics/Collider.h"

/// Which shapes overlap, and who is told of it.
namespace Overlaps {

unsigned Add(Collider& collider);
void Remove(Collider& collider);
const std::vector<Collider*>& All();  ///< those that run, by age

/// Looks where all shapes are now and tells them what began, goes on and ended.
void Update();

/// Tells the objects of both shapes, and of their bodies.
void Tell(Collider& a, Collider& b, Vec2 point, void (Component::*callback)(const Contact&));

}  // namespace Overlaps
