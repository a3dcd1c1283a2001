/*
 * Shows and hides an object by running a scale tween beside one tint flash per renderer. Show and
 * Hide start both without waiting for them; each flash, once over, settles the end state: full
 * scale, or the object switched off.
 */
#include "Scripts/Utilities/BoutonApparition.h"

#include "Scripts/Utilities/SpriteUtils.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(BoutonApparition, AsyncBehaviour) {
    FIELD(renderers);
    FIELD(colorfrom);
    FIELD(targetScale);
    METHOD(Show);
    METHOD(Hide);
}

void BoutonApparition::Show() {
    // IsShow starts as true, so on a new component this returns at once until Hide has run.
    if (std::exchange(IsShow, true)) return;
    Object().SetActive(true);
    for (const auto& sprite : renderers) Flash(sprite, 0.3f, Easing::InQuad, true);
    Grandir(0, targetScale, Easing::OutBack);
}

void BoutonApparition::Hide() {
    if (!std::exchange(IsShow, false)) return;
    for (const auto& sprite : renderers) Flash(sprite, 0.2f, Easing::Linear, false);
    Grandir(targetScale, 0, Easing::InBack);
}

void BoutonApparition::Grandir(float from, float to, Easing ease) {
    // Drops the tween of the opposite call, which could otherwise go on changing the scale against
    // the new one.
    Tweens::Kill(Object());
    Object().SetLocalScale(from);
    Tweens::Scale(Object(), to, 0.2f).Ease(ease);
}

Task<> BoutonApparition::Flash(Ref<SpriteRenderer> sprite, float duration, Easing ease, bool montre) {
    co_await SpriteUtils::AnimeTint(sprite, colorfrom, duration, 1, 0, 0, ease);
    if (IsShow != montre) co_return;  // asked for the other meanwhile
    if (montre) {
        Tweens::Kill(Object());
        Object().SetLocalScale(targetScale);
    } else {
        Object().SetActive(false);
    }
}
