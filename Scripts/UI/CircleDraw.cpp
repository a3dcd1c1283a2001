/*
 * Adds a line renderer to its own object and rewrites its points each frame around the object's
 * world position, so a move or a new radius or thickness shows at once.
 */
#include "Scripts/UI/CircleDraw.h"

#include "engine/data/Describe.h"
#include "engine/draw/LineRenderer.h"
#include "engine/scene/Scene.h"

DESCRIBE(CircleDraw, Component) {
    FIELD(radius);
    FIELD(thickness);
    FIELD(material);
}

void CircleDraw::Created() {
    constexpr int POINTS = 67;
    lineRenderer = Object().Add<LineRenderer>();
    lineRenderer->material = material;
    lineRenderer->closed = true;
    lineRenderer->points.resize(POINTS);
}

void CircleDraw::FrameStep() {
    lineRenderer->SetWidth(thickness * 0.1f);
    Vec3 centre = Object().Position();
    std::vector<Vec3>& points = lineRenderer->points;
    for (size_t i = 0; i < points.size(); ++i) {
        // Dividing by the full count keeps the last point one step short of the first; the closed
        // line draws that last side.
        float angle = 2 * PI * float(i) / float(points.size());
        points[i] = centre + Vec3(std::cos(angle), std::sin(angle)) * radius;
    }
}
