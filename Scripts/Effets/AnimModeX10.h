#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

class SpriteRenderer;
class SRMovieClip;
class StartMachine;

/// The show that turns on ten balls at once: a big "x10" dives, and rises into the launcher. One run each.
class AnimModeX10 : public AsyncBehaviour {
    COMPONENT(AnimModeX10)
public:
    Task<> Animation(Ref<StartMachine> startMachine);  ///< it may be missing

private:
    void Aller(float y, float echelle);

    Ref<SRMovieClip> fxX10;
    Ref<SpriteRenderer> txtMode, ecran;  ///< its caption, and a flash
    float alphaEcranAfficher = 0.7f, delayEcranHide = 0.2f;
    // Where the "x10" is, and how large: at first, when it has dived, when it has risen
    float posYFxInit = 1.48f, posYFxDescend = 0.18f, posYFxMonte = 4.07f;
    float scaleFxInit = 0.67932f, scaleFxDescend = 0.9f, scaleFxMonte = 0.05f;
    float tpsApresOverlay = 0.2f, tpsApresFX = 2, tpsFXMove = 2;
};
