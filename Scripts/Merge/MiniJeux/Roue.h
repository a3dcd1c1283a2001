#pragma once
#include <optional>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class SpriteRenderer;

/// A wheel of six segments that spins, slows down and stops where it is told, while its pointer flaps over the pegs.
/// It turns at full speed for as long as nobody has told it where.
class Roue : public AsyncBehaviour {
    COMPONENT(Roue)
public:
    void LancerLaRoue();
    void SetPositionArret(int posFinal);
    void ForceStop();  ///< slows down at once
    void InitRoue();
    bool GetSpinEnCours() const { return SpinEnCours; }
    bool decelerating = false;

    /// An angle at which the pointer rests on a segment, clear of the pegs: any, or with MINOUMAX the lowest or highest.
    static float DefinirPositionArret(int position, std::optional<bool> minOuMax = {});

    void Started() override;
    void FrameStep() override;
    void Destroyed() override { Destroyed_ = true; }

protected:
    Action<> onAccelerate, onDeccelerate, onStop;  ///< nearly at full speed, slowing down, nearly standing
    Ref<SceneObject> ParentSpin, Spin, TaquetTransform;
    Ref<SpriteRenderer> SpinFlou;

private:
    Task<> Tourner();
    void Tourner(float angle);
    void BattreTaquet();
    void Ralentir();

    float spinrapidemult = 2, decalageRotationBase = 30, spinrapidestop = 0.15f, minActionStop = 0.4f, vitesseMinAcceleration = 250;
    bool Destroyed_ = false, Started_ = false, SpinWaiting = false;
    bool SpinEnCours = false, SpinRapide = false, accelerating = false, isSpinning = false, ralentit = false;
    int IndexPosFinal = -1, bitAvant = -1;
    float angle_ = 0, taquet_ = 0;
    double lastTic = -1;
};
