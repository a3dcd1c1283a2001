#pragma once
#include "engine/physics/Shape.h"
#include "engine/scene/SceneObject.h"

class Body;

/// A flat shape that other shapes meet. It is where its object is, parents' scales, turns and mirrors included, and its
/// fields may change at any time. The object's tag tells others what it is.
///
/// Two shapes tell each other of an overlap (OverlapBegan, OverlapStayed, OverlapEnded) when at least one of them has a
/// Body on its object or above. Solid ones hit each other instead (Collided) when a body among them is dynamic.
/// The callbacks reach the components of the shape's object and of its body's object.
class Collider : public Component {
    COMPONENT(Collider)
public:
    bool sensor = false;  ///< lets dynamic bodies pass
    float friction = 0.4f;
    float bounciness = 0;

    /// The point of the shape nearest to this one: the same one when it lies inside.
    Vec2 ClosestPoint(Vec2 world) const;
    /// The shape as it lies in the world now.
    const std::vector<Convex>& Pieces() const;
    /// The body that carries it, or none.
    Ref<Body> CarryingBody() const;

    unsigned Number() const { return number_; }  ///< a new one each time it is enabled

protected:
    void Switched(bool running) override;
    /// Its pieces in its object's space, in place of those of the last step, whose memory serves again.
    virtual void Outline(std::vector<Convex>& pieces) const = 0;

private:
    mutable std::vector<Convex> pieces_;
    unsigned number_ = 0;
};

class CircleCollider : public Collider {
    COMPONENT(CircleCollider)
public:
    Vec2 center;
    float radius = 0.5f;

protected:
    void Outline(std::vector<Convex>& pieces) const override;
};

class BoxCollider : public Collider {
    COMPONENT(BoxCollider)
public:
    Vec2 center, size{1, 1};

protected:
    void Outline(std::vector<Convex>& pieces) const override;
};

/// Any outline that does not cross itself. No template uses it yet.
class PolygonCollider : public Collider {
    COMPONENT(PolygonCollider)
public:
    std::vector<Vec2> points;

protected:
    void Outline(std::vector<Convex>& pieces) const override;
};

/// What the callbacks of Component are told when two shapes meet.
struct Contact {
    Collider& own;
    Collider& other;
    Vec2 point;  ///< where they meet, in the world

    const std::string& Tag() const;  ///< of the other's object
    /// A component on the other's object or the nearest parent that has one.
    template <class T>
    Ref<T> Find() const {
        return other.Object().template GetInParents<T>();
    }
};
