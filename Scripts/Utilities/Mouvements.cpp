/*
 * Moves, turns and scales objects while the game runs. Most of the work happens in FrameStep, but
 * the path follower runs a task of its own and PositionFromTarget acts only when it is enabled,
 * given a new parent or called. Several behaviours note angles, a scale or a screen place in
 * Created and derive later states from that, so changes made to those values from outside do not
 * last.
 */
#include "Scripts/Utilities/Mouvements.h"

#include "Scripts/Utilities/Waypoints.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scene.h"

DESCRIBE(TurnEverytime, AsyncBehaviour) {
    FIELD(rotate);
}

void TurnEverytime::Created() { angles_ = Object().LocalAngles(); }
// Adds to its own copy instead of reading the angles back, so the sum is not altered by a
// conversion from the rotation.
void TurnEverytime::FrameStep() { Object().SetLocalAngles(angles_ += rotate); }

// A line of objects

DESCRIBE(MoveObjects, AsyncBehaviour) {
    REQUIRED(objects);
    REQUIRED(pointDepart);
    REQUIRED(pointTarget);
    FIELD(speed);
    METHOD(PlaceObjet);
}

void MoveObjects::PlaceObjet() {
    if (objects.size() < 2) return;
    Vec3 start = pointDepart->Position(), target = pointTarget->Position();
    // Five objects over a length of 8 stand 2 apart. The line runs along x at the height of the
    // start, and the sign of the spacing gives the side.
    float spacing = (target - start).Length() / float(objects.size() - 1);
    if (target.x < start.x) spacing = -spacing;
    for (size_t i = 0; i < objects.size(); ++i) objects[i]->SetPosition({start.x + float(i) * spacing, start.y, 0});
}

void MoveObjects::FrameStep() {
    Vec3 start = pointDepart->Position(), target = pointTarget->Position(), direction = (target - start).Unit();
    bool leftwards = target.x < start.x;
    for (const auto& object : objects) {
        Vec3 place = object->Position() + direction * (speed * Time::Delta());
        object->SetPosition(place);
        float missing = (target - place).Length();
        // Within 0.01 of the target an object starts again. One more than 0.2 away and past it in
        // x has the whole line laid out anew; the loop ends there because PlaceObjet sets every
        // object.
        if (missing < 0.01f) object->SetPosition(start);
        else if (missing > 0.2f && (leftwards ? place.x < target.x : place.x > target.x)) return PlaceObjet();
    }
}

// A path

DESCRIBE(FollowSpline, AsyncBehaviour) {
    REQUIRED(spline);
    FIELD(boucle);
    FIELD(speed);
    FIELD(rotateAnimal);
    FIELD(faceDirection);
    FIELD(startPos);
}

void FollowSpline::Created() { echelle_ = Object().LocalScale().y; }

void FollowSpline::Enabled() {
    // Enabling again would otherwise leave two tasks moving the same object.
    enCours_.Stop();
    enCours_ = Suivre();
}

Task<> FollowSpline::Suivre() {
    float t = startPos;
    co_await WaitForNextFrame();
    Object().SetPosition(spline->EvaluatePosition(t));
    const float length = spline->GetLength();
    // A path without length ends the task here, with the object at its first place, and keeps
    // Avancer from dividing by zero.
    while (length > 0) {
        co_await WaitForNextFrame();
        t = Avancer(t, length);
        Placer(spline->EvaluatePosition(t));
    }
}

float FollowSpline::Avancer(float t, float length) {
    // Dividing by the length turns world units into a share of the path: at speed 2 on a length of
    // 10, half a second adds 0.1.
    t += sens_ * Time::Delta() * speed / length;
    // Wraps both ways: 1.05 becomes 0.05, and -0.1 becomes 0.9.
    if (boucle) return t - std::floor(t);
    // The direction turns at either end and the overshoot is cut off: 1.03 gives 1, and the next
    // step goes back.
    if (t >= 1) sens_ = -1;
    if (t <= 0) sens_ = 1;
    return Clamp01(t);
}

void FollowSpline::Placer(const Vec3& place) {
    SceneObject& object = Object();
    // Taken before the object moves, or the step would be zero.
    Vec3 step = place - object.Position(), scale = object.LocalScale();
    float facing = step.x < 0 ? -echelle_ : echelle_;
    object.SetPosition(place);
    if (rotateAnimal) {
        object.SetAngles({0, 0, std::atan2(step.y, step.x) / DEG});
        // Going left, the angle alone would leave the picture upside down; the negative y scale
        // rights it.
        object.SetLocalScale(Vec3(scale.x, facing, scale.z));
    } else if (faceDirection) {
        object.SetLocalScale(Vec3(facing, scale.y, scale.z));
    }
}

// Before a target

DESCRIBE(PositionFromTarget, AsyncBehaviour) {
    REQUIRED(Target);
    FIELD(Distance);
    FIELD(AutoUpdate);
    METHOD(MajPos);
    METHOD(MajTargetPos);
}

// A negative distance places it behind the other, with its back to it.
static void PlaceBefore(SceneObject& placed, const SceneObject& other, float distance) {
    Vec3 ahead = other.World().z.Unit();
    placed.SetPosition(other.Position() + ahead * distance);
    placed.SetRotation(Quat::Look(-ahead));
}

void PositionFromTarget::MajPos() { PlaceBefore(Object(), *Target, Distance); }
void PositionFromTarget::MajTargetPos() { PlaceBefore(*Target, Object(), Distance); }
void PositionFromTarget::Enabled() { MajPos(); }
void PositionFromTarget::ParentChanged() {
    if (AutoUpdate) MajPos();
}

// As large from any distance

DESCRIBE(ObjectScaler, AsyncBehaviour) {}

void ObjectScaler::Created() {
    ecran_ = Camera::Main().ToScreen(Object().Position());
    profondeur_ = ecran_.z;
    echelle_ = Object().LocalScale().x;
}

void ObjectScaler::FrameStep() {
    SceneObject& object = Object();
    float z = object.Position().z, away = std::abs(z - Camera::Main().Object().Position().z);
    Vec3 place = Camera::Main().ToWorld({ecran_.xy(), away});
    // Twice as far from the camera as at the start means twice the scale. The distance is taken
    // along z, so this fits a camera that looks along that axis.
    object.SetLocalScale(echelle_ * away / std::abs(profondeur_));
    // Only z is left to others; x and y are set each frame to hold the place on the screen.
    object.SetPosition({place.x, place.y, z});
}
