#include "Scripts/Utilities/SpriteProgressBar.h"

#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

DESCRIBE(SpriteProgressBar, AsyncBehaviour) {
    REQUIRED(contour);
    REQUIRED(fond);
    REQUIRED(mask);
    REQUIRED(maskToScale);
    FIELD(ecartContourFond);
    FIELD(ratioScale);
    METHOD(SetSize);
    METHOD(SetProgression);
}

void SpriteProgressBar::SetSize(float width) {
    auto scaled = [w = ratioScale * width](const Ref<SpriteRenderer>& sprite) { return w * sprite->Object().LocalScale().x; };
    contour->SetWidth(scaled(contour));
    fond->SetWidth(scaled(fond) - ecartContourFond);
    mask->SetWidth(scaled(mask));
    // Half the mask as it is drawn: its scale counts in its width and once more in how that is drawn.
    maskToScale->SetLocalX(-0.5f * scaled(mask) * mask->Object().LocalScale().x);
}

void SpriteProgressBar::SetProgression(float progress) {
    const Vec3& scale = maskToScale->LocalScale();
    maskToScale->SetLocalScale(Vec3(Clamp01(progress), scale.y, scale.z));
}
