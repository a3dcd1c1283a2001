/*
 * Moves the flat bodies with a Box2D world and reports new contacts through Overlaps::Tell. Step
 * brings bodies, solid shapes and joints into the world in that order, drops the entries not
 * renewed in this step, lets the library solve, takes the results back and only then calls
 * Collided. The maps in solver pair numbers with library objects and the values last exchanged, so
 * that scripts' changes stand out as differences. Without a running dynamic body Step drops the
 * world, and the bodies simply glide by their velocity.
 */
#include "engine/physics/Solver.h"

#include <box2d/box2d.h>

#include <map>

#include "engine/physics/Body.h"
#include "engine/physics/Overlaps.h"
#include "engine/scene/Scene.h"

namespace {

constexpr float GRAVITY = -9.81f;
// Converting world points into a moving body's space leaves rounding errors, which must not
// rebuild the fixtures in every step.
constexpr float SAME = 1e-4f;  // shapes nearer than this are one and the same

b2Vec2 To(Vec2 v) { return {v.x, v.y}; }
Vec2 From(const b2Vec2& v) { return {v.x, v.y}; }

/// What the library holds of a body, and what it was told last.
struct Rigid {
    b2Body* body = nullptr;
    Vec2 place, velocity;
    float angle = 0, spin = 0;
    // The last step that prepared this entry; Drop removes those that fall behind.
    long step = 0;
};

/// The same of a solid shape.
struct Solid {
    Collider* collider = nullptr;
    unsigned number = 0;  // also when the collider is gone
    b2Body* body = nullptr;
    std::vector<Convex> pieces;  // in the body's space
    std::vector<b2Fixture*> fixtures;
    float belt = 0;
    long step = 0;
};

// A joint in the library and the two bodies it was made for; a change of either means a new joint.
struct Tie {
    b2Joint* joint = nullptr;
    b2Body *a = nullptr, *b = nullptr;
    long step = 0;
};

using Key = std::pair<unsigned, unsigned>;
struct Touching {
    Solid *a, *b;
    // Counts touching pairs of fixtures, as a shape of several pieces can touch another in several
    // places at once.
    int fixtures = 0;
    Vec2 point;
};

struct State {
    std::vector<Body*> bodies;
    std::vector<Joint*> joints;
    unsigned lastNumber = 0;
    long step = 0;

    std::unique_ptr<b2World> world;
    b2Body* ground = nullptr;
    std::map<unsigned, Rigid> rigids;  // by number, as all of these
    // Fixtures hold pointers to these entries, which works because a map never moves its elements.
    std::map<unsigned, Solid> solids;
    std::map<unsigned, Tie> ties;
    std::map<Key, Touching> touching;
} solver;

Solid& SolidOf(b2Fixture* fixture) { return *reinterpret_cast<Solid*>(fixture->GetUserData().pointer); }

class Listener : public b2ContactListener {
    void BeginContact(b2Contact* contact) override {
        Solid &a = SolidOf(contact->GetFixtureA()), &b = SolidOf(contact->GetFixtureB());
        Touching& pair = solver.touching[KeyOf(a, b)];
        if (pair.fixtures++ > 0) return;
        b2WorldManifold manifold;
        contact->GetWorldManifold(&manifold);
        pair.a = &a, pair.b = &b;
        pair.point = From(manifold.points[0]);
    }
    // The library calls this also while a touching fixture is destroyed, so the Solid must still
    // exist then.
    void EndContact(b2Contact* contact) override {
        auto pair = solver.touching.find(KeyOf(SolidOf(contact->GetFixtureA()), SolidOf(contact->GetFixtureB())));
        if (pair != solver.touching.end() && --pair->second.fixtures == 0) solver.touching.erase(pair);
    }
    void PreSolve(b2Contact* contact, const b2Manifold*) override {
        // Read anew before each solving, so a changed belt speed acts without new fixtures.
        // Sleeping contacts do not get here, hence the waking of neighbours in Prepare.
        contact->SetTangentSpeed(SolidOf(contact->GetFixtureA()).belt + SolidOf(contact->GetFixtureB()).belt);
    }
    static Key KeyOf(const Solid& a, const Solid& b) {
        return std::minmax(a.number, b.number);
    }
} listener;

void WakeNeighbours(b2Body& body) {
    for (b2ContactEdge* edge = body.GetContactList(); edge; edge = edge->next) edge->other->SetAwake(true);
}

void Prepare(Body& body, Rigid& rigid) {
    if (!rigid.body) {
        b2BodyDef definition;
        rigid.body = solver.world->CreateBody(&definition);
        rigid.place = {1e30f, 0};
    }
    b2Body& b = *rigid.body;
    b2BodyType type = body.kinematic ? b2_kinematicBody : b2_dynamicBody;
    b.SetType(type);
    Vec2 place = body.Object().Position().xy();
    float angle = body.Object().Angles().z;
    if (place != rigid.place || angle != rigid.angle) {
        b.SetTransform(To(place), angle * DEG);
        b.SetAwake(true);
        // Bodies asleep on one that was moved away would otherwise stay hanging in the air.
        WakeNeighbours(b);
        rigid.place = place, rigid.angle = angle;
    }
    if (body.velocity != rigid.velocity) b.SetLinearVelocity(To(body.velocity));
    if (body.angularVelocity != rigid.spin) b.SetAngularVelocity(body.angularVelocity * DEG);
    b.SetGravityScale(body.gravityScale);
    b.SetLinearDamping(body.damping);
    b.SetAngularDamping(body.angularDamping);
    b.SetFixedRotation(body.fixedRotation);
}

bool Same(const std::vector<Convex>& a, const std::vector<Convex>& b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](const Convex& p, const Convex& q) {
        return std::abs(p.radius - q.radius) < SAME &&
               std::equal(p.points.begin(), p.points.end(), q.points.begin(), q.points.end(),
                          [](Vec2 u, Vec2 v) { return (u - v).Length() < SAME; });
    });
}

