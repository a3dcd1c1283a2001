/*
 * Keeps the angles and distance that input asks for, and lets the shown rotation and distance
 * trail after them. Each LateStep counts the frame, looks for a double click, reads fingers and
 * then the mouse, and places the camera last, so input already acts in the same frame. Drags are
 * differences from the mouse position stored in the frame before. Enabled has to run first, as it
 * provides the target and the view to return to.
 */
#include "Scripts/Utilities/MobileCamera.h"

#include <fmt/format.h>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/ScreenImage.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(MobileCamera, AsyncBehaviour) {
    FIELD(target);
    FIELD(targetOffset);
    FIELD(distance);
    FIELD(maxDistance);
    FIELD(minDistance);
    FIELD(xSpeed);
    FIELD(ySpeed);
    FIELD(yMinLimit);
    FIELD(yMaxLimit);
    FIELD(zoomRate);
    FIELD(panSpeed);
    FIELD(zoomDampening);
}

static Ref<Text> AddRate(SceneObject& parent, const Color& color, int order, float shift) {
    SceneObject& line = Scene::Create("FPS", parent);
    Ref<ScreenImage> place = line.Add<ScreenImage>();
    place->share = {0, 0, 1, 0};
    place->units = {10 - shift, 6 + shift, -20, 30};
    place->color = CLEAR;
    place->catchesTouches = false;
    Ref<Text> text = line.Add<Text>();
    text->size = 1024 / 45.f;
    text->align = TextAlign::Left;
    text->color = color;
    text->order = order;
    return text;
}

void MobileCamera::Started() {
    // The same line in black and, shifted by one unit and an order higher, in white, so that it
    // reads on light and dark pictures.
    ombre_ = AddRate(Object(), BLACK, 1000, 0);
    texte_ = AddRate(Object(), WHITE, 1001, 1);
}

void MobileCamera::Enabled() {
    SceneObject& camera = Object();
    if (!target) {
        target = Scene::Create("CameraTarget");
        target->SetPosition(camera.Position() + camera.World().z.Unit() * distance);
    }
    // Measured even when the target was set beforehand, so the stored distance fits where the two
    // really stand.
    distanceVoulue_ = distance = (target->Position() - camera.Position()).Length();
    Vec3 angles = camera.Angles();
    // The yaw goes into angles.x and the pitch into angles.y. DeltaAngle makes a pitch of 350 into
    // -10, which can be compared with the limits in Tourner.
    depart_ = vue_ = {camera.Position(), targetOffset, camera.Rotation(), {angles.y, DeltaAngle(0, angles.x)}, distance};
    souris_ = Input::Mouse();
}

void MobileCamera::Reprendre() {
    vue_ = depart_;
    // Otherwise the next LateStep would start drifting back to the distance wanted before.
    distanceVoulue_ = depart_.distance;
    Object().SetPosition(depart_.position);
    Object().SetRotation(depart_.rotation);
}

static Quat Towards(const Quat& from, const Quat& to, float share) {
    // A quaternion and its negative are the same rotation. When the dot product is negative, the
    // second weight changes sign so that the blend takes the shorter way round.
    float near = from.x * to.x + from.y * to.y + from.z * to.z + from.w * to.w < 0 ? -share : share;
    Quat q{from.x * (1 - share) + to.x * near, from.y * (1 - share) + to.y * near, from.z * (1 - share) + to.z * near,
           from.w * (1 - share) + to.w * near};
    float length = std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
    return {q.x / length, q.y / length, q.z / length, q.w / length};
}

void MobileCamera::LateStep() {
    Compter();
    if (DoubleClic()) return Reprendre();
    if (Doigts()) Souris();
    souris_ = Input::Mouse();

    // With a dampening of 5, a frame of 0.02 s closes a tenth of the gap. Frames beyond 0.2 s are
    // held to 1, so the view does not shoot past its goal.
    const float follow = Clamp01(Time::Delta() * zoomDampening);
    vue_.rotation = Towards(vue_.rotation, Quat::Euler({vue_.angles.y, vue_.angles.x, 0}), follow);
    distanceVoulue_ = Clamp(distanceVoulue_, minDistance, maxDistance);
    vue_.distance = Lerp(vue_.distance, distanceVoulue_, follow);
    Object().SetRotation(vue_.rotation);
    Object().SetPosition(target->Position() - vue_.rotation * Vec3(0, 0, vue_.distance) - vue_.offset);
}

bool MobileCamera::DoubleClic() {
    if (!Input::WentDown(Key::MouseLeft) && !Input::WentDown(Key::Finger)) return false;
    // The exchange stores every press, single ones too: presses at 1.0 and 1.3 s are 0.3 apart and
    // count as double.
    double since = Time::Now() - std::exchange(dernierClic_, Time::Now());
    Log::Info(fmt::format("clic {0}", since));
    if (since >= 0.4) return false;
    Log::Info("double clic / RESET");
    return true;
}

void MobileCamera::Tourner(Vec2 way) {
    vue_.angles.x += 0.1f * way.x * xSpeed;
    // Only the pitch is limited; the yaw may run on. A way of 10 at a speed of 5 turns by 5
    // degrees.
    vue_.angles.y = Clamp(std::fmod(vue_.angles.y - 0.1f * way.y * ySpeed, 360.f), yMinLimit, yMaxLimit);
}

bool MobileCamera::Doigts() {
    const auto& fingers = Input::Fingers();
    if (fingers.size() < 2) {
        // Forgets the old gap, so the first frame of the next pinch only records one and the zoom
        // does not jump.
        ecartDoigts_ = 0;
        if (fingers.size() == 1 && fingers[0].phase == Finger::Phase::Moved) Tourner(Input::Mouse() - souris_);
        return fingers.empty();
    }
    float apart = (fingers[0].position - fingers[1].position).Length(), before = std::exchange(ecartDoigts_, apart);
    // Scaled by the distance, so zooming is finer close up. Fingers going from 300 to 400 apart in
    // 0.02 s, at a rate of 10, bring a distance of 5 to 4.75.
    if (apart > 200 && before > 0) distanceVoulue_ += (before - apart) * Time::Delta() * zoomRate * 0.0025f * distanceVoulue_;
    return apart <= 160;
}

void MobileCamera::Souris() {
    // Needed here as well, since Doigts also returns true for two fingers at most 160 apart.
    if (!Input::Fingers().empty()) return;
    distanceVoulue_ -= Input::Wheel().y * Time::Delta() * zoomRate * distanceVoulue_;
    Vec2 way = Input::Mouse() - souris_;
    if (Input::IsHeld(Key::MouseLeft)) Tourner(way);
    // LateStep subtracts the offset, so the camera moves against the drag and the thing follows
    // the pointer.
    if (Input::IsHeld(Key::MouseRight))
        vue_.offset += (Object().Right() * way.x + Object().Up() * way.y) * panSpeed;
}

// The frame rate

void MobileCamera::Compteur::Avancer(float periode) {
    // Unscaled, so that slowed game time does not distort the rate.
    temps += Time::UnscaledDelta();
    ++images;
    if (temps < periode) return;
    // 60 frames in 1.01 s give 59.4, shown as 60. The value stands until the next stretch is full.
    taux = int(std::ceil(float(images) / temps));
    temps = 0;
    images = 0;
}

void MobileCamera::Compter() {
    seconde_.Avancer(1);
    moyenne_.Avancer(3);
    for (const Ref<Text>& text : {ombre_, texte_})
        text->SetText(fmt::format("FPS:{0} MOY:{1} - {2}", seconde_.taux, moyenne_.taux, int(ecartDoigts_)));
}
