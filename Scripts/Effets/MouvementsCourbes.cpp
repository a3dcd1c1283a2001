/*
 * Moves objects along curves in three ways: a throw with a single bend, a run along drawn curves,
 * and an endless series of randomly drawn flights. The first two are tasks that place the object
 * once a frame and once more after their loop. The third keeps its state in envol_, which
 * FrameStep advances and Tirer refills before each flight.
 */
#include "Scripts/Effets/MouvementsCourbes.h"

#include "Scripts/Effets/Cadence.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

// In an arc to a target

DESCRIBE(AnimeFromTo, AsyncBehaviour) {
    FIELD(_transform);
    FIELD(targetPos);
    FIELD(targetPosTransform);
    FIELD(delay);
    FIELD(duree);
    FIELD(easing);
    FIELD(offsetXrange);
    FIELD(offsetYrange);
    FIELD(offsetDistanceX);
    FIELD(offsetDistanceY);
    FIELD(autoOffset);
    FIELD(inverseOffsetSiCaMonte);
    FIELD(scaleWithOffset);
    FIELD(scaleOffsetRatio);
}

void AnimeFromTo::AnimeOnRandomCurve(Ref<SceneObject> objectToMove, const Action<>& onComplete) {
    if (!objectToMove) objectToMove = Object();
    Voler(objectToMove, targetPosTransform ? targetPosTransform->Position() : targetPos, onComplete);
}

// Gives the middle control point of the arc. With autoOffset and both distances 0, a flight from
// (0, 0) to (4, 2) has ahead 2 and up 1: the bend is (2, 3) if inverseOffsetSiCaMonte is set, else
// (2, -1). Down to (4, -2) it is (2, 1).
Vec3 AnimeFromTo::Coude(const Vec3& from, const Vec3& to) const {
    if (!autoOffset)
        return from + Vec3(Random::Range(offsetXrange.x, offsetXrange.y), Random::Range(offsetYrange.x, offsetYrange.y));
    const float across = offsetDistanceX > 0 ? offsetDistanceX : std::abs(to.x - from.x) / 2;
    const float up = offsetDistanceY > 0 ? offsetDistanceY : std::abs(to.y - from.y) / 2;
    const float ahead = from.x < to.x ? across : -across;
    if (from.y >= to.y) return from + Vec3(ahead, up);
    if (inverseOffsetSiCaMonte) return {to.x - ahead, to.y + up, from.z};
    return from + Vec3(ahead, -up);
}

Task<> AnimeFromTo::Voler(Ref<SceneObject> objet, Vec3 to, Action<> onComplete) {
    // Start, bend and scale are fixed before the delay, so moving the object meanwhile does not
    // alter the path.
    const Vec3 from = objet->Position(), bend = Coude(from, to), scale = objet->LocalScale();
    if (delay > 0) co_await AsyncDelay(delay);
    for (float t = 0; objet && t < duree; t += Time::Delta()) {
        const float e = Ease(easing, t / duree);
        const Vec3 place = from * ((1 - e) * (1 - e)) + bend * (2 * e * (1 - e)) + to * (e * e);
        if (scaleWithOffset) {
            // Growth follows the gap between arc and straight line. For the points (0, 0), (2, 3)
            // and (4, 2), halfway is (2, 2) on the arc and (2, 1) on the line, so a ratio of 0.5
            // adds 0.5 to each axis; at both ends the gap is 0.
            const float larger = scaleOffsetRatio * (place - Lerp(from, to, Clamp01(e))).Length();
            objet->SetLocalScale(scale + Vec3(larger, larger, larger));
        }
        objet->SetPosition(place);
        co_await WaitForNextFrame();
    }
    if (objet) {
        objet->SetPosition(to);
        if (scaleWithOffset) objet->SetLocalScale(scale);
    }
    onComplete();
}

// Along drawn curves

