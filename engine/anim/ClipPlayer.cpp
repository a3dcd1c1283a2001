/*
 * Keeps at most one current play: Play discards the old one and hands the new clip to the pose.
 * Advance moves the head, then shows the pose at its time. Discard only lets go of the play and
 * writes nothing to the figure.
 */
#include "engine/anim/ClipPlayer.h"

#include "engine/anim/Animator.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(ClipPlayer, AnimationPlayer) {
    FIELD(clip);
}

void ClipPlayer::Created() {
    if (clip && !play_) Play(clip);
}

void ClipPlayer::Destroyed() { Discard(play_); }

Shared<ClipPlay> ClipPlayer::Play(Shared<AnimationClip> next) {
    Discard(play_);
    auto play = Shared<ClipPlay>::Make();
    if (!next) {
        play->playing_ = false;
        return play;
    }
    play->begun_ = Time::FrameCount();
    play->head_.Start(next, 0);
    pose_.Follow(std::move(next));
    return play_ = play;
}

void ClipPlayer::Discard(const Shared<ClipPlay>& play) {
    if (!play || play != play_) return;
    play->playing_ = false;
    play_ = nullptr;
}

void ClipPlayer::Advance(double seconds) {
    if (!play_) return;
    Ref<Animator> animator = Get<Animator>();
    // A play begun in this frame gets 0 seconds, so its start is shown before time moves on.
    double passed = play_->begun_ == Time::FrameCount() ? 0 : seconds * (animator ? animator->speed : 1);
    AnimationPlayer::Advance(play_->head_, passed);
    pose_.Show(Object(), play_->head_.Time());
}
