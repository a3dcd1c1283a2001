#pragma once
#include "engine/scene/Component.h"

/// The lands behind the levels: only those on the screen are drawn.
class DisplayCoinPusher : public Component {
    COMPONENT(DisplayCoinPusher)
public:
    void CheckFondDansEcran() {}
};
