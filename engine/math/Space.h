#pragma once
#include <algorithm>

#include "engine/math/Matrix.h"

struct Ray {
    Vec3 origin, direction{0, 0, 1};
    Vec3 At(float distance) const { return origin + direction * distance; }
    /// Where it crosses the plane of this z; its origin when it runs beside it.
    Vec3 AtZ(float z) const { return direction.z == 0 ? origin : At((z - origin.z) / direction.z); }
};

/// An upright box in space; an empty one holds nothing.
struct Box {
    Vec3 low{1e30f, 1e30f, 1e30f}, high{-1e30f, -1e30f, -1e30f};

    bool IsEmpty() const { return low.x > high.x; }
    Vec3 Center() const { return (low + high) * 0.5f; }
    Vec3 Size() const { return IsEmpty() ? Vec3() : high - low; }
    void Add(const Vec3& p) {
        low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
    }
    /// Around a flat rectangle that lies in another space.
    static Box Of(const Rect& rect, const Affine& place) {
        Vec3 center = place.Point(rect.Center()), w = place.x * (rect.width / 2), h = place.y * (rect.height / 2);
        Vec3 reach{std::abs(w.x) + std::abs(h.x), std::abs(w.y) + std::abs(h.y), std::abs(w.z) + std::abs(h.z)};
        Box box;
        box.low = center - reach, box.high = center + reach;
        return box;
    }
};
