/*
 * Plays Animator states and ClipPlayer clips as coroutines that look at the progress once a frame.
 * The PlayAsyncCancellable methods return such a coroutine together with the CancelSource that it
 * watches, so cancelling the result ends its waits. Each coroutine holds an AnimationPlayer::Awake
 * while it runs, and tests its Ref again after waits and callbacks before using it, since the
 * component may be gone by then.
 */
#include "Scripts/Utilities/AnimatorExtensions.h"

#include "engine/anim/Animator.h"

// normalizedTime counts cycles: a looping state at 1.2 is in its second one and gives false.
bool AnimatorExtensions::isPlaying(const Animator& animator, NameId state) {
    Animator::Current current = animator.CurrentState();
    return current.Is(state) && current.normalizedTime < 1;
}

Task<> AnimatorExtensions::PlayAsync(Ref<Animator> animator, NameId state, Action<> onComplete, int layer,
                                     float normalizedTime, CancelToken token, bool waitForEndOfPreviousAnimation) {
    if (!animator) co_return;
    AnimationPlayer::Awake awake(*animator);
    if (waitForEndOfPreviousAnimation) {
        float last = 0;
        while (!token.IsCancelled()) {
            Animator::Current current = animator->CurrentState(layer);
            // Keeps the part within the present cycle: 2.9 gives 0.9, and 3.1 a frame later gives
            // 0.1, which is less than last, so a cycle has ended.
            float share = current.normalizedTime - std::floor(current.normalizedTime);
            if (share < last || current.name == NameId(0)) break;  // a new cycle, another state, or none at all
            last = share;
            co_await NextFrame().Unless(token);
            if (!animator) co_return;
        }
    }
    animator->Play(state, normalizedTime);
    // Gives the animator a frame to enter the state, because the loop below ends as soon as
    // CurrentState names another one.
    co_await NextFrame().Unless(token);
    for (bool playing = true; playing && !token.IsCancelled();) {
        if (!animator) co_return;
        Animator::Current current = animator->CurrentState(layer);
        playing = current.Is(state) && current.normalizedTime < 1;
        // Also waits after the look that found the state finished, so onComplete comes a frame
        // later.
        co_await NextFrame().Unless(token);
    }
    if (animator) onComplete();
}

CancellableTask AnimatorExtensions::PlayAsyncCancellable(Ref<Animator> animator, NameId state, int layer,
                                                         float normalizedTime, Action<> onComplete,
                                                         bool waitForEndOfPreviousAnimation) {
    CancelSource source;
    return {PlayAsync(std::move(animator), state, std::move(onComplete), layer, normalizedTime, source,
                      waitForEndOfPreviousAnimation), source, ""};
}

// Waits for the present clip if asked to, then calls onStart, plays the new clip and follows it to
// its end. A cancel during the first wait leaves before the new clip is played; a later one still
// discards the play but skips onComplete.
static Task<> PlayClip(Ref<ClipPlayer> component, Shared<AnimationClip> clip, Action<> onComplete, CancelToken token,
                       bool waitForEndOfPreviousAnimation, Action<> OnPreviousAnimationComplete, Action<> onStart,
                       bool autorizeLoops) {
    if (!component) co_return;
    AnimationPlayer::Awake awake(*component);
    if (waitForEndOfPreviousAnimation) {
        while (component && component->IsPlaying() && !token.IsCancelled()) co_await NextFrame().Unless(token);
        if (!component || token.IsCancelled()) co_return;
        OnPreviousAnimationComplete();
        if (!component) co_return;
    }
    onStart();
    if (!component) co_return;
    Shared<ClipPlay> play = component->Play(clip);
    // IsPlaying is needed in every case, so a clip that stops or is replaced ends the wait early;
    // onComplete is then called all the same, unless the play was cancelled.
    auto goesOn = [&] { return play->IsPlaying() && (!onComplete || (play->Loops() && autorizeLoops) || play->NormalizedTime() < 1); };
    while (component && goesOn() && !token.IsCancelled()) co_await NextFrame().Unless(token);
    if (!component) co_return;
    // Comes before onComplete, so a callback that starts another clip on this component does not
    // have it mixed up with the finished one.
    component->Discard(play);
    if (!token.IsCancelled()) onComplete();
}

CancellableTask AnimatorExtensions::PlayAsyncCancellable(Ref<ClipPlayer> component, Shared<AnimationClip> clip,
                                                         Action<> onComplete, bool waitForEndOfPreviousAnimation,
                                                         Action<> OnPreviousAnimationComplete, Action<> onStart,
                                                         bool autorizeLoops) {
    CancelSource source;
    // Read here because the next statement moves the clip away. A null clip gives an empty name.
    std::string info = clip ? clip->name : "";
    return {PlayClip(std::move(component), std::move(clip), std::move(onComplete), source, waitForEndOfPreviousAnimation,
                     std::move(OnPreviousAnimationComplete), std::move(onStart), autorizeLoops), source, std::move(info)};
}

// The same wait as in PlayClip, without callbacks: continueAfterEnds does what a missing
// onComplete does there. After a cancel the play is still discarded and the task ends normally.
Task<> AnimatorExtensions::PlayAsyncAwaitable(Ref<ClipPlayer> component, Shared<AnimationClip> clip, CancelToken token,
                                              bool continueAfterEnds, bool autorizeLoop) {
    if (!component) co_return;
    AnimationPlayer::Awake awake(*component);
    Shared<ClipPlay> play = component->Play(clip);
    auto goesOn = [&] { return play->IsPlaying() && (continueAfterEnds || (play->Loops() && autorizeLoop) || play->NormalizedTime() < 1); };
    while (component && goesOn() && !token.IsCancelled()) co_await NextFrame().Unless(token);
    if (component) component->Discard(play);
}
