#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/math/Matrix.h"

class Text;

/// Lets the camera on its object be turned about a thing with fingers or the mouse, to look at it on a device. Two
/// fingers or the wheel bring it nearer, the right button shifts it, a double click puts it back. Shows the frame rate.
/// No template uses it yet.
class MobileCamera : public AsyncBehaviour {
    COMPONENT(MobileCamera)
public:
    Ref<SceneObject> target;  ///< none: a place ahead
    Vec3 targetOffset;
    float distance = 5, maxDistance = 20, minDistance = 0.6f;
    float xSpeed = 5, ySpeed = 5;
    float yMinLimit = -80, yMaxLimit = 80;  ///< degrees
    float zoomRate = 10, panSpeed = 0.03f, zoomDampening = 5;

    void Started() override;
    void Enabled() override;
    void LateStep() override;

private:
    struct Vue {
        Vec3 position, offset;
        Quat rotation;
        Vec2 angles;
        float distance = 5;
    };
    void Reprendre();
    bool DoubleClic();
    bool Doigts();  ///< false while they keep the camera from being shifted
    void Souris();
    void Tourner(Vec2 way);
    void Compter();

    Vue depart_, vue_;
    float distanceVoulue_ = 5, ecartDoigts_ = 0;
    Vec2 souris_;
    double dernierClic_ = -10;

    /// Frames of a stretch of time, and the rate that they gave.
    struct Compteur {
        float temps = 0;
        int images = 0, taux = 0;
        void Avancer(float periode);
    };
    Compteur seconde_, moyenne_;
    Ref<Text> texte_, ombre_;
};
