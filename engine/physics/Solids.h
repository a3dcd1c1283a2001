#pragma once
#include "engine/math/Matrix.h"
#include "engine/scene/Component.h"

/// A box with depth that knocks against others, as dice do in their tray. A dynamic one falls and moves its object; a
/// kinematic one stays where its object is put. These boxes have a world of their own.
class SolidBox : public Component {
    COMPONENT(SolidBox)
public:
    Vec3 size{1, 1, 1};
    bool kinematic = true;
    Vec3 velocity;             ///< units a second
    Vec3 angularVelocity;      ///< radians a second, about the world's axes
    float maxAngularSpeed = 7;  ///< radians a second
    float mass = 1;
    float gravityScale = 1;
    float friction = 0.6f, bounciness = 0;

    // In the last step
    bool touchedFixed = false;    ///< a kinematic box
    bool touchedDynamic = false;

protected:
    void Switched(bool running) override;

private:
    friend class Solids;
    std::shared_ptr<struct SolidBoxBody> body_;
};

/// Their world. It steps by itself at each fixed step unless a script has taken over.
class Solids {
public:
    /// For scripts, which may make hundreds of steps inside one call.
    static void Step(float seconds);
    static bool IsAutomatic();
    static void SetAutomatic(bool automatic);

    /// The frame loop's side.
    static void FixedStep();

private:
    static void Prepare(SolidBox& box);
    static void TakeBack(SolidBox& box);
};
