/*
 * Turns rows of points into textured quads on a canvas, for fixed lines, dashed lines and trails
 * that follow an object. Both renderers end in DrawLine, which makes one quad for each piece
 * between two points; dashes are first cut into short lines of their own. A trail gathers its
 * points in LateStep and drops them by age, and Draw only reads them. All lines share one small
 * texture whose clear edges smooth their sides.
 */
#include "engine/draw/LineRenderer.h"

#include "engine/core/Declarations.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Scene.h"

DESCRIBE(LineRenderer, Drawable) {
    FIELD(points);
    FIELD(inWorld);
    FIELD(closed);
    FIELD(startWidth);
    FIELD(endWidth);
    FIELD(dash);
    FIELD(startColor);
    FIELD(endColor);
}

DESCRIBE(TrailRenderer, Drawable) {
    FIELD(time);
    FIELD(startWidth);
    FIELD(endWidth);
    FIELD(startColor);
    FIELD(endColor);
    FIELD(step);
    FIELD(emitting);
}

namespace {

Shared<Texture> softEdges;

// White across the line, clear at both edges.
const Shared<Texture>& SoftEdges() {
    // Made on first use and again whenever PROGRAM_LOAD has emptied it.
    if (softEdges) return softEdges;
    constexpr int HEIGHT = 16;
    Picture picture{4, HEIGHT, std::vector<std::uint8_t>(4 * HEIGHT * 4, 255)};
    for (int x = 0; x < 4; ++x)
        for (int y : {0, HEIGHT - 1}) picture.rgba[(y * 4 + x) * 4 + 3] = 0;
    return softEdges = Texture::Of(std::move(picture));
}

struct Look {
    float startWidth, endWidth;
    Color startColor, endColor;
};

// One quad for each piece; neighbours share their corners.
void DrawLine(Canvas& canvas, std::span<const Vec3> points, bool closed, const Look& look, const Shared<Material>& material) {
    // Four points make three pieces, or four when closed, the last leading back to the first.
    int count = int(points.size()), pieces = closed ? count : count - 1;
    if (pieces < 1) return;
    // Callers ask for one point beyond either end. A closed line wraps around; an open one repeats
    // its end point, which gives a piece without length.
    auto at = [&](int i) { return points[closed ? (i + count) % count : std::clamp(i, 0, count - 1)]; };
    // Half the width sideways, on the line between the two pieces that meet here.
    auto side = [&](int i, float width) {
        Vec2 before = (at(i) - at(i - 1)).xy().Unit(), after = (at(i + 1) - at(i)).xy().Unit();
        Vec2 along = (before + after).Unit();
        // The two directions cancel out where the line turns straight back.
        if (along == Vec2()) along = before;
        Vec2 across{-along.y, along.x}, straight = after == Vec2() ? before : after;
        // Keeps the line equally wide around a bend: at a right angle the divisor is about 0.71,
        // so a width of 2 reaches 1.41 to the side instead of 1. The limit of 0.5 caps this at the
        // full width.
        float stretch = std::max(0.5f, std::abs(Dot(across, Vec2{-straight.y, straight.x})));  // sharp corners stay short
        return Vec3(across * (width / 2 / stretch));
    };
    // Goes by the number of the point, not by length: with three pieces the second point is a
    // third of the way.
    auto width = [&](int i) { return Lerp(look.startWidth, look.endWidth, float(i) / pieces); };
    auto color = [&](int i) { return Packed(Lerp(look.startColor, look.endColor, float(i) / pieces)); };

    Vertex* v = canvas.Quads(pieces, SoftEdges(), material ? material : Material::Sprite());
    Vec3 here = side(0, width(0));
    for (int i = 0; i < pieces; ++i, v += 4) {
        Vec3 next = side(i + 1, width(i + 1));
        std::uint32_t from = color(i), to = color(i + 1);
        v[0] = {at(i) - here, {0, 1}, from};
        v[1] = {at(i) + here, {0, 0}, from};
        v[2] = {at(i + 1) + next, {1, 0}, to};
        v[3] = {at(i + 1) - next, {1, 1}, to};
        // Handing the same offset on gives neighbours identical corners, so no gap opens between
        // them.
        here = next;
    }
}

void DrawDashes(Canvas& canvas, std::span<const Vec3> points, float dash, const Look& look, const Shared<Material>& material,
                std::vector<Vec3>& piece) {
    piece.clear();
    bool drawn = true;
    // Carried over from one piece to the next, so dashes bend around corners instead of starting
    // anew. With a dash of 2, a straight line from 0 to 7 shows 0 to 2 and 4 to 6.
    float left = dash;  // until it ends, or the next one begins
    for (size_t i = 1; i < points.size(); ++i) {
        Vec3 from = points[i - 1];
        if (drawn) piece.push_back(from);
        for (float length; (length = (points[i] - from).Length()) > left; left = dash) {
            from += (points[i] - from) * (left / length);
            // A cut ends the current dash or starts the next one, so its point belongs to the
            // piece either way.
            piece.push_back(from);
            if (drawn) DrawLine(canvas, piece, false, look, material), piece.clear();
            drawn = !drawn;
        }
        left -= (points[i] - from).Length();
    }
    if (piece.size() > 1) DrawLine(canvas, piece, false, look, material);
}

Box Around(std::span<const Vec3> points, float width) {
    Box box;
    for (const Vec3& point : points) box.Add(point);
    Vec3 edge{width / 2, width / 2, 0};
    // Without points the box stays as it was made, rather than growing around nothing.
    if (!points.empty()) box.low -= edge, box.high += edge;
    return box;
}

}  // namespace

