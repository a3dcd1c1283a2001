#pragma once
#include "engine/scene/Component.h"

class SpriteRenderer;

/// Gives a pop-up's frame and mask the height of what it shows. No template uses it yet.
class PopupBaseInfo_AutoSizer : public Component {
    COMPONENT(PopupBaseInfo_AutoSizer)
public:
    void SetHeight(float height);
    void MajSize();

private:
    Ref<SpriteRenderer> cadre, masque;
    float PopupHeight = 18;
};
