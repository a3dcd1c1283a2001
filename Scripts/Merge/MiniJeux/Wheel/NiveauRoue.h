#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/data/Event.h"
#include "engine/math/Curve.h"
#include "engine/scene/SceneObject.h"

class LineRenderer;
class RoueMiniJeu1;
class Waypoints;

enum class ActionCochon {
    Pont,          ///< walks, and stops at the end of the bridge
    Courir,
    Saut,          ///< jumps along a path
    Roue,          ///< walks, and stops at the wheel
    ChangeCochon,  ///< rides the world's vehicle
    TutoSaut       ///< waits for the player's first jump
};

/// A stretch of the mascot's way.
struct InfosRouteCochon {
    int indexDestination = 0;  ///< the last of the world's points that belong to it
    ActionCochon actionCochon = ActionCochon::Courir;
    Ref<Waypoints> waypoints;  ///< of a jump or of a ride along a path
    Curve curveEasing;         ///< the speed of a jump
    bool toSnapPosition = false;
    Ref<SceneObject> snapPosition;  ///< where it begins
    bool toFollowSpline = false, toRotateTransform = false;
};

/// The place of a world: its wheel, then a bridge, then the way to the next wheel.
class NiveauRoue : public Component {
    COMPONENT(NiveauRoue)
public:
    /// The first stretch of a kind; -1 for none.
    int Premier(ActionCochon action) const;
    Vec3 Destination(int etape) const { return listDestination.at(size_t(listInfosCochon.at(size_t(etape)).indexDestination))->Position(); }

    std::vector<InfosRouteCochon> listInfosCochon;
    std::vector<Ref<SceneObject>> listDestination;

    // Its vehicle, with and without the mascot

    void MonterEnVoiture(bool assis);
    Ref<SceneObject> transportCochon, transportVideCochon, posSiegetransport;
    std::vector<Ref<SceneObject>> transformToRotate;
    int afficheTransportRoue = -1, afficheTransportFin = -1;  ///< the points where it waits
    Ref<SceneObject> afficheTransportRoueForce;
    std::vector<Ref<LineRenderer>> rails;  ///< under its wheels, all along its way

    Ref<SceneObject> posAiles;  ///< where the jump into the wheel begins
    Event<> actionFinPont;      ///< the mascot has crossed the bridge

    void Started() override;
};

/// A token on the way.
class CollectableRoue : public Component {
    COMPONENT(CollectableRoue)
public:
    const Ref<SceneObject>& GetTrJeton() const { return jeton; }

private:
    Ref<SceneObject> jeton;
};

struct CollectablesParNiveauRoue {
    std::vector<Ref<CollectableRoue>> listCollectableRoue;  ///< those before the wheel first
};

/// What the walking mascot touches.
class CochonRamasse : public Component {
    COMPONENT(CochonRamasse)
public:
    void OverlapBegan(const Contact& contact) override;
    void OverlapStayed(const Contact& contact) override;
    void FixedStep() override;

private:
    Ref<RoueMiniJeu1> _roueMiniJeu1;
    bool inObstacle = false;
    int sansObstacle = 0;  ///< steps since it last touched one: they may overlap
};