PROGRAM_LOAD(LineRenderer) { softEdges = {}; }

Box LineRenderer::WorldBounds() const {
    float width = std::max(startWidth, endWidth);
    if (inWorld) return Around(points, width);
    Box box;
    for (const Vec3& point : points) box.Add(Object().ToWorld(point));
    if (!points.empty()) box.low -= Vec3{width, width, 0}, box.high += Vec3{width, width, 0};
    return box;
}

void LineRenderer::Draw(Canvas& canvas) {
    Look look{startWidth, endWidth, startColor, endColor};
    std::span<const Vec3> places = points;
    float scale = 1;
    if (!inWorld) {
        placed_.clear();
        for (const Vec3& point : points) placed_.push_back(Object().ToWorld(point));
        places = placed_;
        // The length of the object's x axis stands for its scale; at 2, a width of 0.5 becomes 1,
        // and dashes grow likewise.
        scale = Object().World().x.Length();
        look.startWidth *= scale, look.endWidth *= scale;
    }
    // DrawDashes would never get ahead with a dash of 0, so both factors must be above it.
    if (dash > 0 && scale > 0) DrawDashes(canvas, places, dash * scale, look, material, piece_);
    else DrawLine(canvas, places, closed, look, material);
}

void TrailRenderer::LateStep() {
    // Places are added in order of time, so the oldest are in front. They expire even when nothing
    // is emitted, which lets the trail run out.
    double now = Time::Now();
    while (!places_.empty() && now - places_.front().since > time) places_.pop_front();
    if (!emitting) return;
    Vec3 here = Object().Position();
    // A new place needs a distance of at least step, so an object at rest adds none after the
    // first.
    if (places_.empty() || (here - places_.back().at).Length() >= step) places_.push_back({here, now});
}

Box TrailRenderer::WorldBounds() const {
    Box box;
    for (const Place& place : places_) box.Add(place.at);
    Vec3 edge{startWidth, startWidth, 0};
    if (!places_.empty()) box.low -= edge, box.high += edge;
    return box;
}

void TrailRenderer::Draw(Canvas& canvas) {
    drawn_.clear();
    // The object itself comes first, then the places from new to old: startWidth and startColor
    // are at the object, and the trail ends at its oldest place.
    if (emitting) drawn_.push_back(Object().Position());
    for (auto place = places_.rbegin(); place != places_.rend(); ++place)
        if (drawn_.empty() || (place->at - drawn_.back()).Length() > step * 0.1f) drawn_.push_back(place->at);
    DrawLine(canvas, drawn_, false, {startWidth, endWidth, startColor, endColor}, material);
}
