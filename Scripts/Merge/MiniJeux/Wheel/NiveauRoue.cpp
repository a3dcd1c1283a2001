/*
 * Holds the route and vehicles of a wheel level and turns the pig's physics contacts into calls on
 * _roueMiniJeu1. CochonRamasse reports collected tokens at once, but merges the contacts with
 * obstacles into a single entry and a single exit, using a count of fixed steps without contact.
 */
#include "Scripts/Merge/MiniJeux/Wheel/NiveauRoue.h"

#include "Scripts/Merge/MiniJeux/Wheel/RoueMiniJeu1.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/data/Describe.h"
#include "engine/draw/LineRenderer.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"

RECORD(InfosRouteCochon) {
    FIELD(indexDestination);
    FIELD(actionCochon);
    FIELD(waypoints);
    FIELD(curveEasing);
    FIELD(toSnapPosition);
    FIELD(snapPosition);
    FIELD(toFollowSpline);
    FIELD(toRotateTransform);
}

RECORD(CollectablesParNiveauRoue) { FIELD(listCollectableRoue); }

DESCRIBE(NiveauRoue, Component) {
    REQUIRED(listInfosCochon);
    REQUIRED(listDestination);
    FIELD(transportCochon);
    FIELD(transportVideCochon);
    FIELD(posSiegetransport);
    FIELD(transformToRotate);
    FIELD(posAiles);
    FIELD(afficheTransportRoue);
    FIELD(afficheTransportFin);
    FIELD(afficheTransportRoueForce);
    FIELD(rails);
    FIELD(actionFinPont);
}

void NiveauRoue::Started() {
    constexpr float ROUES = 0.48f;
    // Each step that follows a spline rewrites the points of every rail, so the last such step
    // decides the line drawn.
    for (const InfosRouteCochon& etape : listInfosCochon)
        for (const Ref<LineRenderer>& rail : rails)
            if (etape.toFollowSpline) rail->points = etape.waypoints->GetSmoothPoints(Vec3(0, -ROUES, 0));
}

int NiveauRoue::Premier(ActionCochon action) const {
    for (size_t i = 0; i < listInfosCochon.size(); ++i)
        if (listInfosCochon[i].actionCochon == action) return int(i);
    // Callers must check for -1 before using the result as an index.
    return -1;
}

void NiveauRoue::MonterEnVoiture(bool assis) {
    if (!transportCochon || !transportVideCochon) return;
    // The empty vehicle takes the other's place before the swap, so the change does not show as a
    // jump.
    transportVideCochon->SetPosition(transportCochon->Position());
    transportCochon->SetActive(assis);
    transportVideCochon->SetActive(!assis);
}

DESCRIBE(CollectableRoue, Component) { REQUIRED(jeton); }

DESCRIBE(CochonRamasse, Component) { REQUIRED(_roueMiniJeu1); }

void CochonRamasse::OverlapBegan(const Contact& contact) {
    if (contact.Tag() == "ItemInvader") {
        if (const Ref<CollectableRoue> jeton = contact.Find<CollectableRoue>()) _roueMiniJeu1->RecolteItem(*jeton);
    } else {
        // The first contact counts like a continuing one, so the obstacle is entered without
        // waiting for the next step.
        OverlapStayed(contact);
    }
}

void CochonRamasse::OverlapStayed(const Contact& contact) {
    if (contact.Tag() != "Obstacle") return;
    sansObstacle = 0;
    if (!std::exchange(inObstacle, true)) _roueMiniJeu1->EnterObstacle();
}

void CochonRamasse::FixedStep() {
    constexpr int SORTI = 3;
    // Each contact sets the count back to 0, so the exit comes on the third step without one.
    // Passing straight from one obstacle to the next therefore causes no exit in between.
    if (!inObstacle || ++sansObstacle < SORTI) return;
    inObstacle = false;
    _roueMiniJeu1->ExitObstacle();
}
