#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"

/// The arrows along one pipe: a ball's wave, the casino's chase, or the idle wave runs over them.
class FlechesTuyau : public AsyncBehaviour {
    COMPONENT(FlechesTuyau)
public:
    void ResetFleches() {}
    Task<> AnimFlecheBille2() { co_return; }       ///< once
    Task<> AnimFlecheBilleCasino() { co_return; }  ///< until something else is asked for
    Task<> AnimFlecheIddle(float delay) { co_return; }
};

/// The arrows of all pipes that leave one machine.
class AnimationFlechesTuyau : public AsyncBehaviour {
    COMPONENT(AnimationFlechesTuyau)
public:
    Task<> AnimationFlechesIddle() { co_return; }
    void AnimationFlechesSortie(int indexSortie) {}  ///< a ball runs through that pipe
    void ResetFleches() {}
};
