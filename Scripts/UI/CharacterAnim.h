#pragma once
#include "engine/data/Event.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

class Text;
class TextLayout;

/// Lets stretches of its text breathe, in a wave: those in links named "charscale", each glyph by itself; "wordscale",
/// the whole stretch; "wordfisheye", every corner equally far from the stretch's middle.
class CharacterAnim : public Component {
    COMPONENT(CharacterAnim)
public:
    void StartAnime();
    void StopAnime() { stopping = true; }  ///< it dies out

    void Created() override;
    void Destroyed() override;
    void FrameStep() override;

private:
    void Respirer(TextLayout& layout);

    Ref<Text> textMesh;
    float distance = 0.5f;   ///< the farthest that a corner goes
    float frequence = 10;    ///< radians a second
    float decalage = 0.5f;   ///< radians from one glyph to the next
    bool started = false, stopping = false;
    float tdistance = 0;     ///< what is left of the distance
};
