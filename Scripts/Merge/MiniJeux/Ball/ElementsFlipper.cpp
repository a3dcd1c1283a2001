/*
 * Gives the elements of the table their reaction to the ball. A contact passes from Collided to
 * Toucher, which by default marks the element as hit and calls Activate. What changes the ball's
 * own motion directly is kept in Toucher and PhysicsStep, so that playback can call Activate
 * alone. Timers are floats that Reste counts down in PhysicsStep, and the base PhysicsStep clears
 * HitThisFrame for the next step. MurFlipper is driven by the zones of its lane instead of by
 * contacts, and Propulsion stands apart, with a cycle of its own.
 */
#include "Scripts/Merge/MiniJeux/Ball/ElementsFlipper.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Merge/MiniJeux/CommunMiniJeu.h"
#include "Scripts/PhysicsAnimation/BilleRecorder.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/anim/Animator.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/physics/Body.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

constexpr const char* BILLE = "Player";

/// Counts down in game time; true while some is left.
static bool Reste(float& temps) {
    // The test comes before the subtraction, so the step that uses up the rest still counts as
    // true. With a step of 0.1, 0.15 goes to 0.05 and then to -0.05, both true, and the third call
    // is false. The value can thus end a little below 0.
    if (temps <= 0) return false;
    temps -= Time::FixedStep();
    return true;
}

// What they share

DESCRIBE(ElementFlipper, PhysicsActivable) {}
DESCRIBE(BouncerSO, Asset) { FIELD(repulsiveForce); }
DESCRIBE(BatteurSO, Asset) { FIELD(tpsAttente); }

void ElementFlipper::Collided(const Contact& contact) {
    if (!BilleRecorder::IsPlayingSimulation) Toucher(contact);
}

void ElementFlipper::Toucher(const Contact&) {
    HitThisFrame = true;
    Activate();
}

void Repousse::Prendre(const Contact& contact) {
    rb = contact.other.CarryingBody();
    // The first PhysicsStep brings this to 1 and returns, the second brings it to 0 and acts. A
    // new hit in between replaces the body and starts the wait again.
    waitingFrame = 2;
}

void Repousse::PhysicsStep(const BouncerSO& force) {
    if (!rb || --waitingFrame > 0) return;
    constexpr float IMMOBILE = 0.00001f;
    const float vitesse = rb->velocity.Length();
    // Only the direction is kept: a ball at (3, 4) has speed 5, and with a force of 6 it leaves at
    // (3.6, 4.8). One that hardly moves is stopped instead, which avoids a division by 0.
    rb->velocity = vitesse > IMMOBILE ? rb->velocity / vitesse * force.repulsiveForce : Vec2();
    rb = {};
}

// The bat

DESCRIBE(BatteurController, ElementFlipper) {
    FIELD(speed);
    REQUIRED(hingeJoint2D);
    REQUIRED(_batteurSo);
}

void BatteurController::Toucher(const Contact& contact) {
    if (contact.Tag() == BILLE) ElementFlipper::Toucher(contact);
}

void BatteurController::Activate() {
    SFXManager::PlayFX(CommonSFX::EjectBille);
    hingeJoint2D->motorSpeed = speed;
    resetPos = false;
    tpsDescente = _batteurSo->tpsAttente;
}

void BatteurController::PhysicsStep() {
    // resetPos makes the motor turn back once for each wait. It starts out true, so the motor is
    // left alone until the first hit, and a hit while the bat is up sets the wait back to full.
    if (!resetPos && !Reste(tpsDescente)) {
        resetPos = true;
        hingeJoint2D->motorSpeed = -speed;
    }
    ElementFlipper::PhysicsStep();
}

// The bumper

DESCRIBE(Bouncer, ElementFlipper) {
    REQUIRED(_bouncerSo);
    FIELD(toBounceAnim);
    FIELD(montantText);
    REQUIRED(scoreEvent);
    FIELD(animBounce);
    FIELD(montant);
}

void Bouncer::Started() {
    if (montantText) montantText->SetText(std::to_string(montant));
    // Noted once, so that a bounce cut short by the next hit still returns to the true size. With
    // animBounce on, toBounceAnim must be set.
    if (animBounce) scaleInit = toBounceAnim->LocalScale().x;
}

void Bouncer::Toucher(const Contact& contact) {
    ElementFlipper::Toucher(contact);
    repousse.Prendre(contact);
}

