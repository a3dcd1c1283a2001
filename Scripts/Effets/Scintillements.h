#pragma once
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

class SpriteRenderer;

/// A sparkle that flashes now and then, each time another size and angle.
class Scintillant : public Component {
    COMPONENT(Scintillant)
public:
    void GenererNext(bool first);  ///< draws how long it waits

    void Enabled() override;
    void Disabled() override;
    void FrameStep() override;

private:
    void Briller();

    float ScaleMin = 0.6f, ScaleMax = 1.2f;
    float TpsMinFirstNextScintille = 0, TpsMaxFirstNextScintille = 4;  ///< seconds before the first one
    float TpsMinNextScintille = 3, TpsMaxNextScintille = 7;            ///< and between two
    float DurationRotate = 2.4f;                                       ///< of one
    Ref<SpriteRenderer> sprite;
    float NextScintille = -1;
};

/// A glint that sweeps across a surface again and again.
class GlowTrait : public Component {
    COMPONENT(GlowTrait)
public:
    void Enabled() override;
    void Disabled() override;
    void FrameStep() override;

private:
    void Glow();

    Vec2 posdebut, posfin;
    Ref<SpriteRenderer> glow;
    float delay = 0, repeat = 0;  ///< seconds
    float prochain = 0;
};
