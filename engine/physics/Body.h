#pragma once
#include "engine/physics/Collider.h"

/// Lets the shapes on its object and below meet others, and moves the object: a dynamic body falls and is pushed, a
/// kinematic one goes where it is put and keeps its velocity. Fields and the object's place may change at any time.
class Body : public Component {
    COMPONENT(Body)
public:
    bool kinematic = false;
    Vec2 velocity;              ///< units a second
    float angularVelocity = 0;  ///< degrees a second, anticlockwise
    float mass = 1;
    float gravityScale = 1;
    float damping = 0, angularDamping = 0.05f;
    bool fixedRotation = false;

    /// Pushes it through its middle during the next step.
    void AddForce(Vec2 force) { force_ += force; }
    /// Its shapes, those switched off too.
    std::vector<Ref<Collider>> Colliders() const;

    unsigned Number() const { return number_; }

protected:
    void Switched(bool running) override;

private:
    friend class Solver;
    Vec2 force_;
    unsigned number_ = 0;
};

/// Carries away what lies on the solid shapes of its object: a conveyor belt.
class SurfaceEffector : public Component {
    COMPONENT(SurfaceEffector)
public:
    float speed = 1;  ///< units a second; above 0: to the right on its upper side
};

/// Pushes dynamic bodies while they overlap the shapes of its object.
class ForceArea : public Component {
    COMPONENT(ForceArea)
public:
    Vec2 force;  ///< in the world

    void OverlapBegan(const Contact& contact) override { OverlapStayed(contact); }
    void OverlapStayed(const Contact& contact) override;
};

/// Ties its object's body to another one, or to the world.
class Joint : public Component {
    COMPONENT(Joint)
public:
    Ref<Body> connected;   ///< none: the world
    Vec2 anchor;           ///< in this object's space

    unsigned Number() const { return number_; }

protected:
    void Switched(bool running) override;

private:
    unsigned number_ = 0;
};

/// Both turn about the anchor.
class Hinge : public Joint {
    COMPONENT(Hinge)
public:
    bool motor = false;
    float motorSpeed = 0;  ///< degrees a second, anticlockwise
    float maxTorque = 10000;
    bool limits = false;
    float lowest = 0, highest = 0;  ///< degrees from where it stood at first
};

/// Holds the anchors at a distance, elastically.
class Spring : public Joint {
    COMPONENT(Spring)
public:
    Vec2 connectedAnchor;  ///< in the connected body's space, or in the world
    float length = 1;
    float frequency = 1;   ///< swings a second; 0: stiff
    float dampingRatio = 0;
};
