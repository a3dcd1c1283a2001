/*
 * Turns or slides two parts between a free and a taken pose, either over time or at once. Both
 * setters first kill the tweens still running on those parts, so an earlier change cannot pull
 * against the new one.
 */
#include "Scripts/Effets/Machines/PilierEtPiston.h"

#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AnimPillier, Component) {
    REQUIRED(parentCorps);
    REQUIRED(parentBout);
    FIELD(rotationCorps);
    FIELD(rotationBout);
    FIELD(tpsRotation);
}

static Tween Tourner(SceneObject& objet, float angle, float temps) {
    return Tweens::RotateLocal(objet, {0, 0, angle}, temps).Ease(Easing::Linear);
}

Task<> AnimPillier::SetPilier(bool isIddle, bool anim) {
    const float corps = isIddle ? 0 : rotationCorps, bout = isIddle ? 0 : rotationBout;
    Tweens::Kill(parentCorps);
    Tweens::Kill(parentBout);
    if (anim) {
        Tourner(*parentCorps, corps, tpsRotation);
        // Both turns last tpsRotation, so waiting for the second one covers the first.
        co_await Tourner(*parentBout, bout, tpsRotation);
    } else {
        parentCorps->SetLocalAngle(corps);
        parentBout->SetLocalAngle(bout);
    }
}

DESCRIBE(AnimPiston, Component) {
    REQUIRED(parentTige);
    REQUIRED(rouage);
    FIELD(posYTigeIddle);
    FIELD(posYTigeMort);
    FIELD(rotationRouage);
    REQUIRED(spLumiere);
    REQUIRED(lumiereRouge);
    REQUIRED(lumiereVerte);
    FIELD(tpsAnim);
}

Task<> AnimPiston::SetPiston(bool isIddle, bool anim) {
    const float angle = isIddle ? 0 : rotationRouage, y = isIddle ? posYTigeIddle : posYTigeMort;
    Tweens::Kill(rouage);
    Tweens::Kill(parentTige);
    if (anim) {
        Tweens::MoveLocalY(*parentTige, y, tpsAnim).Ease(Easing::Linear);
        co_await Tourner(*rouage, angle, tpsAnim);
    } else {
        parentTige->SetLocalY(y);
        rouage->SetLocalAngle(angle);
    }
    // When animated, this comes after the wait for the gear, so the light keeps its old colour
    // during the move.
    spLumiere->SetSprite(isIddle ? lumiereRouge : lumiereVerte);
}
