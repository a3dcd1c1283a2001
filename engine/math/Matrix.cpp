/*
 * Converts between angles, quaternions, axes with an origin, and column-major matrices for
 * projection. Quat::Euler() builds a rotation, Affine::Of() joins it with position and scale,
 * Mat4::Of() widens that to a matrix, and Project() takes a point through one. Rotations about z
 * alone take shorter paths, chosen by x and y being exactly zero.
 */
#include "engine/math/Matrix.h"

Quat Quat::Euler(const Vec3& degrees) {
    if (degrees.x == 0 && degrees.y == 0) return AngleZ(degrees.z);
    auto turn = [](float a, float& s, float& c) { s = std::sin(a * DEG / 2), c = std::cos(a * DEG / 2); };
    float sx, cx, sy, cy;
    turn(degrees.x, sx, cx);
    turn(degrees.y, sy, cy);
    // The right-hand factor acts first: z, then x, then y.
    return Quat{0, sy, 0, cy} * Quat{sx, 0, 0, cx} * AngleZ(degrees.z);
}

Vec3 Quat::Euler() const {
    if (x == 0 && y == 0) return {0, 0, Wrap360(2 * std::atan2(z, w) / DEG)};
    // Rounding can carry the sine just past 1, where asin() gives NaN.
    float sinX = Clamp(2 * (w * x - y * z), -1, 1);
    float ax = std::asin(sinX), ay, az;
    if (std::abs(sinX) > 0.99999f) {  // looking straight up or down: y and z turn about one axis
        // Only their difference or sum is known, so y takes the whole turn: 90, 30, 10 reads back
        // as about 90, 20, 0.
        ay = std::atan2(-2 * (x * z - w * y), 1 - 2 * (y * y + z * z));
        az = 0;
    } else {
        ay = std::atan2(2 * (x * z + w * y), 1 - 2 * (x * x + y * y));
        az = std::atan2(2 * (x * y + w * z), 1 - 2 * (x * x + z * z));
    }
    return {Wrap360(ax / DEG), Wrap360(ay / DEG), Wrap360(az / DEG)};
}

Affine Affine::Of(const Vec3& position, const Quat& q, const Vec3& scale) {
    if (q.x == 0 && q.y == 0) {
        // Cosine and sine of the whole angle from the half angle in q: 90 degrees has z = w =
        // 0.7071, so c = 0 and s = 1.
        float c = 1 - 2 * q.z * q.z, s = 2 * q.w * q.z;
        return {{c * scale.x, s * scale.x, 0}, {-s * scale.y, c * scale.y, 0}, {0, 0, scale.z}, position};
    }
    return {q * Vec3{scale.x, 0, 0}, q * Vec3{0, scale.y, 0}, q * Vec3{0, 0, scale.z}, position};
}

Affine Affine::Inverse() const {
    Vec3 yz = Cross(y, z), zx = Cross(z, x), xy = Cross(x, y);
    // A place squashed flat has no inverse; k = 0 then gives all-zero axes instead of infinities.
    float det = Dot(x, yz), k = std::abs(det) > 1e-20f ? 1 / det : 0;
    Affine r;
    // The cross products are the rows of the inverse, so each axis collects one component from all
    // three.
    r.x = Vec3{yz.x, zx.x, xy.x} * k;
    r.y = Vec3{yz.y, zx.y, xy.y} * k;
    r.z = Vec3{yz.z, zx.z, xy.z} * k;
    r.origin = -r.Direction(origin);
    return r;
}

Mat4 Mat4::operator*(const Mat4& o) const {
    Mat4 r;
    for (int c = 0; c < 4; ++c)
        for (int row = 0; row < 4; ++row) {
            float sum = 0;
            for (int k = 0; k < 4; ++k) sum += m[k * 4 + row] * o.m[c * 4 + k];
            r.m[c * 4 + row] = sum;
        }
    return r;
}

Vec3 Mat4::Project(const Vec3& p) const {
    auto row = [&](int i) { return m[i] * p.x + m[4 + i] * p.y + m[8 + i] * p.z + m[12 + i]; };
    float w = row(3);
    if (std::abs(w) < 1e-9f) w = 1e-9f;
    return {row(0) / w, row(1) / w, row(2) / w};
}

Mat4 Mat4::Of(const Affine& a) {
    return {{a.x.x, a.x.y, a.x.z, 0, a.y.x, a.y.y, a.y.z, 0, a.z.x, a.z.y, a.z.z, 0, a.origin.x, a.origin.y, a.origin.z, 1}};
}

// The camera looks along +z: things with a greater z lie further away.
Mat4 Mat4::Perspective(float verticalDegrees, float aspect, float near, float far) {
    float f = 1 / std::tan(verticalDegrees * DEG / 2);
    // w becomes z, so Project() shrinks things with distance; depth runs from -1 at near to 1 at
    // far.
    return {{f / aspect, 0, 0, 0, 0, f, 0, 0, 0, 0, (far + near) / (far - near), 1, 0, 0, -2 * far * near / (far - near), 0}};
}

Mat4 Mat4::Orthographic(float width, float height, float near, float far) {
    return {{2 / width, 0, 0, 0, 0, 2 / height, 0, 0, 0, 0, 2 / (far - near), 0, 0, 0, -(far + near) / (far - near), 1}};
}
