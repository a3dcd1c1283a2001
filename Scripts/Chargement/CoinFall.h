#pragma once
#include <vector>

#include "engine/core/Action.h"
#include "engine/scene/Component.h"

/// The curtain of coins behind which views change: coins that together cover the screen rain down, rest, and fall away.
class CoinFall : public Component {
    COMPONENT(CoinFall)
public:
    void In(const Action<>& onComplete);   ///< called when the last coin of the list has landed
    void Out(const Action<>& onComplete);  ///< called 0.1 s later, while the coins fall away
    void ResetAndHide();

    static float TempsAnim();         ///< how long it takes to cover the screen
    static float GetTempsRestant();   ///< what is left of it
};
