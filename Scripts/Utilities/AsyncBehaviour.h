#pragma once
#include "engine/scene/Component.h"

/// Base of the game's behaviours. Awaitable methods of a component end when it is destroyed, wherever they wait.
class AsyncBehaviour : public Component {
    COMPONENT(AsyncBehaviour)
protected:
    static Wait AsyncDelay(int millisecondsDelay) { return Seconds(millisecondsDelay / 1000.0); }  ///< of game time
    static Wait AsyncDelay(float secondsDelay) { return Seconds(secondsDelay); }                   ///< of game time
    static Wait WaitForNextFrame() { return NextFrame(); }
};
