/*
 * Changes the alpha or colour of the sprites and texts found through its object, at once or by
 * tweens. The tweens are kept in one list, and a new fade or recolouring first kills those in it,
 * so two changes started here do not pull at the same sprite.
 */
#include "Scripts/Utilities/SpriteRendererColorHelper.h"

#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(SpriteRendererColorHelper, AsyncBehaviour) {
    METHOD(DoKill);
    METHOD(SetFade);
}

void SpriteRendererColorHelper::DoKill() {
    for (Tween& tween : std::exchange(tweens_, {})) tween.Kill();
}

template <class Change>
void SpriteRendererColorHelper::ForEachFaded(float to, Change&& change) {
    DoKill();
    for (const Ref<SpriteRenderer>& sprite : Object().GetAll<SpriteRenderer>()) {
        const std::string& tag = sprite->Object().tag;
        // The target 1 is matched with a tolerance, so 0.995 still counts as a fade in, while a
        // fade out must aim at exactly 0. Texts are not tested for these tags.
        bool spared = tag == "noFade" || (tag == "noFadeIn" && std::abs(to - 1) < 0.01f) || (tag == "noFadeOut" && to == 0);
        if (!spared) change(*sprite);
    }
    for (const Ref<Text>& text : Object().GetAll<Text>()) change(*text);
}

void SpriteRendererColorHelper::SetFade(float to) {
    ForEachFaded(to, [to](auto& drawn) { drawn.SetAlpha(to); });
}

void SpriteRendererColorHelper::DoFade(float to, float duration, float delay) {
    ForEachFaded(to, [&](auto& drawn) {
        // Without a duration, or on an object that is inactive in the scene, the alpha is set
        // directly and the delay is ignored.
        if (duration > 0 && drawn.Object().IsActiveInScene()) tweens_.push_back(Tweens::Fade(drawn, to, duration).Delay(delay));
        else drawn.SetAlpha(to);
    });
}

void SpriteRendererColorHelper::DoColor(const Color& color, const Color& altColor, float duration, float delay) {
    DoKill();
    auto change = [&](auto& drawn) {
        const std::string& tag = drawn.Object().tag;
        if (tag == "noDoColor") return;
        Color to = tag == "DoColorAlt" ? altColor : color;
        to.a = drawn.color.a;
        if (drawn.Object().IsActiveInScene()) tweens_.push_back(Tweens::Recolor(drawn, to, duration).Delay(delay));
        else drawn.color = to;
    };
    for (const Ref<SpriteRenderer>& sprite : Object().GetAll<SpriteRenderer>()) change(*sprite);
    for (const Ref<Text>& text : Object().GetAll<Text>()) change(*text);
}