void Bouncer::Activate() {
    SFXManager::PlayFX(CommonSFX::Ting, false);
    scoreEvent->RaiseEvent(montant);
    if (!animBounce) return;
    Tweens::Kill(toBounceAnim);
    Tweens::Scale(*toBounceAnim, scaleInit - 0.3f, 0.1f).OnEnd({this, [this] {
        Tweens::Scale(*toBounceAnim, scaleInit, 0.1f).Ease(Easing::OutBack);
    }});
}

void Bouncer::PhysicsStep() {
    repousse.PhysicsStep(*_bouncerSo);
    ElementFlipper::PhysicsStep();
}

// The star

DESCRIBE(EtoileFlipper, ElementFlipper) {
    FIELD(tpsAnim);
    FIELD(toSpin);
    REQUIRED(scoreEvent);
    FIELD(montantText);
    FIELD(montant);
}

void EtoileFlipper::Started() {
    if (montantText) montantText->SetText(std::to_string(montant));
    mEulerAngle = Object().LocalAngles();
}

void EtoileFlipper::Activate() {
    SFXMiniJeuManager::PlayFX(MiniJeuSFX::GainTirelire);
    scoreEvent->RaiseEvent(montant);
    Tourne();
}

void EtoileFlipper::Tourne() {
    touched = true;
    cntTourne = tpsAnim;
}

void EtoileFlipper::PhysicsStep() {
    if (touched) {
        touched = Reste(cntTourne);
        // One turn spread over tpsAnim: 360 / 0.6 is 600 degrees a second. The end sets the parts
        // to world angle 0 and does not rely on the sum of the steps. With a tpsAnim of 0, Reste
        // is false at once and the division is not reached.
        if (touched) mEulerAngle.z -= 360 / tpsAnim * Time::FixedStep();
        for (const Ref<SceneObject>& branche : toSpin) touched ? branche->SetLocalAngles(mEulerAngle) : branche->SetAngles({});
    }
    ElementFlipper::PhysicsStep();
}

// Decor

DESCRIBE(HitAnimFlipper, ElementFlipper) { REQUIRED(_animator); }

void HitAnimFlipper::Activate() { _animator->Play("hitFlipperHit"); }

// The slot

DESCRIBE(MultiplicateurGainPinBall, ElementFlipper) {
    REQUIRED(listItems);
    REQUIRED(montant);
    REQUIRED(multiplicateurGainSO);
    FIELD(_index);
}

void MultiplicateurGainPinBall::SetMultiplicateur(int index, int multiplicateur) {
    _index = index;
    listItems->ResetItems();
    const auto& types = listItems->GetListItem();
    // The comparison serves as an index: entry 0 for a slot that gives nothing, entry 1 for one
    // with a multiplier. A multiplier of 0 or less also leaves the text empty.
    const size_t type = multiplicateur > 0;
    if (type < types.size() && !types[type].listImg.empty()) types[type].listImg[0]->SetActive(true);
    montant->SetText(multiplicateur < 1 ? "" : "<material=ZavEzovari SDF NomJoueurItem>X" + Texte::ToSpacedString(multiplicateur, 0));
}

void MultiplicateurGainPinBall::Toucher(const Contact& contact) {
    if (contact.Tag() == BILLE) ElementFlipper::Toucher(contact);
}

void MultiplicateurGainPinBall::Activate() {
    SFXManager::PlayFX(CommonSFX::PerleRentreDansCagnotte);
    multiplicateurGainSO->RaiseEvent(_index);
}

void MultiplicateurGainPinBall::PhysicsStep() {
    // Outside a simulation the hit flag is not cleared here, so a slot that was hit goes on
    // reporting it.
    if (BilleRecorder::IsSimulating) ElementFlipper::PhysicsStep();
}

// The wall

DESCRIBE(MurFlipper, ElementFlipper) {
    REQUIRED(MurAActiver);
    FIELD(tpsRajoutMur);
    FIELD(activeOnce);
    REQUIRED(textTmpsMur);
    FIELD(accelerationEffect);
    FIELD(activeAccelerateurManuel);
    METHOD(PasseCheckActivation);
    METHOD(TriggerMilieu);
    METHOD(PassAcceleration);
}

void MurFlipper::Created() {
    MurAActiver->SetActive(false);
    if (accelerationEffect) accelerationEffect->SetEnabled(!activeAccelerateurManuel);
}

