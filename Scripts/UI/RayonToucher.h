#pragma once
#include <vector>

#include "engine/input/Touch.h"

/// The rays of things that look for the pointer by themselves.
class RayonToucher {
public:
    /// What can be touched on layer 8. With USELAYERMASK, on layer LAYERMASK instead, where nothing of the blocking layers
    /// stands before it.
    static TouchHit Lancer(const Ray& ray, bool UseLayerMask, int LayerMask, const std::vector<int>& BlockingLayerMask);
};
