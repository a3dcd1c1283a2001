#pragma once

class Body;
class Joint;

/// Moves the bodies: the one place that knows the dynamics library.
class Solver {
public:
    static unsigned Add(Body& body);
    static void Remove(Body& body);
    static unsigned Add(Joint& joint);
    static void Remove(Joint& joint);
    static bool HasBodies();

    /// Moves every body on and tells who hit whom.
    static void Step(float seconds);
    static void Reset();
};
