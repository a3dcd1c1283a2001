#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

/// Takes part in the physics: also when a recorder runs thousands of steps inside one call.
class PhysicsRecordable : public AsyncBehaviour {
    COMPONENT(PhysicsRecordable)
public:
    virtual void PhysicsStep() {}
    void RecordPhysicsStep() { PhysicsStep(); }
    void FixedStep() override { PhysicsStep(); }
};

/// Something that a recorded ball hits.
class PhysicsActivable : public PhysicsRecordable {
    COMPONENT(PhysicsActivable)
public:
    virtual void Activate() {}  ///< shows that the ball hit it
    virtual void ResetElement() {}
    virtual bool IsActivatedThisFrame() { return false; }  ///< a simulated ball has just touched it

    // What it counts as

    virtual bool IsScorableElement() { return false; }
    virtual bool IsElementPoussoir() { return false; }
    virtual bool IsElementMur() { return false; }
    virtual int IsElementFin() { return -1; }  ///< the number of its end slot
};
