#pragma once
#include "engine/core/Action.h"

/// The winners of gifts, as they pass by.
class ModelCarouselGagnants {
public:
    static int Total;
    static void Get(const Action<>& onComplete) { onComplete(); }  ///< asks the server for them
};
