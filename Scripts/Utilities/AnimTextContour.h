#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/math/Color.h"

class SpriteRenderer;
class Text;

/// Outlines along the screen's edges, and a message that pops up, rises and fades.
class AnimTextContour : public AsyncBehaviour {
    COMPONENT(AnimTextContour)
public:
    Ref<Text> text;
    std::vector<Ref<SpriteRenderer>> contoursRenderer;  ///< 0: the bottom one, 2: the left one, 3: the right one
    float offsetContours = 0.2f;         ///< from the edges
    float tpsApparitionContour = 0.2f;   ///< seconds
    float tpsScaleText = 0.2f, delaiMonte = 0.3f, tpsMonte = 0.3f;

    void ScaleFadeHaut(std::string texte, const Color& colorEcran, float posYDepart = 1.55f, float posYFinal = 3.7f,
                       bool hasContours = true, float delayMonte = -1);

    void ResetContours();
    void PlacerContourBas(bool hasFooterHUD);
    void DisplayContours(bool active, float fadeActive = 1);
    void ClignoteContours(float tpsClignotage = 0.3f);
    void StopClignoteContours();
    void DoFadeContours(float value, float duration, float delay = 0);
    void SetColorContours(const Color& color);

    void Created() override;
    void Enabled() override;
    void FrameStep() override;
    void Disabled() override;

private:
    void PlacerContours();
    bool canClignote = false, contoursAfficher = false;
    float timerClignote = 0, tpsClignote = 0;
};
