/*
 * Casts one ray at its own and the blocking layers together and drops a hit on any other layer
 * than its own.
 */
#include "Scripts/UI/RayonToucher.h"

#include "engine/scene/SceneObject.h"

TouchHit RayonToucher::Lancer(const Ray& ray, bool UseLayerMask, int LayerMask, const std::vector<int>& BlockingLayerMask) {
    if (!UseLayerMask) return Touch::Find(ray, 1u << 8);
    unsigned couches = 1u << LayerMask;
    for (int couche : BlockingLayerMask) couches |= 1u << couche;
    TouchHit hit = Touch::Find(ray, couches);
    return hit && hit.Object().layer == LayerMask ? hit : TouchHit();
}
