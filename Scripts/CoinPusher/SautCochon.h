#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/math/Curve.h"

class CochonCoinPusher;
class Waypoints;

/// Takes the mascot along a path, running or in one jump. It moves its own object unless another one is given; speeds are
/// units of the world a second.
class SautCochon : public AsyncBehaviour {
    COMPONENT(SautCochon)
public:
    /// Holds still while the mini-game is paused. TRANSFORMTOROTATE turn to where it goes.
    Task<> FollowSpline(Ref<Waypoints> waypoints, float speedCochon, Ref<SceneObject> parentCochon = {},
                        std::vector<Ref<SceneObject>> transformToRotate = {});

    /// CURVE: factors of the speed, along the path from 0 to 1. With 1 it takes half as long as a run.
    Task<> SauteCochon(Ref<Waypoints> waypoints, Curve curve, float speedCochon, Ref<SceneObject> parentCochon = {}) {
        return Sauter(waypoints, curve, speedCochon, parentCochon, false);
    }
    /// The same, holding still while the mini-game is paused.
    Task<> SauterCochon(Ref<Waypoints> waypoints, Curve curve, float speedCochon, Ref<SceneObject> parentCochon = {}) {
        return Sauter(waypoints, curve, speedCochon, parentCochon, true);
    }

private:
    Task<> Sauter(Ref<Waypoints> waypoints, Curve curve, float speedCochon, Ref<SceneObject> parentCochon, bool attendLeJeu);
    void Monter();

    Ref<CochonCoinPusher> cochon;
    bool finiJump = false;  ///< it has taken off
};
