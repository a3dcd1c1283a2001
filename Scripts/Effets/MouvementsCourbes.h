#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/math/Curve.h"
#include "engine/math/Easing.h"

class SpriteRenderer;

// What flies along a curve.

/// Throws an object in an arc to a target.
class AnimeFromTo : public AsyncBehaviour {
    COMPONENT(AnimeFromTo)
public:
    Ref<SceneObject> _transform;  ///< what it throws; none: its own object

    void AnimeOnRandomCurve(const Action<>& onComplete) { AnimeOnRandomCurve(_transform, onComplete); }
    /// ONCOMPLETE runs also when the object goes on its way.
    void AnimeOnRandomCurve(Ref<SceneObject> objectToMove, const Action<>& onComplete);

private:
    Task<> Voler(Ref<SceneObject> objet, Vec3 to, Action<> onComplete);
    Vec3 Coude(const Vec3& from, const Vec3& to) const;

    Vec3 targetPos;                        ///< in the world
    Ref<SceneObject> targetPosTransform;   ///< in place of it
    float delay = 0, duree = 0.5f;         ///< seconds
    Easing easing = Easing::Linear;

    // The bend, from where it starts: by its way, or at random

    bool autoOffset = true;
    float offsetDistanceX = 1, offsetDistanceY = 1;  ///< by its way; 0: half as far as it flies
    bool inverseOffsetSiCaMonte = true;              ///< it overshoots a higher target instead of swinging below
    Vec2 offsetXrange{-5, 5}, offsetYrange{1, 5};    ///< at random

    bool scaleWithOffset = false;  ///< it is larger in the middle of its flight
    float scaleOffsetRatio = 0.5f;
};

/// Moves and scales its object along three drawn curves.
class AnimationCourbe : public AsyncBehaviour {
    COMPONENT(AnimationCourbe)
public:
    /// From a place in its parent, at so many seconds for each one of the curves. A new run takes the place of the old one.
    void Anime(Vec3 posDepart, float dureeT);

private:
    Task<> Suivre(Curve x, Curve y, float dureeT);
    void Placer(float x, float y, float taille);

    Curve curveX, curveY, curveScale;  ///< over time; the last key of Y is the end
    float scale = 2;                   ///< of the way, not of the object
    Task<> enCours_;
};

/// A symbol that floats out of its origin, grows and fades, over and over, like a note from a music box.
class DollarDeMusique : public Component {
    COMPONENT(DollarDeMusique)
public:
    void Enabled() override;
    void FrameStep() override;

private:
    void Tirer();

    Vec2 DistanceMaxRange{1, 1}, ScaleTargetRange{1, 1};
    Vec2 DureeRange{1, 1}, DelaiNextRange;             ///< seconds
    Vec2 DelaiFadeRange;                               ///< shares of the time after which it fades
    float DirectionAngleMin = 90, DirectionAngleMax = 90;  ///< degrees; 90 is up
    Ref<SpriteRenderer> sprite;

    /// One flight.
    struct Envol {
        Vec2 direction;
        float distance = 0, scale = 0, duration = 0, fade = 0, pause = 0;  ///< FADE: when it begins to
        float t = 0;
    } envol_;
};
