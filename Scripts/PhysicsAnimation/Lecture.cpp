/*
 * Keeps a clock that counts in recorded frames, and blends between the frame reached and the next.
 */
#include "Scripts/PhysicsAnimation/Lecture.h"

#include "engine/core/Time.h"

// At 0.02 seconds each, a game frame of 0.05 adds 2.5.
void Lecture::Avancer() { temps_ += Time::Delta() / duree_; }

bool Lecture::Atteint() {
    // The tolerance lets 2.9995 count as 3 despite rounding.
    if (image + 1 >= images_ || temps_ < float(image + 1) - PRESQUE) return false;
    ++image;
    return true;
}

Vec3 Lecture::Entre(const Vec3& avant, const Vec3& apres) const {
    constexpr float SAUT = 1;  // a ball that falls into a hole comes out elsewhere
    // Across a jump the old place holds until the next frame is reached.
    return (apres - avant).Length() < SAUT ? Lerp(avant, apres, Part()) : avant;
}

Quat Lecture::Entre(const Quat& avant, const Quat& apres) const {
    const float part = Part(), cosinus = avant.x * apres.x + avant.y * apres.y + avant.z * apres.z + avant.w * apres.w;
    // q and -q are the same rotation; flipping the sign takes the shorter way.
    const float a = 1 - part, b = cosinus < 0 ? -part : part;
    const Quat q{avant.x * a + apres.x * b, avant.y * a + apres.y * b, avant.z * a + apres.z * b, avant.w * a + apres.w * b};
    const float longueur = std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
    return {q.x / longueur, q.y / longueur, q.z / longueur, q.w / longueur};
}

float Lecture::Angle(float avant, float apres) const { return avant + DeltaAngle(avant, apres) * Part(); }
