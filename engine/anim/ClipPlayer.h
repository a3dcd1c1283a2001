#pragma once
#include "engine/anim/Animation.h"
#include "engine/anim/Pose.h"

/// One play of a clip, from its start until another takes over or it is discarded; it holds its last frame meanwhile.
class ClipPlay {
public:
    bool IsPlaying() const { return playing_; }
    bool Loops() const { return head_.Clip()->loops; }
    float Time() const { return float(head_.Time()); }
    void SetTime(float seconds) { head_.Start(head_.Clip(), seconds); }
    float NormalizedTime() const { return head_.NormalizedTime(); }
    float Length() const { return head_.Clip()->length; }

private:
    friend class ClipPlayer;
    Playhead head_;
    bool playing_ = true;
    long begun_ = -1;  ///< in this frame
};

/// Plays clips by name on its object and what is below it, one at a time, at the speed of the object's Animator.
class ClipPlayer : public AnimationPlayer {
    COMPONENT(ClipPlayer)
public:
    Shared<AnimationClip> clip;  ///< played when the object is first enabled; may be none

    /// From its start. The clip that plays ends in place.
    Shared<ClipPlay> Play(Shared<AnimationClip> clip);
    /// Ends this play, unless another has taken over. The figure stays as it is until the next clip.
    void Discard(const Shared<ClipPlay>& play);

    bool IsPlaying() const { return bool(play_); }
    bool IsPlaying(const Shared<AnimationClip>& clip) const { return play_ && play_->head_.Clip() == clip; }

    void Created() override;
    void Destroyed() override;

protected:
    void Advance(double seconds) override;

private:
    Shared<ClipPlay> play_;
    Pose pose_;
};
