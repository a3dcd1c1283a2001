#pragma once
#include "Scripts/Utilities/AsyncUtils.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/anim/StateMachine.h"

class Animator;

/// Plays that can be awaited. They go on while the object is inactive, and end well, without callbacks, when it is
/// destroyed. Cancelling one never fails whoever awaits it.
class AnimatorExtensions {
public:
    // States of an Animator. A cancelled play ends its waits early and still calls onComplete.

    /// Until the state has played once or another has taken its place.
    static Task<> PlayAsync(Ref<Animator> animator, NameId state, int layer = 0, float normalizedTime = 0,
                            CancelToken cancellationToken = {}, bool waitForEndOfPreviousAnimation = false) {
        return PlayAsync(std::move(animator), state, {}, layer, normalizedTime, std::move(cancellationToken),
                         waitForEndOfPreviousAnimation);
    }
    static Task<> PlayAsync(Ref<Animator> animator, NameId state, Action<> onComplete, int layer = 0,
                            float normalizedTime = 0, CancelToken cancellationToken = {},
                            bool waitForEndOfPreviousAnimation = false);
    static CancellableTask PlayAsyncCancellable(Ref<Animator> animator, NameId state, int layer = 0,
                                                float normalizedTime = 0, Action<> onComplete = {},
                                                bool waitForEndOfPreviousAnimation = false);  ///< only tests use it yet
    static bool isPlaying(const Animator& animator, NameId state);  ///< on layer 0, in its first cycle

    // Clips of a ClipPlayer. A cancelled play calls nothing any more.

    /// Without onComplete the clip stays until another takes over. With one it ends after its first cycle, unless it loops
    /// and autorizeLoops.
    static CancellableTask PlayAsyncCancellable(Ref<ClipPlayer> component, Shared<AnimationClip> clip,
                                                Action<> onComplete = {}, bool waitForEndOfPreviousAnimation = false,
                                                Action<> OnPreviousAnimationComplete = {}, Action<> onStart = {},
                                                bool autorizeLoops = true);
    static Task<> PlayAsyncAwaitable(Ref<ClipPlayer> component, Shared<AnimationClip> clip, CancelToken token,
                                     bool continueAfterEnds = false, bool autorizeLoop = true);
};
