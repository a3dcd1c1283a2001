#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/math/Color.h"
#include "engine/tween/Tween.h"

/// Fades and colours all sprites and texts below its object. Tags spare some: sprites tagged "noFade", "noFadeIn" (when
/// fading to 1) or "noFadeOut" (to 0) keep their alpha, and what is tagged "noDoColor" its colour.
class SpriteRendererColorHelper : public AsyncBehaviour {
    COMPONENT(SpriteRendererColorHelper)
public:
    void DoKill();  ///< stops what it started
    void DoFade(float to, float duration, float delay = 0);
    void SetFade(float to);
    /// What is tagged "DoColorAlt" takes the other colour. Alphas stay.
    void DoColor(const Color& color, const Color& altColor, float duration, float delay = 0);  ///< not used yet

private:
    template <class Change>
    void ForEachFaded(float to, Change&& change);

    std::vector<Tween> tweens_;
};
