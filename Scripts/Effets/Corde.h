#pragma once
#include "engine/scene/Component.h"

class SpriteRenderer;

/// A rope or a chain between two things that move. Its picture hangs from its own object, and ends at the other one.
class Corde : public Component {
    COMPONENT(Corde)
public:
    void LateStep() override;

private:
    Ref<SceneObject> bout;
    Ref<SpriteRenderer> dessin;
};
