#pragma once
#include <string>
#include <vector>

#include "Scripts/PhysicsAnimation/PhysicsRecordable.h"
#include "Scripts/Utilities/EventSO.h"
#include "engine/core/Shared.h"
#include "engine/data/Asset.h"

class Animator;
class Body;
class ForceArea;
class Hinge;
class ItemMiniJeu;
class Sprite;
class SpriteRenderer;
class Spring;
class Text;

// What stands on the pinball's table. While a recorded run plays no contact counts: the recording calls Activate, which shows
// the same without touching the ball. Otherwise a real ball plays with them, as it did when the runs were recorded.

class ElementFlipper : public PhysicsActivable {
    COMPONENT(ElementFlipper)
public:
    bool IsActivatedThisFrame() override { return HitThisFrame; }
    void PhysicsStep() override { HitThisFrame = false; }

    void Collided(const Contact& contact) override;
    void OverlapBegan(const Contact& contact) override { Collided(contact); }

protected:
    virtual void Toucher(const Contact& contact);  ///< by a real ball; unless it says otherwise, it answers and is hit
    bool HitThisFrame = false;
};

class BouncerSO : public Asset {
    ASSET(BouncerSO)
public:
    float repulsiveForce = 6;  ///< the ball's speed when it leaves
};
class BatteurSO : public Asset {
    ASSET(BatteurSO)
public:
    float tpsAttente = 0.3f;  ///< seconds for which a bat stays up
};

/// Sends a ball on at a set speed, the way it flies two steps after it was hit: its bounce is over then.
class Repousse {
public:
    void Prendre(const Contact& contact);
    void PhysicsStep(const BouncerSO& force);

private:
    Ref<Body> rb;
    int waitingFrame = 0;
};

/// Raised by the ball, it throws it up again.
class BatteurController : public ElementFlipper {
    COMPONENT(BatteurController)
public:
    void Activate() override;
    void PhysicsStep() override;

protected:
    void Toucher(const Contact& contact) override;

private:
    float speed = 2;  ///< of its motor
    Ref<Hinge> hingeJoint2D;
    Shared<BatteurSO> _batteurSo;
    float tpsDescente = 0;
    bool resetPos = true;  ///< it is down
};

/// A bumper.
class Bouncer : public ElementFlipper {
    COMPONENT(Bouncer)
public:
    void Activate() override;
    void PhysicsStep() override;
    bool IsScorableElement() override { return true; }
    void Started() override;

protected:
    void Toucher(const Contact& contact) override;

private:
    Shared<BouncerSO> _bouncerSo;
    Ref<SceneObject> toBounceAnim;
    Ref<Text> montantText;
    Shared<IntEventSO> scoreEvent;
    bool animBounce = true;
    int montant = 10;
    float scaleInit = 1;
    Repousse repousse;
};

/// A star that turns once round when it is hit.
class EtoileFlipper : public ElementFlipper {
    COMPONENT(EtoileFlipper)
public:
    void Activate() override;
    void PhysicsStep() override;
    bool IsScorableElement() override { return true; }
    void Tourne();
    void Started() override;

private:
    float tpsAnim = 0.6f;
    std::vector<Ref<SceneObject>> toSpin;
    Shared<IntEventSO> scoreEvent;
    Ref<Text> montantText;
    int montant = 50;
    Vec3 mEulerAngle;
    bool touched = false;
    float cntTourne = 0;
};

/// Decor that plays a clip.
class HitAnimFlipper : public ElementFlipper {
    COMPONENT(HitAnimFlipper)
public:
    void Activate() override;

private:
    Ref<Animator> _animator;
};

/// A slot at the bottom of the table, where a run ends.
class MultiplicateurGainPinBall : public ElementFlipper {
    COMPONENT(MultiplicateurGainPinBall)
public:
    void SetMultiplicateur(int index, int multiplicateur);  ///< 0: it gives nothing
    const Ref<Text>& GetMontant() const { return montant; }

    void Activate() override;
    void PhysicsStep() override;
    int IsElementFin() override { return _index; }

protected:
    void Toucher(const Contact& contact) override;

private:
    Ref<ItemMiniJeu> listItems;  ///< what shows a slot without a multiplier, and one with
    Ref<Text> montant;
    Shared<IntEventSO> multiplicateurGainSO;
    int _index = 0;
};

