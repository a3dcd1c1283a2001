/*
 * Keeps objects swaying, turning or gliding by adding up each frame's time. Those with a centre
 * are placed anew from basePos_ plus an eased offset, so no error builds up. The gliding ones hand
 * each trip to a tween, and a countdown in GlisseEnBoucle decides when the next one starts.
 */
#include "Scripts/Effets/MouvementsEnBoucle.h"

#include "Scripts/Effets/Cadence.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

/// How far it is from its centre at a moment of its way.
static float Ecart(float decalage, Easing ease, float t, float duration) {
    // A duration of 0 counts as no offset instead of dividing by zero. With decalage 2, halfway
    // through an InOutQuad way gives 0.5 * 2 = 1; t 0 is the centre itself.
    return duration > 0 ? decalage * Ease(ease, t / duration) : 0;
}

// Around a centre

DESCRIBE(MouvementCentre, Component) {
    FIELD(PlayOnAwake);
    METHOD(SetBasePos);
    METHOD(StopAnime);
}

void MouvementCentre::Created() {
    SetBasePos();
    playing_ = PlayOnAwake;
}

void MouvementCentre::SetBasePos() { basePos_ = Object().LocalPosition(); }

void MouvementCentre::StopAnime() {
    playing_ = false;
    Object().SetLocalPosition(basePos_);
}

DESCRIBE(MoveAroundCenter, MouvementCentre) {
    FIELD(axe);
    FIELD(decalageX);
    FIELD(durationX);
    FIELD(EaseX);
    FIELD(decalageY);
    FIELD(durationY);
    FIELD(EaseY);
}

void MoveAroundCenter::Created() {
    MouvementCentre::Created();
    PeutDurer(*this, "durationX", durationX);
    PeutDurer(*this, "durationY", durationY);
}

void MoveAroundCenter::LancerAnime(bool up, bool right, AXIS axes) {
    tX_ = tY_ = 0;
    playing_ = true;
    up_ = up;
    right_ = right;
    if (axes != AXIS::NONE) axe = axes;
}

void MoveAroundCenter::FrameStep() {
    if (!playing_ || axe == AXIS::NONE) return;
    Vec3 place = basePos_;
    if (axe != AXIS::HORIZONTAL) {
        AllerRetour(tY_, up_, Time::Delta(), durationY);
        place.y += Ecart(decalageY, EaseY, tY_, durationY);
    }
    if (axe != AXIS::VERTICAL) {
        AllerRetour(tX_, right_, Time::Delta(), durationX);
        place.x += Ecart(decalageX, EaseX, tX_, durationX);
    }
    Object().SetLocalPosition(place);
}

// Up and down

DESCRIBE(MonterDescendre2, MouvementCentre) {
    FIELD(axe);
    FIELD(decalage);
    FIELD(duration);
    FIELD(Ease);
    METHOD(PlayAnime);
}

void MonterDescendre2::Created() {
    MouvementCentre::Created();
    PeutDurer(*this, "duration", duration);
}

void MonterDescendre2::LancerAnime(bool up, AXIS axis) {
    t_ = 0;
    playing_ = true;
    up_ = up;
    if (axis != AXIS::NONE) axe = axis;
}

void MonterDescendre2::FrameStep() {
    if (!playing_) return;
    AllerRetour(t_, up_, Time::Delta(), duration);
    float away = Ecart(decalage, Ease, t_, duration);
    if (axe == AXIS::HORIZONTAL) Object().SetLocalPosition(basePos_ + Vec3(away, 0));
    if (axe == AXIS::VERTICAL) Object().SetLocalPosition(basePos_ + Vec3(0, away));
}

DESCRIBE(MonterDescendre, Component) {
    FIELD(max);
    FIELD(min);
    FIELD(speed);
    FIELD(posXLocal);
    FIELD(setPosX);
    FIELD(up);
}

void MonterDescendre::Created() {
    if (!setPosX) posXLocal = Object().LocalPosition().x;
}

void MonterDescendre::FrameStep() {
    float y = Object().LocalPosition().y + (up ? speed : -speed) * Time::Delta();
    // Only the end it is heading for is tested, and the overshoot is cut off: with max 10, a step
    // to 10.3 becomes 10 and the way turns down.
    if (up ? y >= max : y <= min) {
        y = up ? max : min;
        up = !up;
    }
    Object().SetLocalPosition({posXLocal, y});
}

// A pendulum

DESCRIBE(Osciller, Component) {
    FIELD(amplitude);
    FIELD(millieu);
    FIELD(speed);
    FIELD(Ease);
    FIELD(PlayOnAwake);
    METHOD(LancerAnime);
}

void Osciller::FrameStep() {
    if (!playing_) return;
    AllerRetour(phase_, up_, speed * Time::Delta(), 1);
    Vec3 angles = Object().LocalAngles();
    // Stretches the eased 0 to 1 into -1 to 1: with millieu 10 and amplitude 5 the angle swings
    // from 5 to 15. The :: picks the function, as the field has the same name.
    angles.z = millieu + (2 * ::Ease(Ease, phase_) - 1) * amplitude;
    Object().SetLocalAngles(angles);
}

