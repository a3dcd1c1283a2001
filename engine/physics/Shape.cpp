/*
 * Answers questions about convex pieces: the closest point, whether two meet, how far a circle can
 * move, and how to cut an outline into such pieces. The tests rest on anticlockwise order, in
 * which the inner side lies to the left of each edge and a cross product of 0 or more means inside
 * or on the edge. Cut turns its outline that way round before it cuts.
 */
#include "engine/physics/Shape.h"

#include <algorithm>

namespace {

constexpr size_t MOST_POINTS = 8;  // of one piece: what the solver takes

Vec2 OnSegment(Vec2 a, Vec2 b, Vec2 to) {
    Vec2 way = b - a;
    float length = Dot(way, way);
    // Two equal points would divide by zero, so the segment then counts as the point a.
    return length > 0 ? a + way * Clamp01(Dot(to - a, way) / length) : a;
}

template <class F>
void ForEachEdge(const std::vector<Vec2>& points, F&& call) {
    // Begins with the edge from the last point to the first, which closes the outline.
    for (size_t i = 0, last = points.size() - 1; i < points.size(); last = i++) call(points[last], points[i]);
}

// The outline alone, without the radius.
Vec2 ClosestOnOutline(const std::vector<Vec2>& points, Vec2 to) {
    if (points.size() == 1) return points[0];
    bool inside = true;
    Vec2 best = points[0];
    ForEachEdge(points, [&](Vec2 a, Vec2 b) {
        if (Cross(b - a, to - a) >= 0) return;
        inside = false;
    });
    if (inside) return to;
    ForEachEdge(points, [&](Vec2 a, Vec2 b) {
        Vec2 near = OnSegment(a, b, to);
        if ((near - to).Length() < (best - to).Length()) best = near;
    });
    return best;
}

// Whether one edge of A has all of B on its outer side.
bool Separates(const std::vector<Vec2>& a, const std::vector<Vec2>& b) {
    bool separates = false;
    ForEachEdge(a, [&](Vec2 from, Vec2 to) {
        // Strictly below 0, so outlines that merely touch are not separated.
        separates |= std::all_of(b.begin(), b.end(), [&](Vec2 p) { return Cross(to - from, p - from) < 0; });
    });
    return separates;
}

bool IsConvex(const std::vector<Vec2>& points) {
    for (size_t i = 0, n = points.size(); i < n; ++i)
        if (Cross(points[(i + 1) % n] - points[i], points[(i + 2) % n] - points[(i + 1) % n]) < 0) return false;
    return true;
}

bool IsInTriangle(Vec2 p, Vec2 a, Vec2 b, Vec2 c) {
    return Cross(b - a, p - a) >= 0 && Cross(c - b, p - b) >= 0 && Cross(a - c, p - c) >= 0;
}

}  // namespace

Vec2 Shape::ClosestPoint(const Convex& shape, Vec2 to) {
    Vec2 near = ClosestOnOutline(shape.points, to), away = to - near;
    return away.Length() <= shape.radius ? to : near + away.Unit() * shape.radius;
}

std::optional<Vec2> Shape::Overlap(const Convex& a, const Convex& b) {
    const Convex& round = a.points.size() == 1 ? a : b;
    const Convex& other = &round == &a ? b : a;
    if (round.points.size() == 1) {
        // Circles of radius 1 at (0, 0) and (1.5, 0): the closest point of the other is (0.5, 0),
        // which is 0.5 from the centre and so within the radius.
        Vec2 near = ClosestPoint(other, round.points[0]);
        return (near - round.points[0]).Length() <= round.radius ? std::optional(near) : std::nullopt;
    }
    if (Separates(a.points, b.points) || Separates(b.points, a.points)) return {};
    Vec2 middle;
    for (Vec2 p : a.points) middle += p / float(a.points.size());
    return ClosestPoint(b, middle);
}

std::optional<float> Shape::CastCircle(const Convex& shape, Vec2 from, float radius, Vec2 direction) {
    // The moving circle is treated as a point and the shape as grown by both radii: corners become
    // arcs of radius reach, and edges are pushed outward by reach.
    float reach = radius + shape.radius;
    if ((ClosestOnOutline(shape.points, from) - from).Length() <= reach) return 0;
    std::optional<float> first;
    auto take = [&](float distance) {
        if (distance >= 0 && (!first || distance < *first)) first = distance;
    };
    for (Vec2 point : shape.points) {
        Vec2 way = point - from;
        float along = Dot(way, direction), aside = Cross(direction, way);
        // With reach 5, a corner 5 ahead and 3 aside is met after 5 - 4 = 1.
        if (std::abs(aside) <= reach) take(along - std::sqrt(reach * reach - aside * aside));
    }
    if (shape.points.size() > 1)
        ForEachEdge(shape.points, [&](Vec2 a, Vec2 b) {
            Vec2 edge = b - a, out = Vec2{edge.y, -edge.x}.Unit();
            float facing = Dot(direction, out);
            // Edges that face along the movement can't be the first to be met, and at 0 the
            // division below would fail.
            if (facing >= 0) return;
            float distance = Dot(a + out * reach - from, out) / facing;
            float along = Dot(from + direction * distance - a, edge);
            // The value is scaled by the edge's length, so the far end lies at the length squared.
            if (along >= 0 && along <= Dot(edge, edge)) take(distance);
        });
    return first;
}

float Shape::Area(const std::vector<Vec2>& outline) {
    float area = 0;
    ForEachEdge(outline, [&](Vec2 a, Vec2 b) { area += Cross(a, b) / 2; });
    return area;
}

void Shape::Cut(std::vector<Vec2> outline, std::vector<Convex>& pieces) {
    if (outline.size() < 3) return;
    if (Area(outline) < 0) std::reverse(outline.begin(), outline.end());
    if (outline.size() <= MOST_POINTS && IsConvex(outline)) {
        pieces.push_back({std::move(outline)});
        return;
    }
    while (outline.size() > 3) {  // cut off one ear after the other
        size_t n = outline.size(), ear = n;
        for (size_t i = 0; i < n && ear == n; ++i) {
            Vec2 a = outline[(i + n - 1) % n], b = outline[i], c = outline[(i + 1) % n];
            // An ear is a corner that turns left and whose triangle holds no other point of the
            // outline. An L of six points gives four triangles.
            bool open = Cross(b - a, c - b) > 0 && std::none_of(outline.begin(), outline.end(), [&](Vec2 p) {
                return p != a && p != b && p != c && IsInTriangle(p, a, b, c);
            });
            if (open) ear = i;
        }
        if (ear == n) break;  // it crosses itself, or what is left has no area
        pieces.push_back({{outline[(ear + n - 1) % n], outline[ear], outline[(ear + 1) % n]}});
        outline.erase(outline.begin() + long(ear));
    }
    if (outline.size() == 3) pieces.push_back({std::move(outline)});
}
