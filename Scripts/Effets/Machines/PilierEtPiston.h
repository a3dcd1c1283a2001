#pragma once
#include "engine/core/Shared.h"
#include "engine/core/Task.h"
#include "engine/scene/Component.h"

class Sprite;
class SpriteRenderer;

/// Stands on a path of an accumulator and shows whether it is taken: upright while it is free.
class AnimPillier : public Component {
    COMPONENT(AnimPillier)
public:
    Task<> SetPilier(bool isIddle, bool anim);  ///< ISIDDLE: free

private:
    Ref<SceneObject> parentCorps, parentBout;
    float rotationCorps = 0, rotationBout = 0;  ///< when it is taken, in degrees
    float tpsRotation = 0;
};

/// The same with a rod, a gear and a light.
class AnimPiston : public Component {
    COMPONENT(AnimPiston)
public:
    Task<> SetPiston(bool isIddle, bool anim);

private:
    Ref<SceneObject> parentTige, rouage;
    float posYTigeIddle = -0.082f, posYTigeMort = -0.3104f;
    float rotationRouage = -90;
    Ref<SpriteRenderer> spLumiere;
    Shared<Sprite> lumiereRouge, lumiereVerte;  ///< free, taken
    float tpsAnim = 0;
};
