#pragma once
#include "engine/core/Action.h"
#include "engine/draw/Drawable.h"

/// Bursts of sparks where a gain arrives.
class ParticuleGains : public Component {
    COMPONENT(ParticuleGains)
public:
    enum class TypeGain { GOLD, BOUCLIER, JETON };

    /// The more was won the longer it sparkles, up to a limit. OnStepComplete comes once, when the last spark has died.
    /// The sparks of some kinds are drawn to a target.
    static void StartParticuleGain(TypeGain type, int nb, Vec2 to, Action<> OnStepComplete = {}, int sortingOrder = 30,
                                   SortingLayer sortingLayer = SortingLayer::SurFX, Ref<SceneObject> target = {},
                                   bool hasFxSon = true);
};
