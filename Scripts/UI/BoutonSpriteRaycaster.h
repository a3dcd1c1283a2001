#pragma once
#include "Scripts/UI/Abs_Bouton.h"

class Camera;

/// A button that looks for the pointer by itself, each frame: for places behind or among others that can be touched.
/// It clicks at most twice a second, also after a long press. The list of allowed objects of BoutonSprite holds for it.
class BoutonSpriteRaycaster : public Abs_Bouton {
    COMPONENT(BoutonSpriteRaycaster)
public:
    void ReactiveBouton();
    void DesactiveBouton();
    void StartScaleAnim() { DoScale = true; }
    void StopScaleAnim();  ///< not used yet

    bool doFXOver = false;  ///< its scale answers to hovering
    CommonSFX sfxClick = CommonSFX::ClicBouton;

    // What its ray sees: layer 8 unless UseLayerMask

    bool UseLayerMask = false;
    int LayerMask = 0;                   ///< its own layer
    std::vector<int> BlockingLayerMask;  ///< layers that keep the pointer from it

    // What the pointer does to it; code may play it too

    void OnDown(), OnUp(), OnOver(), OnOut(), OnClick();

    void Created() override;
    void Enabled() override { Repos(); }
    void Disabled() override { Repos(); }
    void FrameStep() override;

    BoutonSpriteRaycaster() : Abs_Bouton(1) {}

private:
    void SuivrePointeur();
    void Repos();

    Ref<Camera> mCcamera;
    bool _isDown = false, _isOver = false;
    Vec2 _clicPos;       ///< where the press began
    float tLastClic = 0;  ///< seconds for which it is still deaf
};
