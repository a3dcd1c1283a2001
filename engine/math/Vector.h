/*
 * Holds plain value types for geometry, vectors of two and three numbers and a rectangle, with the
 * small functions on numbers and angles that go with them. The arithmetic operators return new
 * values, and the assigning forms are written with them. Angles are in degrees; DEG turns them
 * into the radians that the standard library's functions take.
 */
#pragma once
#include <cmath>

struct Vec2 {
    float x = 0, y = 0;

    constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator*(float k) const { return {x * k, y * k}; }
    // Component by component, as for a scale; the scalar product is Dot().
    constexpr Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vec2 operator/(float k) const { return {x / k, y / k}; }
    constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    constexpr Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    constexpr Vec2& operator*=(float k) { return *this = *this * k; }
    constexpr bool operator==(const Vec2&) const = default;
    float Length() const { return std::sqrt(x * x + y * y); }
    Vec2 Unit() const {
        float length = Length();
        // Too short to have a direction: the zero vector, not a division by almost nothing.
        return length > 1e-6f ? *this / length : Vec2{};
    }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    // Not explicit, so a Vec2 can be passed where a Vec3 is wanted, with z = 0.
    constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}

    constexpr Vec2 xy() const { return {x, y}; }
    constexpr Vec3 operator+(const Vec3& o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vec3 operator-(const Vec3& o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    constexpr Vec3 operator*(float k) const { return {x * k, y * k, z * k}; }
    constexpr Vec3 operator*(const Vec3& o) const { return {x * o.x, y * o.y, z * o.z}; }
    constexpr Vec3 operator/(float k) const { return {x / k, y / k, z / k}; }
    constexpr Vec3& operator+=(const Vec3& o) { return *this = *this + o; }
    constexpr Vec3& operator-=(const Vec3& o) { return *this = *this - o; }
    constexpr Vec3& operator*=(float k) { return *this = *this * k; }
    constexpr bool operator==(const Vec3&) const = default;
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
    Vec3 Unit() const {
        float length = Length();
        return length > 1e-6f ? *this / length : Vec3{};
    }
};

constexpr float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
constexpr float Dot(const Vec3& a, const Vec3& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// The z of the three-dimensional product: positive when b lies anticlockwise of a, as (1, 0) and
// (0, 1) give 1.
constexpr float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }
constexpr Vec3 Cross(const Vec3& a, const Vec3& b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

// low must not be above high. A NaN fails both comparisons and comes through unchanged.
constexpr float Clamp(float v, float low, float high) { return v < low ? low : v > high ? high : v; }
constexpr float Clamp01(float v) { return Clamp(v, 0, 1); }
// t is not limited: 1.5 goes half the way again beyond b.
template <class T>
constexpr T Lerp(const T& a, const T& b, float t) { return a + (b - a) * t; }

constexpr float PI = 3.14159265358979f;
constexpr float DEG = PI / 180;  ///< degrees to radians

/// An angle in degrees as it reads back: from 0 up to, not including, 360.
inline float Wrap360(float degrees) {
    // fmod() keeps the sign: -30 stays -30 and becomes 330 below.
    float a = std::fmod(degrees, 360.f);
    if (a < 0) a += 360;
    // A tiny negative angle plus 360 rounds to 360 itself, which has to read as 0.
    return a >= 360 ? 0 : a;
}

/// The shortest way from one angle to another, in degrees from -180 to 180.
inline float DeltaAngle(float from, float to) {
    // From 350 to 10: -340 wraps to 20. From 10 to 350: 340 becomes -20. Half a turn gives 180
    // either way.
    float d = Wrap360(to - from);
    return d > 180 ? d - 360 : d;
}

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;  ///< lower left corner and size

    constexpr float Right() const { return x + width; }
    constexpr float Top() const { return y + height; }
    constexpr Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    constexpr Vec2 Size() const { return {width, height}; }
    // All four edges belong to it, so two rectangles side by side share the points between them.
    constexpr bool Contains(Vec2 p) const { return p.x >= x && p.x <= Right() && p.y >= y && p.y <= Top(); }
    constexpr bool operator==(const Rect&) const = default;
    static constexpr Rect Around(Vec2 center, Vec2 size) {
        return {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y};
    }
};
