/*
 * Takes the mascot through a run along course, a jump along bond and a second of rest, again and
 * again. Each movement is awaited, so they never overlap.
 */
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/SautCochon.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/data/Describe.h"

/// Sends the mascot of Essais/Saut along its paths.
class EssaiSaut : public AsyncBehaviour {
    COMPONENT(EssaiSaut)
public:
    void Started() override { Courir(); }

private:
    Task<> Courir();
    Ref<SautCochon> saut;
    Ref<Waypoints> course, bond;
    Ref<CochonCoinPusher> cochon;
    Curve curve;
};

DESCRIBE(EssaiSaut, AsyncBehaviour) {
    REQUIRED(saut);
    REQUIRED(course);
    REQUIRED(bond);
    REQUIRED(cochon);
    FIELD(curve);
}

Task<> EssaiSaut::Courir() {
    for (;;) {
        cochon->PlayAnimation(AnimeCochon::Courir);
        co_await saut->FollowSpline(course, 1.2f);
        // The shadow is off only during the jump, and comes back once the awaited jump is over.
        cochon->DisplayOmbre(false);
        co_await saut->SauterCochon(bond, curve, 1.6f);
        cochon->DisplayOmbre(true);
        co_await AsyncDelay(1.f);
    }
}
