#pragma once
#include <optional>
#include <vector>

#include "engine/math/Vector.h"

/// A flat outline without dents: its points in turn, anticlockwise, or one point with a radius.
struct Convex {
    std::vector<Vec2> points;
    float radius = 0;
};

/// What two outlines can tell about each other.
namespace Shape {

/// The point itself when it lies inside.
Vec2 ClosestPoint(const Convex& shape, Vec2 to);
/// Where they meet, or nothing when they are apart.
std::optional<Vec2> Overlap(const Convex& a, const Convex& b);
/// How far a circle moves before it meets the shape, or nothing. DIRECTION has the length 1.
std::optional<float> CastCircle(const Convex& shape, Vec2 from, float radius, Vec2 direction);

/// Cuts any outline that does not cross itself into pieces without dents, of at most eight points.
void Cut(std::vector<Vec2> outline, std::vector<Convex>& pieces);
float Area(const std::vector<Vec2>& outline);  ///< below 0 when it turns clockwise

}  // namespace Shape
