/*
 * Drives boxes with depth through a Bullet world. Step hands each running box to Prepare, which
 * writes place and velocity only where they differ from the last exchange, then lets the world run
 * in as many parts as the fastest turning needs, and ends with TakeBack, which copies the result
 * to the objects. SolidBoxBody remembers the values last exchanged, so that a script's change can
 * be told from the library's own result. The boxes share one world, which lives as long as
 * something holds it.
 */
#include "engine/physics/Solids.h"

#include <btBulletDynamicsCommon.h>

#include <algorithm>

#include "engine/core/Declarations.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(SolidBox, Component) {
    FIELD(size);
    FIELD(kinematic);
    FIELD(velocity);
    FIELD(angularVelocity);
    FIELD(maxAngularSpeed);
    FIELD(mass);
    FIELD(gravityScale);
    FIELD(friction);
    FIELD(bounciness);
}

namespace {

constexpr float GRAVITY = -9.81f;
constexpr float MOST_TURN = 1.5f;  // radians in one step of the solver, which turns nothing further

btVector3 To(const Vec3& v) { return {v.x, v.y, v.z}; }
Vec3 From(const btVector3& v) { return {v.x(), v.y(), v.z()}; }

// Members are built in this order and destroyed in reverse; dynamics comes last because it uses
// the four before it.
struct World {
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld dynamics{&dispatcher, &broadphase, &solver, &configuration};
};

struct State {
    std::vector<SolidBox*> boxes;  // those that run
    bool automatic = true;
} solids;

}  // namespace

/// What the library holds of a box, and what it was told last. It keeps the world, which so ends with the last box.
struct SolidBoxBody {
    // Declared first and so destroyed last: shape and body go while the world still exists.
    std::shared_ptr<World> world;
    // Must come before body, whose construction calls Describe and measures this shape.
    btBoxShape shape;
    btRigidBody body;
    Vec3 size, place, velocity, spin;
    Quat rotation;
    bool kinematic;

    SolidBoxBody(std::shared_ptr<World> in, const SolidBox& box, const Vec3& size)
        : world(std::move(in)), shape(To(size / 2)), body(Describe(box)), size(size), kinematic(box.kinematic) {
        body.setUserPointer(const_cast<SolidBox*>(&box));
        if (kinematic) {
            body.setCollisionFlags(body.getCollisionFlags() | btCollisionObject::CF_KINEMATIC_OBJECT);
            body.setActivationState(DISABLE_DEACTIVATION);
        }
        world->dynamics.addRigidBody(&body);
    }
    ~SolidBoxBody() { world->dynamics.removeRigidBody(&body); }

    btRigidBody::btRigidBodyConstructionInfo Describe(const SolidBox& box) {
        btVector3 inertia(0, 0, 0);
        // Mass 0 means immovable to the library, so a dynamic box gets at least 0.0001.
        float mass = box.kinematic ? 0 : std::max(box.mass, 1e-4f);
        if (mass > 0) shape.calculateLocalInertia(mass, inertia);
        return {mass, nullptr, &shape, inertia};
    }
};

namespace {

// The weak pointer does not keep the world: once the last holder lets go, the next call makes a
// new one.
std::shared_ptr<World> SharedWorld() {
    static std::weak_ptr<World> shared;
    std::shared_ptr<World> world = shared.lock();
    if (!world) shared = world = std::make_shared<World>();
    return world;
}

}  // namespace

PROGRAM_LOAD(Solids) { solids.automatic = true; }

void SolidBox::Switched(bool running) {
    if (running) return solids.boxes.push_back(this);
    std::erase(solids.boxes, this);
    // The body leaves the world at once; Prepare builds a new one when the box runs again.
    body_.reset();
}

