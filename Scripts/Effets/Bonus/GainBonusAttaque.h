#pragma once
#include "Scripts/Effets/Bonus/GainBonusSymboles.h"

class SpriteRenderer;
class SRMovieClip;
class Text;

/// An attack: the three symbols fly up and become a card with wings. It hovers until the attack itself begins.
class GainBonusAttaque : public GainBonusSymboles {
    COMPONENT(GainBonusAttaque)
public:
    Task<> PlayAnimation() override;
    Task<> DisparitionAttaque() override;  ///< the object goes too

    void Created() override;

private:
    void Reset();
    Task<> Lancer(int index);  ///< the symbol of that reel

    Task<> Surgir();           ///< the text

    std::vector<Vec3> posInitCartes;  ///< where the symbols stand, by reel
    Vec3 posFinal{1.5f, 4.6f, 0};     ///< where they fly
    Ref<SpriteRenderer> glowFx;
    Ref<Text> txtMoneyTime;
    Ref<SRMovieClip> carteVole, glowVert;
    float tpsScaleFinal = 0.25f;
    float tpsApresGlowVert = 0.15f, tpsApresTxt = 0.15f, tpsApresFlash = 0.1f, tpsAvantRecolte = 0.7f;
    int fin = 0;  ///< symbols that still fly
};
