#include "Scripts/Utilities/Waypoints.h"

#include "engine/core/Failure.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(Waypoints, Component) {
    REQUIRED(smoothPoints);
}

float Waypoints::GetLength() const {
    const Affine& world = Object().World();
    float length = 0;
    for (size_t i = 1; i < smoothPoints.size(); ++i)
        length += (world.Point(smoothPoints[i]) - world.Point(smoothPoints[i - 1])).Length();
    return length;
}

Vec3 Waypoints::EvaluatePosition(float t) const {
    if (smoothPoints.empty()) throw Failure("the path of '" + Object().name + "' has no points");
    size_t last = smoothPoints.size() - 1;
    float place = Clamp01(t) * float(last);
    size_t from = std::min(size_t(place), last), to = std::min(from + 1, last);
    return Object().ToWorld(Lerp(smoothPoints[from], smoothPoints[to], place - float(from)));
}

Vec3 Waypoints::EvaluateDistance(float dist) {
    if (Length <= 0) Length = GetLength();
    return EvaluatePosition(Length > 0 ? dist / Length : 0);
}

Waypoints::Place Waypoints::GetPositionAtDistanceRelative(float t, float distance, bool straightLine, float step,
                                                          bool reverse) const {
    auto at = [this](float found) { return Place{found, EvaluatePosition(found)}; };
    if (!straightLine) return at(Length > 0 ? t + distance / Length : t);
    Vec3 start = EvaluatePosition(t);
    if (reverse) step = -step;
    for (float before = 0;;) {
        float next = t + step;
        if (next > 1 || next < 0 || step == 0) return at(next > 1 ? 1 : next < 0 ? 0 : t);
        float reached = (start - EvaluatePosition(next)).Length();
        if (reached > distance) return at(t + (distance - before) / (reached - before) * step);
        t = next;
        before = reached;
    }
}

Vec3 Waypoints::Direction(size_t point) const {
    if (smoothPoints.size() < 2) return {};
    size_t from = std::min(point, smoothPoints.size() - 2);
    return smoothPoints[from + 1] - smoothPoints[from];
}

std::vector<Vec3> Waypoints::GetSmoothPoints(float decalage) const {
    std::vector<Vec3> shifted = smoothPoints;
    if (decalage != 0)
        for (size_t i = 0; i < shifted.size(); ++i) {
            Vec3 d = Direction(i);
            shifted[i] += Vec3(-d.z, d.y, d.x).Unit() * decalage;
        }
    return shifted;
}

std::vector<Vec3> Waypoints::GetSmoothPoints(const Vec3& decalage) const {
    std::vector<Vec3> shifted = smoothPoints;
    for (size_t i = 0; i < shifted.size(); ++i) shifted[i] += Quat::Look(Direction(i)) * decalage;
    return shifted;
}
