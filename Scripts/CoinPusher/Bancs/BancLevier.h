#pragma once
#include "Scripts/CoinPusher/Bancs/BilleBalance.h"
#include "Scripts/PhysicsAnimation/PhysicsRecordable.h"

class SurfaceEffector;
class Text;

/// A test bench on which balls really fall. So many of them push its lever down by a notch; a ball that reaches the
/// trigger below lets it snap down for good. Recorders can step it; no level has one.
class BancLevier : public PhysicsRecordable {
    COMPONENT(BancLevier)
public:
    virtual void ResetBalance();
    void DescendreLevier();         ///< by a notch
    virtual void SnapLevierMax();
    void PhysicsStep() override;

    void Created() override;

protected:
    void AfficherNombre(int nombre) const;
    void Poser();  ///< the lever, at its angle
    virtual void OnCollision(Ref<BilleBalance> bille);  ///< a ball counts from now on

    Ref<SceneObject> levier, triggerSnapLevier;
    float angle_ = 0, cible_ = 0;  ///< degrees down: now, and at the notch
    bool hasSnapLevier = false;

private:
    Shared<BilleBalanceEventSO> eventCollisionBalance;
    Ref<Text> nbBilles;
    bool levierInverse = false;    ///< down is clockwise
    float maxAngle = 74, offsetLevier = 1;  ///< degrees; of a notch
    int NbBilleCranLevier = 10;    ///< balls for a notch
    float tpsAnimLevier = 0.2f;    ///< seconds for a notch
    Event<> VidageStart;           ///< it has snapped
    int cntBilleCranLevier = 0;
};

/// When its lever snaps it shakes, and a belt carries the balls away.
class MachineBalance : public BancLevier {
    COMPONENT(MachineBalance)
public:
    void ResetBalance() override;
    void SnapLevierMax() override;
    void PhysicsStep() override;

protected:
    void OnCollision(Ref<BilleBalance> bille) override;

private:
    int cnNbBilles = 0;
    Ref<SceneObject> speedBille;  ///< shown once it has snapped
    Ref<SurfaceEffector> surfaceEffector2D;
    float offsetMotionLevier = 0.02f;  ///< degrees by which it shakes
    float cntTourne = 0;
    bool shakeRight = false;
};

/// A pusher strokes back and forth. Touches drop balls: one each, or a stream while they are held. In fill mode balls go on
/// falling at the first place, at four times the speed, until the lever snaps.
class MachinePoussoir : public BancLevier {
    COMPONENT(MachinePoussoir)
public:
    void ResetBalance() override;
    void PhysicsStep() override;
    void FrameStep() override;
    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override { isPointerDown = false; }

    void Created() override;
    void Started() override;  ///< fill mode begins where its balls come from
    void Destroyed() override;

private:
    void PlacerBille(Vec3 place);
    void Pousser();
    void Vite(bool vite);

    Ref<BilleBalance> bille;
    Ref<SceneObject> parentBille, parentPoussoir;
    float offsetMotionPoussoir = 0.02f;  ///< units a second
    float tpsAnimPoussoir = 0.2f, pausePOussoir = 0.5f;  ///< seconds of a stroke, and before one forward
    bool instanceBilleManuel = false;    ///< one ball a touch
    float tpsInstanceBille = 0.1f;       ///< seconds between balls of a stream
    bool testSimulationRemplissage = false;

    std::vector<Ref<BilleBalance>> listBille;
    int cnNbBilles = 0;
    Vec3 poussoirInitPos, position;
    float distancePoussoir = 0, cntPoussoir = 0, pause = 0, cntInstanceBille = 0;
    bool enAvant = false, isPointerDown = false, hasInstanceBille = false, vite_ = false;
};
