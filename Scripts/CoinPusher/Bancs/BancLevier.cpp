/*
 * A bench counts balls as they report contact. Each full count lowers a target angle by a notch,
 * and the physics step turns the lever towards that target. A snap jumps to the largest angle and
 * stops both counting and turning until ResetBalance. The derived benches run the base step first
 * and then add their own motion: one shakes its lever and runs a belt after the snap, the other
 * strokes a pusher and drops balls from a pool.
 */
#include "Scripts/CoinPusher/Bancs/BancLevier.h"

#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/physics/Body.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(BancLevier, PhysicsRecordable) {
    REQUIRED(levier);
    FIELD(triggerSnapLevier);
    REQUIRED(eventCollisionBalance);
    FIELD(nbBilles);
    FIELD(levierInverse);
    FIELD(maxAngle);
    FIELD(offsetLevier);
    FIELD(NbBilleCranLevier);
    FIELD(tpsAnimLevier);
    FIELD(VidageStart);
    METHOD(ResetBalance);
    METHOD(DescendreLevier);
    METHOD(SnapLevierMax);
}

void BancLevier::Created() {
    // OnCollision is virtual, so a derived bench gets the event in its own override and must pass
    // it on to the base for the notches to be counted.
    eventCollisionBalance->OnEventRaised.Add({this, &BancLevier::OnCollision});
    ResetBalance();
}

void BancLevier::ResetBalance() {
    cntBilleCranLevier = 0;
    hasSnapLevier = false;
    angle_ = cible_ = 0;
    if (triggerSnapLevier) triggerSnapLevier->SetActive(true);
    Poser();
    AfficherNombre(0);
}

void BancLevier::AfficherNombre(int nombre) const {
    if (nbBilles) nbBilles->SetText("nombre de billes : " + std::to_string(nombre));
}

// angle_ and cible_ are kept positive whichever way the lever turns; the sign is applied only
// here, so the comparisons and limits elsewhere need no second case.
void BancLevier::Poser() { levier->SetLocalAngle(levierInverse ? -angle_ : angle_); }

void BancLevier::OnCollision(Ref<BilleBalance>) {
    // With 10 balls to a notch, balls 1 to 9 return here and the tenth starts the count again.
    // After a snap the first test ends the line before anything is counted.
    if (hasSnapLevier || ++cntBilleCranLevier < NbBilleCranLevier) return;
    cntBilleCranLevier = 0;
    DescendreLevier();
}

// Adds to the target, not to the present angle, so a notch earned while the lever still moves is
// not lost.
void BancLevier::DescendreLevier() { cible_ = std::min(cible_ + offsetLevier, maxAngle); }

void BancLevier::PhysicsStep() {
    if (hasSnapLevier || angle_ >= cible_) return;
    // With the defaults this is 1 / 0.2 = 5 degrees a second, or 0.1 degree in a step of 0.02 s.
    // The minimum stops the lever exactly on the target.
    angle_ = std::min(angle_ + offsetLevier / tpsAnimLevier * Time::FixedStep(), cible_);
    Poser();
}

void BancLevier::SnapLevierMax() {
    hasSnapLevier = true;
    angle_ = cible_ = maxAngle;
    if (triggerSnapLevier) triggerSnapLevier->SetActive(false);
    Poser();
    VidageStart();
}

// The balance

DESCRIBE(MachineBalance, BancLevier) {
    FIELD(speedBille);
    REQUIRED(surfaceEffector2D);
    FIELD(offsetMotionLevier);
}

void MachineBalance::ResetBalance() {
    BancLevier::ResetBalance();
    cnNbBilles = 0;
    if (speedBille) speedBille->SetActive(false);
    surfaceEffector2D->SetEnabled(false);
}

void MachineBalance::OnCollision(Ref<BilleBalance> bille) {
    if (!hasSnapLevier) AfficherNombre(++cnNbBilles);
    BancLevier::OnCollision(bille);
}

void MachineBalance::SnapLevierMax() {
    if (speedBille) speedBille->SetActive(true);
    surfaceEffector2D->SetEnabled(true);
    // An elapsed timer makes the next physics step choose a direction before it moves.
    cntTourne = 0;
    BancLevier::SnapLevierMax();
}