void RemoveFixtures(Solid& solid) {
    for (b2Fixture* fixture : std::exchange(solid.fixtures, {})) solid.body->DestroyFixture(fixture);
}

// The library stops the program at shapes that are too thin.
bool IsUsable(const Convex& piece) {
    if (piece.points.size() == 1) return piece.radius > b2_linearSlop;
    float around = 0;
    for (size_t i = 0; i < piece.points.size(); ++i)
        around += (piece.points[i] - piece.points[(i + 1) % piece.points.size()]).Length();
    // A strip of 1 by 0.01 has area 0.01 and an outline of 2.02; with a slop of 0.005 it would
    // need more than 0.0101 and is left out.
    return Shape::Area(piece.points) > around * b2_linearSlop;
}

void Prepare(Collider& collider, Solid& solid) {
    Ref<Body> carrier = collider.CarryingBody();
    auto rigid = carrier && carrier->IsRunning() ? solver.rigids.find(carrier->Number()) : solver.rigids.end();
    b2Body* body = rigid == solver.rigids.end() ? solver.ground : rigid->second.body;
    static std::vector<Convex> pieces;  // its memory serves every shape
    pieces = collider.Pieces();
    // In the body's space a shape that rides along keeps its points, so its fixtures last. The
    // body must already have its new transform here, which is why Step prepares bodies first.
    for (Convex& piece : pieces)
        for (Vec2& point : piece.points) point = From(body->GetLocalPoint(To(point)));

    if (body != solid.body || !Same(pieces, solid.pieces)) {
        RemoveFixtures(solid);
        solid.collider = &collider;
        solid.number = collider.Number();
        solid.body = body;
        solid.pieces = pieces;
        for (const Convex& piece : solid.pieces) {
            if (!IsUsable(piece)) continue;
            b2CircleShape circle;
            b2PolygonShape polygon;
            b2FixtureDef definition;
            definition.userData.pointer = reinterpret_cast<uintptr_t>(&solid);
            definition.density = 1;
            if (piece.points.size() == 1) {
                circle.m_p = To(piece.points[0]);
                circle.m_radius = piece.radius;
                definition.shape = &circle;
            } else {
                std::vector<b2Vec2> points;
                for (Vec2 point : piece.points) points.push_back(To(point));
                polygon.Set(points.data(), int(points.size()));
                definition.shape = &polygon;
            }
            solid.fixtures.push_back(body->CreateFixture(&definition));
        }
    }
    Ref<SurfaceEffector> effector = collider.Get<SurfaceEffector>();
    float belt = effector && effector->IsRunning() ? effector->speed : 0;
    if (belt != solid.belt) WakeNeighbours(*body);
    solid.belt = belt;
    for (b2Fixture* fixture : solid.fixtures) {
        fixture->SetFriction(collider.friction);
        fixture->SetRestitution(collider.bounciness);
    }
}

// The library weighs a body by the area of its shapes, anew whenever one changes.
void SetMass(const Body& body, b2Body& b) {
    float mass = std::max(body.mass, 1e-4f);
    if (body.kinematic || std::abs(b.GetMass() - mass) < mass * 1e-4f) return;
    // Gives mass and inertia by area. A box of area 2 weighs 2; for a wanted mass of 6 its inertia
    // is multiplied by 3, so the distribution stays that of the shapes.
    b.ResetMassData();
    b2MassData data;
    b.GetMassData(&data);
    if (data.mass > 0) data.I *= mass / data.mass;
    data.mass = mass;
    b.SetMassData(&data);
}

