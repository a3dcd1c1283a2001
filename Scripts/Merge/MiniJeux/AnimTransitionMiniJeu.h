#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

/// What covers the pusher while a mini-game opens behind it.
class AnimTransitionMiniJeu : public AsyncBehaviour {
    COMPONENT(AnimTransitionMiniJeu)
public:
    Task<> PlayTransitionAsync() { co_return; }  ///< until the screen is covered
};
