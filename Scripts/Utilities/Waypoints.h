#pragma once
#include <vector>

#include "engine/scene/Component.h"

/// A path of straight pieces, which balls, the mascot and others follow. Its points are in the object's space; what it
/// tells is in the world. T runs from 0 at the first point to 1 at the last, from point to point in equal shares however
/// far apart they are.
class Waypoints : public Component {
    COMPONENT(Waypoints)
public:
    std::vector<Vec3> smoothPoints;
    bool arrondi = false;  ///< they are corners: it rounds itself when it is created
    /// Rounds the corners, and puts the points at equal distances: what follows the path keeps its speed.
    void Arrondir();

    float Length = 0;  ///< in the world, as it was when the object was created

    float GetLength() const;  ///< as it is now
    Vec3 EvaluatePosition(float t) const;
    Vec3 EvaluateDistance(float dist);                                                 ///< from the start
    float GetPositionFromDistance(float distance) const { return distance / Length; }  ///< not used yet

    struct Place {
        float t;
        Vec3 position;
    };
    /// The place at a distance from another one: along the path, or as the crow flies, searched in steps of t. A search
    /// that leaves the path ends at its end.
    Place GetPositionAtDistanceRelative(float t, float distance, bool straightLine, float step = 0.01f, bool reverse = false) const;

    /// The points shifted to the side of the path, which lies flat on the ground.
    std::vector<Vec3> GetSmoothPoints(float decalage) const;  ///< not used yet
    /// The points shifted as the path sees it: x to the side, y up, z ahead.
    std::vector<Vec3> GetSmoothPoints(const Vec3& decalage) const;

    void Created() override;

private:
    Vec3 Direction(size_t point) const;
};
