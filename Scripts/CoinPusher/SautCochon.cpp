/*
 * Moves the mascot, or another object in its place, along a Waypoints path, one step a frame. Both
 * ways of moving let t run from 0 to 1 at a pace that Allure derives from speed and length.
 * FollowSpline also turns objects to the direction of travel, while Sauter goes through the
 * animations of a jump, with Monter as the callback that marks the take-off.
 */
#include "Scripts/CoinPusher/SautCochon.h"

#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Merge/MiniJeux/MiniJeux.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(SautCochon, AsyncBehaviour) {
    REQUIRED(cochon);
}

/// Shares of the path a second. One without a length, or without speed, is over at once.
static float Allure(const Waypoints& path, float speed) {
    const float length = path.GetLength();
    // A path of length 10 at speed 5 gives 0.5, so two seconds. The huge value takes t past 1
    // after a single frame of ordinary length, and avoids a division by zero.
    return length > 0 && speed > 0 ? speed / length : 1e6f;
}

static void Tourner(const std::vector<Ref<SceneObject>>& turned, const Vec3& way) {
    // Without movement in the plane there is no direction: atan2 would give 0 and the objects
    // would snap to the right.
    if (way.x == 0 && way.y == 0) return;
    for (const auto& object : turned) object->SetAngles({0, 0, std::atan2(way.y, way.x) / DEG});
}

Task<> SautCochon::FollowSpline(Ref<Waypoints> waypoints, float speedCochon, Ref<SceneObject> parentCochon,
                                std::vector<Ref<SceneObject>> transformToRotate) {
    SceneObject& moved = parentCochon ? *parentCochon : Object();
    const float pace = Allure(*waypoints, speedCochon);
    for (float t = 0; t <= 1; t += Time::Delta() * pace) {
        const Vec3 place = waypoints->EvaluatePosition(t);
        // Turning comes before moving, since the direction is taken from the old position to the
        // new one.
        Tourner(transformToRotate, place - moved.Position());
        moved.SetPosition(place);
        // One frame is waited for in any case, and more during a pause. Time::Delta() is only read
        // after that, so the time paused is not made up in one leap.
        do co_await WaitForNextFrame();
        while (MiniJeux::EnSuspens());
    }
}

Task<> SautCochon::Sauter(Ref<Waypoints> waypoints, Curve curve, float speedCochon, Ref<SceneObject> parentCochon,
                          bool attendLeJeu) {
    constexpr float MOINDRE = 0.05f;  // a curve that begins at 0 would hold it on the spot
    SceneObject& moved = parentCochon ? *parentCochon : Object();
    const float pace = 2 * Allure(*waypoints, speedCochon);
    // Cleared before the animation starts, since Monter, its callback, sets it.
    finiJump = false;
    bool descente = false;
    cochon->PlayAnimation(AnimeCochon::JumpDebut, {this, &SautCochon::Monter});

    Vec3 last = waypoints->EvaluatePosition(0);
    moved.SetPosition(last);
    for (float t = 0; t <= 1;) {
        t += pace * std::max(curve.At(t), MOINDRE) * Time::Delta();
        const Vec3 place = waypoints->EvaluatePosition(t);
        // The descent is shown once, and not before Monter has run; otherwise its rising animation
        // would replace the falling one.
        if (finiJump && !descente && place.y < last.y) {
            descente = true;
            cochon->PlayAnimation(AnimeCochon::JumpDescente);
        }
        last = place;
        moved.SetPosition(place);
        do co_await WaitForNextFrame();
        while (attendLeJeu && MiniJeux::EnSuspens());
    }
    // The last step usually carries t beyond 1, so the object is put on the exact end of the path.
    moved.SetPosition(waypoints->EvaluatePosition(1));
    cochon->PlayAnimation(AnimeCochon::JumpFin);
}

void SautCochon::Monter() {
    finiJump = true;
    cochon->PlayAnimation(AnimeCochon::JumpMonter);
}
