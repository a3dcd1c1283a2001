/*
 * Advances the listed players once a frame and calls their clips' events afterwards. Wake lists a
 * player once, Step moves those that go on and drops the rest. Events passed on the way wait in
 * the shared state, so their methods run after the players have moved.
 */
#include "engine/anim/Animation.h"

#include "engine/core/Declarations.h"
#include "engine/core/Guard.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/data/Member.h"
#include "engine/scene/Scene.h"

DESCRIBE(AnimationPlayer, Component) {}

namespace {
struct Due {
    Ref<SceneObject> figure;
    AnimationClip::Event event;
};
struct {
    std::vector<Ref<AnimationPlayer>> players;
    std::vector<Due> due;
} state;
}  // namespace

PROGRAM_LOAD(Animation) { state = {}; }

AnimationPlayer::Awake::Awake(AnimationPlayer& player) : player_(player) {
    ++player.awake_;
    player.Wake();
}
AnimationPlayer::Awake::~Awake() {
    if (player_) --player_->awake_;
}

void AnimationPlayer::Wake() {
    if (!std::exchange(listed_, true)) state.players.push_back(this);
}

void AnimationPlayer::Advance(Playhead& head, double seconds) {
    head.Advance(seconds, [this](const AnimationClip::Event& event) { state.due.push_back({Object(), event}); });
}

void Animation::Step() {
    // Goes by index because a player may wake another meanwhile, and the growing vector would
    // invalidate iterators.
    for (size_t i = 0; i < state.players.size(); ++i) {
        Ref<AnimationPlayer> player = state.players[i];
        if (player && player->GoesOn()) Guarded("an animation", [&] { player->Advance(Time::Delta()); });
    }
    std::erase_if(state.players, [](const Ref<AnimationPlayer>& player) {
        if (player && player->GoesOn()) return false;
        if (player) player->listed_ = false;
        return true;
    });
    Member::TellWritten();
    // The list is emptied first, so events added by these calls wait for the next Step.
    for (const Due& due : std::exchange(state.due, {}))
        if (due.figure) Guarded("an animation's event", [&] { CallMethod(*due.figure, due.event.method, due.event.argument); });
}
