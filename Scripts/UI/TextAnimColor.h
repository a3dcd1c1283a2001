#pragma once
#include "engine/math/Color.h"
#include "engine/scene/Component.h"

class Text;

/// Takes texts through a list of colours, each one colour ahead of the text before it.
class TextAnimColor : public Component {
    COMPONENT(TextAnimColor)
public:
    void Started() override;
    void FrameStep() override;

private:
    void Colorer();

    std::vector<Ref<Text>> textes;
    std::vector<Color> colors;
    float tpsAvantChangement = 0.2f;  ///< seconds
    int premiere = 0;                 ///< the first text's next colour
    float timer = 0;
};