DESCRIBE(AnimationCourbe, AsyncBehaviour) {
    FIELD(curveX);
    FIELD(curveY);
    FIELD(curveScale);
    FIELD(scale);
}

void AnimationCourbe::Anime(Vec3 posDepart, float dureeT) {
    enCours_.Stop();
    if (!PeutDurer(*this, "dureeT", dureeT) || !PeutDurer(*this, "curveY", curveY.Duration())) return;
    // Works on copies, so the drawn curves keep their own first value. The first two keys are
    // smoothed again because their slopes depend on the value just changed.
    auto from = [](Curve curve, float start) {
        if (!curve.IsEmpty()) curve.keys[0].value = start;
        for (size_t key = 0; key < std::min<size_t>(curve.keys.size(), 2); ++key) curve.Smooth(key);
        return curve;
    };
    enCours_ = Suivre(from(curveX, posDepart.x), from(curveY, posDepart.y), dureeT);
}

Task<> AnimationCourbe::Suivre(Curve x, Curve y, float dureeT) {
    // Time runs in curve units: with dureeT 2, a curveY that lasts 1.5 takes 3 seconds.
    for (float t = 0; t < y.Duration(); t += Time::Delta() / dureeT) {
        Placer(x.At(t) * scale, y.At(t) * scale, curveScale.At(t));
        co_await WaitForNextFrame();
    }
    Placer(x.At(x.Duration()), y.At(y.Duration()), curveScale.At(curveScale.Duration()));
}

void AnimationCourbe::Placer(float x, float y, float taille) {
    Object().SetLocalPosition({x, y, Object().LocalPosition().z});
    Object().SetLocalScale(taille);
}

// Out of a music box

DESCRIBE(DollarDeMusique, Component) {
    FIELD(DistanceMaxRange);
    FIELD(DirectionAngleMin);
    FIELD(DirectionAngleMax);
    FIELD(ScaleTargetRange);
    FIELD(DureeRange);
    FIELD(DelaiFadeRange);
    FIELD(DelaiNextRange);
    FIELD(sprite);
}

static float Parmi(Vec2 range) { return Random::Range(range.x, range.y); }

void DollarDeMusique::Enabled() {
    if (!sprite) sprite = Get<SpriteRenderer>();
    Tirer();
}

void DollarDeMusique::Tirer() {
    const float angle = DEG * Random::Range(std::min(DirectionAngleMin, DirectionAngleMax), std::max(DirectionAngleMin, DirectionAngleMax));
    envol_ = {.direction = {std::cos(angle), std::sin(angle)}, .distance = Parmi(DistanceMaxRange), .scale = Parmi(ScaleTargetRange),
              .duration = std::max(Parmi(DureeRange), 0.01f), .pause = Parmi(DelaiNextRange)};
    // A share below 1 keeps fade short of duration, so the fading in FrameStep cannot divide by
    // zero. Duration 2 and share 0.5 start it at 1, and at 1.5 the alpha is 0.5.
    envol_.fade = envol_.duration * std::min(Parmi(DelaiFadeRange), 0.99f);
    Object().SetLocalPosition({});
    Object().SetLocalAngles({});
    Object().SetLocalScale(0);
    sprite->SetAlpha(1);
}

void DollarDeMusique::FrameStep() {
    if (envol_.pause > 0) {
        envol_.pause -= Time::Delta();
        return;
    }
    envol_.t += Time::Delta();
    if (envol_.t >= envol_.duration) return Tirer();
    const float part = envol_.t / envol_.duration, scale = envol_.scale * part;
    // A parent flipped in x would mirror the symbol; a negative x scale here turns it back.
    const bool mirrored = Object().Parent() && Object().Parent()->WorldScale().x < 0;
    Object().SetLocalScale({mirrored ? -scale : scale, scale, scale});
    Object().SetLocalPosition(envol_.direction * (envol_.distance * part));
    sprite->SetAlpha(1 - Clamp01((envol_.t - envol_.fade) / (envol_.duration - envol_.fade)));
}