void MachineBalance::PhysicsStep() {
    constexpr float DEMI_PERIODE = 0.1f;
    BancLevier::PhysicsStep();
    if (!hasSnapLevier) return;
    if (cntTourne <= 0) {
        cntTourne = DEMI_PERIODE;
        shakeRight = !shakeRight;
    }
    cntTourne -= Time::FixedStep();
    // Each half period covers offsetMotionLevier: 0.02 / 0.1 = 0.2 degrees a second for about 0.1
    // s, then the same way back. The base step leaves the angle alone after a snap, so nothing
    // pulls against this.
    angle_ += offsetMotionLevier / DEMI_PERIODE * Time::FixedStep() * (shakeRight ? 1.f : -1.f);
    Poser();
}

// The pusher

DESCRIBE(MachinePoussoir, BancLevier) {
    REQUIRED(bille);
    REQUIRED(parentBille);
    REQUIRED(parentPoussoir);
    FIELD(offsetMotionPoussoir);
    FIELD(tpsAnimPoussoir);
    FIELD(pausePOussoir);
    FIELD(instanceBilleManuel);
    FIELD(tpsInstanceBille);
    FIELD(testSimulationRemplissage);
}

void MachinePoussoir::Created() {
    poussoirInitPos = parentPoussoir->LocalPosition();
    cntPoussoir = tpsAnimPoussoir;
    // Fill mode implies manual mode, which keeps FrameStep from running down cntInstanceBille
    // while PhysicsStep uses it.
    instanceBilleManuel |= testSimulationRemplissage;
    BancLevier::Created();
}

// The time scale is global and would outlast the bench.
void MachinePoussoir::Destroyed() { Vite(false); }

void MachinePoussoir::ResetBalance() {
    BancLevier::ResetBalance();
    cnNbBilles = 0;
    hasInstanceBille = false;
    Vite(false);
    for (const Ref<BilleBalance>& une : listBille) {
        une->Object().SetActive(false);
        une->ResetBille();
    }
}

void MachinePoussoir::Vite(bool vite) {
    if (std::exchange(vite_, vite) != vite) Time::SetScale(vite ? 4.f : 1.f);
}

void MachinePoussoir::PlacerBille(Vec3 place) {
    // Balls put away by ResetBalance stay in the list, inactive, and are used again before a new
    // one is copied. The insertion returns a valid iterator even when the vector has moved its
    // contents.
    auto libre = std::find_if(listBille.begin(), listBille.end(), [](const auto& une) { return !une->Object().IsActive(); });
    if (libre == listBille.end()) libre = listBille.insert(libre, Scene::Copy(bille, *parentBille));
    position = {place.x, place.y, 0};
    (*libre)->Object().SetPosition(position);
    (*libre)->Object().SetActive(true);
    AfficherNombre(++cnNbBilles);
    cntInstanceBille = tpsInstanceBille;
    hasInstanceBille = testSimulationRemplissage;
    if (testSimulationRemplissage) Vite(true);
}

void MachinePoussoir::Started() {
    if (testSimulationRemplissage) PlacerBille(parentBille->Position());
}

void MachinePoussoir::PointerDown(const PointerEvent& event) {
    isPointerDown = true;
    cntInstanceBille = 0;
    if (instanceBilleManuel) PlacerBille(event.point);
}

void MachinePoussoir::FrameStep() {
    // The countdown runs only while a touch is held. If the touch hits nothing it stays expired,
    // so the next frame tries again.
    if (instanceBilleManuel || !isPointerDown || (cntInstanceBille -= Time::Delta()) > 0) return;
    if (const TouchHit touche = Touch::Find(Input::Pointer())) PlacerBille(touche.point);
}

void MachinePoussoir::PhysicsStep() {
    BancLevier::PhysicsStep();
    Pousser();
    if (!hasInstanceBille || (cntInstanceBille -= Time::FixedStep()) > 0) return;
    // Cleared first, because PlacerBille sets it again to keep the stream going; after a snap it
    // stays cleared.
    hasInstanceBille = false;
    if (hasSnapLevier) Vite(false);
    else PlacerBille(position);
}

void MachinePoussoir::Pousser() {
    // Only the forward stroke waits. At the start enAvant is false and the distance is 0, so the
    // first backward stroke stands still.
    if (enAvant && (pause -= Time::FixedStep()) > 0) return;
    const float pas = offsetMotionPoussoir * Time::FixedStep();
    distancePoussoir = std::max(distancePoussoir + (enAvant ? pas : -pas), 0.f);
    parentPoussoir->SetLocalPosition(poussoirInitPos + Vec3{distancePoussoir, 0, 0});
    if ((cntPoussoir -= Time::FixedStep()) > 0) return;
    cntPoussoir = tpsAnimPoussoir;
    enAvant = !enAvant;
    pause = pausePOussoir;
}
