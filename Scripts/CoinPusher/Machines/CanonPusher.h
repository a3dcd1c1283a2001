#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Shared.h"

class NiveauStaticSO;
class SpriteRenderer;

/// At rest; aimed for this launch; aimed although the other side was chosen meanwhile.
enum class CouleurCanon { Gris, Vert, Rouge };

/// A cannon that shoots balls to one side. It rests pointing down and turns to shoot, or always points where it shoots.
class CanonPusher : public AsyncBehaviour {
    COMPONENT(CanonPusher)
public:
    void Viser(float angle) { rotation = angle; }  ///< where it shoots from now on, in degrees
    void ResetCanon(bool anim);
    void SetSprite(CouleurCanon couleur);
    Task<> RotationCanon();  ///< aims
    /// The shot; ONLYSCALE: it is aimed already.
    Task<> PlayAnimLancement(bool onlyScale);

    void Started() override;

private:
    Ref<SpriteRenderer> canon_renderer;
    Shared<NiveauStaticSO> _niveauStaticSo;
    float rotation = 0;  ///< where it shoots, in degrees
    bool resetRotation = true;
};
