#pragma once
#include "engine/scene/Component.h"

class Text;

/// Gives texts one size: the largest that suits the widest of them. No template uses it yet.
class TextAutoSizeController : public Component {
    COMPONENT(TextAutoSizeController)
public:
    void Created() override;

private:
    std::vector<Ref<Text>> TextObjects;
};
