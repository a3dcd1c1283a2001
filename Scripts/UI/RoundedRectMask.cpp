/*
 * Keeps the hole in the veil's material in step with a scene object that stands for it. SetMask
 * and Hide only move, scale and fade, at once or through tweens; LateStep notices that the object
 * changed and has MajParams write its place and size to the material. Each new call first kills
 * the tweens still running on hole and veil, so that two never pull at the same value.
 */
#include "Scripts/UI/RoundedRectMask.h"

#include "Scripts/Utilities/ExtensionsMethods.h"
#include "engine/core/Log.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(RoundedMaskTarget, Component) {}

DESCRIBE(RoundedRectMask, Component) {
    FIELD(spriteRenderer);
    FIELD(mMaskObject);
}

// The hole in the material

void RoundedRectMask::Enabled() {
    if (!spriteRenderer) spriteRenderer = Get<SpriteRenderer>();
    MajParams();
}

bool RoundedRectMask::InitParams() {
    // While there is no sprite to show, this flag makes LateStep try again each frame, even if the
    // hole stands still.
    InitWaiting = !spriteRenderer || !spriteRenderer->ShownSprite();
    if (InitWaiting) return false;
    // A wrong shader is only logged; the values are still written.
    if (spriteRenderer->material->ShaderName() != "Shaders/RoundedRectangleMask")
        Log::Error("[RoundedRectMask] Mauvais material appliqué, le masque ne fonctionnera pas");
    return true;
}

void RoundedRectMask::MajParams() {
    if (!InitParams() || !mMaskObject) return;
    static const PropertyName center = "_RectCenter", size = "_RectSize";
    LastPos = mMaskObject->Position().xy();
    LastSize = mMaskObject->WorldScale().xy();
    spriteRenderer->material->properties.Set(center, LastPos);
    // The material gets the size without its sign, while LastSize keeps it: otherwise a mirrored
    // object would look changed to LateStep in each frame.
    spriteRenderer->material->properties.Set(size, Vec2{std::abs(LastSize.x), std::abs(LastSize.y)});
}

void RoundedRectMask::LateStep() {
    if (!mMaskObject) return;
    if (InitWaiting || mMaskObject->Position().xy() != LastPos || mMaskObject->WorldScale().xy() != LastSize) MajParams();
}

void RoundedRectMask::Destroyed() {
    if (spriteRenderer) spriteRenderer->ClearOwnProperties();
}

// Placing it

void RoundedRectMask::Arreter() {
    Tweens::Kill(mMaskObject);
    Tweens::Kill(spriteRenderer);
}

// The world scale that the hole inherits, by which a wanted world size is divided to get a local
// one. If one axis is 0 it answers 1 for all three, since the division would fail.
Vec3 RoundedRectMask::EchelleParent() const {
    Ref<SceneObject> parent = mMaskObject->Parent();
    Vec3 scale = parent ? parent->WorldScale() : Vec3(1, 1, 1);
    return scale.x == 0 || scale.y == 0 || scale.z == 0 ? Vec3(1, 1, 1) : scale;
}

static Vec3 Divide(const Vec3& a, const Vec3& b) { return {a.x / b.x, a.y / b.y, a.z / b.z}; }

void RoundedRectMask::SetMask(const SceneObject& target, float dureeAnime, int typeAnimeScale, bool animePosition,
                              float targetOpacity, Easing ease) {
    SetMask(target.Position(), target.WorldScale(), dureeAnime, typeAnimeScale, animePosition, targetOpacity, ease);
}

void RoundedRectMask::SetMask(const Vec3& maskPos, const Vec3& maskSize, float dureeAnime, int typeAnimeScale,
                              bool animePosition, float targetOpacity, Easing ease) {
    // A veil that Hide switched off must be active again to show; this happens even if the check
    // below gives up.
    Object().SetActive(true);
    if (!mMaskObject || !spriteRenderer) return;
    Arreter();
    const Vec3 size(std::abs(maskSize.x), std::abs(maskSize.y), 1);
    if (dureeAnime <= 0) {
        mMaskObject->SetPosition(maskPos);
        ExtensionsMethods::SetLossyScale(*mMaskObject, size);
        spriteRenderer->SetAlpha(targetOpacity);
        return;
    }
    // Tweens work on the local scale: a size of 6 below a parent scaled by 2 becomes 3.
    const Vec3 parent = EchelleParent(), scale = Divide(size, parent);
    // These lines only choose the size to start from. Type 0 matches none of them, so its tween
    // starts from the present size; -1 is at its goal already and gets no tween.
    if (typeAnimeScale < 0) mMaskObject->SetLocalScale(scale);
    if (typeAnimeScale == 1) mMaskObject->SetLocalScale(Divide({20, 20, 20}, parent));
    if (typeAnimeScale >= 2) mMaskObject->SetLocalScale(0);
    if (typeAnimeScale >= 0) Tweens::Scale(*mMaskObject, scale, dureeAnime).Ease(ease);
    if (animePosition) Tweens::Move(*mMaskObject, maskPos, dureeAnime).Ease(ease);
    else mMaskObject->SetPosition(maskPos);
    Tweens::Fade(*spriteRenderer, targetOpacity, dureeAnime).Ease(ease);
}

void RoundedRectMask::SetMaskAutoAnime(const SceneObject& target, float dureeAnime, float targetOpacity, Easing ease,
                                       bool resetPosBeforeAnimeIfNotActive) {
    // An active veil with opacity 0, as Hide leaves it when it does not disable, counts as unseen
    // and closes in from the large hole.
    bool seen = Object().IsActive() && spriteRenderer && spriteRenderer->color.a > 0;
    SetMask(target, dureeAnime, seen ? 0 : 1, seen || !resetPosBeforeAnimeIfNotActive, targetOpacity, ease);
}

// Removing it

void RoundedRectMask::Hide(float dureeAnime, bool disableOnComplete, int typeAnimation) {
    if (!mMaskObject || !spriteRenderer) return;
    Arreter();
    // Switching off waits for the end of the tween, as the veil must stay active while it
    // animates.
    Action<> end(this, [this, disableOnComplete] { Cacher(disableOnComplete); });
    if (dureeAnime <= 0) {
        mMaskObject->SetLocalScale(0);
        Cacher(disableOnComplete);
    } else if (typeAnimation == 1) {
        // The hole travels to the origin while it grows to 15 units. Only the scale tween carries
        // the end action, so it runs once.
        Tweens::Move(*mMaskObject, {}, dureeAnime);
        Tweens::Scale(*mMaskObject, Divide({15, 15, 15}, EchelleParent()), dureeAnime).OnEnd(end);
    } else {
        Tweens::Fade(*spriteRenderer, 0, dureeAnime).OnEnd(end);
    }
}

void RoundedRectMask::Cacher(bool disable) {
    // Opening the hole leaves the opacity untouched, so it is cleared here for every way of
    // hiding.
    spriteRenderer->SetAlpha(0);
    if (disable) Object().SetActive(false);
}
