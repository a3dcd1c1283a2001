#pragma once
#include <optional>

#include "engine/math/Vector.h"

/// The hand that shows the player where to tap.
class MainTuto {
public:
    static bool IsShown();
    static void ShowMain(std::optional<Vec3> positionMain = {}, bool keepPosition = false, bool usePosition = false,
                         bool executeOnBeforeMainTuto = true);
};