/// A wall that rises for some seconds when the ball has passed a lane from its entry to its exit.
class MurFlipper : public ElementFlipper {
    COMPONENT(MurFlipper)
public:
    void Activate() override;
    void PhysicsStep() override;
    bool IsElementMur() override { return true; }
    void ResetMur() { activationMur = false; }  ///< not used yet
    void Created() override;

    // The lane's zones

    void PasseCheckActivation();
    void TriggerMilieu();
    void PassAcceleration();

protected:
    void Toucher(const Contact&) override {}

private:
    float tmpMur = 0;
    Ref<SceneObject> MurAActiver;
    int tpsRajoutMur = 5;
    bool activeOnce = true;
    Ref<Text> textTmpsMur;
    Ref<ForceArea> accelerationEffect;      ///< of the lane
    bool activeAccelerateurManuel = false;  ///< it works only once the lane was passed
    float tpsActivationAcceleration = 0;
    bool activationMur = false, isMilieuActif = false;
    enum { Aucun, Entree, Sortie } lastActif = Aucun;
};

class OiseauFlipper : public ElementFlipper {
    COMPONENT(OiseauFlipper)
public:
    void Activate() override;
    void ResetElement() override;
    void PhysicsStep() override;
    void Created() override { ResetElement(); }

private:
    Ref<SpriteRenderer> _renderer;
    Shared<Sprite> normal, hit;
    float tpsRetourneNormal = 1, cntRetourneNormal = 0;
};

/// A plant that opens and closes by turns. Closing it throws the ball back.
class PlanteFlipper : public ElementFlipper {
    COMPONENT(PlanteFlipper)
public:
    void Activate() override;
    void ResetElement() override;
    void PhysicsStep() override;
    void Created() override { ResetElement(); }

protected:
    void Toucher(const Contact& contact) override;

private:
    void Montrer(bool fermee);

    Ref<SpriteRenderer> _renderer;
    Shared<Sprite> ferme, ouverte;
    Ref<SceneObject> colliderferme;
    std::vector<Ref<SceneObject>> colliderouverte;
    Shared<BouncerSO> _bouncerSo;
    float tpsNonCollision = 0.5f, tpsPasCollision = 0;
    bool isFermee = true;
    Repousse repousse;
};

/// A plate on a spring: the ball presses it down, and it throws the ball back.
class Poussoir : public ElementFlipper {
    COMPONENT(Poussoir)
public:
    void Activate() override;
    void PhysicsStep() override;
    bool IsElementPoussoir() override { return true; }
    void Created() override;

protected:
    void Toucher(const Contact& contact) override;

private:
    Vec2 Haut() const;
    void PousserSocle(float force);
    void Etirer(float longueur);

    Ref<SceneObject> parentRessort;  ///< the spring's picture
    Ref<SceneObject> parentSocle;    ///< the plate
    Ref<Spring> _springJoint;
    float posYNormal = 1, posYBas = 0.5f, posYForce = 1.3f;  ///< the spring's lengths
    float tpsDescendre = 0.15f;
    bool testNonRigidbody = false;  ///< the plate is put where it belongs, and no force moves it
    float repulsiveForce = 100, repulsiveForceDown = 50;
    bool onCollision = false, waitForRestSocle = false;
    Ref<Body> _rb, billeRg;
    float posYSocleNormal = 0, posYSocleBas = 0;
    float tpsDescente = 0, tpsPasCollision = 0;
};

/// A hole that catches the ball and shoots it out elsewhere. Recorded runs only show the ball's way.
class Propulsion : public PhysicsRecordable {
    COMPONENT(Propulsion)
public:
    void OverlapBegan(const Contact& contact) override;
    void PhysicsStep() override;

private:
    void PropulseBille();

    Ref<SceneObject> trSortie;  ///< its upper side is where the ball goes
    float forcePropulsion = 300;
    Ref<SceneObject> toReactive;  ///< hidden while the ball is inside
    bool hasAttenteSortie = false;
    float tpsAttenteSortie = 2, tpsReactive = 0.2f, cntReactive = 0;
    bool toReactiveGO = false, hasPropulseBille = false;
    Ref<Body> rg;
};
