#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class SpriteRenderer;

/// A pop-up beside the queue: its panel slides in from the left over a veil, and out again.
class PopupCoulissant : public AsyncBehaviour {
    COMPONENT(PopupCoulissant)
public:
    void Started() override;
    void Destroyed() override;

protected:
    virtual void OnAffiche() {}              ///< it has slid in
    Task<> Sortir(Action<> fin = {});        ///< it slides out; then it is gone

    Ref<SceneObject> LePopup;
    Ref<SpriteRenderer> Overlay;

private:
    void GestionScale();

    float voile = 1;  ///< how dark the veil is
    float sizeBase = 5, scaleMax = 0.9f;
    bool sort = false;
};
