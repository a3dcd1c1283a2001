#pragma once
#include "engine/anim/AnimationClip.h"
#include "engine/scene/Component.h"

/// What an Animator and a ClipPlayer have in common: their place in the frame.
class AnimationPlayer : public Component {
    COMPONENT(AnimationPlayer)
public:
    void Enabled() override { Wake(); }

    /// While one lives the player goes on, events included, though its object is inactive. A method that waits for the
    /// end of a play holds one.
    class Awake {
    public:
        explicit Awake(AnimationPlayer& player);
        ~Awake();
        Awake(const Awake&) = delete;

    private:
        Ref<AnimationPlayer> player_;
    };

protected:
    /// Brings what it shows forward by some game time.
    virtual void Advance(double seconds) = 0;
    void Wake();
    /// Moves a clip on; the events it passes are called once every figure has its new look.
    void Advance(Playhead& head, double seconds);

private:
    friend class Animation;
    bool GoesOn() const { return IsRunning() || (awake_ > 0 && IsEnabled()); }
    int awake_ = 0;
    bool listed_ = false;
};

class Animation {
public:
    static void Step();
};
