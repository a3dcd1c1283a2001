#pragma once
#include "Scripts/Utilities/EventSO.h"
#include "engine/core/Shared.h"
#include "engine/scene/Component.h"

class BilleBalance;
class Body;

/// How the balls of a test bench tell it what happens to them.
class BilleBalanceEventSO : public GenericEventSO<Ref<BilleBalance>> {
    ASSET(BilleBalanceEventSO)
public:
    static Event<Ref<Body>> OnBilleVidageComplete;  ///< one has come to its end
};

/// A ball that real physics moves. It counts once it has touched the bench, or a ball that counts already.
class BilleBalance : public Component {
    COMPONENT(BilleBalance)
public:
    void ResetBille() { hasCollision = false; }

    void Collided(const Contact& contact) override;
    void OverlapBegan(const Contact& contact) override;

private:
    Shared<BilleBalanceEventSO> eventCollisionBalance;
    bool hasCollision = false;
};