void Solids::Prepare(SolidBox& box) {
    Vec3 scale = box.Object().WorldScale(), size = box.size * Vec3(std::abs(scale.x), std::abs(scale.y), std::abs(scale.z));
    size = {std::max(size.x, 0.01f), std::max(size.y, 0.01f), std::max(size.z, 0.01f)};
    auto& known = box.body_;
    if (!known || known->kinematic != box.kinematic || (known->size - size).Length() > 1e-4f) {
        known.reset();
        known = std::make_shared<SolidBoxBody>(SharedWorld(), box, size);
        // A place no object has, so the comparison below is sure to position the new body.
        known->place = {1e30f, 0, 0};
    }
    btRigidBody& body = known->body;
    Vec3 place = box.Object().Position();
    Quat turn = box.Object().Rotation();
    if (place != known->place || turn != known->rotation) {
        btTransform transform({turn.x, turn.y, turn.z, turn.w}, To(place));
        body.setWorldTransform(transform);
        body.setInterpolationWorldTransform(transform);
        body.activate(true);
        known->place = place, known->rotation = turn;
    }
    if (box.velocity != known->velocity || box.angularVelocity != known->spin) {
        body.setLinearVelocity(To(box.velocity));
        body.setAngularVelocity(To(box.angularVelocity));
        body.activate(true);
    }
    // Set in each step, because adding a body to the world gives it the world's own gravity.
    body.setGravity({0, GRAVITY * box.gravityScale, 0});
    body.setFriction(box.friction);
    body.setRestitution(box.bounciness);
    box.touchedFixed = box.touchedDynamic = false;
}

void Solids::TakeBack(SolidBox& box) {
    if (box.kinematic) return;
    SolidBoxBody& known = *box.body_;
    const btTransform& transform = known.body.getWorldTransform();
    btQuaternion turn = transform.getRotation();
    box.Object().SetPosition(From(transform.getOrigin()));
    box.Object().SetRotation({turn.x(), turn.y(), turn.z(), turn.w()});
    // Read back from the object rather than from the library: rounding on the way through the
    // object would otherwise look like a script's change in the next step.
    known.place = box.Object().Position(), known.rotation = box.Object().Rotation();
    box.velocity = known.velocity = From(known.body.getLinearVelocity());
    box.angularVelocity = known.spin = From(known.body.getAngularVelocity());
}

void Solids::Step(float seconds) {
    if (std::all_of(solids.boxes.begin(), solids.boxes.end(), [](const SolidBox* box) { return box->kinematic; })) return;
    std::vector<SolidBox*> boxes;
    for (SolidBox* box : solids.boxes)
        if (box->IsRunning()) boxes.push_back(box);
    for (SolidBox* box : boxes) Prepare(*box);

    std::shared_ptr<World> world = SharedWorld();
    for (float left = seconds; left > 1e-6f;) {
        float step = left;
        for (SolidBox* box : boxes) {
            if (box->kinematic) continue;
            btRigidBody& body = box->body_->body;
            float speed = body.getAngularVelocity().length();
            if (speed > box->maxAngularSpeed) body.setAngularVelocity(body.getAngularVelocity() * (box->maxAngularSpeed / speed));
            speed = std::min(speed, box->maxAngularSpeed);
            // At 100 radians a second a step of 0.02 would turn 2 radians, so it is cut to 1.5 /
            // 100 = 0.015 and a second one of 0.005 follows.
            if (speed * step > MOST_TURN) step = MOST_TURN / speed;
        }
        // With 0 substeps the library advances by exactly the time given, instead of in fixed
        // parts of its own.
        world->dynamics.stepSimulation(step, 0);
        left -= step;
        // Gathered after each part, so that a touch during only one of them counts.
        for (int i = 0; i < world->dispatcher.getNumManifolds(); ++i) {
            const btPersistentManifold& manifold = *world->dispatcher.getManifoldByIndexInternal(i);
            // The library keeps a manifold while the bounds of two boxes are near; without contact
            // points they do not touch.
            if (manifold.getNumContacts() == 0) continue;
            auto* a = static_cast<SolidBox*>(manifold.getBody0()->getUserPointer());
            auto* b = static_cast<SolidBox*>(manifold.getBody1()->getUserPointer());
            (b->kinematic ? a->touchedFixed : a->touchedDynamic) = true;
            (a->kinematic ? b->touchedFixed : b->touchedDynamic) = true;
        }
    }
    for (SolidBox* box : boxes) TakeBack(*box);
}

bool Solids::IsAutomatic() { return solids.automatic; }
void Solids::SetAutomatic(bool automatic) { solids.automatic = automatic; }
void Solids::FixedStep() {
    if (solids.automatic) Step(Time::FixedStep());
}
