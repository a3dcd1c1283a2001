#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class SpriteRenderer;
class Tween;

/// A pop-up beside the queue: its panel slides in over a veil, and out again to the left.
class PopupCoulissant : public AsyncBehaviour {
    COMPONENT(PopupCoulissant)
public:
    void Started() override;  ///< it slides in
    void Destroyed() override;

protected:
    static constexpr float HORS_ECRAN = -7;

    void SuivreEcran();  ///< its size does, from now on
    virtual void OnResize();
    void Entrer();
    virtual void PopupOk() {}          ///< it has slid in
    Tween Partir();                    ///< it slides out
    Task<> Sortir(Action<> fin = {});  ///< and is gone then

    Ref<SceneObject> LePopup;
    Ref<SpriteRenderer> Overlay;
    float voile = 1;            ///< how dark the veil is
    float depart = HORS_ECRAN;  ///< where the panel comes from
    float sizeBase = 5;         ///< the width of a screen on which it is as large as it gets
    float scaleMax = 0.9f;

private:
    bool sort = false;
};
