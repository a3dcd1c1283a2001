#pragma once
#include "engine/anim/Animation.h"
#include "engine/anim/Pose.h"
#include "engine/anim/StateMachine.h"

/// Plays the states of a machine on its object and what is below it. Each layer plays one state at a time; where two
/// change the same value, the later layer shows.
class Animator : public AnimationPlayer {
    COMPONENT(Animator)
public:
    Shared<StateMachine> machine;
    float speed = 1;  ///< 0 freezes it

    // Playing

    /// Plays a state on whichever layer holds it, from a time counted in its lengths. False when no layer does.
    bool Play(NameId state, float normalizedTime = 0);
    /// The same, but a state that already plays goes on.
    bool Switch(NameId state);
    bool HasState(NameId state, int layer = 0) const;

    struct Current {
        NameId name = 0, path = 0;
        float normalizedTime = 0;  ///< grows past 1 while it loops or holds its end
        float length = 0;          ///< seconds at the state's speed
        bool loops = false;
        bool Is(NameId state) const { return name == state || path == state; }
    };
    Current CurrentState(int layer = 0) const;

    // Parameters, for transitions

    void SetBool(NameId parameter, bool on);
    bool GetBool(NameId parameter) const;

    void Enabled() override;

protected:
    void Advance(double seconds) override;

private:
    struct Playing {
        const StateMachine::State* state = nullptr;
        Playhead head;
        Pose pose;
        long begun = -1;  ///< in this frame
    };
    void Prepare();
    void Start(Playing& playing, const StateMachine::State& state, double time);
    /// Follows one transition that is due; false when none is.
    bool Pass(const StateMachine::Layer& layer, Playing& playing);

    std::vector<Playing> layers_;
    Shared<StateMachine> prepared_;
    std::vector<NameId> on_;  ///< parameters that are set
};
