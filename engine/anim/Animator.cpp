/*
 * Plays one state on each layer of a machine. Prepare sets up the layers and runs before a state
 * is played or time moves on, so they fit the present machine. Start enters a state and sets its
 * playhead and pose together. Each frame Advance moves the playhead, follows transitions through
 * Pass and then shows the pose, layer after layer.
 */
#include "engine/anim/Animator.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(Animator, AnimationPlayer) {
    REQUIRED(machine);
    FIELD(speed);
}

// It may be asked to play before it is created: its object may still be inactive.
void Animator::Prepare() {
    // Another machine starts each layer anew at its first state; the same one leaves what plays
    // untouched. The layers point into the machine's states, so they must not outlive a change of
    // it.
    if (prepared_ == machine) return;
    prepared_ = machine;
    layers_.clear();
    layers_.resize(machine ? machine->layers.size() : 0);
    for (size_t i = 0; i < layers_.size(); ++i)
        if (!machine->layers[i].states.empty()) Start(layers_[i], machine->layers[i].states[0], 0);
}

void Animator::Enabled() {
    Prepare();
    AnimationPlayer::Enabled();
}

void Animator::Start(Playing& playing, const StateMachine::State& state, double time) {
    playing.state = &state;
    playing.head.Start(state.clip, time);
    playing.pose.Follow(state.clip);
    playing.begun = Time::FrameCount();
}

bool Animator::Play(NameId asked, float normalizedTime) {
    Prepare();
    for (size_t i = 0; i < layers_.size(); ++i)
        if (const auto* state = machine->layers[i].Find(asked)) {
            // A normalized time of 0.5 in a clip of 2 seconds starts at 1 second.
            Start(layers_[i], *state, double(normalizedTime) * state->clip->length);
            return true;
        }
    Log::Warning(fmt::format("the animator of '{}' lacks a state that was to be played", Object().name));
    return false;
}

bool Animator::Switch(NameId state) {
    Prepare();
    for (const Playing& playing : layers_)
        if (playing.state && playing.state->Is(state)) return true;
    return Play(state);
}

bool Animator::HasState(NameId state, int layer) const {
    return machine && layer >= 0 && layer < int(machine->layers.size()) && machine->layers[layer].Find(state);
}

Animator::Current Animator::CurrentState(int layer) const {
    if (layer < 0 || layer >= int(layers_.size()) || !layers_[layer].state) return {};
    const Playing& playing = layers_[layer];
    const StateMachine::State& state = *playing.state;
    // A clip of 2 seconds at state speed 2 lasts 1. The lower bound keeps speed 0 from dividing by
    // zero; the animator's own speed is not counted.
    return {state.id, state.path, playing.head.NormalizedTime(), state.clip->length / std::max(state.speed, 1e-3f), state.clip->loops};
}

void Animator::SetBool(NameId parameter, bool on) {
    if (GetBool(parameter) == on) return;
    if (on) on_.push_back(parameter);
    else std::erase(on_, parameter);
}

bool Animator::GetBool(NameId parameter) const { return std::find(on_.begin(), on_.end(), parameter) != on_.end(); }

bool Animator::Pass(const StateMachine::Layer& layer, Playing& playing) {
    using When = StateMachine::Transition::When;
    for (const auto& transition : playing.state->transitions) {
        bool ended = transition.when == When::Ended && playing.head.HasEnded();
        // The first transition that is due wins. One that waits for the end is never due on a
        // looping clip, since HasEnded stays false there.
        if (!ended && (transition.when == When::Ended || GetBool(transition.parameter) != (transition.when == When::Set))) continue;
        // The next state takes over what this one left of the frame.
        double rest = ended ? playing.head.Time() - playing.state->clip->length : 0;
        Start(playing, *layer.Find(transition.to), 0);
        AnimationPlayer::Advance(playing.head, rest);
        return true;
    }
    return false;
}

void Animator::Advance(double seconds) {
    Prepare();
    for (size_t i = 0; i < layers_.size(); ++i) {
        Playing& playing = layers_[i];
        if (!playing.state) continue;
        // A state started in this very frame stands still, so its first picture is the one asked
        // for.
        double passed = playing.begun == Time::FrameCount() ? 0 : seconds * speed * playing.state->speed;
        AnimationPlayer::Advance(playing.head, passed);
        // States may lead round in a circle.
        for (int most = 16; most > 0 && Pass(machine->layers[i], playing);) --most;
        playing.pose.Show(Object(), playing.head.Time());
    }
}
