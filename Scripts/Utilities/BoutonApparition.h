#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/math/Color.h"
#include "engine/math/Easing.h"

class SpriteRenderer;

/// A button that pops up and away in a flash of colour. No template uses it yet.
class BoutonApparition : public AsyncBehaviour {
    COMPONENT(BoutonApparition)
public:
    std::vector<Ref<SpriteRenderer>> renderers;  ///< those that flash
    Color colorfrom;
    float targetScale = 1;
    bool IsShow = true;

    void Show();
    void Hide();

private:
    Task<> Flash(Ref<SpriteRenderer> sprite, float duration, Easing ease, bool montre);
    void Grandir(float from, float to, Easing ease);
};
