#pragma once
#include "engine/core/Ref.h"
#include "engine/core/Task.h"
#include "engine/core/Wait.h"
#include "engine/data/Type.h"
#include "engine/math/Vector.h"

class Collider;
class SceneObject;
struct Contact;
struct PointerEvent;

/// A behaviour or a look of a scene object. Only the callbacks that a class overrides are called; they are public.
class Component : public Tracked {
public:
    static Type type;
    virtual const Type& TypeOf() const { return type; }
    using Self = Component;

    // Where it lives

    SceneObject& Object() const;
    bool HasObject() const { return bool(object_); }  ///< false once it is destroyed
    template <class T>
    Ref<T> Get() const;  ///< another component of the same object

    // Whether it works

    bool IsEnabled() const { return enabled_; }  ///< its own switch
    void SetEnabled(bool enabled);
    bool IsRunning() const { return running_ && !dying_; }  ///< created, enabled, and its object active with all its parents

    // Called in this order over its life

    virtual void Created() {}    ///< once, inside the call that instantiates or first activates; may destroy its object
    virtual void Enabled() {}    ///< also when a parent becomes active
    virtual void Started() {}    ///< once, before its first fixed or per-frame step
    virtual void FixedStep() {}
    virtual void FrameStep() {}
    virtual void LateStep() {}   ///< after waits, tweens and animation
    virtual void Disabled() {}
    virtual void Destroyed() {}  ///< only when it was created; references to it still read

    // Called when something happens

    virtual void FocusChanged(bool focused) {}
    virtual void PauseChanged(bool paused) {}
    virtual void Quitting() {}
    virtual void FieldsAnimated() {}    ///< an animation wrote fields of this component
    virtual void ChildrenChanged() {}   ///< of children made or destroyed: once, before the frame is drawn
    virtual void ParentChanged() {}
    virtual void SeenChanged(bool seen) {}  ///< its object's drawn parts came onto the screen, or left it

    // Pointer events, on an object with a touch area, see engine/input

    virtual void PointerEntered(const PointerEvent& event) {}
    virtual void PointerLeft(const PointerEvent& event) {}
    virtual void PointerDown(const PointerEvent& event) {}
    virtual void PointerUp(const PointerEvent& event) {}
    virtual void PointerClicked(const PointerEvent& event) {}

    // Overlaps and hits, on the object with the shape, see engine/physics

    virtual void OverlapBegan(const Contact& contact) {}
    virtual void OverlapStayed(const Contact& contact) {}
    virtual void OverlapEnded(const Contact& contact) {}
    virtual void Collided(const Contact& contact) {}

    enum Hook : std::uint32_t { Fixed = 1, Frame = 2, Late = 4 };

protected:
    /// For the engine's own lists: told before Enabled and Disabled, which a subclass may override.
    virtual void Switched(bool running) {}

private:
    friend class Scene;
    friend class SceneObject;
    friend class Member;

    Ref<SceneObject> object_;
    bool enabled_ = true, created_ = false, started_ = false, running_ = false, dying_ = false;
    bool animated_ = false;  ///< FieldsAnimated is due
};

/// The class says COMPONENT(Name) itself: otherwise it would pass for its base, and its steps would never run.
template <class T>
concept NamedComponent = std::is_same_v<typename T::Self, T>;
