/*
 * Describes the fields of the physics components and enters bodies and joints in the Solver while
 * they run. The number that Solver::Add returns is kept in the component, and a new one replaces
 * it at each switching on. ForceArea passes its force on to the bodies that overlap it.
 */
#include "engine/physics/Body.h"

#include "engine/data/Describe.h"
#include "engine/physics/Solver.h"
#include "engine/scene/Scene.h"

DESCRIBE(Body, Component) {
    FIELD(kinematic);
    FIELD(velocity);
    FIELD(angularVelocity);
    FIELD(mass);
    FIELD(gravityScale);
    FIELD(damping);
    FIELD(angularDamping);
    FIELD(fixedRotation);
}

DESCRIBE(SurfaceEffector, Component) { FIELD(speed); }

DESCRIBE(ForceArea, Component) { FIELD(force); }

DESCRIBE(Joint, Component) {
    FIELD(connected);
    FIELD(anchor);
}

DESCRIBE(Hinge, Joint) {
    FIELD(motor);
    FIELD(motorSpeed);
    FIELD(maxTorque);
    FIELD(limits);
    FIELD(lowest);
    FIELD(highest);
}

DESCRIBE(Spring, Joint) {
    FIELD(connectedAnchor);
    FIELD(length);
    FIELD(frequency);
    FIELD(dampingRatio);
}

std::vector<Ref<Collider>> Body::Colliders() const {
    std::vector<Ref<Collider>> own;
    // A shape below may have a nearer body of its own; comparing CarryingBody leaves it to that
    // one.
    for (const Ref<Collider>& collider : Object().GetAll<Collider>())
        if (collider->CarryingBody() == this) own.push_back(collider);
    return own;
}

void Body::Switched(bool running) {
    if (running) number_ = Solver::Add(*this);
    else Solver::Remove(*this);
}
void Joint::Switched(bool running) {
    if (running) number_ = Solver::Add(*this);
    else Solver::Remove(*this);
}

void ForceArea::OverlapStayed(const Contact& contact) {
    // A shape without a body is skipped. Forces add up, so two areas overlapping one body both
    // push it.
    if (Ref<Body> body = contact.other.CarryingBody()) body->AddForce(force);
}
