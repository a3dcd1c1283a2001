#pragma once
#include <map>
#include <string>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"
#include "engine/math/Curve.h"

class BilleCoinPusher;
class MachineCoinPusher;
class NiveauStaticSO;
class Waypoints;

/// How one ball goes along a way.
struct CourseBille {
    int numBille = 0;         ///< its place in the queue: 0 is the very end
    float depart = 0;         ///< the distance at which it starts
    bool isDepart0 = false;   ///< DEPART is a fraction
    float offset = 0;         ///< its place lies so much further back
    float destination0 = -1;  ///< the fraction at which it ends, in place of the queue; -1 for none
    float speedAvant = -1;    ///< with which it comes; the way's own when not above 0
    bool isVidage = false;    ///< a machine empties: faster
    Action<float> onCompleteWithSpeed{};  ///< after onComplete
};

/// A way that balls roll along: a pipe, a chute, a lane inside a machine. Several may roll on it at once. A ball stops at
/// its place in the queue at the way's end, and hands its speed on to the next way. Distances are in units of the world;
/// a fraction runs from 0 at the way's start to 1 at its end.
class TrajetBille : public AsyncBehaviour {
    COMPONENT(TrajetBille)
public:
    /// Shows the ball, rolls it, and hides it at the end.
    void PlayTrajet(Ref<BilleCoinPusher> Bille, Action<> onComplete = {}, CourseBille course = {});
    Task<float> Rouler(Ref<BilleCoinPusher> bille, CourseBille course = {});  ///< the same, to await; yields its speed

    // Places on it

    float GetPositionBilleSpline(int numBille, float offset = 0);  ///< distance of a place in the queue
    Vec3 GetPositionBille(int numBille, float offset = 0);
    Vec3 GetPosition(float distance);
    Vec3 GetPositionRatio(float fraction) const;
    struct Point {
        float fraction;
        Vec3 position;
    };
    Point Get(float pointPrecedent) const;  ///< where the next ball touches the one at this fraction
    float Longueur();
    /// Lays the lines below that object along it, up to this fraction.
    void Tracer(SceneObject& dessin, float jusqua = 1) const;

    /// Called while a ball is at this percent of the way, in each frame.
    void AddEvent(int perc, Action<> action);
    void RemoveEvent(int perc, const Action<>& action = {});  ///< whatever is there, or only this one

    // The machines at its ends

    bool IsSameId(const std::string& id) const;
    bool IsSameIdMachineFin(const std::string& id) const;
    Ref<MachineCoinPusher> GetMachine() const { return _idMachineDepart; }
    void RecupMachineId();  ///< it ends at the machine that it is part of; not used yet

    float GetSpeed() const;  ///< not used yet
    float lastSpeed = 0;     ///< of the last ball that came to the end
    static float gravite;    ///< for all ways

    // Authored, or set by who builds the level

    Ref<MachineCoinPusher> _idMachineDepart, _idMachineFin;
    int chemin = -1;  ///< the lamp of an accumulator to which it leads, see PlanNiveau
    Ref<Waypoints> _waypoints;
    Shared<NiveauStaticSO> _niveauStaticSo;
    float speed = 2;
    bool UseGravity = true;  ///< faster downhill; otherwise by the curve
    Curve _curve{{{0, 1}}};
    bool isTuyau = true;
    bool activeSorting = false;  ///< its balls are drawn above other sprites
    float sizeBille = 0.12096f;

private:
    Task<> Jouer(Ref<BilleCoinPusher> bille, Action<> onComplete, CourseBille course);

    std::map<int, Action<>> Events;
    float lengthSpline = 0;  ///< 0 until it was measured
};
