/*
 * Turns the contacts of a ball into news for its bench: the first one that counts raises the
 * shared event once, and overlaps with tagged zones snap the lever or bring the ball to rest.
 */
#include "Scripts/CoinPusher/Bancs/BilleBalance.h"

#include "Scripts/CoinPusher/Bancs/BancLevier.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/physics/Body.h"
#include "engine/scene/Scene.h"

Event<Ref<Body>> BilleBalanceEventSO::OnBilleVidageComplete = AtLoad(OnBilleVidageComplete);

DESCRIBE(BilleBalanceEventSO, Asset) {}

DESCRIBE(BilleBalance, Component) { FIELD(eventCollisionBalance); }

void BilleBalance::Collided(const Contact& contact) {
    if (hasCollision) return;
    const Ref<BilleBalance> autre = contact.Find<BilleBalance>();
    // Two balls that meet in the air do not count; one that lands on a ball already counted does,
    // so the count spreads up a pile.
    if (autre ? !autre->hasCollision : !contact.Find<BancLevier>()) return;
    hasCollision = true;
    if (eventCollisionBalance) eventCollisionBalance->RaiseEvent(this);
}

void BilleBalance::OverlapBegan(const Contact& contact) {
    if (contact.Tag() == "SNAP")
        if (const Ref<BancLevier> banc = contact.Find<BancLevier>()) banc->SnapLevierMax();
    if (contact.Tag() != "STOPBILLE") return;
    const Ref<Body> corps = Get<Body>();
    corps->kinematic = true;
    corps->velocity = {};
    corps->angularVelocity = 0;
    for (const Ref<Collider>& forme : corps->Colliders()) forme->SetEnabled(false);
    BilleBalanceEventSO::OnBilleVidageComplete(corps);
}
