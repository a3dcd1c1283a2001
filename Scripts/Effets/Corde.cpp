/*
 * Turns and stretches a picture so that it reaches from its own object to another one.
 */
#include "Scripts/Effets/Corde.h"

#include <cmath>

#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(Corde, Component) {
    FIELD(bout);
    REQUIRED(dessin);
}

void Corde::LateStep() {
    if (!bout) return;
    const Vec2 vers = (bout->Position() - Object().Position()).xy();
    // The picture hangs down at angle 0: an end straight below gives -90 + 90.
    Object().SetAngles({0, 0, std::atan2(vers.y, vers.x) / DEG + 90});
    // The object's scale enlarges the height again, so it is divided out; the lower limit avoids a
    // division by 0.
    dessin->SetHeight(vers.Length() / std::max(std::abs(Object().WorldScale().y), 1e-4f));
}
