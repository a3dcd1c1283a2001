#pragma once
#include "Scripts/Mains/Abs_vue.h"

/// The home screen: the levels of the pusher, the treasure map and the cave.
class Vue_CoinPusher : public Abs_vue {
    COMPONENT(Vue_CoinPusher)
public:
    static bool BilleEnCours;  ///< a ball is on its way
    static void HideOverlayTutoBoutique() {}  ///< the tutorial led the player to the shop
};
