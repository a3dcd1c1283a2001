/*
 * Holds a path as a list of points and answers where a share of it or a distance along it lies. At
 * creation the corners are rounded if asked for, then the length is measured; the distance methods
 * divide by that length and leave the place to EvaluatePosition. Shares of t match distances only
 * where the points are evenly spaced, which is what Arrondir provides.
 */
#include "Scripts/Utilities/Waypoints.h"

#include "engine/core/Failure.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(Waypoints, Component) {
    REQUIRED(smoothPoints);
    FIELD(arrondi);
}

void Waypoints::Created() {
    // Rounding changes the length, so it comes before the measuring.
    if (arrondi) Arrondir();
    Length = GetLength();
}

// Draws a Catmull-Rom curve through the points, 12 samples for each piece, then walks along the
// samples and sets new points at equal distances of about PAS.
void Waypoints::Arrondir() {
    if (smoothPoints.size() < 2) return;
    constexpr int FINESSE = 12;
    constexpr float PAS = 0.07f;
    // Beyond either end the end point stands in for the missing neighbour.
    auto at = [this](int i) { return smoothPoints[std::clamp(i, 0, int(smoothPoints.size()) - 1)]; };
    std::vector<Vec3> fins;
    for (int i = 0; i + 1 < int(smoothPoints.size()); ++i)
        for (int k = 0; k < FINESSE; ++k) {
            const float t = float(k) / FINESSE, t2 = t * t, t3 = t2 * t;
            fins.push_back((at(i) * 2 + (at(i + 1) - at(i - 1)) * t + (at(i - 1) * 2 - at(i) * 5 + at(i + 1) * 4 - at(i + 2)) * t2 +
                            (at(i) * 3 - at(i - 1) - at(i + 1) * 3 + at(i + 2)) * t3) * 0.5f);
        }
    // The samples of a piece stop short of its end, so the last point is added by hand.
    fins.push_back(smoothPoints.back());

    float longueur = 0;
    for (size_t i = 1; i < fins.size(); ++i) longueur += (fins[i] - fins[i - 1]).Length();
    // A length of 1 gives 14 pieces of about 0.071, so that they divide the path without a
    // remainder.
    const int morceaux = std::max(1, int(std::round(longueur / PAS)));
    std::vector<Vec3> places{fins.front()};
    float parcouru = 0;
    for (size_t i = 1; i < fins.size(); ++i) {
        const float morceau = (fins[i] - fins[i - 1]).Length();
        // BUT is the distance at which the next point is due; several can fall into one sample
        // piece. The limit on their number leaves the last point to the line after the loop, which
        // sets it exactly on the end.
        for (float but; (but = longueur * float(places.size()) / float(morceaux)) <= parcouru + morceau && int(places.size()) < morceaux;)
            places.push_back(Lerp(fins[i - 1], fins[i], (but - parcouru) / morceau));
        parcouru += morceau;
    }
    places.push_back(fins.back());
    smoothPoints = std::move(places);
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
    // With 5 points, t = 0.625 gives 2.5: halfway between points 2 and 3.
    float place = Clamp01(t) * float(last);
    size_t from = std::min(size_t(place), last), to = std::min(from + 1, last);
    return Object().ToWorld(Lerp(smoothPoints[from], smoothPoints[to], place - float(from)));
}

Vec3 Waypoints::EvaluateDistance(float dist) {
    // Measures the length if it is still zero, as before Created, and keeps it.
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
        // A step of zero would search forever; it returns the starting place.
        if (next > 1 || next < 0 || step == 0) return at(next > 1 ? 1 : next < 0 ? 0 : t);
        float reached = (start - EvaluatePosition(next)).Length();
        // Interpolates within the step that passed the distance: for 1, between 0.9 and 1.1, it
        // goes half a step on.
        if (reached > distance) return at(t + (distance - before) / (reached - before) * step);
        t = next;
        before = reached;
    }
}

Vec3 Waypoints::Direction(size_t point) const {
    if (smoothPoints.size() < 2) return {};
    // The last point has no piece after it and takes the direction of the one before.
    size_t from = std::min(point, smoothPoints.size() - 2);
    return smoothPoints[from + 1] - smoothPoints[from];
}

std::vector<Vec3> Waypoints::GetSmoothPoints(float decalage) const {
    std::vector<Vec3> shifted = smoothPoints;
    if (decalage != 0)
        for (size_t i = 0; i < shifted.size(); ++i) {
            Vec3 d = Direction(i);
            // A quarter turn on the ground: a path along z is shifted towards negative x when
            // decalage is positive.
            shifted[i] += Vec3(-d.z, d.y, d.x).Unit() * decalage;
        }
    return shifted;
}

std::vector<Vec3> Waypoints::GetSmoothPoints(const Vec3& decalage) const {
    std::vector<Vec3> shifted = smoothPoints;
    for (size_t i = 0; i < shifted.size(); ++i) shifted[i] += Quat::Look(Direction(i)) * decalage;
    return shifted;
}