// The zones form a small state machine: the middle counts only if the entry was the last end
// passed, and the exit raises the wall only if the middle counted. A ball coming the other way
// meets the exit first, which sets lastActif to Sortie, so the middle is ignored.
void MurFlipper::PasseCheckActivation() {
    if (BilleRecorder::IsPlayingSimulation) return;
    isMilieuActif = false;
    lastActif = Entree;
}

void MurFlipper::TriggerMilieu() {
    if (!BilleRecorder::IsPlayingSimulation && lastActif == Entree) isMilieuActif = true;
}

void MurFlipper::PassAcceleration() {
    if (BilleRecorder::IsPlayingSimulation || (isMilieuActif && activeOnce && activationMur)) return;
    if (isMilieuActif) {
        if (activeAccelerateurManuel && accelerationEffect) {
            accelerationEffect->SetEnabled(true);
            tpsActivationAcceleration = 1;
        }
        // Set by hand, because Toucher is empty in this class and contacts do not mark it.
        HitThisFrame = activationMur = true;
        Activate();
    }
    isMilieuActif = false;
    lastActif = Sortie;
}

void MurFlipper::Activate() {
    // Time is added, not restarted: 5 s on top of 2 s left makes 7. This is why PhysicsStep puts
    // tmpMur back to exactly 0, as Reste may leave it below.
    tmpMur += float(tpsRajoutMur);
    MurAActiver->SetActive(true);
}

void MurFlipper::PhysicsStep() {
    if (Reste(tmpMur)) {
        textTmpsMur->SetText(std::to_string(int(tmpMur)));
    } else {
        tmpMur = 0;
        MurAActiver->SetActive(false);
    }
    if (activeAccelerateurManuel && accelerationEffect && !Reste(tpsActivationAcceleration)) accelerationEffect->SetEnabled(false);
    ElementFlipper::PhysicsStep();
}

// The bird

DESCRIBE(OiseauFlipper, ElementFlipper) {
    REQUIRED(_renderer);
    REQUIRED(normal);
    REQUIRED(hit);
    FIELD(tpsRetourneNormal);
}

void OiseauFlipper::ResetElement() { _renderer->SetSprite(normal); }

void OiseauFlipper::Activate() {
    _renderer->SetSprite(hit);
    cntRetourneNormal = tpsRetourneNormal;
}

void OiseauFlipper::PhysicsStep() {
    if (!Reste(cntRetourneNormal)) ResetElement();
    ElementFlipper::PhysicsStep();
}

// The plant

DESCRIBE(PlanteFlipper, ElementFlipper) {
    REQUIRED(_renderer);
    REQUIRED(ferme);
    REQUIRED(ouverte);
    REQUIRED(colliderferme);
    FIELD(colliderouverte);
    REQUIRED(_bouncerSo);
    FIELD(tpsNonCollision);
}

void PlanteFlipper::Montrer(bool fermee) {
    isFermee = fermee;
    _renderer->SetSprite(fermee ? ferme : ouverte);
    colliderferme->SetActive(fermee);
    for (const Ref<SceneObject>& forme : colliderouverte) forme->SetActive(!fermee);
}

void PlanteFlipper::ResetElement() { Montrer(true); }
// A toggle, so playback matches the recording only if both start from the same state. ResetElement
// gives that start: closed.
void PlanteFlipper::Activate() { Montrer(!isFermee); }

void PlanteFlipper::Toucher(const Contact& contact) {
    // The toggle swaps the colliders near the ball, and a new contact right after it would toggle
    // the plant back.
    if (tpsPasCollision > 0) return;
    ElementFlipper::Toucher(contact);
    tpsPasCollision = tpsNonCollision;
    // Read after the toggle: true means that the plant has just closed. A ball that hits it open
    // is thrown back, one that hits it closed is not.
    if (isFermee) repousse.Prendre(contact);
}

void PlanteFlipper::PhysicsStep() {
    repousse.PhysicsStep(*_bouncerSo);
    Reste(tpsPasCollision);
    ElementFlipper::PhysicsStep();
}

// The spring

DESCRIBE(Poussoir, ElementFlipper) {
    REQUIRED(parentRessort);
    REQUIRED(parentSocle);
    REQUIRED(_springJoint);
    REQUIRED(_rb);
    FIELD(posYNormal);
    FIELD(posYBas);
    FIELD(posYForce);
    FIELD(tpsDescendre);
    FIELD(testNonRigidbody);
    FIELD(repulsiveForce);
    FIELD(repulsiveForceDown);
}