b2Body* BodyOf(const Ref<Body>& body) {
    auto rigid = body ? solver.rigids.find(body->Number()) : solver.rigids.end();
    return rigid == solver.rigids.end() ? nullptr : rigid->second.body;
}

void Remove(Tie& tie) {
    if (tie.joint) solver.world->DestroyJoint(std::exchange(tie.joint, nullptr));
}

void Prepare(Joint& joint, Tie& tie) {
    b2Body* own = BodyOf(joint.Object().GetInParents<Body>());
    // Without a connected body the joint holds on to the ground. With one that has no entry, other
    // is null and the joint is taken down.
    b2Body* other = joint.connected ? BodyOf(joint.connected) : solver.ground;
    if (!own || !other || own == other) return Remove(tie);
    if (own != tie.a || other != tie.b) Remove(tie);
    tie.a = own, tie.b = other;

    // Counts only when a joint is made, which then keeps the spot in both bodies' spaces; the
    // settings below are written in every step.
    b2Vec2 anchor = To(joint.Object().ToWorld(joint.anchor).xy());
    if (auto* hinge = dynamic_cast<Hinge*>(&joint)) {
        if (!tie.joint) {
            b2RevoluteJointDef definition;
            // The angle between the bodies at this moment becomes the joint's zero, from which the
            // limits count. With own as the second body, speed and angle are those of own against
            // other.
            definition.Initialize(other, own, anchor);
            tie.joint = solver.world->CreateJoint(&definition);
        }
        auto& j = static_cast<b2RevoluteJoint&>(*tie.joint);
        j.EnableMotor(hinge->motor);
        j.SetMotorSpeed(hinge->motorSpeed * DEG);
        j.SetMaxMotorTorque(hinge->maxTorque);
        j.EnableLimit(hinge->limits);
        j.SetLimits(std::min(hinge->lowest, hinge->highest) * DEG, std::max(hinge->lowest, hinge->highest) * DEG);
    } else if (auto* spring = dynamic_cast<Spring*>(&joint)) {
        if (!tie.joint) {
            b2DistanceJointDef definition;
            definition.bodyA = other;
            definition.bodyB = own;
            Vec2 end = joint.connected ? joint.connected->Object().ToWorld(spring->connectedAnchor).xy() : spring->connectedAnchor;
            definition.localAnchorA = other->GetLocalPoint(To(end));
            definition.localAnchorB = own->GetLocalPoint(anchor);
            tie.joint = solver.world->CreateJoint(&definition);
        }
        auto& j = static_cast<b2DistanceJoint&>(*tie.joint);
        bool stiff = spring->frequency <= 0;
        if (j.GetLength() != spring->length) own->SetAwake(true);
        // The library holds the maximum at or above the minimum. A stiff spring shortened from 5
        // to 3 would keep 5 as its maximum, were the minimum not taken to 0 first.
        j.SetMinLength(0);
        j.SetMaxLength(stiff ? spring->length : 1e9f);
        j.SetLength(spring->length);
        j.SetMinLength(stiff ? spring->length : 0);
        float stiffness = 0, damping = 0;
        // Works with the masses of both bodies, so SetMass must have run before.
        if (!stiff) b2LinearStiffness(stiffness, damping, spring->frequency, spring->dampingRatio, other, own);
        j.SetStiffness(stiffness);
        j.SetDamping(damping);
    }
}

// Drops what no longer runs.
template <class Entry, class F>
void Drop(std::map<unsigned, Entry>& entries, F&& remove) {
    for (auto entry = entries.begin(); entry != entries.end();) {
        bool stays = entry->second.step == solver.step;
        if (!stays) remove(entry->second);
        entry = stays ? std::next(entry) : entries.erase(entry);
    }
}

void TakeBack(Body& body, Rigid& rigid) {
    if (body.kinematic && body.velocity == Vec2() && body.angularVelocity == 0) return;
    const b2Body& b = *rigid.body;
    SceneObject& object = body.Object();
    Vec2 place = From(b.GetPosition());
    float angle = Wrap360(b.GetAngle() / DEG);
    if (place != rigid.place) object.SetPosition({place, object.Position().z});
    if (angle != rigid.angle) object.SetRotation(Quat::AngleZ(angle));
    // Read back as the object gives them, since rounding there would look like a script's move in
    // the next step.
    rigid.place = object.Position().xy(), rigid.angle = object.Angles().z;
    body.velocity = rigid.velocity = From(b.GetLinearVelocity());
    body.angularVelocity = rigid.spin = b.GetAngularVelocity() / DEG;
}

