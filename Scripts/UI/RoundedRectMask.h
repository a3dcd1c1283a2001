#pragma once
#include "engine/math/Easing.h"
#include "engine/scene/Component.h"

class SpriteRenderer;

/// A veil that darkens the screen but for a hole with round corners, around what the player shall touch or look at.
///
/// An object stands for the hole: its place in the world and its world scale, of which a sign does not count. The veil
/// must be as far away as what it lights, above it by its layer. Its material holds the hole: two veils that show at
/// once need one each.
class RoundedRectMask : public Component {
    COMPONENT(RoundedRectMask)
public:
    /// Brings the hole to its new place and size, and the veil to its opacity, in so many seconds; at once with 0.
    /// TYPEANIMESCALE: the size changes at once (-1), from what it is (0), from a hole of 20 units (1), from nothing (2).
    void SetMask(const Vec3& maskPos, const Vec3& maskSize, float dureeAnime, int typeAnimeScale, bool animePosition,
                 float targetOpacity, Easing ease);
    /// Onto an object of the size to show, see RoundedMaskTarget.
    void SetMask(const SceneObject& target, float dureeAnime, int typeAnimeScale, bool animePosition, float targetOpacity,
                 Easing ease);
    /// A veil that is seen slides on to the target. Another one closes in on it from all around, in place or, with
    /// RESETPOSBEFOREANIMEIFNOTACTIVE no, from where the hole was.
    void SetMaskAutoAnime(const SceneObject& target, float dureeAnime, float targetOpacity, Easing ease,
                          bool resetPosBeforeAnimeIfNotActive);
    /// Fades the veil. TYPEANIMATION 1: the hole opens up to the whole screen instead.
    void Hide(float dureeAnime, bool disableOnComplete, int typeAnimation);

    void Enabled() override;
    void LateStep() override;
    void FieldsAnimated() override { MajParams(); }
    void Destroyed() override;

private:
    bool InitParams();
    void MajParams();
    void Arreter();
    Vec3 EchelleParent() const;
    void Cacher(bool disable);

    Ref<SpriteRenderer> spriteRenderer;  ///< none: the one of its object
    Ref<SceneObject> mMaskObject;
    Vec2 LastPos, LastSize;
    bool InitWaiting = false;  ///< for a sprite
};

/// Marks an empty object that says where the veil opens, and by its scale how wide.
class RoundedMaskTarget : public Component {
    COMPONENT(RoundedMaskTarget)
};
