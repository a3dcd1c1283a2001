#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/data/Event.h"

/// Zooms an object by two fingers, by the mouse wheel and by a double tap, about the place that was touched.
/// No template uses it yet.
class SpriteZoomController : public AsyncBehaviour {
    COMPONENT(SpriteZoomController)
public:
    Ref<SceneObject> ZoomTransform;
    float ZoomMin = 0.5f, ZoomMax = 1.5f;
    int LayerMask = ~0;            ///< touch areas on these layers count, one bit each

    float ZoomActu = 1;
    Event<> OnZoom;
    Event<Vec3> OnDoubleTap;       ///< where, in the space of the zoomed object's parent

    /// Zooms when this tap follows another soon enough; without CHECKALL the device has said that it does.
    void CheckDoubleTap(Vec2 position, bool checkall);
    void QuickZoomAtPos(Vec2 position);  ///< in, or out when it is in already

    void FrameStep() override;

private:
    struct Touche {
        bool touche = false;
        Vec3 point;  ///< in the parent's space
    };
    Touche Trouver(Vec2 pixel) const;
    float Echelle() const;
    void Zoomer(const Vec3& pivot, float scale);
    void Pincer();

    struct {
        bool active = false;
        double debut = 0;
        float de = 1, a = 1;
        Vec3 pivot;
    } rapide_;
    struct {
        bool actif = false;
        float echelle = 1;
        Vec3 premier, second;
    } pince_;
    double dernierTap_ = -10, dernierDouble_ = -10;
    Vec2 positionTap_;
};
