#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

/// The compliment that comes with what a launch wins. Without one on the screen nothing is shown.
class AnimGainWinBox : public AsyncBehaviour {
    COMPONENT(AnimGainWinBox)
public:
    static bool finAnimation;  ///< none shows: machines wait for it

    static Task<> PlayAnimationJackpot(bool multibille = false) { co_return; }
    static Task<> PlayAnimationSortie(bool multibille = false) { co_return; }
    static Task<> PlayAnimationTirelire() { co_return; }
    static void Disparition() { finAnimation = true; }
};