void Poussoir::Created() {
    _springJoint->length = posYNormal;
    Etirer(posYNormal);
    posYSocleNormal = parentSocle->LocalPosition().y;
    // The shift follows the spring's lengths: with 1 and 0.5, a plate resting at y -2 goes to -2 +
    // -2 * 0.5 / 1 = -3. posYNormal is a divisor and must not be 0.
    posYSocleBas = posYSocleNormal + posYSocleNormal * posYBas / posYNormal;
    _rb->kinematic = testNonRigidbody;
    _springJoint->SetEnabled(!testNonRigidbody);
}

Vec2 Poussoir::Haut() const { return parentSocle->Up().xy(); }
void Poussoir::Etirer(float longueur) { parentRessort->SetLocalScale({parentRessort->LocalScale().x, longueur, 1}); }

/// FORCE is along the plate's upper side in the world, but counted in the plate's own axes.
void Poussoir::PousserSocle(float force) {
    const Vec2 haut = Haut() * force;
    _rb->AddForce(parentSocle->Right().xy() * haut.x + Haut() * haut.y);
}

void Poussoir::Toucher(const Contact& contact) {
    if (onCollision || tpsPasCollision > 0) return;
    ElementFlipper::Toucher(contact);
    billeRg = contact.other.CarryingBody();
    if (testNonRigidbody && billeRg) billeRg->velocity = {};
}

void Poussoir::Activate() {
    SFXManager::PlayFX(CommonSFX::EjectBille);
    onCollision = true;
    tpsDescente = tpsDescendre;
    Etirer(posYBas);
    if (testNonRigidbody) {
        parentSocle->SetLocalY(posYSocleBas);
    } else {
        _springJoint->length = posYBas;
        PousserSocle(-repulsiveForceDown);
    }
}

void Poussoir::PhysicsStep() {
    // Comes a step after the release, so the ball gets its force before the plate is put back. The
    // exchange clears the flag, which makes this happen once.
    if (std::exchange(waitForRestSocle, false)) parentSocle->SetLocalY(posYSocleNormal);
    if (!onCollision) {
        Reste(tpsPasCollision);
    } else if (!Reste(tpsDescente)) {
        if (testNonRigidbody) {
            waitForRestSocle = true;
            if (billeRg) billeRg->AddForce(Haut() * repulsiveForce);
        } else {
            _springJoint->length = posYForce;
            PousserSocle(repulsiveForce);
        }
        billeRg = {};
        Etirer(posYForce);
        onCollision = false;
        tpsPasCollision = 1;
    }
    ElementFlipper::PhysicsStep();
}

// The hole

DESCRIBE(Propulsion, PhysicsRecordable) {
    REQUIRED(trSortie);
    FIELD(forcePropulsion);
    FIELD(toReactive);
    FIELD(hasAttenteSortie);
    FIELD(tpsAttenteSortie);
    FIELD(tpsReactive);
}

void Propulsion::OverlapBegan(const Contact& contact) {
    if (BilleRecorder::IsPlayingSimulation) return;
    rg = contact.other.CarryingBody();
    if (!rg) return;
    if (toReactive) toReactive->SetActive(false);
    if (hasAttenteSortie) {
        cntReactive = tpsAttenteSortie;
        rg->velocity = {};
        rg->Object().SetPosition(trSortie->Position());
        rg->kinematic = true;
    } else {
        PropulseBille();
    }
    toReactiveGO = true;
}

void Propulsion::PropulseBille() {
    if (!rg) return;
    rg->kinematic = false;
    // Cleared so that the shot does not depend on the speed at which the ball came in. kinematic
    // goes off before the force is added, since a kinematic body does not respond to forces.
    rg->velocity = {};
    rg->Object().SetPosition(trSortie->Position());
    rg->AddForce(trSortie->Up().xy() * forcePropulsion);
    hasPropulseBille = true;
    cntReactive = tpsReactive;
}

void Propulsion::PhysicsStep() {
    // cntReactive serves two waits in turn. With hasAttenteSortie the first, tpsAttenteSortie,
    // ends in the shot, and PropulseBille then sets the second, tpsReactive, after which
    // toReactive comes back: 2 s and 0.2 s by default. Without it the ball was shot on contact and
    // only the second wait runs.
    if (BilleRecorder::IsPlayingSimulation || !toReactiveGO || Reste(cntReactive)) return;
    if (hasAttenteSortie && !hasPropulseBille && rg) return PropulseBille();
    hasPropulseBille = toReactiveGO = false;
    if (toReactive) toReactive->SetActive(true);
}
