#pragma once
#include "engine/math/Color.h"
#include "engine/scene/Component.h"

class SpriteRenderer;

/// Makes its object's sprite blink between two colours.
class SpriteClignotte : public Component {
    COMPONENT(SpriteClignotte)
public:
    void StartClignotte() { clignote = true; }
    void StopClignotte(bool couleurAlt = false);  ///< rests on the first colour, or on the second

    void Enabled() override;
    void FrameStep() override;

private:
    void Colorer(bool deuxieme);

    Ref<SpriteRenderer> sr;
    Color Couleur1, Couleur2;
    float speed = 0.5f;  ///< seconds for each
    bool clignote = false;
    bool _couleurStop = false, _couleurActu = false;  ///< the second one
    float _tActu = 0;
};