// Without a dynamic body there is nothing to solve.
void Glide(Body& body, float seconds) {
    SceneObject& object = body.Object();
    if (body.velocity != Vec2()) object.SetPosition(object.Position() + Vec3(body.velocity * seconds));
    if (body.angularVelocity != 0) object.SetRotation(object.Rotation() * Quat::AngleZ(body.angularVelocity * seconds));
}

}  // namespace

unsigned Solver::Add(Body& body) {
    solver.bodies.push_back(&body);
    // Bodies and joints draw from the same rising count, so an old map entry is not taken for a
    // newer body or joint.
    return ++solver.lastNumber;
}
void Solver::Remove(Body& body) { std::erase(solver.bodies, &body); }
unsigned Solver::Add(Joint& joint) {
    solver.joints.push_back(&joint);
    return ++solver.lastNumber;
}
void Solver::Remove(Joint& joint) { std::erase(solver.joints, &joint); }
bool Solver::HasBodies() { return !solver.bodies.empty(); }

void Solver::Reset() {
    // All that points into the world goes before the world does. The ground goes with it and is
    // made again in Step.
    solver.ties.clear();
    solver.solids.clear();
    solver.rigids.clear();
    solver.touching.clear();
    solver.world.reset();
}

void Solver::Step(float seconds) {
    auto runs = [](const Component* component) { return component->IsRunning(); };
    if (std::none_of(solver.bodies.begin(), solver.bodies.end(), [&](Body* body) { return runs(body) && !body->kinematic; })) {
        if (solver.world) Reset();
        for (Body* body : solver.bodies)
            if (runs(body)) Glide(*body, seconds);
        return;
    }
    if (!solver.world) {
        solver.world = std::make_unique<b2World>(b2Vec2(0, GRAVITY));
        solver.world->SetContactListener(&listener);
        b2BodyDef definition;
        solver.ground = solver.world->CreateBody(&definition);
    }

    ++solver.step;
    std::vector<Key> before;
    // Taken before the shapes are prepared: rebuilding fixtures ends their contacts, and the same
    // pair touching again in this step must not count as a new collision. The map's order keeps
    // the list sorted for the binary search.
    for (const auto& [key, pair] : solver.touching) before.push_back(key);
    auto prepare = [&](auto& thing, auto& entries) {
        auto& entry = entries[thing.Number()];
        entry.step = solver.step;
        Prepare(thing, entry);
    };
    for (Body* body : solver.bodies)
        if (runs(body)) prepare(*body, solver.rigids);
    for (Collider* collider : Overlaps::All())
        if (runs(collider) && !collider->sensor) prepare(*collider, solver.solids);
    // Shapes go before bodies, since RemoveFixtures still needs the body they hang on. This also
    // comes before SetMass, which weighs what is left.
    Drop(solver.solids, RemoveFixtures);
    for (Body* body : solver.bodies) {
        if (!runs(body)) continue;
        Rigid& rigid = solver.rigids[body->Number()];
        SetMass(*body, *rigid.body);
        // Exchanged for zero, so a force acts for one step only.
        if (Vec2 force = std::exchange(body->force_, {}); force != Vec2()) rigid.body->ApplyForceToCenter(To(force), true);
    }
    for (Joint* joint : solver.joints)
        if (runs(joint)) prepare(*joint, solver.ties);
    Drop(solver.ties, ::Remove);
    Drop(solver.rigids, [](Rigid& rigid) { solver.world->DestroyBody(rigid.body); });

    solver.world->Step(seconds, 8, 3);
    // Done for all running bodies before the first callback, so that scripts find each object at
    // its new place.
    for (Body* body : solver.bodies)
        if (runs(body)) TakeBack(*body, solver.rigids[body->Number()]);

    // Copied out of touching with references, since a callback may change the map or switch off
    // shapes that are still to be told.
    struct Hit {
        Ref<Collider> a, b;
        Vec2 point;
    };
    std::vector<Hit> hits;
    for (const auto& [key, pair] : solver.touching)
        if (!std::binary_search(before.begin(), before.end(), key)) hits.push_back({pair.a->collider, pair.b->collider, pair.point});
    for (const Hit& hit : hits)
        if (hit.a && hit.b && hit.a->IsRunning() && hit.b->IsRunning()) Overlaps::Tell(*hit.a, *hit.b, hit.point, &Component::Collided);
}