// Turning

DESCRIBE(TourneEnBoucle, Component) {
    FIELD(rotation);
    METHOD(SetRotation);
    METHOD(SetValueRotation);
}

void TourneEnBoucle::Created() { angles_ = Object().LocalAngles(); }
void TourneEnBoucle::FrameStep() { SetRotation(angles_ + rotation * Time::Delta()); }
// Storing the angles makes them the point from which FrameStep turns on, also when the call comes
// from elsewhere.
void TourneEnBoucle::SetRotation(Vec3 euler) { Object().SetLocalAngles(angles_ = euler); }

DESCRIBE(AiguilleTourne, Component) {}

void AiguilleTourne::FrameStep() {
    t_ += Time::Delta();
    if (t_ < 1) return;
    t_ = 0;
    // The turn takes 0.25 seconds of the second between ticks, so the angle read here is at rest
    // and the quarters add up.
    Tweens::RotateLocal(Object(), Object().LocalAngles() - Vec3(0, 0, 90), 0.25f).Ease(Easing::OutBack);
}

DESCRIBE(LoaderTourne, Component) {
    FIELD(Increment);
    FIELD(Speed);
}

void LoaderTourne::Enabled() {
    t_ = 0;
    TournerA(0);
}

void LoaderTourne::FrameStep() {
    t_ += Time::Delta();
    if (t_ < Speed) return;
    t_ = 0;
    TournerA(Object().Angles().z + Increment);
}

void LoaderTourne::TournerA(float angle) {
    Vec3 angles = Object().Angles();
    Object().SetAngles({angles.x, angles.y, angle});
}

// Gliding

DESCRIBE(GlisseEnBoucle, Component) {
    FIELD(repeat);
    FIELD(delay);
    FIELD(duration);
}

void GlisseEnBoucle::Created() {
    // HasWay comes first because Placer may read a line that is not there. If either test fails,
    // court_ is false and FrameStep never sets out.
    court_ = HasWay() && PeutDurer(*this, "repeat", repeat);
    if (court_) Placer();
}

void GlisseEnBoucle::Enabled() {
    DoReset();
    prochain_ = 0.05f;
}

void GlisseEnBoucle::DoReset() {
    Tweens::Kill(Object());
    // Infinity stays infinite however much time is taken off, so nothing starts until Enabled sets
    // a countdown again.
    prochain_ = INFINITY;
}

void GlisseEnBoucle::FrameStep() {
    prochain_ -= Time::Delta();
    if (!court_ || prochain_ > 0) return;
    // Adding instead of assigning keeps the rhythm: with repeat 2, a start that is 0.01 late
    // leaves 1.99 until the next.
    prochain_ += repeat;
    Move();
}

void GlisseEnBoucle::Move() {
    // Partir is called now, before the delay, so whatever it turns is turned while the object
    // still waits.
    Tweens::MoveLocal(Object(), Partir(), duration).Delay(delay).Ease(Easing::Linear).OnEnd({this, &GlisseEnBoucle::Arriver});
}

DESCRIBE(MoveToLoop, GlisseEnBoucle) {
    FIELD(posdebut);
    FIELD(posfin);
}

void MoveToLoop::Placer() { Object().SetLocalPosition(posdebut); }

RECORD(MoveToLoopPositions) {
    FIELD(posDebut);
    FIELD(posFin);
}

DESCRIBE(MoveToLoopMultiPositions, GlisseEnBoucle) {
    FIELD(positions);
    FIELD(toFaceDestination);
    FIELD(index);
}

bool MoveToLoopMultiPositions::HasWay() const {
    // An empty list fails here for every index; later on, the modulo in Arriver keeps index in
    // range.
    if (index >= 0 && index < int(positions.size())) return true;
    Log::Warning("MoveToLoopMultiPositions of " + Object().name + " has no line to glide along");
    return false;
}

void MoveToLoopMultiPositions::Placer() {
    Object().SetLocalPosition(positions[index].posDebut);
    Tourner();
}

Vec2 MoveToLoopMultiPositions::Partir() {
    Tourner();
    return positions[index].posFin;
}

void MoveToLoopMultiPositions::Arriver() {
    // With three lines, 2 + 1 wraps to 0. The object jumps to the next start at once but turns
    // only in Partir.
    index = (index + 1) % int(positions.size());
    Object().SetLocalPosition(positions[index].posDebut);
}

void MoveToLoopMultiPositions::Tourner() {
    if (!toFaceDestination) return;
    Vec3 end = positions[index].posFin;
    // posFin is local to the parent while Position is in the world, so it is converted first;
    // without a parent the two are the same.
    if (Ref<SceneObject> parent = Object().Parent()) end = parent->ToWorld(end);
    Vec3 way = end - Object().Position();
    Object().SetAngles({0, 0, std::atan2(way.y, way.x) / DEG});
}
