#pragma once
#include "engine/scene/Component.h"

/// Base of the game's behaviours. Awaitable methods of a component end when it is destroyed, wherever they wait.
class AsyncBehaviour : public Component {
    COMPONENT(AsyncBehaviour)
protected:
    static Wait AsyncDelay(float secondsDelay) { return Seconds(secondsDelay); }  ///< of game time
    static Wait AsyncDelay(int) = delete;  ///< seconds or milliseconds? Write 1.f
    static Wait WaitForNextFrame() { return NextFrame(); }
};
