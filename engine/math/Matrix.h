#pragma once
#include "engine/math/Vector.h"

struct Quat {
    float x = 0, y = 0, z = 0, w = 1;

    constexpr Quat operator*(const Quat& o) const {
        return {w * o.x + x * o.w + y * o.z - z * o.y, w * o.y - x * o.z + y * o.w + z * o.x,
                w * o.z + x * o.y - y * o.x + z * o.w, w * o.w - x * o.x - y * o.y - z * o.z};
    }
    constexpr Vec3 operator*(const Vec3& v) const {
        Vec3 q{x, y, z}, t = Cross(q, v) * 2;
        return v + t * w + Cross(q, t);
    }
    constexpr Quat Inverse() const { return {-x, -y, -z, w}; }
    constexpr bool operator==(const Quat&) const = default;

    /// Degrees, turned about z, then x, then y.
    static Quat Euler(const Vec3& degrees);
    /// The same angles back, each from 0 up to 360.
    Vec3 Euler() const;
    /// Turns the z axis along a direction and keeps y as upright as it can be.
    static Quat Look(const Vec3& direction) {
        Vec3 d = direction.Unit();
        return Euler({-std::asin(Clamp(d.y, -1, 1)) / DEG, std::atan2(d.x, d.z) / DEG, 0});
    }
    static Quat AngleZ(float degrees) { return {0, 0, std::sin(degrees * DEG / 2), std::cos(degrees * DEG / 2)}; }
};

/// A place in space: three axes and an origin.
struct Affine {
    Vec3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, origin;

    constexpr Vec3 Point(const Vec3& p) const { return x * p.x + y * p.y + z * p.z + origin; }
    constexpr Vec3 Direction(const Vec3& d) const { return x * d.x + y * d.y + z * d.z; }
    constexpr Affine operator*(const Affine& o) const {
        return {Direction(o.x), Direction(o.y), Direction(o.z), Point(o.origin)};
    }
    Affine Inverse() const;
    static Affine Of(const Vec3& position, const Quat& rotation, const Vec3& scale);
};

/// Column-major, as the graphics interface takes it.
struct Mat4 {
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    Mat4 operator*(const Mat4& o) const;
    Vec3 Project(const Vec3& p) const;  ///< divided by w
    static Mat4 Of(const Affine& a);
    static Mat4 Perspective(float verticalDegrees, float aspect, float near, float far);
    static Mat4 Orthographic(float width, float height, float near, float far);
};
